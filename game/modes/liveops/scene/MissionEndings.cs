using Hurtle.Levels;
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Modes.LiveOps;

/// <summary>
/// On firm ground where missions are played: here one sees from near what became of the driver. A while after the win the eye cuts to it, and he
/// comes down.
/// </summary>
public abstract class MissionEndings : Component
{
    /// <summary>Templates of a <see cref="LittleScene"/> that take turns.</summary>
    public SceneObject[] won = [];

    /// <summary>Where the eye is before the result comes, and with it: beside him in a wide window, below him in a tall one.</summary>
    public Transform wide = null!, wideWithResult = null!, tall = null!, tallWithResult = null!;

    /// <summary>Degrees from the picture's lower edge to its upper one.</summary>
    public float fieldOfView = 40;

    /// <summary>Real seconds that one looks at what won before.</summary>
    public float after = 0.9f;

    /// <summary>His head's node, and its height in metres where he stands on the ground. Above a result the eye rises with it.</summary>
    const string Head = "Skull";
    const float HeadHigh = 2;

    /// <summary>Metres that the eye comes nearer at last, and the share of the rest that it makes in a second.</summary>
    const float Nearer = 0.7f, Rate = 1.2f;

    /// <summary>Real seconds from one to the other.</summary>
    const float Rise = 0.5f;

    float way, risen, lift;
    Transform? head, tallView;
    Camera? eye;

    /// <summary>Not as it is created: those of all other missions would hear of the win, too.</summary>
    protected override void OnFirstFrame()
    {
        Enabled = false;
        LiveOpsManager.Instance?.LevelWin.Add(NoteWin);
    }

    protected override void OnDestroyed() => LiveOpsManager.Instance?.LevelWin.Remove(NoteWin);

    void NoteWin() => Run(ShowWin());

    IEnumerator ShowWin()
    {
        yield return Wait.RealSeconds(after);
        Show(won, tallWithResult);
    }

    /// <summary>From here on he is seen nowhere else, and nothing else moves the eye.</summary>
    /// <returns>The eye; null without a picture.</returns>
    protected abstract Camera? TakeEye();

    /// <param name="inTall">Where the eye is with this result in a tall window.</param>
    protected void Show(SceneObject[] scenes, Transform inTall)
    {
        if (Rota.Next(scenes, static scene => scene.Name) is not { } next)
            return;
        head = LittleScene.Begin(next, Transform.Position, Transform.Rotation, LittleScene.OnHisWay).FindChildRecursively(Head)?.Transform;
        (tallView, eye) = (inTall, TakeEye());
        Enabled = true;
    }

    protected override void OnLateFrame()
    {
        if (!Alive(eye))
            return;
        float rate = MathF.Min(Rate * Clock.UnscaledDelta, 1);
        way = Ease.Mix(way, Nearer, rate);
        if (Alive(head))
            lift = Ease.Mix(lift, head.Position.Y - Transform.Position.Y - HeadHigh, rate);
        if (LiveOpsResultScreenController.Instance is { showBoardAnimOnlyOnce: false })
            risen = MathF.Min(risen + Clock.UnscaledDelta / Rise, 1);
        var from = Canvas.HasRoomBeside ? wide : tall;
        var to = Canvas.HasRoomBeside ? wideWithResult : tallView!;
        float share = Ease.Smooth(0, 1, risen);
        var raised = to == tallView ? new Vector3(0, lift, 0) : default;
        eye.Transform.Place(Vector3.Lerp(from.Position, to.Position + raised, share) + from.Forward * way, Quaternion.Slerp(from.Rotation, to.Rotation, share));
        eye.fieldOfView = fieldOfView;
    }
}
