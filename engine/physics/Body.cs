using System.Numerics;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Physics;

/// <summary>How a body is drawn between two physics steps.</summary>
public enum Interpolation
{
    /// <summary>As last solved: it moves fifty times a second, and in slow motion visibly in steps.</summary>
    None,

    /// <summary>Between the last two solved poses.</summary>
    Interpolate,

    /// <summary>As <see cref="Interpolate"/>: a guess at the way ahead would dip into the ground at every landing.</summary>
    Extrapolate,
}

/// <summary>
/// Lets an object, with all colliders below it up to the next body, fall, roll and collide as one. A kinematic body follows its transform
/// and its parents and pushes what is in its way; any other moves by itself, also if it hangs below a parent.
/// </summary>
public sealed class Body : Component
{
    Vector3 velocity, spin;   // while it isn't in the world
    internal Push push, twist;

    /// <summary>What it is in the solver; none while it is switched off.</summary>
    internal Actor? Actor { get; set; }

    /// <summary>Bodies of the same group pass through each other; 0 is none.</summary>
    internal int Group { get; set; }

    /// <summary>What it must get clear of before both collide again.</summary>
    internal Parting? Parting { get; set; }

    /// <summary>The joints that hold the body at present.</summary>
    internal List<Joint> Joints { get; } = [];

    /// <summary>Kilograms.</summary>
    [Stored] public float Mass { get; set { field = MathF.Max(Finite.Or(value, field, this), 0.001f); Actor?.MarkIncomplete(); } } = 1;

    /// <summary>The share of its speed that it loses in a second.</summary>
    [Stored] public float Drag { get; set { field = Finite.Or(value, field, this); Actor?.ApplySettings(); } }

    /// <summary>The share of its spin that it loses in a second.</summary>
    [Stored] public float AngularDrag { get; set { field = Finite.Or(value, field, this); Actor?.ApplySettings(); } } = 0.05f;

    [Stored] public bool UseGravity { get; set { field = value; Actor?.ApplySettings(); } } = true;

    /// <summary>Follows its transform and its parents in place of forces. What is let go keeps the speed of the body that it hung on.</summary>
    [Stored] public bool IsKinematic { get; set { if (field != value) { field = value; Actor?.ChangeMotion(); } } }

    /// <summary>The world's axes that it can't move along or turn about. What moves on such an axis stops.</summary>
    [Stored] public Freeze Freeze { get; set { field = value; Actor?.ApplySettings(); } }

    /// <summary>Radians a second.</summary>
    [Stored] public float MaxAngularSpeed { get; set; } = 7;

    [Stored] public Interpolation Interpolation { get; set; } = Interpolation.Interpolate;

    /// <summary>Looks ahead for what it would fly through, while it is fast. Costs more in dense heaps.</summary>
    [Stored] public bool IsContinuous { get; set { field = value; Actor?.ApplySettings(); } } = true;

    /// <summary>Makes it harder to turn than its shape says: 3 keeps the thin limbs of a figure from whirling.</summary>
    [Stored] public float InertiaFactor { get; set { field = MathF.Max(Finite.Or(value, field, this), 0.001f); Actor?.MarkIncomplete(); } } = 1;

    /// <summary>Where its weight sits: metres from the object's origin, along its axes. Follows from the colliders until it is set.</summary>
    [Stored]
    public Vector3 CentreOfMass
    {
        get => HasOwnCentre ? field : Actor?.Centre ?? default;
        set { field = Finite.Or(value, CentreOfMass, this); HasOwnCentre = true; }
    }

    /// <summary>Whether the centre of mass was set. Clear it to let the colliders decide again.</summary>
    [Stored] public bool HasOwnCentre { get; set { field = value; Actor?.MarkIncomplete(); } }

    public Vector3 WorldCentreOfMass => Transform.Position + Transform.ToWorldDirection(CentreOfMass);

    /// <summary>Of the centre of mass, in metres a second. A kinematic body moves as what it hangs on; writing it does nothing.</summary>
    public Vector3 Velocity
    {
        get => Actor?.Motion.Velocity ?? velocity;
        set
        {
            if (!Transform.Takes(value))
                return;
            if (Actor is not null)
                Actor.Motion.Velocity = value;
            else
                velocity = value;
        }
    }

    /// <summary>Radians a second about the world's axes.</summary>
    public Vector3 AngularVelocity
    {
        get => Actor?.Motion.Spin ?? spin;
        set
        {
            if (!Transform.Takes(value))
                return;
            if (Actor is not null)
                Actor.Motion.Spin = value;
            else
                spin = value;
        }
    }

    public Vector3 VelocityAt(Vector3 worldPoint) => Velocity + Vector3.Cross(AngularVelocity, worldPoint - WorldCentreOfMass);

    /// <summary>At rest, and left out of the work until something touches or pushes it.</summary>
    public bool IsAsleep => Actor is { Rigid.IsActive: false };

    public void Sleep() => Actor?.Rigid.SetActivationState(false);

    public void Wake()
    {
        if (Actor is not null)
            Waking.Wake(Actor.Rigid);
    }

    // All pushes add up until the next physics step, come on top of a velocity set in between, and then are forgotten.
    // A kinematic or inactive body ignores them.

    public void AddForce(Vector3 force, ForceMode mode = ForceMode.Force) => Add(ref push, force, mode);

    /// <summary>Along the object's own axes.</summary>
    public void AddLocalForce(Vector3 force, ForceMode mode = ForceMode.Force) => AddForce(Transform.ToWorldDirection(force), mode);

    /// <summary>Turns the body too if the point isn't its centre of mass.</summary>
    public void AddForceAt(Vector3 force, Vector3 worldPoint, ForceMode mode = ForceMode.Force)
    {
        AddForce(force, mode);
        AddTorque(Vector3.Cross(worldPoint - WorldCentreOfMass, force), mode);
    }

    public void AddTorque(Vector3 torque, ForceMode mode = ForceMode.Force) => Add(ref twist, torque, mode);

    /// <summary>About the object's own axes.</summary>
    public void AddLocalTorque(Vector3 torque, ForceMode mode = ForceMode.Force) => AddTorque(Transform.ToWorldDirection(torque), mode);

    /// <summary>Pushes away from a point: with all its force there, with none at the radius.</summary>
    /// <param name="radius">Metres; 0 pushes everywhere alike.</param>
    /// <param name="upward">Lets the blast come from so many metres further down, which throws things up.</param>
    public void AddExplosionForce(float force, Vector3 centre, float radius, float upward = 0, ForceMode mode = ForceMode.Force)
    {
        float distance = Vector3.Distance(WorldCentreOfMass, centre);
        if (radius > 0 && distance >= radius)
            return;
        var away = WorldCentreOfMass - (centre - new Vector3(0, upward, 0));
        var direction = away.LengthSquared() < 1e-10f ? Vector3.UnitY : Vector3.Normalize(away);
        AddForce(direction * force * (radius > 0 ? 1 - distance / radius : 1), mode);
    }

    void Add(ref Push to, Vector3 value, ForceMode mode)
    {
        if (IsKinematic || !IsOn || value == default || !Transform.Takes(value))
            return;
        to.Add(value, mode, Clock.FixedStep);
        if (IsAsleep)
            Wake();   // an awake one isn't told: it may fall asleep under a push that doesn't move it
    }

    /// <summary>Takes a kinematic body there within the next step: it pushes and carries what it meets. Any other body is simply put there.</summary>
    public void MovePosition(Vector3 position)
    {
        if (Actor?.Motion is LedMotion led)
            led.MoveTo(new Pose(position, led.Goal.Turn));
        else
            Transform.Position = position;
    }

    /// <summary>Turns a kinematic body within the next step: it pushes and carries what it meets. Any other body is simply turned.</summary>
    public void MoveRotation(Quaternion turn)
    {
        if (Actor?.Motion is LedMotion led)
            led.MoveTo(new Pose(led.Goal.Position, turn));
        else
            Transform.Rotation = turn;
    }

    /// <summary>Whether there may be somebody that it passes through.</summary>
    internal bool HasTies => IsKinematic || Group != 0 || Parting is not null || Joints.Count > 0;

    internal bool Hangs(Body on) => Object.IsBelow(on.Object);

    internal bool IsJoinedTo(Body other)
    {
        foreach (var joint in Joints)
            if (joint.Joins(this, other))
                return true;
        return false;
    }

    /// <summary>Hands over what was set while the body wasn't in the world.</summary>
    internal (Vector3 Velocity, Vector3 Spin) TakeMotion()
    {
        var motion = (velocity, spin);
        velocity = spin = default;
        return motion;
    }

    protected internal override void OnEnabled() => PhysicsWorld.Simulation.Members.Add(this);

    protected internal override void OnDisabled()
    {
        push = twist = default;
        PhysicsWorld.Simulation.Members.Remove(this);
    }
}
