namespace Hurtle.Cameras;

/// <summary>A moment to which the main camera cuts, and which it then shows in its own way. All other views ease from one to the next.</summary>
public abstract class Cut
{
    /// <summary>Degrees of the view in all of them.</summary>
    public const float NearView = 60;

    internal CameraMove Rig = null!;

    /// <summary>It shows, unless one that is worth more is on. Whoever begins a cut switches it on.</summary>
    public bool IsOn { get; protected set; }

    public void End() => IsOn = false;

    /// <summary>Nothing loose is nearer to the place halfway between him and the eye, in parts of their distance. At 0.5 it would reach him.</summary>
    internal virtual float Clears => 0.5f;

    /// <summary>It follows one who tumbles: his head stays in the free part of the picture.</summary>
    internal virtual bool FollowsHead => false;

    /// <summary>How far up that goes, as a part of half the picture's height.</summary>
    internal virtual float FreeTop => 0.5f;

    /// <summary>Puts the camera in its place. False once it is over: then another view frames the picture.</summary>
    public abstract bool Frame();
}
