using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>Keeps an off-road vehicle to a speed limit, and to less in bends.</summary>
public sealed class VehicleSpeedController : Component
{
    const float TurnRate = 2;

    /// <summary>The highest speed, in km/h.</summary>
    public float velocityLimit = 25;

    /// <summary>A vehicle that turns may not go as fast: at most this part of the limit where it turns as hard as it can.</summary>
    public bool reduceSpeedOnTurning;
    public float reduceSpeedFactor = 0.8f;

    Body? rigidbody;
    float reduceVelocityLimitFactor = 1;

    protected override void OnFirstFrame() => rigidbody = Get<Body>();

    protected override void OnFrame()
    {
        if (reduceSpeedOnTurning)
        {
            float wanted = Ease.Mix(1, reduceSpeedFactor, MathF.Abs(VehicleInputProvider.Combined.Steering));
            reduceVelocityLimitFactor = Ease.Mix(reduceVelocityLimitFactor, wanted, TurnRate * Clock.Delta);
        }
        ClampSpeed.Keep(rigidbody, velocityLimit, velocityLimit * reduceVelocityLimitFactor);
    }
}

/// <summary>Keeps any body to a speed limit.</summary>
public sealed class ClampSpeed : Component
{
    const float ToKmh = 3.6f;

    /// <summary>The highest speed, in km/h.</summary>
    public float velocityLimit = 25;

    Body? rigidbody;

    protected override void OnFirstFrame() => rigidbody = Get<Body>();
    protected override void OnFrame() => Keep(rigidbody, velocityLimit, velocityLimit);

    /// <summary>Who is faster than the limit goes on at the speed given, in km/h.</summary>
    internal static void Keep(Body? body, float limit, float then)
    {
        if (!Alive(body))
            return;
        var velocity = body.Velocity;
        float speed = velocity.Length();
        if (speed * ToKmh > limit)
            body.Velocity = velocity / speed * (then / ToKmh);
    }
}
