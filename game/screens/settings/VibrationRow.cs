using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>A row of a list that is there only where something can vibrate. Without it the others close up.</summary>
public sealed class VibrationRow : Component
{
    /// <summary>The list that closes up. Its upper edge stays where it is.</summary>
    public RectTransform list = null!;

    /// <summary>What stands below it, within the list and outside.</summary>
    public List<RectTransform> below = [];

    protected override void OnCreated()
    {
        if (Device.Current.CanPulse)
            return;
        float height = ((RectTransform)Transform).Rect.Height;
        list.SizeDelta -= new Vector2(0, height);
        foreach (var row in list.Object.Children)
            ((RectTransform)row.Transform).AnchoredPosition -= new Vector2(0, height / 2);   // they hang on its middle
        foreach (var row in below)
            if (row.Object.Get<GuiRectAnim>() is { } sliding)
                sliding.EditPositions(new Vector3(0, height, 0));
            else
                row.AnchoredPosition += new Vector2(0, height);
        Object.SetActive(false);
    }
}
