using Tumble.UI;

namespace Hurtle;

/// <summary>Lets a note jump out with each new text, and rise and fade when its widget hides. In real time.</summary>
public sealed class StuntNote : Component
{
    const float Rise = 120, FadeSeconds = 0.3f;

    /// <summary>The widget that says whether it is shown.</summary>
    public GuiRectAnim widget = null!;

    /// <summary>What it says: another text is another note.</summary>
    public UiText label = null!;

    public CanvasGroup group = null!;

    /// <summary>While this is shown, notes come so much higher.</summary>
    public GuiRectAnim? makesRoomFor;
    public float room;

    Vector3 place;
    string shownText = "";
    Routine? motion;
    bool isShown;

    Vector3 Place => Alive(makesRoomFor) && makesRoomFor.show ? place + new Vector3(0, room, 0) : place;

    protected override void OnCreated()
    {
        place = Transform.LocalPosition;
        group.alpha = 0;
    }

    protected override void OnFrame()
    {
        if (widget.show == isShown && (!isShown || label.Text == shownText))
            return;
        isShown = widget.show;
        shownText = label.Text;
        motion?.Stop();
        if (isShown)
        {
            Transform.LocalPosition = Place;
            group.alpha = 1;
            motion = Run(Motion.Appear(Transform));
        }
        else
            motion = Run(Motion.Over(FadeSeconds, Leave));
    }

    void Leave(float part)
    {
        Transform.LocalPosition = Place + new Vector3(0, Rise * part, 0);
        group.alpha = 1 - part;
    }
}
