using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;
using Tumble.Physics;
using Tumble.Time;

namespace Tumble.Physics2D;

/// <summary>
/// A body in the solver, and who leads whom. A free one shows in its transform what was solved; any other goes where its transform and its
/// parents take it.
/// </summary>
sealed class Actor2D
{
    /// <summary>Metres that a led body can move in a step. What goes further was put somewhere else, and pushes nothing.</summary>
    const float LongestMove = 1;
    const float ToDegrees = 180 / MathF.PI;

    readonly Simulation2D simulation;
    readonly Body2D body;
    Pose2D now, before, shown;
    Quaternion aside;
    int seenWrite;
    FramesMoved framesMoved;
    bool isIncomplete, isFresh = true, isMoving;

    public Actor2D(Simulation2D simulation, Body2D body)
    {
        (this.simulation, this.body) = (simulation, body);
        Solid = simulation.World.CreateBody();
        ChangeMotion();
        (Velocity, Spin) = body.TakeMotion();
        MarkIncomplete();
    }

    public nkast.Aether.Physics2D.Dynamics.Body Solid { get; }
    public Body2D Body => body;
    public Pose2D Now => now;

    public Vector2 Velocity
    {
        get => Solid.LinearVelocity.FromSolver();
        set { if (body.IsFree) Solid.LinearVelocity = value.ForSolver(); }
    }

    /// <summary>Degrees a second.</summary>
    public float Spin
    {
        get => Solid.AngularVelocity * ToDegrees;
        set { if (body.IsFree) Solid.AngularVelocity = value / ToDegrees; }
    }

    public void ApplySettings()
    {
        Solid.LinearDamping = MathF.Max(body.Drag, 0);
        Solid.AngularDamping = MathF.Max(body.AngularDrag, 0);
        Solid.IgnoreGravity = !body.UseGravity;
        Solid.SleepingAllowed = body.CanSleep;
    }

    /// <summary>Lets the body move by itself from now on, or follow its object.</summary>
    public void ChangeMotion()
    {
        body.Transform.IsFree = false;
        isFresh = true;
        Solid.BodyType = body.IsFree ? BodyType.Dynamic : BodyType.Kinematic;
        Solid.LinearVelocity = default;
        Solid.AngularVelocity = 0;
        Solid.Enabled = body.IsSimulated;
        ApplySettings();
        ReadTransform();
        Solid.SetTransform(now.At.ForSolver(), now.Turn);
        isMoving = false;
        MarkIncomplete();
    }

    /// <summary>Colliders came, left or changed, or the weight did: it is weighed anew before the next step.</summary>
    public void MarkIncomplete()
    {
        if (isIncomplete)
            return;
        isIncomplete = true;
        simulation.Members.Incomplete(this);
    }

    /// <summary>Gives the colliders the density that makes up the weight: so it turns as heavily as its shape says.</summary>
    public void Weigh()
    {
        isIncomplete = false;
        if (!body.IsFree)
            return;
        foreach (var part in Solid.FixtureList)
            part.Shape.Density = part.IsSensor ? 0 : 1;
        Solid.ResetMassData();
        float share = body.Mass / Solid.Mass;
        foreach (var part in Solid.FixtureList)
            part.Shape.Density *= share;
        Solid.ResetMassData();
        if (Solid.Inertia <= 0)
            (Solid.Mass, Solid.Inertia) = (body.Mass, body.Mass * 0.1f);   // without a solid form nothing could turn it: as a ball of half a metre
        Solid.Awake = true;
    }

    public bool IsTouching(int layers)
    {
        for (var edge = Solid.ContactList; edge is not null; edge = edge.Next)
            if (edge.Contact.IsTouching && edge.Other.Enabled
                && (layers >> Collider2D.Of(edge.Contact.FixtureA.Body == Solid ? edge.Contact.FixtureB : edge.Contact.FixtureA).Object.Layer & 1) != 0)
                return true;
        return false;
    }

    /// <summary>Looks whether somebody moved the transform since it was last seen.</summary>
    public void NoticeWrite()
    {
        // Until its first step it still goes where its parents are put.
        int write = isFresh ? body.Transform.NewestWrite : body.Transform.OwnVersion;
        if (write == seenWrite)
            return;
        seenWrite = write;
        if (!body.IsFree)
        {
            framesMoved.Note();
            return;
        }
        var pose = Pose2D.Of(body.Transform);
        if (pose.IsAt(shown) && pose.IsTurnedLike(shown))
            return;
        // What is drawn is a little behind what was solved. So whoever only turns the body doesn't also set it back, and the other way round.
        var (solved, old, drawn) = (now, before, shown);
        ReadTransform();
        if (!isFresh && pose.IsAt(drawn))
            (now, before) = (now with { At = solved.At }, before with { At = old.At });
        else if (!isFresh && pose.IsTurnedLike(drawn))
            (now, before) = (now with { Turn = solved.Turn }, before with { Turn = old.Turn });
        Solid.SetTransform(now.At.ForSolver(), now.Turn);
        Solid.Awake = true;
    }

    void ReadTransform()
    {
        now = before = shown = Pose2D.Of(body.Transform);
        aside = Quaternion.Normalize(Quaternion.Inverse(TurnOf(now)) * body.Transform.Rotation);
    }

    public void Begin(in Step step)
    {
        if (!body.IsSimulated)
            return;
        if (!body.IsFree)
        {
            Lead(step);
            return;
        }
        if (isFresh)
        {
            isFresh = false;
            body.Transform.IsFree = true;
            seenWrite = body.Transform.OwnVersion;
        }
        if (body.force == default && body.torque == 0)
            return;
        // The solver keeps it until the physics step is over: what comes late in slow motion pushes as much in the time that is left.
        float share = (float)Step.SubstepsInAll / step.SubstepsLeft;
        Solid.ApplyForce((body.force * share).ForSolver(), Solid.WorldCenter);
        Solid.ApplyTorque(body.torque * share);
        (body.force, body.torque) = (default, 0);
    }

    /// <summary>Gives a led body the speed that takes it to where its transform is by now.</summary>
    void Lead(in Step step)
    {
        float seconds = framesMoved.TakeSeconds(step);
        var goal = Pose2D.Of(body.Transform);
        var way = goal.At - now.At;
        float turn = MathF.IEEERemainder(goal.Turn - now.Turn, MathF.Tau);
        bool isPut = way.LengthSquared() > LongestMove * LongestMove;
        Solid.LinearVelocity = isPut ? default : (way / seconds).ForSolver();
        Solid.AngularVelocity = isPut ? 0 : turn / seconds;
    }

    public void End()
    {
        if (!body.IsSimulated)
            return;
        if (!body.IsFree)
        {
            Arrive();
            return;
        }
        if (!Solid.Awake)
        {
            if (isMoving)
                Show(before = now);
            isMoving = false;
            return;
        }
        before = now;
        now = new Pose2D(Solid.Position.FromSolver(), Solid.Rotation);
        Show(now);
        isMoving = true;
    }

    /// <summary>What leads may itself hang on a body that has moved in this step.</summary>
    void Arrive()
    {
        var pose = Pose2D.Of(body.Transform);
        if (pose == now && Solid.LinearVelocity == default && Solid.AngularVelocity == 0)
            return;
        now = pose;
        var at = pose.At.ForSolver();
        Solid.SetTransformIgnoreContacts(ref at, pose.Turn);
    }

    public void Draw(float blend)
    {
        if (isMoving && body.IsFree)
            Show(blend >= 1 || body.Interpolation == Interpolation.None ? now : Pose2D.Between(before, now, blend));
    }

    void Show(in Pose2D pose)
    {
        shown = pose;
        body.Transform.Follow(new Vector3(pose.At, body.Transform.Position.Z), TurnOf(pose) * aside);
    }

    static Quaternion TurnOf(in Pose2D pose) => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, pose.Turn);
}
