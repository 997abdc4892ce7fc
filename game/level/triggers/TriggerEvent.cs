using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Tells of everything on some layers that comes in and leaves, and once more a while after the last one came.</summary>
public sealed class TriggerEvent : Component, ITriggerEntered, ITriggerLeft
{
    public AuthoredEvent OnEnterEvent = new(), OnExitEvent = new(), OnEnterEventWithDelay = new();

    /// <summary>Real seconds: slow motion doesn't make it later.</summary>
    public float eventDelay = 1;

    public LayerMask layerMask;

    Routine? waiting;

    public void OnTriggerEntered(Collider other)
    {
        if (!layerMask.Contains(other.Object.Layer))
            return;
        OnEnterEvent.Invoke();
        waiting?.Stop();
        waiting = Run(TellLater());
    }

    public void OnTriggerLeft(Collider other)
    {
        if (layerMask.Contains(other.Object.Layer))
            OnExitEvent.Invoke();
    }

    IEnumerator TellLater()
    {
        yield return Wait.RealSeconds(eventDelay);
        OnEnterEventWithDelay.Invoke();
    }
}
