using System.Numerics;
using Tumble.Objects;

namespace Tumble.UI;

/// <summary>Hears that the rectangle of its object has another size.</summary>
public interface IRectResized
{
    void OnRectResized();
}

/// <summary>
/// The place of an object on a canvas: a rectangle that hangs on its parent's. Its local position is that of its own pivot relative to
/// the parent's pivot, y up, in canvas units. It is a full transform too: it can turn, scale and be placed in the world.
/// A rectangle without one above it is the root of a canvas and fills the screen.
/// </summary>
public sealed class RectTransform : Transform
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), sizeDelta, anchoredPosition, knownSize;
    bool? mirrors;
    bool isPlacing;
    float aside;

    /// <summary>
    /// Where the rectangle's corners hang in the parent, from 0, 0 (lower left) to 1, 1. Both in one point: the size is its own. Apart:
    /// it grows with the parent.
    /// </summary>
    [Stored] public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    [Stored] public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }

    /// <summary>The point that it is placed by, turns and scales about: 0, 0 (lower left) to 1, 1 of itself.</summary>
    [Stored] public Vector2 Pivot { get => pivot; set { Set(ref pivot, value); PlaceChildren(); } }

    /// <summary>How much larger it is than the space between its anchors; its size, if they are in one point.</summary>
    [Stored] public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    /// <summary>The pivot relative to the anchors.</summary>
    [Stored] public Vector2 AnchoredPosition { get => anchoredPosition; set => Set(ref anchoredPosition, value); }

    /// <summary>
    /// Whether it, and what is in it, changes sides for right-to-left languages; null: as its parent. Who moves it needn't know: a slide
    /// to the left goes right then.
    /// </summary>
    [Stored] public bool? Mirrors { get => mirrors; set { mirrors = value; Place(); } }

    /// <summary>
    /// How much of the room beside the canvas it moves out by: -1 keeps it as near to the window's left edge as it is to the canvas' own, 1 to
    /// the right one. Who moves it needn't know.
    /// </summary>
    [Stored] public float Aside
    {
        get => aside;
        set
        {
            if (aside == value || !float.IsFinite(value))
                return;
            aside = value;
            Place();
        }
    }

    /// <summary>How far beside the canvas it can be seen: as far as it, or what it is in, has moved out.</summary>
    internal float Reach
    {
        get
        {
            for (var rect = this; rect is not null; rect = rect.ParentRect)
                if (rect.aside != 0)
                    return Canvas.Room;
            return 0;
        }
    }

    /// <summary>Whether its sides are swapped now.</summary>
    public bool IsMirrored
    {
        get
        {
            if (!Canvas.RightToLeft)
                return false;
            var rect = this;
            while (rect.mirrors is null && rect.ParentRect is { } parent)
                rect = parent;
            return rect.mirrors ?? false;
        }
    }

    public Vector2 Size
    {
        get => ParentRect is not { } parent ? Canvas.Size
            : anchorMin == anchorMax ? sizeDelta
            : sizeDelta + parent.Size * (anchorMax - anchorMin);
        set => SizeDelta = value - ParentArea.Size * (anchorMax - anchorMin);
    }

    /// <summary>The rectangle as it sees itself, with the pivot at 0, 0.</summary>
    public Rect Rect
    {
        get
        {
            var size = Size;
            return new Rect(-pivot * size, size);
        }
    }

    public RectTransform? ParentRect => Object.Parent?.Transform as RectTransform;

    Rect ParentArea => ParentRect?.Rect ?? new Rect(Vector2.Zero, Canvas.Size);

    /// <summary>Places it by the distance of its upper left corner from the parent's, y down: the form in which screens are designed.</summary>
    public void SetBox(float left, float top, float width, float height)
    {
        Size = new Vector2(width, height);
        var parent = ParentArea;
        LocalPosition = new Vector3(parent.X + left + width * pivot.X, parent.Max.Y - top - height * (1 - pivot.Y), LocalPosition.Z);
    }

    /// <summary>Lets it fill its parent, with so much space at each side.</summary>
    public void Fill(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        anchorMin = Vector2.Zero;
        anchorMax = Vector2.One;
        sizeDelta = new Vector2(-left - right, -top - bottom);
        AnchoredPosition = new Vector2(left, bottom) + pivot * sizeDelta;
    }

    /// <summary>Lower left, upper left, upper right, lower right, in the world: on a canvas, the units in which the pointer moves.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        var world = World;
        corners[0] = Vector3.Transform(new Vector3(rect.Min, 0), world);
        corners[1] = Vector3.Transform(new Vector3(rect.X, rect.Max.Y, 0), world);
        corners[2] = Vector3.Transform(new Vector3(rect.Max, 0), world);
        corners[3] = Vector3.Transform(new Vector3(rect.Max.X, rect.Y, 0), world);
    }

    /// <summary>The upright rectangle round it in the world.</summary>
    public Rect Area
    {
        get
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            GetWorldCorners(corners);
            var (min, max) = (corners[0], corners[0]);
            foreach (var corner in corners)
                (min, max) = (Vector3.Min(min, corner), Vector3.Max(max, corner));
            return new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y);
        }
    }

    /// <param name="margin">How far outside still counts.</param>
    public bool Contains(Vector2 worldPoint, float margin = 0)
    {
        var local = ToLocal(new Vector3(worldPoint, 0));
        return Rect.Grown(margin).Contains(new Vector2(local.X, local.Y));
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (!Takes(new Vector3(value, 0)))
            return;
        field = value;
        Place();
    }

    /// <summary>Goes where the anchors want it. If that changes its size, what hangs on it follows.</summary>
    internal void Place()
    {
        isPlacing = true;
        LocalPosition = new Vector3(Hook + anchoredPosition, LocalPosition.Z);
        isPlacing = false;
        var size = Size;
        if (size == knownSize)
            return;
        knownSize = size;
        PlaceChildren();
        for (int i = 0; i < Object.components.Count; i++)
            if (Object.components[i] is IRectResized listener && Alive(listener))
                listener.OnRectResized();
    }

    void PlaceChildren()
    {
        for (int i = 0; i < Object.children.Count; i++)
            (Object.children[i].Transform as RectTransform)?.Place();
    }

    /// <summary>The point of the parent that the anchored position counts from.</summary>
    Vector2 Hook
    {
        get
        {
            var parent = ParentArea;
            return ParentRect is null ? parent.Size * pivot : parent.Min + parent.Size * (anchorMin + (anchorMax - anchorMin) * pivot);
        }
    }

    protected override void PoseChanged()
    {
        if (!isPlacing)
            anchoredPosition = new Vector2(LocalPosition.X, LocalPosition.Y) - Hook;
    }

    protected internal override void TreeChanged() => Place();

    protected override Vector3 ToShown(Vector3 position) => Mirrored(position) + MovedAside;

    protected override Vector3 FromShown(Vector3 shown) => Mirrored(shown - MovedAside);

    Vector3 MovedAside => aside == 0 ? Vector3.Zero : new Vector3((IsMirrored ? -aside : aside) * Canvas.Room, 0, 0);

    /// <summary>There and back: done twice, it changes nothing.</summary>
    Vector3 Mirrored(Vector3 position)
    {
        if (!IsMirrored || ParentRect is not { } parent)
            return position;
        float ownCentre = (0.5f - pivot.X) * Size.X * LocalScale.X;
        return position with { X = 2 * (parent.Rect.Centre.X - ownCentre) - position.X };
    }
}
