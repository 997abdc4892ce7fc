using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>The face of a card whose lower part is a list: it ends below the last row, so that few rows leave no empty field, and none no heading.</summary>
public sealed class EndsBelowRows : Component
{
    /// <summary>The window in which one sees the rows.</summary>
    public RectTransform rows = null!;
    public RectTransform heading = null!;

    float shown = float.NaN;

    protected override void OnLateFrame()
    {
        float height = rows.Size.Y;
        if (height == shown)
            return;
        shown = height;
        heading.Object.SetActive(height > 0);
        float window = rows.ParentRect!.Size.Y, empty = height > 0 ? Math.Max(window - height, 0) : window + heading.Size.Y;
        (Transform as RectTransform)?.Fill(bottom: empty);
    }
}
