using System.Collections;
using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.UI;

public enum Edge { Up, Down, Right, Left }

/// <summary>
/// The small movements that all screens share, in real time: things arrive fast, overshoot a little, then rest. Each is a routine for any
/// component: <c>Run(Motion.Pop(Transform))</c>. Start a slide or a shake while the rectangle is in its place.
/// </summary>
public static class Motion
{
    /// <summary>Gives the step 0 to 1, evenly over so many seconds, one value a frame; the last is 1.</summary>
    public static IEnumerator Over(float seconds, Action<float> step)
    {
        for (float passed = Clock.UnscaledDelta; passed < seconds; passed += Clock.UnscaledDelta)
        {
            step(passed / seconds);
            yield return null;
        }
        step(1);
    }

    /// <summary>From beyond an edge of the screen to where it is now.</summary>
    public static IEnumerator SlideIn(RectTransform rect, Edge from, float seconds = 0.35f)
    {
        const float Overshoot = 0.04f, OvershootFrom = 0.6f;
        var place = rect.LocalPosition;
        var away = place + Beyond(rect, from);
        return Over(seconds, k =>
        {
            rect.LocalPosition = Vector3.Lerp(away, place, Ease.Out(k));
            float end = Math.Max(0, (k - OvershootFrom) / (1 - OvershootFrom));
            rect.LocalScale = new Vector3(1 + Overshoot * MathF.Sin(end * MathF.PI));
        });
    }

    /// <summary>Beyond an edge of the screen; then it is switched off and back in its place.</summary>
    public static IEnumerator SlideOut(RectTransform rect, Edge to, float seconds = 0.2f)
    {
        var place = rect.LocalPosition;
        var away = place + Beyond(rect, to);
        return Over(seconds, k =>
        {
            rect.LocalPosition = k < 1 ? Vector3.Lerp(place, away, Ease.In(k)) : place;
            if (k == 1)
                rect.Object.SetActive(false);
        });
    }

    public static IEnumerator Fade(CanvasGroup group, float to, float seconds = 0.2f)
    {
        float from = group.alpha;
        return Over(seconds, k => group.alpha = Ease.Mix(from, to, k));
    }

    /// <summary>Larger for a moment: a number has arrived, coins fell into the wallet.</summary>
    public static IEnumerator Pop(Transform what, float size = 1.12f, float seconds = 0.2f) =>
        Over(seconds, k => what.LocalScale = new Vector3(1 + (size - 1) * MathF.Sin(k * MathF.PI)));

    /// <summary>Out of nearly nothing, a little too large, then right: a note appears.</summary>
    public static IEnumerator Appear(Transform what, float seconds = 0.22f, float largest = 1.15f)
    {
        const float First = 0.4f, TopAt = 0.65f;
        return Over(seconds, k => what.LocalScale = new Vector3(
            k < TopAt ? Ease.Mix(First, largest, Ease.Out(k / TopAt)) : Ease.Smooth(largest, 1, (k - TopAt) / (1 - TopAt))));
    }

    /// <summary>Grows and shrinks softly until it is stopped: it waits for the player.</summary>
    public static IEnumerator Breathe(Transform what, float size = 1.04f, float seconds = 1.2f)
    {
        for (float passed = 0; ; passed += Clock.UnscaledDelta)
        {
            what.LocalScale = new Vector3(1 + (size - 1) * (0.5f - 0.5f * MathF.Cos(passed / seconds * MathF.Tau)));
            yield return null;
        }
    }

    /// <summary>Three times to and fro: that can't be had.</summary>
    public static IEnumerator Shake(Transform what, float width = 14, float seconds = 0.3f)
    {
        var place = what.LocalPosition;
        return Over(seconds, k => what.LocalPosition = place + Vector3.UnitX * (width * MathF.Sin(k * 3 * MathF.Tau)));
    }

    /// <summary>In a bow from one place in the world to another, such as a coin on its way to the wallet.</summary>
    public static IEnumerator Fly(Transform what, Vector3 from, Vector3 to, float seconds = 0.5f)
    {
        const float Height = 0.25f;
        var side = new Vector3(from.Y - to.Y, to.X - from.X, 0) * Height;
        if (side.Y < 0)
            side = -side;
        return Over(seconds, k => what.Position = Vector3.Lerp(from, to, Ease.Smooth(0, 1, k)) + side * MathF.Sin(k * MathF.PI));
    }

    /// <summary>Counts to a number, fast, then slow, and pops at its end.</summary>
    /// <param name="show">Makes the text of a number.</param>
    /// <param name="tick">Called now and then on the way, for a sound.</param>
    public static IEnumerator Count(UiText text, float from, float to, Func<float, string> show, Action? tick = null, float seconds = 0.5f)
    {
        const float TickEvery = 0.05f;
        // Digits differ in width: room for the last number keeps its neighbours still.
        if (text.Get<LayoutElement>() is { } element)
            element.width = text.WidthOf(show(to));
        float sinceTick = 0;
        var count = Over(seconds, k =>
        {
            text.Text = show(k < 1 ? Ease.Mix(from, to, Ease.Out(k)) : to);
            sinceTick += Clock.UnscaledDelta;
            if (sinceTick < TickEvery)
                return;
            sinceTick -= TickEvery;
            tick?.Invoke();
        });
        while (count.MoveNext())
            yield return null;
        yield return Pop(text.Transform);
    }

    /// <summary>The way that takes a rectangle just beyond an edge of where it can be seen, in the terms of its local position.</summary>
    public static Vector3 Beyond(RectTransform rect, Edge edge)
    {
        const float Margin = 60;   // shadows
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        var (min, max) = (corners[0], corners[0]);
        foreach (var corner in corners)
            (min, max) = (Vector3.Min(min, corner), Vector3.Max(max, corner));
        float beside = rect.Reach + Margin, toLeft = max.X + beside, toRight = Canvas.Width - min.X + beside;
        if (rect.IsMirrored)
            (toLeft, toRight) = (toRight, toLeft);
        return edge switch
        {
            Edge.Up => new Vector3(0, Canvas.Height - min.Y + Margin, 0),
            Edge.Down => new Vector3(0, -(max.Y + Margin), 0),
            Edge.Right => new Vector3(toRight, 0, 0),
            _ => new Vector3(-toLeft, 0, 0),
        };
    }
}
