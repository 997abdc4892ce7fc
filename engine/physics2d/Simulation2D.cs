using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Tumble.Physics2D;

/// <summary>The world of 2D bodies, and the order in which a step happens.</summary>
sealed class Simulation2D : ISolver
{
    static readonly Vector2 EarthsGravity = new(0, -9.81f);

    /// <summary>For each of the eight runs of a step. They are so short that nothing flies through anything: no search ahead is needed.</summary>
    static SolverIterations effort = new() { VelocityIterations = 4, PositionIterations = 2, AutoClearForces = false };

    readonly HomeScene home = new();
    readonly List<Body2D> loosened = [];
    readonly List<Joint2D> broken = [];

    public Simulation2D()
    {
        nkast.Aether.Physics2D.Settings.ContinuousPhysics = false;
        Members = new Members2D(this);
        Filter = new Filter2D(Members);
        Touches = new Touches2D(this);
        Triggers = new Triggers2D(this);
        (World, Ground) = NewWorld(EarthsGravity);
    }

    public World World { get; private set; }

    /// <summary>Holds all colliders without a body of their own.</summary>
    public nkast.Aether.Physics2D.Dynamics.Body Ground { get; private set; }

    public Members2D Members { get; }
    public Filter2D Filter { get; }
    Touches2D Touches { get; }
    Triggers2D Triggers { get; }

    /// <summary>Takes in all that came, left or was changed since the last time: before a step, and before somebody casts a ray.</summary>
    public void TakeIn()
    {
        if (home.HasChanged())
            Replace(Gravity);
        Members.TakeIn();
    }

    public Vector2 Gravity { get => World.Gravity.FromSolver(); set => World.Gravity = value.ForSolver(); }

    public void BeginSteps()
    {
        TakeIn();
        Draw(1);
    }

    public void EndSteps(float blend)
    {
        if (Members.Actors.Count == 0)
            return;
        TakeIn();
        Draw(blend);
    }

    void Draw(float blend)
    {
        foreach (var actor in Members.Actors)
            actor.Draw(blend);
    }

    public void Solve(float seconds, int piece, int pieces)
    {
        TakeIn();
        if (Members.Actors.Count == 0)
            return;
        var step = Step.Of(seconds, piece, pieces);
        foreach (var actor in Members.Actors)
            actor.Begin(step);
        for (int run = 0; run < step.Substeps; run++)
        {
            World.Step(step.Substep, ref effort);
            LetGo();
            foreach (var joint in Members.Joints)
                joint.Strain(step.Substep);
        }
        if (step.IsLast)
            World.ClearForces();
        foreach (var actor in Members.Actors)
            actor.End();
        Triggers.Find();
        Touches.Find();
        // From here on callbacks may change everything.
        Triggers.TellAll(step);
        Touches.TellAll(step);
        if (step.IsLast)
            BreakJoints();
    }

    /// <summary>Asks a kinematic body that is being hit whether it gives way; if so it moves by itself from the solver's next run on.</summary>
    public bool Loosen(Collider2D own, Collider2D other, Vector2 velocity)
    {
        if (own.Owner?.Body is not { IsKinematic: true } body || body.Get<IKnockedLoose2D>() is not { } listener)
            return false;
        if (loosened.Contains(body))
            return true;
        if (!listener.GivesWay(other, velocity))
            return false;
        loosened.Add(body);
        return true;
    }

    void LetGo()
    {
        foreach (var body in loosened)
            body.IsKinematic = false;
        foreach (var body in loosened)
            body.Actor?.Weigh();
        loosened.Clear();
    }

    void BreakJoints()
    {
        foreach (var joint in Members.Joints)
            if (joint.BreaksUnder(Clock.FixedStep))
                broken.Add(joint);
        foreach (var joint in broken)
        {
            Listeners.Tell<IJointBroke2D, Joint2D>(joint.Object, joint, static (listener, j) => listener.OnJointBroke(j));
            if (joint.ConnectedBody.OrNull() is { } other)
                Listeners.Tell<IJointBroke2D, Joint2D>(other.Object, joint, static (listener, j) => listener.OnJointBroke(j));
            EngineObject.Destroy(joint);
        }
        broken.Clear();
    }

    (World, nkast.Aether.Physics2D.Dynamics.Body) NewWorld(Vector2 gravity)
    {
        var world = new World(gravity.ForSolver());
        world.ContactManager.ContactFilter = Filter.MayCollide;
        world.ContactManager.BeginContact = Touches.Begin;
        return (world, world.CreateBody());
    }

    /// <summary>Each main scene gets a fresh world, so that the same run gives the same result, whatever was played before.</summary>
    void Replace(Vector2 gravity)
    {
        Members.MoveOut();
        Touches.Reset();
        Triggers.Reset();
        (World, Ground) = NewWorld(gravity);
    }

    /// <summary>Forgets everything.</summary>
    public void Reset()
    {
        Members.Clear();
        Filter.Layers.Reset();
        home.Forget();
        Replace(EarthsGravity);
    }
}
