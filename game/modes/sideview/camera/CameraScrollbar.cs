using Tumble.Input;
using Tumble.UI;

namespace Hurtle.Modes.Sideview;

/// <summary>Lets the player look along the level at the sling, and springs back as he lets go.</summary>
public sealed class CameraScrollbar : Component
{
    /// <summary>Lengths of the bar a second.</summary>
    public float returnSpeed = 4;

    Scrollbar? scrollbar;

    protected override void OnCreated() => scrollbar = Get<Scrollbar>();

    protected override void OnFrame()
    {
        if (!Controls.PointerHeld && scrollbar is { Value: > 0 })
            scrollbar.Value = Ease.Towards(scrollbar.Value, 0, returnSpeed * Clock.Delta);
    }
}
