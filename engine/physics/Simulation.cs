using System.Numerics;
using Jitter2;
using Jitter2.Dynamics;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Physics;

/// <summary>The world of bodies, and the order in which a step happens.</summary>
sealed class Simulation : ISolver
{
    static readonly Vector3 EarthsGravity = new(0, -9.81f, 0);
    static int lastId;

    readonly List<Actor> moved = [];
    readonly HomeScene home = new();
    int pieces = 1;

    public Simulation()
    {
        Members = new Members(this);
        Filter = new PairFilter(this);
        Sensors = new Sensors(this);
        Casts = new Casts(this);
        Wheels = new Wheels(this);
        Barrier = new Barrier(this);
        Touches = new Touches(this);
        World = NewWorld(EarthsGravity);
    }

    public World World { get; private set; }
    public ShapeTable Shapes { get; } = new();
    public Members Members { get; }
    public PairFilter Filter { get; }
    public Sensors Sensors { get; }
    public Touches Touches { get; }
    public Casts Casts { get; }
    public Wheels Wheels { get; }
    public Barrier Barrier { get; }
    public Partings Partings { get; } = new();
    public List<Joint> Joints { get; } = [];
    public List<SpringJoint> Springs { get; } = [];
    public List<Ragdoll> Ragdolls { get; } = [];

    /// <summary>The main scene goes, and the solver with it: nobody needs to be taken out one by one.</summary>
    public bool IsOver => home.IsOver;

    /// <summary>The part of a second's drag that the solver takes each time.</summary>
    public float DragShare => Clock.FixedStep / pieces;

    /// <summary>How many seconds are solved at once.</summary>
    public float StepLength { get; private set; }

    public static int NextId() => ++lastId;

    /// <summary>Takes in all that came, left or was changed since the last time: before a step, and before somebody casts a ray.</summary>
    public void TakeIn()
    {
        BeginAnewWithTheScene();
        Members.TakeIn();
        foreach (var joint in Joints)
            joint.Hold(World);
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
        foreach (var actor in Members.Actors)
            actor.Motion.Draw(blend);
    }

    public void Solve(float seconds, int piece, int pieces)
    {
        TakeIn();
        CutInto(pieces);
        StepLength = seconds;
        var step = Step.Of(seconds, piece, pieces);
        foreach (var actor in Members.Actors)
            actor.Motion.Begin(step);
        World.Step(seconds, multiThread: false);
        Follow(step);
        Partings.Update();
        foreach (var ragdoll in Ragdolls)
            ragdoll.LookAfter(seconds);
        Sensors.Find();
        Touches.Find();
        // From here on callbacks may change everything.
        Sensors.TellAll(step);
        Touches.TellAll(step);
        BreakJoints();
    }

    /// <summary>The length of a run of the solver stays the same; only drag counts by steps.</summary>
    void CutInto(int pieces)
    {
        if (this.pieces == pieces)
            return;
        this.pieces = pieces;
        World.SubstepCount = Step.SubstepsInAll / pieces;
        foreach (var actor in Members.Actors)
            if (actor.Body is not null)
                actor.ApplySettings();
    }

    /// <summary>Transforms take over what was solved; then what hangs on them follows.</summary>
    void Follow(in Step step)
    {
        foreach (var actor in Members.Actors)
            if (actor.Motion is FreeMotion && actor.Motion.End(step))
                moved.Add(actor);
        foreach (var actor in Members.Actors)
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

    World NewWorld(Vector3 gravity)
    {
        Shapes.Reset(World.RequestId());
        var world = new World { SolveMode = SolveMode.Deterministic, SubstepCount = Step.SubstepsInAll / pieces, Gravity = gravity, BroadPhaseFilter = Filter };
        world.PreSubStep += BeforeSubstep;
        world.PostSubStep += AfterSubstep;
        return world;
    }

    /// <summary>Each main scene gets a fresh solver, so that the same run gives the same result, whatever was played before.</summary>
    void BeginAnewWithTheScene()
    {
        if (!home.HasChanged())
            return;
        Members.MoveOut();
        Replace(World.Gravity);
    }

    void Replace(Vector3 gravity)
    {
        foreach (var joint in Joints)
            joint.Release();
        Sensors.Reset();
        Touches.Reset();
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
        Members.Clear();
        Filter.Layers.Reset();
        home.Forget();
        pieces = 1;
        Replace(EarthsGravity);
    }
}
