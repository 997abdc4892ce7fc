using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>The layers of what is seen from the side, and which of them don't meet.</summary>
static class SideLayers
{
    public static int Car => Layers.Named("car2D");
    public static int CarPart => Layers.Named("carPart2D");

    /// <summary>Who falls before all that stands there, seen from the eye: only ground and walls hold him.</summary>
    public static int Beside => Layers.Named("Ragdoll0");

    public static int Things => Layers.Mask("Default");
    public static int Ground => Layers.Mask("ground2D");

    /// <summary>The layers of all that a wheel can stand on.</summary>
    public static int Solid => Layers.Mask("Default", "ground2D", "car2D", "carPart2D");

    /// <summary>A car passes its own parts, and what has let it through once.</summary>
    public static void Separate()
    {
        int passed = Layers.Named("ignoreCarCollisions");
        PhysicsWorld2D.LayersCollide(Car, CarPart, false);
        PhysicsWorld2D.LayersCollide(Car, passed, false);
        PhysicsWorld2D.LayersCollide(CarPart, passed, false);
        foreach (int plane in (int[])[Layers.Named("Default"), Car, CarPart])
            PhysicsWorld2D.LayersCollide(Beside, plane, false);
    }
}
