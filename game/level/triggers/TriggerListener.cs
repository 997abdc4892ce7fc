using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Lets code hear what solid thing comes into a collider on another object.</summary>
public sealed class TriggerListener : Component, ITriggerEntered
{
    [NotStored] public Action? OnEnterHandle;

    public void OnTriggerEntered(Collider other)
    {
        if (!other.IsTrigger)
            OnEnterHandle?.Invoke();
    }
}
