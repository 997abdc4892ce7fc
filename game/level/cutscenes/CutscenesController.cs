using Hurtle.Cameras;
using Tumble.Drawing;

namespace Hurtle.Levels;

/// <summary>
/// Some seconds between a won run and its result, seen by a camera of their own: the hero dangles from a spring, or a figure of him waves.
/// </summary>
public sealed partial class CutscenesController : Component
{
    static readonly PerRun<CutscenesController?> ins = new(null);
    static readonly PerRun<bool> isPlaying = new(false);

    /// <summary>The camera of the scene. Its object is on only while the scene plays, unless it is to stay on.</summary>
    public Camera? camera;
    public bool dontDisableCamera;

    /// <summary>Components that are on only while the scene plays.</summary>
    public Component[] animationsToEnable = [];

    /// <summary>Seconds before it, and how long it is shown.</summary>
    public float delay = 0.5f, duration = 3;

    /// <summary>A line between two places, while it plays.</summary>
    public bool useLine;
    public Transform? startLine, endLine;

    LookAtTarget? lookAt;
    LineRenderer? line;

    /// <summary>The last one that came.</summary>
    public static CutscenesController? Ins => ins.Value.OrNull();

    /// <summary>From the wait before it to its end.</summary>
    public static bool IsPlaying { get => isPlaying.Value; private set => isPlaying.Value = value; }

    /// <summary>The level has such a scene, and nobody has switched it off.</summary>
    public static bool IsAvailable => Ins is not null && RemoteValue.GetParameter("GAME_CUTSCENES_ENABLED", true);

    /// <summary>The scene may play: the run was won.</summary>
    public static bool IsAllowed => GameManager.win;

    protected override void OnCreated()
    {
        ins.Value = this;
        if (Alive(camera))
        {
            lookAt = camera.Get<LookAtTarget>();
            camera.Object.SetActive(false);
        }
        EnableAnimations(false);
        if (useLine)
            line = Get<LineRenderer>();
    }

    public void PlayCutscene() => Run(Play());

    IEnumerator Play()
    {
        IsPlaying = true;
        yield return Wait.Seconds(delay);
        var main = CameraMove.Instance?.Cam;
        if (Alive(main))
            main.Enabled = false;
        Initialize();
        if (Alive(camera))
        {
            camera.Object.SetActive(true);
            FaceLight.Shine(Angles.Heading(camera.Transform.Forward), camera.Transform.Position + camera.Transform.Forward);
        }
        EnableAnimations(true);
        Report.Write("CutScene");
        yield return Wait.Seconds(duration);
        IsPlaying = false;
        if (!dontDisableCamera)
            camera.OrNull()?.Object.SetActive(false);
        if (Alive(main))
            main.Enabled = true;
    }

    protected override void OnLateFrame()
    {
        if (!IsPlaying || !useLine || !Alive(line) || !Alive(startLine) || !Alive(endLine))
            return;
        if (line.PointCount < 2)
            line.PointCount = 2;
        (line[0], line[1]) = (startLine.Position, endLine.Position);
    }

    void EnableAnimations(bool state)
    {
        foreach (var animation in animationsToEnable)
            if (Alive(animation))
                animation.Enabled = state;
    }
}
