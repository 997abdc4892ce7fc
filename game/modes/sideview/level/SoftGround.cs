using Tumble.Physics;

namespace Hurtle.Modes.Sideview;

/// <summary>Sand or deep snow, from its node on to the right: it brakes a car that rolls in it, until the car is stuck. Who flies over it is free.</summary>
public sealed class SoftGround : Component
{
    /// <summary>How many metres of the way are soft.</summary>
    public float length = 50;

    /// <summary>Metres a second that it takes in each second: more than an engine gives, or nobody gets stuck.</summary>
    public float brakes = 10;

    /// <summary>Metres a second below which a car sinks in, and is stuck at once: nobody is to creep on from here.</summary>
    public float sinks = 8;

    /// <summary>What that takes, in metres a second each second.</summary>
    const float Sinking = 40;

    protected override void OnStep()
    {
        if (!GameManager.inGameplay || Played.Current is not IPlayedFlat { Rolls: true } car || car.Position.X - Transform.Position.X is var way && (way < 0 || way > length))
            return;
        float speed = car.Velocity.X, most = (MathF.Abs(speed) < sinks ? Sinking : brakes) * Clock.FixedStep;
        car.Body.AddForce(new Vector2(-Math.Clamp(speed, -most, most), 0) * car.Body.Mass, ForceMode.Impulse);
    }
}
