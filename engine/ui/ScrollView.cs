using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.UI;

/// <summary>
/// Lets the player push its content about within its rectangle: it runs on when let go, and comes back softly from beyond its ends. Runs in
/// real time. Add a mask to hide what stands out.
/// </summary>
public sealed class ScrollView : Component, IDragAwaited, IDragged, IDragEnded, IWheelTurned
{
    /// <summary>What is moved. Its size says how far.</summary>
    public RectTransform? content;

    public bool horizontal, vertical = true;

    /// <summary>Canvas units a notch of the mouse wheel.</summary>
    public float wheelStep = 160;

    /// <summary>How soon it is back from beyond an end.</summary>
    const float BackSeconds = 0.1f;

    /// <summary>What is left of the speed after a second.</summary>
    const float SlowDown = 0.12f;

    /// <summary>How much of a drag it follows beyond an end.</summary>
    const float Resistance = 0.45f;

    /// <summary>How soon it is where something comes into view, and how much of what lies next to that is seen.</summary>
    const float RevealSeconds = 0.08f, Neighbour = 90;

    Vector2 speed, before;
    Vector2? goal;
    bool isHeld;

    RectTransform View => (RectTransform)Transform;

    /// <summary>Where its content is seen, on the canvas.</summary>
    public Rect Area => View.Area;

    /// <summary>0 to 1; vertically 1 is the top, horizontally 0 the left. Layouts are brought up to date for it.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            Canvas.ForceLayout();
            var (at, far) = (Scrolled, Hidden);
            return new Vector2(far.X > 0 ? Math.Clamp(at.X / far.X, 0, 1) : 0, far.Y > 0 ? Math.Clamp(1 - at.Y / far.Y, 0, 1) : 1);
        }
        set
        {
            Canvas.ForceLayout();
            Rest();
            Scrolled = Hidden * new Vector2(Math.Clamp(value.X, 0, 1), 1 - Math.Clamp(value.Y, 0, 1));
        }
    }

    public float VerticalPosition
    {
        get => NormalizedPosition.Y;
        set => NormalizedPosition = NormalizedPosition with { Y = value };
    }

    public float HorizontalPosition
    {
        get => NormalizedPosition.X;
        set => NormalizedPosition = NormalizedPosition with { X = value };
    }

    /// <summary>How much of the content has no room in the view.</summary>
    Vector2 Hidden => Alive(content) ? Vector2.Max(content.Size - View.Size, Vector2.Zero) : Vector2.Zero;

    /// <summary>How far the content has gone to the left and up.</summary>
    Vector2 Scrolled
    {
        get
        {
            if (!Alive(content))
                return Vector2.Zero;
            var (view, own) = (View.Rect, content.Rect);
            return new Vector2(view.X - own.X - content.LocalPosition.X, own.Max.Y + content.LocalPosition.Y - view.Max.Y);
        }
        set
        {
            var way = value - Scrolled;
            if (way != Vector2.Zero && Alive(content))
                content.LocalPosition += new Vector3(horizontal ? -way.X : 0, vertical ? way.Y : 0, 0);
        }
    }

    public void OnDragAwaited(PointerEvent e)
    {
        isHeld = true;
        Rest();
        before = Scrolled;
    }

    public void OnDragged(PointerEvent e)
    {
        var way = new Vector2(View.IsMirrored ? e.Moved.X : -e.Moved.X, e.Moved.Y);
        var (at, far) = (Scrolled, Hidden);
        for (int axis = 0; axis < 2; axis++)
            if (at[axis] < 0 && way[axis] < 0 || at[axis] > far[axis] && way[axis] > 0)
                way[axis] *= Resistance;
        Scrolled = at + way;
    }

    public void OnDragEnded(PointerEvent e) => isHeld = false;

    public void OnWheelTurned(float notches)
    {
        Rest();
        Scrolled = Vector2.Clamp(Scrolled - new Vector2(notches * wheelStep), Vector2.Zero, Hidden);
    }

    /// <summary>Scrolls softly, no further than it takes until that part of the content is in view.</summary>
    public void Reveal(RectTransform part)
    {
        var (view, area) = (Area, part.Area);
        var before = Vector2.Min(area.Min - view.Min - new Vector2(Neighbour), Vector2.Zero);
        var beyond = Vector2.Max(area.Max - view.Max + new Vector2(Neighbour), Vector2.Zero);
        var way = (before + beyond) * new Vector2(!horizontal ? 0 : View.IsMirrored ? -1 : 1, vertical ? -1 : 0);
        Rest();
        if (way != Vector2.Zero)
            goal = Vector2.Clamp(Scrolled + way, Vector2.Zero, Hidden);
    }

    /// <summary>Scrolls softly by a part of its view, for who has only keys.</summary>
    /// <returns>False where it ends.</returns>
    public bool Page(bool back)
    {
        const float part = 0.3f;
        float at = (goal ?? Scrolled).Y, there = Math.Clamp(at + (back ? -part : part) * View.Size.Y, 0, Hidden.Y);
        if (!vertical || MathF.Abs(there - at) < 1)
            return false;
        Rest();
        goal = Scrolled with { Y = there };
        return true;
    }

    void Rest()
    {
        speed = Vector2.Zero;
        goal = null;
    }

    protected internal override void OnFrame()
    {
        const float Frame = Clock.FrameLength;
        var at = Scrolled;
        if (isHeld && !Input.Controls.PointerHeld)
            isHeld = false;   // the press ended without a drag
        if (isHeld)
        {
            speed = Vector2.Lerp(speed, (at - before) / Frame, 0.4f);
            before = at;
            return;
        }
        if (goal is { } there)
        {
            if (Vector2.Distance(there, at) < 0.5f)
                Rest();
            Scrolled = Vector2.Lerp(at, there, goal is null ? 1 : 1 - MathF.Exp(-Frame / RevealSeconds));
            return;
        }
        var (next, far) = (at, Hidden);
        for (int axis = 0; axis < 2; axis++)
        {
            float goal = Math.Clamp(at[axis], 0, far[axis]), own = speed[axis];
            if (goal != at[axis])
            {
                next[axis] = Spring.Damp(at[axis], goal, ref own, BackSeconds, Frame);
                if (MathF.Abs(next[axis] - goal) < 0.1f)
                    (next[axis], own) = (goal, 0);
            }
            else
            {
                own = MathF.Abs(own) < 5 ? 0 : own * MathF.Pow(SlowDown, Frame);
                next[axis] += own * Frame;
            }
            speed[axis] = own;
        }
        if (next != at)
            Scrolled = next;
    }
}
