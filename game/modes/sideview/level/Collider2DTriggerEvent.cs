using Tumble.Drawing;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// A zone that hears the car: calls what its author wants, can push bodies for a while, and can let the car stand still or lie on its roof in
/// here without losing.
/// </summary>
public sealed class Collider2DTriggerEvent : Component, ITriggerEntered2D, ITriggerLeft2D, IContactEntered2D
{
    public static event Action<bool>? IgnoreGameOverVelocityEvent, IgnoreGameOverUpsideDownEvent;

    /// <summary>Called when the car first comes in, first leaves, and first bumps into it.</summary>
    public AuthoredEvent OnTriggerEnterEvent = new(), OnTriggerExitEvent = new(), OnCollisionEnterEvent = new();

    public bool ignoreGameOverVelocity, ignoreGameOverUpsideDown;

    /// <summary>
    /// Things that are set free at the first contact, and pushed along their own up for so many seconds, faster and faster up to a limit.
    /// </summary>
    public Body2D[] rigidToAddVelocity = [];
    public float velocityAddTime = 10;
    public Vector2 velocityLocalAddSpeed = new(0, 1), velocityLimit = new(10, 10);
    public ParticleSystem[] velocityParticles = [];

    bool addingVelocity, wasEnter, wasExit, wasCollisionEnter;

    /// <summary>The car's colliders that are in here.</summary>
    int enterCount;

    protected override void OnCreated()
    {
        foreach (var particles in velocityParticles)
        {
            particles.playsAtOnce = false;
            particles.Stop();
        }
    }

    static bool IsCar(Collider2D other) => other.Object.Layer == SideLayers.Car;

    public void OnTriggerEntered(Collider2D other)
    {
        if (!IsCar(other))
            return;
        if (!wasEnter)
        {
            wasEnter = true;
            TryStartAddVelocity();
            OnTriggerEnterEvent.Invoke();
        }
        if (enterCount++ == 0)
            Suspend(true);
    }

    public void OnTriggerLeft(Collider2D other)
    {
        if (!Alive(other) || !IsCar(other))
            return;
        if (!wasExit)
        {
            wasExit = true;
            OnTriggerExitEvent.Invoke();
        }
        enterCount = Math.Max(enterCount - 1, 0);
        if (enterCount == 0)
            Suspend(false);
    }

    public void OnContactEntered(Contact2D contact)
    {
        if (wasCollisionEnter || !IsCar(contact.OtherCollider))
            return;
        wasCollisionEnter = true;
        TryStartAddVelocity();
        OnCollisionEnterEvent.Invoke();
    }

    void Suspend(bool state)
    {
        if (ignoreGameOverVelocity && CarController.IgnoreGameOverVelocity != state)
        {
            CarController.IgnoreGameOverVelocity = state;
            Events.Raise(IgnoreGameOverVelocityEvent, state);
        }
        if (ignoreGameOverUpsideDown && CarController.IgnoreGameOverUpsideDown != state)
        {
            CarController.IgnoreGameOverUpsideDown = state;
            Events.Raise(IgnoreGameOverUpsideDownEvent, state);
        }
    }

    public void TryStartAddVelocity()
    {
        if (rigidToAddVelocity.Length == 0)
            return;
        foreach (var body in rigidToAddVelocity)
            (body.IsSimulated, body.IsKinematic) = (true, false);
        addingVelocity = true;
        foreach (var particles in velocityParticles)
            particles.Play();
        Later(StopAddVelocity, MathF.Max(velocityAddTime, 0.02f));
    }

    public void StopAddVelocity()
    {
        if (!addingVelocity)
            return;
        addingVelocity = false;
        foreach (var particles in velocityParticles)
            particles.Stop();
    }

    protected override void OnFrame()
    {
        if (!addingVelocity)
            return;
        foreach (var body in rigidToAddVelocity)
            if (Alive(body) && body.Velocity.X < velocityLimit.X && body.Velocity.Y < velocityLimit.Y)
                body.Velocity += body.Transform.Up.Flat() * velocityLocalAddSpeed;
    }

    internal static void Reset() => IgnoreGameOverVelocityEvent = IgnoreGameOverUpsideDownEvent = null;
}
