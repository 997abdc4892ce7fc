using System.Numerics;
using nkast.Aether.Physics2D.Dynamics.Joints;
using Tumble.Objects;
using SolverJoint = nkast.Aether.Physics2D.Dynamics.Joints.Joint;

namespace Tumble.Physics2D;

/// <summary>Hangs a wheel, the connected body, on a spring that moves up and down in the vehicle, and can drive it.</summary>
public sealed class WheelJoint2D : Joint2D
{
    const float ToRadians = MathF.PI / 180;

    /// <summary>How often a second the spring would swing.</summary>
    [Stored] public float Frequency { get; set { field = value; Apply(); } } = 5;

    /// <summary>0 swings for ever, 1 not at all.</summary>
    [Stored] public float Damping { get; set { field = value; Apply(); } } = 0.7f;

    [Stored] public bool HasMotor { get; set { field = value; Apply(); } }

    /// <summary>Degrees a second that the motor strives for. Below 0 the wheel rolls towards x.</summary>
    [Stored] public float MotorSpeed { get; set { field = value; Apply(); } }

    /// <summary>Newton metres.</summary>
    [Stored] public float MaxMotorTorque { get; set { field = value; Apply(); } } = 1000;

    /// <summary>How fast the wheel turns in the vehicle: degrees a second.</summary>
    public float Speed => Solid is WheelJoint joint ? joint.JointSpeed / ToRadians : 0;

    private protected override SolverJoint Make(Actor2D own, Actor2D other, Pose2D rest)
    {
        var axis = Vector2.Transform(Vector2.UnitY, Matrix3x2.CreateRotation(own.Now.Turn));
        var joint = new WheelJoint(own.Solid, other.Solid, default, axis.ForSolver()) { LocalAnchorA = rest.At.ForSolver(), LocalAnchorB = default };
        Apply(joint);
        return joint;
    }

    void Apply()
    {
        if (Solid is WheelJoint joint)
            Apply(joint);
    }

    void Apply(WheelJoint joint)
    {
        (joint.Frequency, joint.DampingRatio) = (Frequency, Damping);
        (joint.MotorSpeed, joint.MaxMotorTorque) = (MotorSpeed * ToRadians, MaxMotorTorque);
        if (joint.MotorEnabled != HasMotor)
            joint.MotorEnabled = HasMotor;
    }
}
