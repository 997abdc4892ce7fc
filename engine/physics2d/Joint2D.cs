using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;
using Tumble.Objects;
using SolverJoint = nkast.Aether.Physics2D.Dynamics.Joints.Joint;

namespace Tumble.Physics2D;

/// <summary>
/// Ties the 2D body of its object to another one. They belong together as they stand when the joint is created. Switched off it lets them
/// go; switched on again it pulls them together.
/// </summary>
public abstract class Joint2D : Component
{
    Actor2D? own, other;
    Pose2D rest;
    Vector2 strain;

    [Stored] public Body2D? ConnectedBody { get; set { field = value; TakeRest(); } }

    /// <summary>Newtons, as the mean of a physics step, at which it breaks: it is told to <see cref="IJointBroke2D"/> and destroyed.</summary>
    [Stored] public float BreakForce { get; set; } = float.PositiveInfinity;

    /// <summary>What it is in the solver.</summary>
    private protected SolverJoint? Solid { get; private set; }

    /// <param name="rest">How the other body stands, seen from the own one.</param>
    private protected abstract SolverJoint Make(Actor2D own, Actor2D other, Pose2D rest);

    /// <summary>Ties the two as soon as both are in the world.</summary>
    internal void Hold(World world)
    {
        if (Solid is not null || Get<Body2D>()?.Actor is not { } first || ConnectedBody.OrNull()?.Actor is not { } second)
            return;
        (own, other) = (first, second);
        Solid = Make(first, second, rest);
        world.Add(Solid);
    }

    internal void ReleaseFrom(Actor2D body)
    {
        if (ReferenceEquals(own, body) || ReferenceEquals(other, body))
            Release();
    }

    void Release()
    {
        Solid?.World?.Remove(Solid);
        Forget();
    }

    internal void Forget()
    {
        Solid = null;
        own = other = null;
        strain = default;
    }

    /// <summary>Notes after each run of the solver what it has to bear.</summary>
    internal void Strain(float seconds)
    {
        if (Solid is not null && BreakForce < float.PositiveInfinity)
            strain += Solid.GetReactionForce(1 / seconds).FromSolver() * seconds;
    }

    /// <summary>Says once a physics step whether it bore it.</summary>
    internal bool BreaksUnder(float seconds)
    {
        bool breaks = strain.Length() > BreakForce * seconds;
        strain = default;
        return breaks;
    }

    void TakeRest()
    {
        Release();
        if (!isCreated || ConnectedBody.OrNull() is not { } body)
            return;
        var (from, to) = (Pose2D.Of(Transform), Pose2D.Of(body.Transform));
        rest = new Pose2D(from.ToLocal(to.At), to.Turn - from.Turn);
    }

    protected internal override void OnCreated() => TakeRest();
    protected internal override void OnEnabled() => PhysicsWorld2D.Simulation.Members.Joints.Add(this);

    protected internal override void OnDisabled()
    {
        PhysicsWorld2D.Simulation.Members.Joints.Remove(this);
        Release();
    }
}
