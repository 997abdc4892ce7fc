namespace Hurtle.Cameras;

/// <summary>A moment to which the main camera cuts, and which it then shows in its own way. All other views ease from one to the next.</summary>
public abstract class Cut
{
    /// <summary>Degrees of the view in all of them.</summary>
    public const float NearView = 60;

    internal CameraMove Rig = null!;

    public abstract bool IsOn { get; }

    /// <summary>Puts the camera in its place. False once it is over: then another view frames the picture.</summary>
    public abstract bool Frame();
}
