/*
 * Draws a gold ring, edged with ink, round the Pressable that a KeyMark holds while it is shown.
 * KeyMark.Show calls Make, which puts the ring on a canvas of its own. From then on OnFrame polls
 * the mark and moves area, corner and opacity towards it, and Draw paints from those fields alone.
 * AreaOf and CornerOf are asked anew in each frame, so the ring follows a thing that moves.
 */
using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Desktop.Keyboard;

/// <summary>The ring round what is marked. It glides there, and breathes.</summary>
sealed class MarkRing : Graphic
{
    const int AboveAll = 1000;

    /// <summary>Canvas units: from the thing to the ring, the ring's width, and that of the ink on either side of it.</summary>
    const float Gap = 3, Width = 11, Ink = 4;

    /// <summary>How far it breathes, how long a breath takes, and a glide.</summary>
    const float Breath = 4, BreathSeconds = 1.2f, GlideSeconds = 0.14f;

    KeyMark mark = null!;
    Pressable? shown;
    /// <summary>
    /// A glide runs from the first to the second's goal as way goes from 0 to 1; area is where the
    /// ring is now.
    /// </summary>
    Rect from, area;
    float corner, way = 1, opacity;

    /// <summary>What the player sees in it.</summary>
    public Pressable? Shown => opacity > 0 ? shown : null;

    public static MarkRing Make(KeyMark mark)
    {
        var home = new SceneObject("KeyMark", new RectTransform());
        home.Persist();
        home.Add<Canvas>().order = AboveAll;
        home.Add<CanvasGroup>().isOpen = true;
        // It must not catch the pointer: KeyMark and KeyFinger ask EventSystem.UiAt what lies at a
        // place, and would meet the ring there.
        var ring = home.Add<MarkRing>();
        (ring.mark, ring.catchesPointer) = (mark, false);
        return ring;
    }

    protected override void OnFrame()
    {
        if (mark.IsShown)
            mark.Update();
        var wanted = mark.IsShown ? mark.Marked : null;
        // A visible ring sets out from where it is, even in mid-glide; an unseen one closes in
        // from 40 units outside. When nothing is wanted, shown stays, so that the ring fades out
        // in place.
        if (wanted is { } there && there != shown)
        {
            (from, way) = (opacity > 0 ? area : AreaOf(there).Grown(40), 0);
            shown = wanted;
        }
        opacity = Ease.Towards(opacity, wanted is null ? 0 : 1, Clock.UnscaledDelta / GlideSeconds);
        if (opacity == 0 || shown is not { } now || !Alive(now.Shape))
        {
            shown = null;
            return;
        }
        way = Math.Min(way + Clock.UnscaledDelta / GlideSeconds, 1);
        var goal = AreaOf(now);
        float k = Ease.Out(way);
        area = new Rect(Vector2.Lerp(from.Min, goal.Min, k), Vector2.Lerp(from.Size, goal.Size, k));
        // Mixes from the current corner, not from a stored start, and lands exactly when k reaches
        // 1.
        corner = Ease.Mix(corner, CornerOf(now), k);
    }

    protected override void Draw(UiPainter painter)
    {
        if (shown is null)
            return;
        // Swings from 0 to 4 units and back in 1.2 seconds.
        float breath = Breath * (0.5f - 0.5f * MathF.Cos(Clock.Real / BreathSeconds * MathF.Tau));
        var rect = area with { X = area.X - Canvas.Width / 2, Y = area.Y - Canvas.Height / 2 };
        // Ink goes first, 19 wide; gold, 11 wide, covers its middle and leaves 4 on either side.
        Ring(Gap + breath, Width + 2 * Ink, Theme.Ink);
        Ring(Gap + breath + Ink, Width, Theme.Gold);

        void Ring(float outside, float width, Colour paint) => painter.Draw(rect.Grown(outside + width), new Slab(Colour.Clear)
        {
            Corner = corner + outside + width, Border = width, Edge = paint,
        }, Colour.White.WithAlpha(opacity));
    }

    /// <summary>With the lip of a key or a card, and a name that stands below it.</summary>
    static Rect AreaOf(in Pressable there)
    {
        var shape = there.Shape;
        var panel = shape.Object.Get<Panel>();
        float lip = shape.Object.Get<KeyFace>() is { } key ? key.isSmall ? Theme.SmallLip : Theme.Lip : panel is not null ? Theme.Panel(panel.look).Lip : 0;
        var area = shape.Area.Grown(panel is { isChosen: true } ? Panel.Ring : 0);
        area = area with { Y = area.Y - lip, Height = area.Height + lip };
        var children = shape.Object.Children;
        // Only a text wholly below the lip counts as a name, and its shown width is taken, as its
        // rectangle may be wider.
        for (int i = 0; i < children.Count; i++)
            if (children[i].Get<UiText>() is { Object.ActiveInTree: true } name && name.Rect.Area is var line && line.Max.Y <= area.Y)
                return area.With(line with { X = line.Centre.X - name.ShownWidth / 2, Width = name.ShownWidth });
        return area;
    }

    /// <summary>
    /// A panel's negative corner means that its look decides.
    /// </summary>
    static float CornerOf(in Pressable there) =>
        there.Shape.Object.Get<KeyFace>() is { } key ? key.corner
        : there.Shape.Object.Get<Panel>() is { } panel ? panel.corner >= 0 ? panel.corner : Theme.Panel(panel.look).Corner
        : 24;
}
