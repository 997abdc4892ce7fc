using Tumble.Objects;

namespace Tumble.Physics2D;

/// <summary>All 2D bodies, colliders and joints that are on, and what came, left or was changed since the solver last looked.</summary>
sealed class Members2D(Simulation2D simulation)
{
    readonly List<Actor2D> incomplete = [];
    readonly List<Body2D> newBodies = [];
    bool hasOtherBodies;

    public List<Actor2D> Actors { get; } = [];
    public List<Collider2D> Colliders { get; } = [];
    public List<Joint2D> Joints { get; } = [];

    public void Add(Body2D body) => newBodies.Add(body);

    public void Remove(Body2D body)
    {
        newBodies.Remove(body);
        if (body.Actor is not { } actor)
            return;
        body.KeepMotion();
        body.Transform.IsFree = false;
        Actors.Remove(actor);
        foreach (var collider in Colliders)
            if (ReferenceEquals(collider.Owner, actor))
                collider.Leave();   // what stays on without it becomes still ground
        foreach (var joint in Joints)
            joint.ReleaseFrom(actor);
        incomplete.Remove(actor);
        simulation.World.Remove(actor.Solid);
    }

    public void Incomplete(Actor2D actor) => incomplete.Add(actor);

    /// <summary>Takes new bodies and colliders into the world, before a step and before somebody casts a ray.</summary>
    public void TakeIn()
    {
        foreach (var body in newBodies)
        {
            Actors.Add(body.Actor = new Actor2D(simulation, body));
            hasOtherBodies = true;
        }
        newBodies.Clear();
        foreach (var actor in Actors)
            actor.NoticeWrite();
        foreach (var collider in Colliders)
            collider.NoticeChanges(hasOtherBodies);
        hasOtherBodies = false;
        foreach (var actor in incomplete)
            actor.Weigh();
        incomplete.Clear();
        foreach (var joint in Joints)
            joint.Hold(simulation.World);
    }

    /// <summary>Takes all that are on over into an empty world.</summary>
    public void MoveOut()
    {
        foreach (var joint in Joints)
            joint.Forget();
        foreach (var collider in Colliders)
            collider.Forget();
        foreach (var actor in Actors)
        {
            actor.Body.KeepMotion();
            newBodies.Add(actor.Body);
        }
        Actors.Clear();
        incomplete.Clear();
    }

    public void Clear()
    {
        MoveOut();
        newBodies.Clear();
        Colliders.Clear();
        Joints.Clear();
    }
}
