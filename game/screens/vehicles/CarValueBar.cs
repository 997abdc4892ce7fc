using System.Globalization;
using Tumble.UI;

namespace UI.CarSelect;

/// <summary>One strength of a vehicle.</summary>
public sealed class CarValueBar : Component
{
    /// <summary>How full the bar is at nothing and at the best of all vehicles.</summary>
    public float minProgressBarValue, maxProgressBarValue = 1;

    public List<Bar> progressBar = [];
    public List<UiText> progressText = [];
    public List<ColorState> coloredImages = [];

    public void RefreshBar(float progress)
    {
        float value = Ease.Mix(minProgressBarValue, maxProgressBarValue, progress);
        foreach (var bar in progressBar)
            bar.value = value;
        foreach (var text in progressText)
            text.Text = value.ToString("P", CultureInfo.InvariantCulture);
    }

    public void RefreshState(bool state, bool isSpecial)
    {
        foreach (var colours in coloredImages)
            colours.SetColor(state, isSpecial);
    }
}
