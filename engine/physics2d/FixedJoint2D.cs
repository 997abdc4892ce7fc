using nkast.Aether.Physics2D.Dynamics.Joints;
using SolverJoint = nkast.Aether.Physics2D.Dynamics.Joints.Joint;

namespace Tumble.Physics2D;

/// <summary>Holds another body as if both were one, until it breaks.</summary>
public sealed class FixedJoint2D : Joint2D
{
    private protected override SolverJoint Make(Actor2D own, Actor2D other, Pose2D rest) =>
        new WeldJoint(own.Solid, other.Solid, rest.At.ForSolver(), default) { ReferenceAngle = rest.Turn };
}
