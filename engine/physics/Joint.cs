using System.Numerics;
using Jitter2;
using Jitter2.Dynamics;
using Jitter2.Dynamics.Constraints;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>
/// Ties the body of its object to another one, or to the world. They belong together as they stand when the joint is created, also if they
/// are switched on later in another pose. Destroy it to let them go.
/// </summary>
public abstract class Joint : Component
{
    readonly List<Constraint> constraints = [];
    Actor? held, holder;

    /// <summary>How the object stands at rest, seen from the one that holds it.</summary>
    Pose rest;

    /// <summary>The body that holds this one; none for a place in the world.</summary>
    [Stored] public Body? ConnectedBody { get; set { field = value; TakeRest(); } }

    /// <summary>Where both are tied, in the object's own space.</summary>
    [Stored] public Vector3 Anchor { get; set { field = Finite.Or(value, field, this); Release(); } }

    /// <summary>Newtons at which it breaks: then the joint is destroyed.</summary>
    [Stored] public float BreakForce { get; set; } = float.PositiveInfinity;

    internal bool IsBroken { get; private set; }

    /// <summary>Metres between the two anchors: how far it is open.</summary>
    internal float Gap => constraints is [BallSocket { IsValid: true } socket, ..] ? (socket.Anchor1 - socket.Anchor2).Length() : 0;

    /// <summary>Where the object would be with its turn of now and the joint closed, as the transforms show the two.</summary>
    internal Pose Closed
    {
        get
        {
            var turn = Transform.Rotation;
            var anchor = Anchor * Transform.Scale;
            var at = (holder is null ? Pose.Origin : Pose.Of(holder.Transform)).ToWorld(rest.ToWorld(anchor));
            return new Pose(at - Vector3.Transform(anchor, turn), turn);
        }
    }

    /// <summary>By how much it is turned from its rest, as the transforms show the two, about its own axes.</summary>
    private protected Quaternion TurnFromRest =>
        Quaternion.Inverse((ConnectedBody.OrNull()?.Transform.Rotation ?? Quaternion.Identity) * rest.Turn) * Transform.Rotation;

    private protected bool IsTied => constraints.Count > 0;

    internal bool Joins(Body one, Body other) =>
        held is not null && holder is not null
        && (ReferenceEquals(held.Body, one) && ReferenceEquals(holder.Body, other) || ReferenceEquals(held.Body, other) && ReferenceEquals(holder.Body, one));

    /// <summary>Limits the turns between the two, which stand as at rest for the moment. The ball that ties their anchors is there.</summary>
    private protected abstract void Limit(RigidBody holder, RigidBody held);

    private protected T Add<T>(RigidBody holder, RigidBody held) where T : Constraint, new()
    {
        var constraint = held.World.CreateConstraint<T>(holder, held);
        constraints.Add(constraint);
        return constraint;
    }

    /// <summary>Ties the two as soon as both are in the world, and anew when one was away.</summary>
    internal void Hold(World world)
    {
        if (constraints.Count > 0)
        {
            if (constraints[0].IsValid)
                return;
            Release();
        }
        // Not tied to the world either when the other body is switched off, or gone for good.
        var body = ConnectedBody;
        if (Get<Body>()?.Actor is not { } own || body is not null && body.Actor is null)
            return;
        (held, holder) = (own, body?.Actor);
        own.Pretend((holder?.Now ?? Pose.Origin).ToWorld(rest));
        var socket = Add<BallSocket>(holder?.Rigid ?? world.NullBody, own.Rigid);
        socket.Initialize((holder?.Now ?? Pose.Origin).ToWorld(rest).ToWorld(Anchor * Transform.Scale));
        socket.Bias = 0.5f;
        Limit(socket.Body1, socket.Body2);
        own.Pretend(own.Now);
        own.Body!.Joints.Add(this);
        body?.Joints.Add(this);
    }

    /// <summary>Lets both go; if the joint is still on, it ties them anew, as it is by then.</summary>
    internal void Release()
    {
        foreach (var constraint in constraints)
            if (constraint.IsValid)
                constraint.Body1.World.Remove(constraint);
        constraints.Clear();
        Free(held?.Body);
        Free(holder?.Body);
        held = holder = null;
    }

    void Free(Body? body)
    {
        body?.Joints.Remove(this);
        body?.Wake();
    }

    /// <summary>Looks after each run of the solver whether the joint bears what it has to.</summary>
    internal void Strain(float seconds)
    {
        if (BreakForce < float.PositiveInfinity && constraints is [BallSocket { IsValid: true } socket, ..])
            IsBroken |= socket.Impulse.Length() > BreakForce * seconds;
    }

    void TakeRest()
    {
        Release();
        if (isCreated)
            rest = (ConnectedBody.OrNull() is { } body ? Pose.Of(body.Transform) : Pose.Origin).ToLocal(Pose.Of(Transform));
    }

    protected internal override void OnCreated() => TakeRest();
    protected internal override void OnEnabled() => PhysicsWorld.Simulation.Joints.Add(this);

    protected internal override void OnDisabled()
    {
        PhysicsWorld.Simulation.Joints.Remove(this);
        Release();
    }
}
