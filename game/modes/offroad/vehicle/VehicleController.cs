using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>Engine, brakes and steering of an off-road vehicle: what <see cref="VehicleInputProvider"/>s want becomes torque on its wheels.</summary>
public sealed partial class VehicleController : Component
{
    /// <summary>Newton metres of the foot brake on each wheel.</summary>
    const float FootBrake = 3000;

    /// <summary>m/s below which brakes drive back, and up to which they do, so that who backs out of a wall isn't stuck; and the part of the engine's force that they have.</summary>
    const float Standing = 1, FastestBack = 5, BackShare = 0.5f;

    /// <summary>Below this speed in m/s the engine has no more force, nor beyond this part of what the tyres bear.</summary>
    const float LowestGear = 2, Traction = 0.9f;

    /// <summary>How fast a smoothed wheel turns: the part of its way in a second.</summary>
    const float SteerRate = 5;

    /// <summary>The engine's power, in kilowatts.</summary>
    public float maxPower = 110;

    /// <summary>How far the wheels turn to each side at most, in degrees.</summary>
    public float maxSteerAngle = 35;

    /// <summary>km/h below its speed limit from which on the engine eases off.</summary>
    const float EasesOff = 2;

    WheelController[] wheels = [];
    VehicleSpeedController? limit;
    RearWheelDrive? game;
    float brakeTorque, steering;
    int brakeAskedIn;
    bool runs;

    public Body Body { get; private set; } = null!;
    public IReadOnlyList<WheelController> Wheels => wheels;

    /// <summary>m/s along its nose, backwards too.</summary>
    public float Speed => MathF.Abs(ForwardSpeed);

    float ForwardSpeed => Vector3.Dot(Body.Velocity, Transform.Forward);

    /// <summary>Throttle without brakes, -1 to 1.</summary>
    public float VerticalInput => VehicleInputProvider.Combined.Throttle - VehicleInputProvider.Combined.Brakes;

    /// <summary>The wheels turn at once, as somebody's hand does.</summary>
    public bool RawSteering { get; set; }

    public bool IsRunning => runs;

    public bool StandsOnWheels => Array.TrueForAll(wheels, static wheel => wheel.IsGrounded);

    /// <summary>The brakes drive the vehicle back.</summary>
    public bool GoesBack { get; private set; }

    /// <summary>The tag of the ground under most wheels, or its name; null in the air.</summary>
    public string? Surface { get; private set; }

    protected override void OnCreated()
    {
        Body = Get<Body>()!;
        wheels = [.. Object.AllInChildren<WheelController>()];
        limit = Get<VehicleSpeedController>();
        game = Get<RearWheelDrive>();
    }

    public void StartEngine() => runs = true;

    /// <summary>Brakes all wheels, for this frame. Several wishes add up.</summary>
    public void AddBrakeTorque(float torque)
    {
        if (brakeAskedIn != Clock.Frame)
            (brakeAskedIn, brakeTorque) = (Clock.Frame, 0);
        brakeTorque += torque;
    }

    /// <summary>Steps come before the frame in which somebody asks again: till then the last wish holds.</summary>
    float AskedBrakeTorque => Clock.Frame - brakeAskedIn <= 1 ? brakeTorque : 0;

    protected override void OnStep()
    {
        var wish = VehicleInputProvider.Combined;
        steering = RawSteering ? wish.Steering : Ease.Mix(steering, wish.Steering, SteerRate * Clock.FixedStep);
        int grounded = 0;
        float grip = 0;
        foreach (var wheel in wheels)
        {
            if (!wheel.IsGrounded)
                continue;
            grounded++;
            grip += wheel.ForwardGrip;
        }
        float speed = ForwardSpeed, most = Traction * Body.Mass * -PhysicsWorld.Gravity.Y * grip / Math.Max(grounded, 1);
        float force = MathF.Min(maxPower * 1000 / MathF.Max(MathF.Abs(speed), LowestGear), most);
        if (Alive(limit))
            force *= Math.Clamp((limit.velocityLimit - speed * 3.6f) / EasesOff, 0, 1);
        GoesBack = wish.Brakes > 0 && wish.Throttle == 0 && speed < Standing;
        float drive = !runs ? 0 : GoesBack ? speed > -FastestBack ? -BackShare * force * wish.Brakes : 0 : force * wish.Throttle;
        bool brakesRoll = wish.Throttle > 0 && speed < -Standing;
        float brake = AskedBrakeTorque + (GoesBack ? 0 : FootBrake * MathF.Max(wish.Brakes, brakesRoll ? 1 : 0));
        foreach (var wheel in wheels)
        {
            wheel.MotorTorque = brake > FootBrake ? 0 : drive / Math.Max(grounded, 1) * wheel.Radius;
            wheel.BrakeTorque = brake;
            if (wheel.Transform.LocalPosition.Z > 0)
                wheel.SteerAngle = steering * maxSteerAngle;
        }
        game.OrNull()?.isBraking = brake > 0;
    }

    protected override void OnFrame()
    {
        Surface = null;
        int most = 0;
        foreach (var wheel in wheels)
            wheel.Measure(Body.VelocityAt(wheel.Ground.Collider is null ? wheel.Transform.Position : wheel.Ground.Point));
        foreach (var wheel in wheels)
        {
            int count = 0;
            foreach (var other in wheels)
                if (wheel.Ground.Collider is { } ground && ReferenceEquals(ground, other.Ground.Collider))
                    count++;
            if (count <= most)
                continue;
            var below = wheel.Ground.Collider!.Object;
            (most, Surface) = (count, below.Tag.Length > 0 ? below.Tag : below.Name);
        }
        Hum();
    }
}
