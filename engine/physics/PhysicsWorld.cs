using System.Numerics;
using Tumble.Time;

namespace Tumble.Physics;

/// <summary>What holds for all bodies, and questions to the world: who is on this line, or near this point? Asked at any time.</summary>
public static class PhysicsWorld
{
    public const int AllLayers = -1;

    internal static Simulation Simulation { get; } = Begin();

    static Simulation Begin()
    {
        var simulation = new Simulation();
        Loop.Add(simulation);
        Loop.WasReset += () =>
        {
            simulation.Reset();
            BounceThreshold = 1;
        };
        return simulation;
    }

    /// <summary>Metres a second squared.</summary>
    public static Vector3 Gravity
    {
        get => Simulation.World.Gravity;
        set => Simulation.World.Gravity = Finite.Or(value, Gravity);
    }

    /// <summary>Metres a second below which nothing bounces, however bouncy it is.</summary>
    public static float BounceThreshold { get; set; } = 1;

    /// <summary>Whether objects of the two layers meet; if not, their triggers don't either.</summary>
    public static bool LayersCollide(int a, int b) => Simulation.Filter.Layers.Meet(a, b);

    public static void LayersCollide(int a, int b, bool collide) => Simulation.Filter.LetLayersMeet(a, b, collide);

    /// <summary>Lets two colliders pass through each other, and their triggers not notice; also while they are switched off.</summary>
    public static void IgnoreCollision(Collider a, Collider b, bool ignore = true) => PairFilter.LetMeet(a, b, !ignore);

    public static bool IgnoresCollision(Collider a, Collider b) => a.Ignores(b);

    /// <summary>The nearest collider that a ray meets. One in which it starts doesn't count.</summary>
    /// <param name="direction">Of any length.</param>
    /// <param name="layers">A bit for each layer, see <see cref="Objects.Layers.Mask"/>.</param>
    public static bool Raycast(Vector3 origin, Vector3 direction, out RayHit hit,
        float length = float.PositiveInfinity, int layers = AllLayers, bool triggersToo = true)
    {
        Simulation.TakeIn();
        return Simulation.Casts.Ray(origin, direction, length, layers, triggersToo, out hit);
    }

    /// <summary>Adds every collider that a ray meets, the nearest first, and says how many.</summary>
    public static int RaycastAll(Vector3 origin, Vector3 direction, List<RayHit> hits,
        float length = float.PositiveInfinity, int layers = AllLayers, bool triggersToo = true)
    {
        Simulation.TakeIn();
        return Simulation.Casts.RayAll(origin, direction, hits, length, layers, triggersToo);
    }

    /// <summary>
    /// Adds every collider that a ball meets on its way, the nearest first, and says how many. What it touches at the start counts, at
    /// distance 0; without a direction only that does.
    /// </summary>
    public static int SphereCastAll(Vector3 origin, float radius, Vector3 direction, List<RayHit> hits,
        float length = float.PositiveInfinity, int layers = AllLayers, bool triggersToo = true)
    {
        Simulation.TakeIn();
        return Simulation.Casts.SphereAll(origin, radius, direction, hits, length, layers, triggersToo);
    }

    /// <summary>The first collider that a ball meets on its way.</summary>
    public static bool SphereCast(Vector3 origin, float radius, Vector3 direction, out RayHit hit,
        float length = float.PositiveInfinity, int layers = AllLayers, bool triggersToo = true)
    {
        firstOnly.Clear();
        hit = SphereCastAll(origin, radius, direction, firstOnly, length, layers, triggersToo) > 0 ? firstOnly[0] : default;
        return firstOnly.Count > 0;
    }

    static readonly List<RayHit> firstOnly = [];

    /// <summary>Adds every collider that reaches into a ball, and says how many.</summary>
    public static int OverlapSphere(Vector3 centre, float radius, List<Collider> found, int layers = AllLayers, bool triggersToo = true)
    {
        Simulation.TakeIn();
        return Simulation.Casts.Sphere(centre, radius, found, layers, triggersToo);
    }
}
