using Tumble.Objects;
using Tumble.Physics;

namespace Tumble.Content.Showroom;

// What sets things going in the showroom's scenes, where there is no game to do it.

/// <summary>Calls when something bumps into its body, once.</summary>
public sealed class TouchCall : Component, IContactEntered
{
    /// <summary>Metres a second that the hit must have.</summary>
    public float leastSpeed = 5;

    public AuthoredEvent touched = new();

    bool wasTouched;

    public void OnContactEntered(Contact contact)
    {
        if (wasTouched || contact.RelativeVelocity.Length() < leastSpeed)
            return;
        wasTouched = true;
        touched.Invoke();
    }
}

/// <summary>Calls whenever something comes into its trigger, and when it leaves.</summary>
public sealed class EntryCall : Component, ITriggerEntered, ITriggerLeft
{
    public AuthoredEvent entered = new();
    public AuthoredEvent left = new();

    public void OnTriggerEntered(Collider other) => entered.Invoke();
    public void OnTriggerLeft(Collider other) => left.Invoke();
}

/// <summary>Calls after a while, and if wished again and again.</summary>
public sealed class TimedCall : Component
{
    /// <summary>Seconds of game time until the first call.</summary>
    public float after = 1;

    /// <summary>Seconds from one call to the next; 0 is only once.</summary>
    public float every;

    public AuthoredEvent call = new();

    protected internal override void OnFirstFrame() => Later(Call, after);

    void Call()
    {
        call.Invoke();
        if (every > 0)
            Later(Call, every);
    }
}
