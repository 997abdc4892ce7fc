using Jitter2.Dynamics;
using Jitter2.Dynamics.Constraints;

namespace Tumble.Physics;

/// <summary>Holds two bodies together as if they were one.</summary>
public sealed class FixedJoint : Joint
{
    private protected override void Limit(RigidBody holder, RigidBody held) => Add<FixedAngle>(holder, held).Initialize();
}
