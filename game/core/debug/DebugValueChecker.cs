using Hurtle;

namespace Vexbench.Debug;

/// <summary>Shows objects while a debug switch is on. It follows changes, not the value at its own creation.</summary>
public sealed class DebugValueChecker : Component
{
    public DebugValueType debugValue = DebugValueType.HUD_ENABLED;

    /// <summary>Objects that are on while the value is, and off while it isn't.</summary>
    public List<SceneObject> objects = [];

    public AuthoredEvent EnableEvent = new(), DisableEvent = new();

    protected override void OnCreated() => DebugController.DebugValueChangedEvent += OnChange;
    protected override void OnDestroyed() => DebugController.DebugValueChangedEvent -= OnChange;

    void OnChange(DebugValueType type, bool value)
    {
        if (type != debugValue)
            return;
        objects.SetActive(value);
        (value ? EnableEvent : DisableEvent).Invoke();
    }
}
