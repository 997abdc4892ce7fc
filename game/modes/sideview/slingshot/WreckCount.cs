using System.Globalization;
using Hurtle.Modes.LiveOps;
using Tumble.UI;

namespace Hurtle.Modes.Sideview;

/// <summary>How many of the mission's cars are wrecks, and how many it wants.</summary>
public sealed class WreckCount : Component
{
    public UiText text = null!;

    /// <summary>The text's animation, which jumps with each wreck.</summary>
    public AnimatedObject? jump;

    int shown = -1;

    protected override void OnFrame()
    {
        if (LiveOpsSceneManager.Instance is not { } mission)
            return;
        int wrecks = mission.oponentCarsOnStartCount - mission.oponentCarsCount, state = mission.oponentCarsOnStartCount * 100 + wrecks;
        if (state == shown)
            return;
        if (wrecks > 0)
            jump.OrNull()?.Enable();
        shown = state;
        text.Text = string.Create(CultureInfo.InvariantCulture, $"{wrecks}/{mission.oponentCarsOnStartCount}");
    }
}
