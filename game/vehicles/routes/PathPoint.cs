using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>A way point that lies down on the road below it.</summary>
public sealed class PathPoint : Component
{
    /// <summary>Metres over a way point from which its road is looked for; and how far down.</summary>
    const float Above = 500, AboveLowOnes = 100, Reach = 1000;

    /// <summary>The way point's road runs below another: it is looked for from nearby.</summary>
    public bool onlyDown;

    /// <summary>The way point stays where it is, by either of these; else it is put on the road.</summary>
    public bool noRay, ignore;

    protected override void OnCreated() => Hide(this);

    /// <summary>What marks a place while a level is made isn't seen in it.</summary>
    internal static void Hide(Component marker)
    {
        if (marker.Get<MeshRenderer>() is { } look)
            look.Enabled = false;
    }

    /// <summary>Where it lies on the road; without one, where it is.</summary>
    public Vector3 GetPoint() =>
        noRay || ignore ? Transform.Position : OnRoad(Transform.Position, onlyDown ? AboveLowOnes : Above);

    internal static Vector3 OnRoad(Vector3 place, float above = Above) =>
        LookDown(place, above, Layers.Mask("Road"), out var hit) ? place.WithY(hit.Point.Y) : place;

    /// <summary>What lies below or above a place on these layers.</summary>
    public static bool GetRay(Vector3 position, out RayHit hit, params ReadOnlySpan<string> layers) =>
        LookDown(position, Above, Layers.Mask(layers), out hit);

    internal static bool LookDown(Vector3 place, float above, int layers, out RayHit hit, bool triggersToo = true) =>
        PhysicsWorld.Raycast(place.WithY(place.Y + above), -Vector3.UnitY, out hit, Reach, layers, triggersToo);
}
