using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>In the air the vehicle turns to a fixed attitude, its nose a little up; the longer it flies, the harder.</summary>
public sealed class VehicleRotationController : Component
{
    const float stability = 1, speed = 3;

    /// <summary>Upwards for a vehicle whose nose is 20 degrees up.</summary>
    static readonly Vector3 targetUp = new(0, MathF.Cos(20 * MathF.PI / 180), -MathF.Sin(20 * MathF.PI / 180));

    public bool keepUpRotation;

    WheelController[] wheels = [];
    Body? rb;
    float noGroundTime;

    protected override void OnCreated()
    {
        rb = Get<Body>();
        wheels = [.. Object.AllInChildren<WheelController>()];
    }

    protected override void OnStep()
    {
        bool isGrounded = Array.Exists(wheels, static w => Alive(w) && w.IsGrounded);
        noGroundTime = isGrounded ? 0 : noGroundTime + Clock.FixedStep;
        if (!keepUpRotation || isGrounded || !Alive(rb))
            return;
        var spin = rb.AngularVelocity;
        var up = Transform.Up;
        if (spin.Length() is > 1e-5f and var rate)
            up = Vector3.Transform(up, Quaternion.CreateFromAxisAngle(spin / rate, rate * stability / speed));
        rb.AddTorque(Vector3.Cross(up, targetUp) * (speed * speed * noGroundTime), ForceMode.Acceleration);
    }
}
