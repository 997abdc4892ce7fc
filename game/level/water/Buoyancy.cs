using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Lets its collider's body float: the deeper it is in water, the harder it is pushed up.</summary>
public sealed class Buoyancy : Component, ITriggerStayed
{
    /// <summary>How hard things are lifted at the surface, in m/s²; deep down up to twice as much. Gravity takes 9.8 of it.</summary>
    public float buoyantForce = 8;

    /// <summary>By how much the push grows with each metre, 0 to 1.</summary>
    [Stored] float depthPower = 1;

    /// <summary>Metres over the collider's middle at which it is measured: below 0 it floats higher.</summary>
    public float offsetY;

    /// <summary>The share of its speed that the water takes in a second. Without any it leaps up and down for ever.</summary>
    public float waterDrag;

    /// <summary>The tag of the triggers that count as water.</summary>
    public string waterVolumeTag = "Water";

    Body? body;
    Collider? ownCollider;
    WaterBody? water;
    float yBound;

    public bool IsUnderWater => Alive(water) && Alive(ownCollider) && yBound > ownCollider.WorldBounds.Max.Y;
    public bool IsFloating => Alive(water) && !IsUnderWater;

    public float GetDepthPower() => depthPower;

    /// <summary>Sets how the lift grows with the depth. Ignores what isn't from 0 to 1.</summary>
    public void SetDepthPower(float value)
    {
        if (value is >= 0 and <= 1)
            depthPower = value;
    }

    protected override void OnFirstFrame()
    {
        body = Object.InParents<Body>();   // a vehicle has one for all its colliders
        ownCollider = Get<Collider>();
    }

    public void OnTriggerStayed(Collider other)
    {
        if (!Enabled || other.Object.Tag != waterVolumeTag || !Alive(body) || !Alive(ownCollider) || !IsWithin(other.WorldBounds))
            return;
        if (!Alive(water) || water.Object != other.Object)
        {
            water = other.Get<WaterBody>();   // it pushes from the next step on
            return;
        }
        yBound = water.GetYBound();
        float depth = yBound - ownCollider.WorldBounds.Centre.Y - offsetY;
        if (depth > 0)
            body.AddForce(new Vector3(0, buoyantForce * (1 + Math.Clamp(depth * depthPower, 0, 1)), 0) - waterDrag * body.Velocity, ForceMode.Acceleration);
    }

    /// <summary>Seen from above.</summary>
    bool IsWithin(in Tumble.Drawing.Bounds bounds)
    {
        var at = Transform.Position;
        return at.X > bounds.Min.X && at.X < bounds.Max.X && at.Z > bounds.Min.Z && at.Z < bounds.Max.Z;
    }
}
