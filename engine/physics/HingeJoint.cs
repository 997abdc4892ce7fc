using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.Dynamics.Constraints;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>Lets a body turn about one axis only, like a door.</summary>
public sealed class HingeJoint : Joint
{
    /// <summary>Of the object.</summary>
    [Stored] public Vector3 Axis { get; set { field = Finite.Or(value, field, this); Release(); } } = Vector3.UnitX;

    /// <summary>Degrees that it may turn from its rest. From -180 to 180 it goes round and round.</summary>
    [Stored] public float Min { get; set { field = Finite.Or(value, field, this); Release(); } } = -180;
    [Stored] public float Max { get; set { field = Finite.Or(value, field, this); Release(); } } = 180;

    private protected override void Limit(RigidBody holder, RigidBody held) =>
        Add<HingeAngle>(holder, held).Initialize(
            Vector3.Transform(Axis, held.Orientation),
            Max - Min >= 360 ? AngularLimit.Full : AngularLimit.FromDegree(Min, Max));
}
