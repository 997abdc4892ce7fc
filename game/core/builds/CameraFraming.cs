namespace MultiProject;

/// <summary>
/// A line of the table that says how a state of the camera shows the game. Of the lines that fit, a later one overrides what it names;
/// what no line names stays as the state before left it.
/// </summary>
public sealed class CameraFraming
{
    public enum Case { All, WideOrLiveOps, Narrow, LiveOps }

    /// <summary>The vehicles or the mode that it is for.</summary>
    public Case For;

    /// <summary>How fast the rig turns, the view widens or narrows, and the camera changes its distance.</summary>
    public float? Turn, Zoom, Shift;

    /// <summary>The field of view, in degrees.</summary>
    public float? View;

    public bool Fits(bool isWide, bool isLiveOps) => For switch
    {
        Case.WideOrLiveOps => isWide || isLiveOps,
        Case.Narrow => !isWide,
        Case.LiveOps => isLiveOps,
        _ => true,
    };
}
