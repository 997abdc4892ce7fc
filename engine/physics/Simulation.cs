using System.Numerics;
using Jitter2;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Physics;

/// <summary>The world of bodies, and the order in which a step happens.</summary>
sealed class Simulation : ISolver
{
    static int lastId;

    readonly List<Actor> actors = [], incomplete = [], moved = [];
    readonly List<Placement> placements = [], unsettled = [], toWeld = [];
    readonly List<Body> newBodies = [];
    readonly ShapeTable shapes = new();
    readonly Touches touches;
    readonly Action<Arbiter> setGrip;
    Scene? home;
    int seenWrite = -1, pieces = 1;

    public Simulation()
    {
        Filter = new PairFilter(this);
        Sensors = new Sensors(this);
        Casts = new Casts(this);
        Wheels = new Wheels(this);
        Barrier = new Barrier(this);
        touches = new Touches(this);
        setGrip = SetGrip;
        World = NewWorld(new Vector3(0, -9.81f, 0));
    }

    public World World { get; private set; }
    public PairFilter Filter { get; }
    public Sensors Sensors { get; }
    public Casts Casts { get; }
    public Wheels Wheels { get; }
    public Barrier Barrier { get; }
    public Partings Partings { get; } = new();
    public List<Joint> Joints { get; } = [];
    public List<SpringJoint> Springs { get; } = [];
    public List<Ragdoll> Ragdolls { get; } = [];

    /// <summary>The part of a second's drag that the solver takes each time.</summary>
    public float DragShare => Clock.FixedStep / pieces;

    /// <summary>Something is to be taken in although no transform was written.</summary>
    public bool HasNews { get; set; }

    public static int NextId() => ++lastId;

    public void Add(Body body) => newBodies.Add(body);

    public void Remove(Body body)
    {
        newBodies.Remove(body);
        if (body.Actor is not { } actor)
            return;
        while (actor.Parts.Count > 0)
            actor.Parts[^1].Renew();   // what stays on without it becomes still ground
        body.Actor = null;
        actor.Transform.IsFree = false;
        Remove(actor);
    }

    public void Add(Collider collider)
    {
        collider.Placement = new Placement(this, collider);
        placements.Add(collider.Placement);
        unsettled.Add(collider.Placement);
    }

    public void Remove(Collider collider)
    {
        if (collider.Placement is not { } placement)
            return;
        placement.Leave();
        placements.Remove(placement);
        unsettled.Remove(placement);
        collider.Placement = null;
    }

    public void Add(Actor actor)
    {
        actor.Rigid.BeginCollide += setGrip;
        actors.Add(actor);
    }

    public void Remove(Actor actor)
    {
        actors.Remove(actor);
        Wheels.Remove(actor);
        World.Remove(actor.Rigid);
    }

    public void Incomplete(Actor actor) => incomplete.Add(actor);
    public void Unsettled(Placement placement) => unsettled.Add(placement);

    public void Remember(RigidBodyShape shape, Placement owner) => shapes.Add(shape, owner);
    public void Forget(RigidBodyShape shape) => shapes.Remove(shape);
    public Placement PlacementOf(RigidBodyShape shape) => shapes[shape.ShapeId];
    public Placement PlacementOf(ulong shape) => shapes[shape];

    /// <summary>Takes in all that came, left or was changed since the last time: before a step, and before somebody casts a ray.</summary>
    public void TakeIn()
    {
        BeginAnewWithTheScene();
        bool areOwnersNew = newBodies.Count > 0;
        foreach (var body in newBodies)
            body.Actor = new Actor(this, body.Transform, body);
        newBodies.Clear();
        if (areOwnersNew)
            foreach (var placement in placements)
                if (placement is { IsSettled: true, BelongsElsewhere: true })
                    placement.Renew();
        if (unsettled.Count > 0)
            Settle();
        if (HasNews || seenWrite != Transform.LastWrite)
        {
            HasNews = false;
            seenWrite = Transform.LastWrite;
            foreach (var placement in placements)
                placement.NoticeChanges();
            foreach (var actor in actors)
                actor.Motion.NoticeWrite();
        }
        foreach (var actor in incomplete)
            actor.Assemble();
        incomplete.Clear();
        foreach (var joint in Joints)
            joint.Hold(World);
    }

    void Settle()
    {
        foreach (var placement in unsettled)
            if (placement.Collider.Welds && !placement.Collider.IsTrigger && placement.Collider.FindBody() is null)
                toWeld.Add(placement);
        if (toWeld.Count > 1)
        {
            var ground = World.CreateRigidBody();
            ground.MotionType = MotionType.Static;
            Weld.Settle(toWeld, ground);
        }
        toWeld.Clear();
        foreach (var placement in unsettled)
            if (!placement.IsSettled)
                placement.Settle();
        unsettled.Clear();
    }

    public void BeginSteps()
    {
        TakeIn();
        Draw(1);
    }

    public void EndSteps(float blend)
    {
        TakeIn();
        Draw(blend);
        foreach (var ragdoll in Ragdolls)
            ragdoll.DrawClosed();
    }

    void Draw(float blend)
    {
        foreach (var actor in actors)
            actor.Motion.Draw(blend);
    }

    public void Solve(float seconds, int piece, int pieces)
    {
        TakeIn();
        CutInto(pieces);
        var step = Step.Of(seconds, piece, pieces);
        foreach (var actor in actors)
            actor.Motion.Begin(step);
        World.Step(seconds, multiThread: false);
        Follow(step);
        Partings.Update();
        foreach (var ragdoll in Ragdolls)
            ragdoll.LookAfter(seconds);
        Sensors.Find();
        touches.Find();
        // From here on callbacks may change everything.
        Sensors.TellAll(step);
        touches.TellAll(step);
        BreakJoints();
    }

    /// <summary>The length of a run of the solver stays the same; only drag counts by steps.</summary>
    void CutInto(int pieces)
    {
        if (this.pieces == pieces)
            return;
        this.pieces = pieces;
        World.SubstepCount = Step.SubstepsInAll / pieces;
        foreach (var actor in actors)
            if (actor.Body is not null)
                actor.ApplySettings();
    }

    /// <summary>Transforms take over what was solved; then what hangs on them follows.</summary>
    void Follow(in Step step)
    {
        foreach (var actor in actors)
            if (actor.Motion is FreeMotion && actor.Motion.End(step))
                moved.Add(actor);
        foreach (var actor in actors)
            if (actor.Motion is LedMotion && actor.Motion.End(step))
                moved.Add(actor);
        foreach (var actor in moved)
            actor.Stir();
        moved.Clear();
    }

    void BreakJoints()
    {
        for (int i = Joints.Count - 1; i >= 0; i--)
            if (Joints[i].IsBroken)
                EngineObject.Destroy(Joints[i]);
    }

    void BeforeSubstep(TimeStep step)
    {
        Wheels.Drive(step.SubstepDt);
        foreach (var spring in Springs)
            spring.Pull(step.SubstepDt);
    }

    void AfterSubstep(TimeStep step)
    {
        foreach (var joint in Joints)
            joint.Strain(step.SubstepDt);
        foreach (var ragdoll in Ragdolls)
            ragdoll.LimitSpin();
    }

    /// <summary>Those that touch at the moment are to notice it too.</summary>
    public void LetMeet(Collider a, Collider b, bool meet)
    {
        if (!a.Ignore(b, !meet))
            return;
        b.Ignore(a, !meet);
        a.Placement?.MeetAnew();
        b.Placement?.MeetAnew();
    }

    public void LetLayersMeet(int a, int b, bool meet)
    {
        if (Filter.LayersMeet(a, b) == meet)
            return;
        Filter.LetLayersMeet(a, b, meet);
        foreach (var placement in placements)
            if (placement.Layer == a || placement.Layer == b)
                placement.MeetAnew();
    }

    public void SetGrip(Arbiter touch)
    {
        ref var data = ref touch.Handle.Data;
        data.Friction = (shapes[data.Key.Key1].Grip.Friction + shapes[data.Key.Key2].Grip.Friction) / 2;
    }

    World NewWorld(Vector3 gravity)
    {
        shapes.Reset(World.RequestId());
        var world = new World { SolveMode = SolveMode.Deterministic, SubstepCount = Step.SubstepsInAll / pieces, Gravity = gravity, BroadPhaseFilter = Filter };
        world.PreSubStep += BeforeSubstep;
        world.PostSubStep += AfterSubstep;
        return world;
    }

    /// <summary>Each main scene gets a fresh solver, so that the same run gives the same result, whatever was played before.</summary>
    void BeginAnewWithTheScene()
    {
        if (home is { IsLoaded: true })
            return;
        bool isFirst = home is null;
        home = null;
        foreach (var scene in Scenes.Open)
            if (!ReferenceEquals(scene, Scenes.Persistent))
                home ??= scene;
        if (!isFirst)
            Renew(World.Gravity);
    }

    /// <summary>Starts from an empty world, and takes those over that are on.</summary>
    void Renew(Vector3 gravity)
    {
        foreach (var actor in actors)
        {
            if (actor.Body is not { } body)
                continue;
            var (velocity, spin) = (body.Velocity, body.AngularVelocity);
            body.Actor = null;
            (body.Velocity, body.AngularVelocity) = (velocity, spin);
            newBodies.Add(body);
        }
        Body[] bodies = [.. newBodies];
        Placement[] survivors = [.. placements];
        Empty(gravity);
        newBodies.AddRange(bodies);
        foreach (var survivor in survivors)
            Add(survivor.Collider);
    }

    void Empty(Vector3 gravity)
    {
        foreach (var joint in Joints)
            joint.Release();
        actors.Clear();
        incomplete.Clear();
        placements.Clear();
        unsettled.Clear();
        newBodies.Clear();
        Sensors.Reset();
        touches.Reset();
        Wheels.Clear();
        Partings.Clear();
        World.Dispose();
        World = NewWorld(gravity);
    }

    /// <summary>Forgets everything.</summary>
    public void Reset()
    {
        Joints.Clear();
        Springs.Clear();
        Ragdolls.Clear();
        Filter.Reset();
        home = null;
        pieces = 1;
        seenWrite = -1;
        Empty(new Vector3(0, -9.81f, 0));
    }
}
