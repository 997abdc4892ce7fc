using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Water in which things float that have <see cref="Buoyancy"/>: a trigger with the tag that they look for.</summary>
public sealed class WaterBody : Component
{
    /// <summary>The surface lies at this height of the world; else at the top of the trigger.</summary>
    public bool customSurfaceLevel;
    public float surfaceLevel;

    Collider? ownCollider;

    protected override void OnFirstFrame() => ownCollider = Get<Collider>();

    public float GetYBound()
    {
        if (!customSurfaceLevel && Alive(ownCollider))
            surfaceLevel = ownCollider.WorldBounds.Max.Y;
        return surfaceLevel;
    }
}
