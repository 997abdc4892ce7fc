using Hurtle.Cameras;
using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>Lets a note jump out with each new text, and rise and fade when its widget hides. In real time.</summary>
public sealed class StuntNote : Component
{
    const float Rise = 120, FadeSeconds = 0.3f;

    /// <summary>The widget that says whether it is shown.</summary>
    public GuiRectAnim widget = null!;

    /// <summary>What it says: another text is another note.</summary>
    public UiText label = null!;

    public CanvasGroup group = null!;

    /// <summary>Something that needs room: while it is shown, notes stand so much higher.</summary>
    public GuiRectAnim? makesRoomFor;
    public float room;

    /// <summary>Nothing is told while that is shown, in place of standing higher.</summary>
    public bool givesWay;

    /// <summary>Who wins is large in the middle of the picture: then notes stand so much lower.</summary>
    public float belowWinner;

    /// <summary>It counts what a crash or the goal ends: once that has covered it, it doesn't come back.</summary>
    public bool endsWithFlight;

    Vector3 place;
    string shownText = "";
    float raised, leaving;
    bool isShown, isPast;

    protected override void OnCreated()
    {
        place = Transform.LocalPosition;
        group.alpha = 0;
    }

    protected override void OnFrame()
    {
        if (widget.show && (!isShown || label.Text != shownText))
        {
            shownText = label.Text;
            leaving = 0;
            Run(Motion.Appear(Transform));
        }
        isPast &= isShown || !widget.show;
        isShown = widget.show;
        if (!isShown && leaving == 1)
            return;
        const float Follow = 0.2f;   // of the way that is left, in a frame
        raised = group.alpha > 0 ? raised + (RoomBelow - raised) * Follow : RoomBelow;   // one that comes is in its place at once
        leaving = isShown ? 0 : MathF.Min(leaving + Clock.UnscaledDelta / FadeSeconds, 1);
        var moment = CameraMove.Instance?.Moment;
        bool isInTheWay = moment is CrashCut { Lingers: false } or BreakCut or MouthCut
            || endsWithFlight && moment is WinCut or PairCut
            || makesRoomFor.OrNull() is { show: false, IsAnimating: true }   // it leaves by the place that the note takes
            || givesWay && makesRoomFor.OrNull() is { show: true };
        isPast |= isInTheWay && (endsWithFlight || group.alpha > 0);   // read, and covered: it would come again elsewhere
        group.alpha = shownText.Length > 0 && !isInTheWay && !isPast ? 1 - leaving : 0;
        Transform.LocalPosition = place + new Vector3(0, raised + Rise * leaving, 0);
    }

    float RoomBelow => Alive(makesRoomFor) && makesRoomFor.show ? room : CameraMove.Instance is { Moment: WinCut or PairCut or CrashCut { Lingers: true } } ? -belowWinner : 0;
}
