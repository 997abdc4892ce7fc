/*
 * Keeps the lists of what takes part in the simulation, and gathers changes until TakeIn works
 * them off in one go. Bodies and colliders only queue when they are added; TakeIn then gives
 * bodies their actors, settles placements, passes on transform writes and at last assembles
 * incomplete actors. That order matters, as each stage can leave work for a later one. MoveOut
 * queues everything that is still on again, for a new world.
 */
using System.Numerics;
using Jitter2.Dynamics;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>All bodies and colliders that are on, and what came, left or was changed since the solver last looked.</summary>
sealed class Members(Simulation simulation)
{
    /// <summary>So many that come at once are a level's.</summary>
    const int Level = 50;

    readonly List<Actor> actors = [], incomplete = [];
    readonly List<Placement> placements = [], unsettled = [], toWeld = [];
    readonly List<Body> newBodies = [];
    int seenWrite = -1;

    public List<Actor> Actors => actors;
    public List<Placement> Placements => placements;

    /// <summary>There is something to look at although no transform was written.</summary>
    public bool HasNews { get; set; }

    public void Add(Body body) => newBodies.Add(body);

    public void Remove(Body body)
    {
        // A body that goes before TakeIn has seen it is only in this queue and has no actor yet.
        newBodies.Remove(body);
        if (body.Actor is not { } actor)
            return;
        if (simulation.IsOver)
        {
            // The actor stays in the list here; MoveOut passes over it because the body no longer
            // points to it.
            body.Actor = null;
            return;
        }
        // Ends only because Renew takes the part off this list.
        while (actor.Parts.Count > 0)
            actor.Parts[^1].Renew();   // what stays on without it becomes still ground
        body.Actor = null;
        actor.Transform.IsFree = false;
        Remove(actor);
    }

    public void Add(Collider collider)
    {
        collider.Placement = new Placement(simulation, collider);
        placements.Add(collider.Placement);
        unsettled.Add(collider.Placement);
    }

    public void Remove(Collider collider)
    {
        if (collider.Placement is not { } placement)
            return;
        collider.Placement = null;
        if (simulation.IsOver)
            return;
        placement.Leave();
        placements.Remove(placement);
        while (unsettled.Remove(placement))
            ;   // it may have changed several times since it came
    }

    public void Add(Actor actor) => actors.Add(actor);

    public void Remove(Actor actor)
    {
        actors.Remove(actor);
        simulation.Wheels.Remove(actor);
        simulation.World.Remove(actor.Rigid);
    }

    public void Incomplete(Actor actor) => incomplete.Add(actor);
    public void Unsettled(Placement placement) => unsettled.Add(placement);

    public void TakeIn()
    {
        if (newBodies.Count > 0)
            TakeInBodies();
        if (unsettled.Count > 0)
            Settle();
        if (HasNews || seenWrite != Transform.LastWrite)
        {
            // Both marks are set before the loops, so news or writes that come up during them are
            // looked at in the next TakeIn.
            HasNews = false;
            seenWrite = Transform.LastWrite;
            foreach (var placement in placements)
                placement.NoticeChanges();
            foreach (var actor in actors)
                actor.Motion.NoticeWrite();
        }
        // From 50 actors on, their surfaces are requested in one call before any is assembled;
        // with 49, Assemble runs without that. OfType drops the parts that have no surface.
        if (incomplete.Count >= Level)
            MeshShapes.MakeSurfaces(incomplete.SelectMany(static actor => actor.Parts).Select(static part => part.Surface).OfType<(Drawing.Mesh, Vector3)>());
        foreach (var actor in incomplete)
            actor.Assemble();
        incomplete.Clear();
    }

    void TakeInBodies()
    {
        // Every new body gets its actor before any placement is asked where it belongs. Unsettled
        // placements are left out, as Settle comes next.
        foreach (var body in newBodies)
            body.Actor = new Actor(simulation, body.Transform, body);
        newBodies.Clear();
        foreach (var placement in placements)
            if (placement is { IsSettled: true, BelongsElsewhere: true })
                placement.Renew();
    }

    void Settle()
    {
        foreach (var placement in unsettled)
            if (placement.Collider is { Welds: true, IsTrigger: false } && placement.Collider.FindBody() is null)
                toWeld.Add(placement);
        // One piece alone has nothing to be joined to, and settles in the loop below like the
        // rest.
        if (toWeld.Count > 1)
        {
            var ground = simulation.World.CreateRigidBody();
            ground.MotionType = MotionType.Static;
            ground.Friction = 0;
            Weld.Settle(toWeld, ground);
        }
        toWeld.Clear();
        // The check passes over what the weld has settled, and a placement that was queued twice.
        foreach (var placement in unsettled)
            if (!placement.IsSettled)
                placement.Settle();
        unsettled.Clear();
    }

    /// <summary>Takes all that are on over into an empty world.</summary>
    public void MoveOut()
    {
        foreach (var actor in actors)
        {
            if (actor.Body is not { } body || body.Actor != actor)
                continue;
            // Read while the old actor is there and written back once it is gone, so the body
            // itself carries its speeds over.
            var (velocity, spin) = (body.Velocity, body.AngularVelocity);
            body.Actor = null;
            (body.Velocity, body.AngularVelocity) = (velocity, spin);
            newBodies.Add(body);
        }
        // A copy, because ForgetPlaces empties the list and Add fills it again.
        Placement[] old = [.. placements];
        ForgetPlaces();
        foreach (var placement in old)
            if (placement.Collider.Placement == placement)
                Add(placement.Collider);
    }

    public void Clear()
    {
        newBodies.Clear();
        ForgetPlaces();
    }

    /// <summary>
    /// Leaves newBodies alone: MoveOut has just filled it, and Clear empties it itself.
    /// </summary>
    void ForgetPlaces()
    {
        actors.Clear();
        incomplete.Clear();
        placements.Clear();
        unsettled.Clear();
        seenWrite = -1;
    }
}
