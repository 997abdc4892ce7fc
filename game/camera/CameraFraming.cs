namespace Hurtle.Cameras;

/// <summary>
/// A line of the table that says how each state of the camera shows the game. Of the lines that fit, a later one overrides what it names;
/// what no line names stays as the state before left it.
/// </summary>
public sealed class CameraFraming
{
    public enum Case { All, WideOrLiveOps, Narrow, LiveOps }

    readonly BuildSet? builds;

    public CameraFraming() { }
    public CameraFraming(BuildSet builds) => this.builds = builds;
    public CameraFraming(params ReadOnlySpan<MultiProjectTypeEnum> builds) : this(new BuildSet(builds)) { }

    /// <summary>The vehicles or the mode that it is for.</summary>
    public Case For { get; init; }

    /// <summary>How fast the rig turns, the view widens or narrows, and the camera changes its distance.</summary>
    public float? Turn { get; init; }
    public float? Zoom { get; init; }
    public float? Shift { get; init; }

    /// <summary>The field of view, in degrees.</summary>
    public float? View { get; init; }

    public bool Fits(bool isWide, bool isLiveOps) => builds is not { HasThis: false } && For switch
    {
        Case.WideOrLiveOps => isWide || isLiveOps,
        Case.Narrow => !isWide,
        Case.LiveOps => isLiveOps,
        _ => true,
    };
}

/// <summary>Turns of the rig, in degrees: at rest, at full speed, and where a build has others than the scene, in flight and at the finish.</summary>
public sealed record CameraAngles(Vector3 Rest, Vector3 Fast, Vector3? Flight = null, Vector3? Finish = null);
