using Tumble.Input;

namespace Hurtle.Modes.OffRoad;

/// <summary>The pedal under the thumb: down while anything is held.</summary>
public sealed class UIPadal : Component
{
    public SceneObject? padalOn, padalOff;

    protected override void OnFirstFrame() => Show(false);
    protected override void OnFrame() => Show(Controls.AnyHeld);

    void Show(bool isDown)
    {
        padalOn.OrNull()?.SetActive(isDown);
        padalOff.OrNull()?.SetActive(!isDown);
    }
}
