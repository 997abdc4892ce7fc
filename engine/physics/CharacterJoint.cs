using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.Dynamics.Constraints;
using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>A joint of a figure: a ball that swings and twists so far, or a knee.</summary>
public sealed class CharacterJoint : Joint
{
    /// <summary>Of the object: along the limb for a ball, about which it bends for a knee.</summary>
    [Stored] public Vector3 Axis { get; set { field = Finite.Or(value, field, this); Release(); } } = Vector3.UnitX;

    /// <summary>Degrees that it may turn about the axis from its rest.</summary>
    [Stored] public float TwistMin { get; set { field = Finite.Or(value, field, this); Release(); } } = -20;
    [Stored] public float TwistMax { get; set { field = Finite.Or(value, field, this); Release(); } } = 20;

    /// <summary>Degrees that the axis may swing to any side; 0 makes it a knee.</summary>
    [Stored] public float Swing { get; set { field = Finite.Or(value, field, this); Release(); } } = 40;

    /// <summary>Puts the limb back where it belongs when something has torn it out of its joint; needs a <see cref="Ragdoll"/> above.</summary>
    [Stored] public bool Projection { get; set; } = true;

    // Soft, or a figure at rest trembles; firm enough that a limb comes back within a few steps.
    const float Bias = 0.1f, Softness = 0.003f;

    /// <summary>Degrees by which it is bent beyond its limits.</summary>
    internal float Excess
    {
        get
        {
            var turn = TurnFromRest;
            // as the solver measures it: the further the limb swings, the further it may twist
            float along = Vector3.Dot(new Vector3(turn.X, turn.Y, turn.Z), Axis) * MathF.Sign(turn.W);
            float twist = 2 * MathF.Asin(Math.Clamp(along, -1, 1)) * 180 / MathF.PI;
            float swing = Angles.Between(Axis, Vector3.Transform(Axis, turn));
            return MathF.Max(swing - Swing, MathF.Max(twist - TwistMax, TwistMin - twist));
        }
    }

    /// <summary>Brings the limb back to where it belongs.</summary>
    internal void Close()
    {
        if (IsTied)
            Transform.Place(Closed.Position, Closed.Turn);
    }

    /// <summary>Shows it there; in truth it may be a centimetre off.</summary>
    internal void DrawClosed()
    {
        if (IsTied && Get<Body>() is { IsKinematic: false })
            Transform.Follow(Closed.Position, Closed.Turn);
    }

    private protected override void Limit(RigidBody holder, RigidBody held)
    {
        var axis = Vector3.Transform(Axis, held.Orientation);
        var twist = AngularLimit.FromDegree(TwistMin, TwistMax);
        if (Swing <= 0)
        {
            var knee = Add<HingeAngle>(holder, held);
            knee.Initialize(axis, twist);
            knee.Bias = knee.LimitBias = Bias;
            knee.Softness = knee.LimitSoftness = Softness;
            return;
        }
        var cone = Add<ConeLimit>(holder, held);
        cone.Initialize(axis, AngularLimit.FromDegree(0, Swing));
        (cone.Bias, cone.Softness) = (Bias, Softness);
        var turn = Add<TwistAngle>(holder, held);
        turn.Initialize(axis, axis, twist);
        (turn.Bias, turn.Softness) = (Bias, Softness);
    }
}
