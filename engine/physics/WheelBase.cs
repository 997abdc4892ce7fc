using System.Numerics;
using Jitter2.Collision.Shapes;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>Where a wheel stands, and how it slips there.</summary>
/// <param name="ForwardSlip">Share of its speed that it spins faster (more than 0) or slower than it rolls.</param>
/// <param name="SidewaysSlip">Sideways speed as a share of the speed ahead.</param>
/// <param name="Force">Newtons that press it on the ground.</param>
public readonly record struct WheelHit(Collider Collider, Vector3 Point, Vector3 Normal, float ForwardSlip, float SidewaysSlip, float Force);

/// <summary>
/// A wheel on a spring. Its object marks the top of the spring's way; the body above it stands on it. It raises no contacts, and only the
/// ground below it counts. What it is told lasts until it is told otherwise. Each way to drive has a kind of its own, so that nobody
/// takes the wheels of another's vehicle.
/// </summary>
public abstract class WheelBase : Collider
{
    internal readonly Wheel wheel = new();

    /// <summary>Metres.</summary>
    [Stored] public float Radius { get => wheel.radius; set => wheel.radius = Finite.Or(value, wheel.radius, this); }

    /// <summary>Metres that the wheel can move down from its object.</summary>
    [Stored] public float Travel { get => wheel.travel; set => wheel.travel = Finite.Or(value, wheel.travel, this); }

    /// <summary>Newtons for each metre that it is pressed together.</summary>
    [Stored] public float Spring { get => wheel.spring; set => wheel.spring = Finite.Or(value, wheel.spring, this); }

    /// <summary>Newtons against each metre a second of its movement.</summary>
    [Stored] public float Damper { get => wheel.damper; set => wheel.damper = Finite.Or(value, wheel.damper, this); }

    [Stored] public FrictionCurve ForwardFriction { get => wheel.forward; set => wheel.forward = value; }
    [Stored] public FrictionCurve SidewaysFriction { get => wheel.sideways; set => wheel.sideways = value; }

    /// <summary>Newton metres; less than 0 drives back. A change wakes a vehicle that sleeps.</summary>
    public float MotorTorque { get => wheel.motor; set => Change(ref wheel.motor, value); }

    /// <summary>Newton metres. A change wakes a vehicle that sleeps: it may stand on a slope.</summary>
    public float BrakeTorque { get => wheel.brake; set => Change(ref wheel.brake, value); }

    /// <summary>Degrees to the right.</summary>
    public float SteerAngle { get => wheel.steer * (180 / MathF.PI); set => wheel.steer = Finite.Or(value, SteerAngle, this) * (MathF.PI / 180); }

    void Change(ref float torque, float value)
    {
        if (value == torque)
            return;
        torque = Finite.Or(value, torque, this);
        if (Placement?.Actor is { } vehicle)
            Waking.Wake(vehicle.Rigid);
    }

    public bool IsGrounded => wheel.isGrounded && IsOn;

    /// <summary>Radians a second.</summary>
    public float Spin => wheel.spin;

    public bool GetGroundHit(out WheelHit hit)
    {
        hit = IsGrounded && wheel.ground is { } ground && Alive(ground.Collider)
            ? new WheelHit(ground.Collider, wheel.point, wheel.normal, wheel.forwardSlip, wheel.sidewaysSlip, wheel.load)
            : default;
        return hit.Collider is not null;
    }

    /// <summary>Degrees by which its model leans, anticlockwise from behind, as on a bent axle. It rolls as before.</summary>
    public float Lean { get; set; }

    /// <summary>Where the wheel's model belongs: on its spring, steered and turned as it rolls.</summary>
    public void GetWorldPose(out Vector3 position, out Quaternion turn)
    {
        position = Transform.Position - Transform.Up * (wheel.travel - wheel.compression);
        turn = Transform.Rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitY, wheel.steer) * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Lean * (MathF.PI / 180))
            * Quaternion.CreateFromAxisAngle(Vector3.UnitX, wheel.angle);
    }

    public override Vector3 ClosestPoint(Vector3 point)
    {
        GetWorldPose(out var centre, out _);
        var way = point - centre;
        return way.Length() <= Radius ? point : centre + Vector3.Normalize(way) * Radius;
    }

    internal override RigidBodyShape? Shape(Vector3 scale, RigidBodyShape? earlier) => null;
    internal override (Vector3, Quaternion, Vector3) Frame(Vector3 scale) => (default, Quaternion.Identity, Vector3.One);

    private protected override (Vector3, Quaternion, Vector3) Box()
    {
        GetWorldPose(out var centre, out _);
        return (centre, Quaternion.Identity, new Vector3(Radius));
    }
}
