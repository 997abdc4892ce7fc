namespace Tumble.UI;

/// <summary>
/// Knows how large it wants to be. A layout asks all for their width, sets the widths, then asks for the heights, so that a text can first
/// find its lines.
/// </summary>
public interface ILayoutInput
{
    /// <summary>A number that changes whenever the wish for room may have changed.</summary>
    int LayoutVersion { get; }

    void MeasureWidth();
    void MeasureHeight();

    float PreferredWidth { get; }
    float PreferredHeight { get; }
}
