using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Holds the body on its object below a speed.</summary>
public sealed class ClampVelocity : Component
{
    /// <summary>The highest speed that is allowed, in metres a second.</summary>
    public float maxMagnitude;

    Body? body;

    protected override void OnCreated() => body = Get<Body>();

    protected override void OnFrame()
    {
        if (Alive(body) && body.Velocity.LengthSquared() > maxMagnitude * maxMagnitude)
            body.Velocity = Vectors.Unit(body.Velocity) * maxMagnitude;
    }
}
