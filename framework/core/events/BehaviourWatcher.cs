using Tumble.Objects;

namespace Talvori;

/// <summary>Put on a scene object, it tells others what becomes of that object.</summary>
public sealed class BehaviourWatcher : Component
{
    public event Action? Destroyed, Disabled;
    public new event Action? Enabled;   // hides the component's switch: cast the watcher to a Component to set that

    protected override void OnDestroyed() => Events.Raise(Destroyed);
    protected override void OnEnabled() => Events.Raise(Enabled);
    protected override void OnDisabled() => Events.Raise(Disabled);
}
