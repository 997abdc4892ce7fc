using Tumble.UI;

namespace Hurtle.Modes.Numbers;

/// <summary>How far the sling is stretched; before that, a hand that shows what to do. Shown in levels that have one, until the shot.</summary>
public sealed class PullDisplay : Component
{
    public UiText percent = null!;
    public Bar bar = null!;
    public SceneObject hand = null!;

    /// <summary>The number's colour before the pull, and at full stretch.</summary>
    public Colour plain = Colour.White, full = new(1, 0.78f, 0.1f);

    int shown = -1;

    protected override void OnCreated() => Show(null);

    protected override void OnFrame() => Show(RampSlingshotController.IsInstanceNotNull ? RampSlingshotController.Instance : null);

    void Show(RampSlingshotController? sling)
    {
        bool isOn = sling is { SlingshotEnabled: true }, isPulled = isOn && sling!.IsPulled;
        percent.Object.SetActive(isPulled);
        bar.Object.SetActive(isOn);
        hand.SetActive(isOn && !isPulled);
        if (!isOn || shown == sling!.slingshotPercentagePower)
            return;
        shown = sling.slingshotPercentagePower;
        percent.Text = $"{shown}%";
        percent.colour = shown == 100 ? full : plain;
        bar.value = shown * 0.01f;
    }
}
