using System.Numerics;
using Tumble.Input;
using Tumble.Objects;

namespace Tumble.UI;

/// <summary>
/// Brings the pointer to what is under it: graphics first, then things in the world. An enabled event system must exist, or no button
/// can be pressed; of several, one works. Switching it off ends a press that goes on.
/// </summary>
public sealed class EventSystem : Component
{
    /// <summary>How far a press may move, in canvas units, before it is a drag.</summary>
    const float DragThreshold = 16;

    static EventSystem? working;

    SceneObject? over, down, clickable, dragged;
    Vector2 last, pressedAt;
    bool isDragging;

    /// <summary>Finds what a point of the screen shows of the world, for things there that hear the pointer. Whoever has such things fills this in.</summary>
    public static Func<Vector2, SceneObject?>? WorldTarget { get; set; }

    /// <summary>The button, toggle or the like that was pressed last; nothing, if the last press hit none.</summary>
    public SceneObject? Selected { get; set; }

    /// <summary>Whether a graphic that catches the pointer lies under it.</summary>
    public bool IsPointerOverUi => UiAt(Controls.PointerPosition) is not null;

    /// <summary>The object of the uppermost graphic at a point of the screen that catches the pointer.</summary>
    public static SceneObject? UiAt(Vector2 point) => PointerTarget.Find(point);

    PointerEvent Now => new(Controls.PointerPosition, Controls.PointerPosition - last, pressedAt);

    protected internal override void OnFrame()
    {
        if (!Alive(working))
            working = this;
        if (working != this)
            return;
        var point = Controls.PointerPosition;
        var target = PointerTarget.Find(point) ?? WorldTarget?.Invoke(point);
        if (over != target)
            Enter(target);
        if (Controls.PointerReleased && (down is not null || isDragging))
        {
            if (point != last)
                Drag();   // on a slow machine a flick's way and its end come in one frame
            Release(target);
        }
        if (Controls.PointerPressed)
            Press(target);
        if (Controls.PointerReleased && !Controls.PointerHeld)
            Release(target);   // a tap within one frame
        else if (Controls.PointerHeld && point != last)
            Drag();
        if (Controls.Wheel != 0)
            PointerTarget.Tell<IWheelTurned>(PointerTarget.Listener<IWheelTurned>(target), static l => l.OnWheelTurned(Controls.Wheel));
        last = point;
    }

    protected internal override void OnDisabled()
    {
        Release(null);
        Enter(null);
        if (working == this)
            working = null;
    }

    void Enter(SceneObject? target)
    {
        var (was, now, e) = (PointerTarget.Listener<IPointerLeft>(over), PointerTarget.Listener<IPointerEntered>(target), Now);
        if (was != PointerTarget.Listener<IPointerLeft>(target))
            PointerTarget.Tell<IPointerLeft>(was, l => l.OnPointerLeft(e));
        if (now != PointerTarget.Listener<IPointerEntered>(over))
            PointerTarget.Tell<IPointerEntered>(now, l => l.OnPointerEntered(e));
        over = target;
    }

    void Press(SceneObject? target)
    {
        pressedAt = Controls.PointerPosition;
        isDragging = false;
        down = PointerTarget.Listener<IPointerDown>(target) ?? target;
        clickable = PointerTarget.Listener<IPointerClicked>(target);
        dragged = PointerTarget.Listener<IDragged>(target);
        Selected = PointerTarget.Listener<ISelectable>(target);
        var e = Now;
        PointerTarget.Tell<IDragAwaited>(dragged, l => l.OnDragAwaited(e));
        PointerTarget.Tell<IPointerDown>(down, l => l.OnPointerDown(e));
    }

    void Drag()
    {
        if (dragged is null)
            return;
        var e = Now;
        if (!isDragging)
        {
            if (Vector2.Distance(pressedAt, e.Position) < DragThreshold)
                return;
            isDragging = true;
            e = e with { Moved = e.Position - pressedAt };   // what is dragged stays under the finger
            if (down != dragged)
            {
                // What was pressed lies on something that is dragged now: it was no press.
                EndPress(e);
                clickable = null;
            }
        }
        PointerTarget.Tell<IDragged>(dragged, l => l.OnDragged(e));
    }

    void Release(SceneObject? target)
    {
        var e = Now;
        var clicked = clickable;
        EndPress(e);
        if (clicked is not null && clicked == PointerTarget.Listener<IPointerClicked>(target))
            PointerTarget.Tell<IPointerClicked>(clicked, l => l.OnPointerClicked(e));
        if (isDragging)
            PointerTarget.Tell<IDragEnded>(dragged, l => l.OnDragEnded(e));
        clickable = dragged = null;
        isDragging = false;
    }

    void EndPress(PointerEvent e)
    {
        var pressed = down;
        down = null;
        PointerTarget.Tell<IPointerUp>(pressed, l => l.OnPointerUp(e));
    }
}

/// <summary>On what counts as selected once it was pressed.</summary>
public interface ISelectable
{
    /// <summary>Whether a press does something now.</summary>
    bool IsInteractable { get; }
}
