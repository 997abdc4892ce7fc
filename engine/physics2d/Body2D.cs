using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Tumble.Physics2D;

/// <summary>
/// Lets an object, with all 2D colliders below it up to the next body, move in the plane of x and y and turn about z; its depth stays. A
/// kinematic body follows its transform and its parents and pushes what is in its way; any other moves by itself, also below a parent.
/// </summary>
public sealed class Body2D : Component
{
    Vector2 velocity;   // while it isn't in the world
    float spin;
    internal Vector2 force;
    internal float torque;

    /// <summary>What it is in the solver; none while it is switched off.</summary>
    internal Actor2D? Actor { get; set; }

    /// <summary>Kilograms.</summary>
    [Stored] public float Mass { get; set { field = MathF.Max(Finite.Or(value, field, this), 0.001f); Actor?.MarkIncomplete(); } } = 1;

    /// <summary>The share of its speed that it loses in a second.</summary>
    [Stored] public float Drag { get; set { field = Finite.Or(value, field, this); Actor?.ApplySettings(); } }

    /// <summary>The share of its spin that it loses in a second.</summary>
    [Stored] public float AngularDrag { get; set { field = Finite.Or(value, field, this); Actor?.ApplySettings(); } } = 0.05f;

    [Stored] public bool UseGravity { get; set { field = value; Actor?.ApplySettings(); } } = true;

    /// <summary>Follows its transform and its parents in place of forces. What is let go stands still at first.</summary>
    [Stored] public bool IsKinematic { get; set { if (field != value) { field = value; Actor?.ChangeMotion(); } } }

    /// <summary>False takes it and its colliders out of the world: it hangs on its parents, and nothing meets it.</summary>
    [Stored] public bool IsSimulated { get; set { if (field != value) { field = value; Actor?.ChangeMotion(); } } } = true;

    /// <summary>May fall asleep at rest. What sleeps costs nothing.</summary>
    [Stored] public bool CanSleep { get; set { field = value; Actor?.ApplySettings(); } } = true;

    [Stored] public Interpolation Interpolation { get; set; } = Interpolation.Interpolate;

    /// <summary>Moves by itself at present.</summary>
    public bool IsFree => IsSimulated && !IsKinematic;

    /// <summary>Of the centre of mass, in metres a second. Writing that of a kinematic body does nothing.</summary>
    public Vector2 Velocity
    {
        get => Actor?.Velocity ?? velocity;
        set
        {
            if (!Transform.Takes(new Vector3(value, 0)))
                return;
            if (Actor is not null)
                Actor.Velocity = value;
            else
                velocity = value;
        }
    }

    /// <summary>Degrees a second, from x towards y: above 0 it turns against the clock, as seen from where x points to the right.</summary>
    public float AngularVelocity
    {
        get => Actor?.Spin ?? spin;
        set
        {
            if (!Transform.Takes(new Vector3(value, 0, 0)))
                return;
            if (Actor is not null)
                Actor.Spin = value;
            else
                spin = value;
        }
    }

    /// <summary>At rest, and left out of the work until something touches or pushes it.</summary>
    public bool IsAsleep => Actor is { Solid.Awake: false };

    /// <summary>Pushes at the centre of mass. Forces add up until the next physics step; impulses act at once. Only a free body takes them.</summary>
    public void AddForce(Vector2 push, ForceMode mode = ForceMode.Force)
    {
        if (!IsFree || !IsOn || push == default || !Transform.Takes(new Vector3(push, 0)))
            return;
        switch (mode)
        {
            case ForceMode.Impulse: Velocity += push / Mass; break;
            case ForceMode.VelocityChange: Velocity += push; break;
            case ForceMode.Acceleration: force += push * Mass; break;
            default: force += push; break;
        }
    }

    /// <summary>Turns it until the next physics step, in newton metres; above 0 from x towards y. Only a free body takes it.</summary>
    public void AddTorque(float strength)
    {
        if (IsFree && IsOn && float.IsFinite(strength))
            torque += strength;
    }

    /// <summary>Whether it touches something solid on one of these layers.</summary>
    /// <param name="layers">A bit for each layer, see <see cref="Layers.Mask"/>.</param>
    public bool IsTouching(int layers = PhysicsWorld2D.AllLayers) => Actor?.IsTouching(layers) == true;

    /// <summary>Hands over what was set while the body wasn't in the world.</summary>
    internal (Vector2 Velocity, float Spin) TakeMotion()
    {
        var motion = (velocity, spin);
        (velocity, spin) = (default, 0);
        return motion;
    }

    /// <summary>Keeps what it had in a world that is gone.</summary>
    internal void KeepMotion() => (velocity, spin, Actor) = (Velocity, AngularVelocity, null);

    protected internal override void OnEnabled() => PhysicsWorld2D.Simulation.Members.Add(this);

    protected internal override void OnDisabled()
    {
        (force, torque) = (default, 0);
        PhysicsWorld2D.Simulation.Members.Remove(this);
    }
}
