using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>Tells the star mast that the car has come by.</summary>
public sealed class FinishFlagTrigger2D : Component, ITriggerEntered2D, IContactEntered2D
{
    public static event Action? OnFlagHittedEvent;

    /// <summary>With a number of stars, whatever the height.</summary>
    public static event Action<int>? OnFlagForceStarsEvent;

    public AuthoredEvent OnFlagHitEvent = new();

    /// <summary>Each such trigger gives one star more.</summary>
    public bool increaseStarsCount;

    /// <summary>Gives so many stars; for 0 the height decides.</summary>
    public int forceReachStars;

    bool wasHitted;

    protected override void OnCreated() => FinishFlag2D.ReachedStars = 0;

    public void OnTriggerEntered(Collider2D other) => FlagHitted(other);
    public void OnContactEntered(Contact2D contact) => FlagHitted(contact.OtherCollider);

    public void FlagHitted(Collider2D other)
    {
        if (other.Object.Layer != SideLayers.Car || increaseStarsCount && wasHitted)
            return;
        wasHitted = true;
        if (increaseStarsCount)
            FinishFlag2D.ReachedStars++;
        else if (forceReachStars > 0)
            Events.Raise(OnFlagForceStarsEvent, forceReachStars);
        else
            Events.Raise(OnFlagHittedEvent);
        OnFlagHitEvent.Invoke();
    }

    internal static void Reset()
    {
        (OnFlagHittedEvent, OnFlagForceStarsEvent) = (null, null);
        FinishFlag2D.ReachedStars = 0;
    }
}
