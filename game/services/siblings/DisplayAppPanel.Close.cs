using System.Globalization;
using Tumble.UI;

namespace Hurtle.Services;

/// <summary>The cross, and the countdown until it can be pressed.</summary>
public sealed partial class DisplayAppPanel
{
    /// <summary>So short a countdown has no ring.</summary>
    const int LongestWithoutRing = 2;

    /// <summary>The seconds that are left; then a cross, unless there are objects for it.</summary>
    public UiText? closeButtonTxt;

    /// <summary>Rings round the cross, which empty, or fill.</summary>
    public List<Image> closeButtonProgressObjects = [];
    public bool progressAsLoading;

    /// <summary>Shown when the countdown is over.</summary>
    public List<SceneObject> closeButtonEndObjects = [];

    bool canUseCloseButton;

    IEnumerator CloseTimerCor(int timeToClose)
    {
        canUseCloseButton = false;
        bool hasRing = timeToClose > LongestWithoutRing;
        foreach (var ring in closeButtonProgressObjects)
        {
            ring.Enabled = hasRing;
            ring.fill = progressAsLoading ? FillDirection.Clockwise : FillDirection.AntiClockwise;
        }
        if (timeToClose > 0)
            ShowEnd(false);
        for (int left = timeToClose; left > 0; left--)
        {
            SetRings((float)left / timeToClose);
            closeButtonTxt.OrNull()?.Text = left.ToString(CultureInfo.InvariantCulture);
            yield return Wait.RealSeconds(1);
        }
        _ = ShowEndCard(video.Game) || ShowEndCard(interstitial.Game);
        SetRings(0);
        ShowEnd(true);
        canUseCloseButton = true;
    }

    void SetRings(float left)
    {
        foreach (var ring in closeButtonProgressObjects)
            ring.fillAmount = progressAsLoading ? 1 - left : left;
    }

    void ShowEnd(bool isOver)
    {
        closeButtonEndObjects.SetActive(isOver);
        if (closeButtonEndObjects.Count > 0)
            closeButtonTxt.OrNull()?.Enabled = !isOver;
        else if (isOver)
            closeButtonTxt.OrNull()?.Text = "X";
    }
}
