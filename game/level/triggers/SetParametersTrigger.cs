namespace Hurtle.Levels;

/// <summary>Stands at the top of the slope: from here on the upgrades drive the vehicle. It works once.</summary>
public sealed class SetParametersTrigger : Component
{
    public AuthoredEvent OnTriggeredEvent = new();

    /// <summary>Called by the vehicle that comes here.</summary>
    public void TriggerNow() => OnTriggeredEvent.Invoke();
}
