using System.Numerics;
using Jitter2.Collision;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>One body of the solver: a <see cref="Physics.Body"/> with its colliders, or a collider that stands alone.</summary>
sealed class Actor
{
    /// <summary>Metres a second below which a loose thing, or a limb or vehicle, gets no further in a step than it is thick.</summary>
    const float FastThing = 15, FastFigure = 3;

    readonly Simulation simulation;
    readonly List<Placement> parts = [];
    Pose frame = Pose.Origin;   // of the solver's body in the object; its origin is the centre of mass
    bool isIncomplete;

    public Actor(Simulation simulation, Transform transform, Body? body)
    {
        this.simulation = simulation;
        Transform = transform;
        Body = body;
        Now = Pose.Of(transform);
        Rigid = simulation.World.CreateRigidBody();
        Rigid.BeginCollide += simulation.Touches.Begun;
        Rigid.Friction = 0;   // that of the pair comes with the touch; ahead of it the solver would take the greater one
        Motion = ChooseMotion();
        Shift(Now);
        simulation.Members.Add(this);
        MarkIncomplete();
        if (body is null)
            return;
        ApplySettings();
        (Motion.Velocity, Motion.Spin) = body.TakeMotion();
    }

    public Transform Transform { get; }
    public Body? Body { get; }
    public RigidBody Rigid { get; }
    public Motion Motion { get; private set; }
    public int Id { get; } = Simulation.NextId();

    /// <summary>The object's pose after the last step.</summary>
    public Pose Now { get; private set; }

    public List<Placement> Parts => parts;
    public Wheel[] Wheels { get; private set; } = [];

    /// <summary>The solid part that its centre is in. A frame or a ring has none: other things may pass through its middle.</summary>
    public Placement? Core { get; private set; }

    /// <summary>The body no longer stands where it was put: it came to rest, was let go, or is driven.</summary>
    public bool HasMoved { get; set { field = value; ApplySettings(); } }

    /// <summary>Whether anything can bump into it.</summary>
    public bool IsSolid => Rigid.Shapes.Count > 0;

    public Vector3 Centre => frame.Position;
    public Vector3 Gravity => simulation.World.Gravity;

    /// <summary>The body that it hangs on.</summary>
    public Body? Carrier => Body is null ? null : Transform.Object.Parent?.InParents<Body>();

    public void Add(Placement part)
    {
        parts.Add(part);
        MarkIncomplete();
    }

    public void Remove(Placement part)
    {
        parts.Remove(part);
        if (Body is null)
            simulation.Members.Remove(this);
        else
            MarkIncomplete();
    }

    /// <summary>Colliders came, left or changed, or the weight did: to be put together before the next step or ray.</summary>
    public void MarkIncomplete()
    {
        if (isIncomplete)
            return;
        isIncomplete = true;
        simulation.Members.Incomplete(this);
    }

    /// <summary>Fits shapes, centre of mass and weight to the colliders as they are now.</summary>
    public void Assemble()
    {
        isIncomplete = false;
        if (!Rigid.IsValid)
            return;
        var old = frame;
        frame = Body is not null ? new Pose(Body.HasOwnCentre ? Body.CentreOfMass : Weight.Centre(parts), Quaternion.Identity)
            : parts[0].Collider is MeshCollider { IsSurface: true } ? Pose.Origin
            : parts[0].Outline.Local;
        if (frame != old)
        {
            // The object stays where it is and as fast as it is; another point of it is the centre now.
            Motion.Velocity += Vector3.Cross(Motion.Spin, Vector3.Transform(frame.Position - old.Position, Now.Turn));
            Shift(Now);
        }
        foreach (var part in parts)
            part.FillIn(Rigid, frame);
        Waking.Wake(Rigid);
        if (Body is null)
            return;
        Weight.Give(Rigid, Body, parts, frame);
        Core = parts.Find(part => part is { IsSensor: false, Shapes: [var shape] } && NarrowPhase.PointTest(shape, JVector.Zero));
        FitWheels();
    }

    void FitWheels()
    {
        int count = 0;
        foreach (var part in parts)
            if (part.Collider is WheelBase)
                count++;
        if (count == 0 && Wheels.Length == 0)
            return;
        Wheels = new Wheel[count];
        foreach (var part in parts)
        {
            if (part.Collider is not WheelBase { wheel: var wheel })
                continue;
            wheel.placement = part;
            wheel.top = part.Outline.Local.Position - Centre;
            wheel.up = Vector3.Transform(Vector3.UnitY, part.Outline.Local.Turn);
            Wheels[--count] = wheel;
        }
        simulation.Wheels.Renew(this);
        HasMoved = true;
    }

    public void ApplySettings()
    {
        bool isFree = !Body!.IsKinematic;
        float share = simulation.DragShare;
        Rigid.Damping = (Math.Clamp(Body.Drag * share, 0, 1), Math.Clamp(Body.AngularDrag * share, 0, 1));
        Rigid.AffectedByGravity = Body.UseGravity;
        Rigid.AllowedMotion = isFree ? MotionAxes.All & ~(MotionAxes)Body.Freeze : MotionAxes.All;
        LookAhead();
        // Limbs never lie quite still: they rest a little sooner.
        bool isLimb = Body.Group != 0;
        Rigid.DeactivationThreshold = isLimb ? (0.3f, 0.2f) : (0.2f, 0.15f);
        // What was put somewhere mostly stands there already. Later it may hang on an edge for a moment.
        Rigid.DeactivationTime = TimeSpan.FromSeconds(isLimb ? 0.5 : HasMoved ? 1 : 0.2);
    }

    /// <summary>Lets the solver look ahead for what the body would fly through, while it is fast: in a heap of things that takes half the time of a crash.</summary>
    public void LookAhead()
    {
        float fast = Body!.Group != 0 || Wheels.Length > 0 ? FastFigure : FastThing;
        Rigid.EnableCcd = Body is { IsContinuous: true, IsKinematic: false } && Rigid.Data.Velocity.LengthSquared() > fast * fast;
    }

    /// <summary>Begins to move by itself, or to follow. What is let go keeps the speed of what it hung on, and gets clear of it first.</summary>
    public void ChangeMotion()
    {
        var (velocity, spin) = (Motion.Velocity, Motion.Spin);
        Transform.IsFree = false;
        Now = Pose.Of(Transform);
        Motion = ChooseMotion();
        Shift(Now);
        Rigid.Velocity = Rigid.AngularVelocity = default;
        HasMoved = true;
        if (Body!.IsKinematic)
            return;
        (Motion.Velocity, Motion.Spin) = (velocity, spin);
        var vehicle = Carrier;
        while (vehicle?.Actor?.Carrier is { } above)
            vehicle = above;
        if (vehicle is not null)
            simulation.Partings.Add(vehicle, Body);
    }

    Motion ChooseMotion()
    {
        Rigid.MotionType = Body is null ? MotionType.Static : Body.IsKinematic ? MotionType.Kinematic : MotionType.Dynamic;
        return Body is { IsKinematic: false } ? new FreeMotion(this, Body) : new LedMotion(this);
    }

    /// <summary>The object's pose as the solver has it at this moment.</summary>
    public Pose Solved
    {
        get
        {
            ref var data = ref Rigid.Data;
            var turn = (Quaternion)data.Orientation * Quaternion.Inverse(frame.Turn);
            return new Pose((Vector3)data.Position - Vector3.Transform(frame.Position, turn), turn);
        }
    }

    /// <summary>Takes the pose that the solver found.</summary>
    public void ReadSolved() => Now = Solved;

    /// <inheritdoc cref="Barrier.IsCrossedBy"/>
    public bool IsThroughGround(ref Pose clear, out Vector3 facing) => simulation.Barrier.IsCrossedBy(this, ref clear, out facing);

    /// <summary>Puts it somewhere else: what it touched there is forgotten and wakes.</summary>
    public void PutAt(in Pose pose)
    {
        Now = pose;
        Waking.WakeAround(Rigid);
        Pretend(pose);
        Rigid.Position = Rigid.Data.Position;
        Waking.Wake(Rigid);
        Stir();
    }

    /// <summary>Moves it on: what it touches goes on touching.</summary>
    public void Arrive(in Pose pose)
    {
        Now = pose;
        Shift(pose);
    }

    /// <summary>Moves the solver's body alone.</summary>
    public void Shift(in Pose pose)
    {
        Pretend(pose);
        foreach (var shape in Rigid.Shapes)
            simulation.World.DynamicTree.Update(shape);
    }

    /// <summary>Moves the solver's body for a moment, without anybody noticing.</summary>
    public void Pretend(in Pose pose)
    {
        var solved = pose.ToWorld(frame);
        Rigid.Data.Orientation = solved.Turn;
        Rigid.Data.Position = solved.Position;
    }

    /// <summary>Says that the body's colliders moved: triggers go along, and all will be asked whom they meet.</summary>
    public void Stir()
    {
        foreach (var part in parts)
            if (part.IsSensor)
                part.FollowObject();
            else
                simulation.Sensors.Stir(part);
    }

    /// <summary>Forgets whom the body touches: that is to be found anew.</summary>
    public void ForgetTouches()
    {
        Rigid.ClearContactCache();
        Waking.Wake(Rigid);
    }
}
