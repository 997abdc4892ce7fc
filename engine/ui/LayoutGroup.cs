using System.Numerics;
using Tumble.Objects;

namespace Tumble.UI;

public enum LayoutDirection { Across, Down }

/// <summary>Where things go that don't fill their room.</summary>
public enum LayoutSpread { Start, Centre, End, Between, Stretch }

/// <summary>
/// Lines up what is directly below its object, in order; inactive objects take no room. Texts get the size that they need, all else keeps
/// its own. Across the line, "stretch" gives each the whole room.
/// </summary>
public sealed class LayoutGroup : LayoutPart
{
    public LayoutDirection direction;

    /// <summary>Space between two neighbours, in canvas units.</summary>
    public float gap;

    /// <summary>Free room at the left, top, right and lower side.</summary>
    public Vector4 padding;

    /// <summary>Where the children stand along the row or column.</summary>
    public LayoutSpread spread = LayoutSpread.Centre;

    /// <summary>Where the children stand across the row or column.</summary>
    public LayoutSpread align = LayoutSpread.Centre;

    readonly List<RectTransform> items = [];

    /// <summary>The children that have a place in the row at present.</summary>
    internal List<RectTransform> Items
    {
        get
        {
            items.Clear();
            foreach (var child in Object.children)
                if (child.ActiveSelf && Alive(child) && child.Transform is RectTransform rect && child.Get<LayoutElement>() is not { isOutside: true })
                    items.Add(rect);
            return items;
        }
    }

    internal void AddFields(ref HashCode hash) => hash.Add(HashCode.Combine(direction, gap, padding, spread, align));

    int Along => direction == LayoutDirection.Across ? 0 : 1;

    float Before(int axis) => axis == 0 ? padding.X : padding.Y;
    float Padding(int axis) => axis == 0 ? padding.X + padding.Z : padding.Y + padding.W;

    /// <summary>How much room its items want on an axis.</summary>
    internal float Preferred(int axis)
    {
        float sum = 0, most = 0;
        int count = 0;
        foreach (var item in Items)
        {
            float size = LayoutPass.Wish(item, axis);
            sum += size;
            most = MathF.Max(most, size);
            count++;
        }
        return Padding(axis) + (axis == Along ? sum + gap * Math.Max(0, count - 1) : most);
    }

    internal void Arrange(int axis)
    {
        float room = Rect.Size[axis] - Padding(axis);
        if (axis == Along)
        {
            LineUp(axis, room);
            return;
        }
        foreach (var item in Items)
        {
            float size = align == LayoutSpread.Stretch ? room : LayoutPass.Wish(item, axis);
            if (LayoutPass.IsFree(item, axis))
                size = MathF.Min(size, room);
            Put(item, axis, Before(axis) + (room - size) * Place(align), size);
        }
    }

    void LineUp(int axis, float room)
    {
        float wanted = 0, shares = 0, yielding = 0;
        var line = Items;
        foreach (var item in line)
        {
            float wish = LayoutPass.Wish(item, axis);
            wanted += wish;
            shares += item.Object.Get<LayoutElement>()?.share ?? 0;
            yielding += LayoutPass.IsFree(item, axis) ? wish : 0;
        }
        float left = room - wanted - gap * Math.Max(0, line.Count - 1);
        // Too little room: texts give way, and shrink or wrap as they may.
        float factor = left < 0 && yielding > 0 ? MathF.Max(0.1f, 1 + left / yielding) : 1;
        float between = gap;
        if (left > 0 && shares == 0 && spread == LayoutSpread.Between && line.Count > 1)
            between += left / (line.Count - 1);
        float at = Before(axis) + (left > 0 && shares == 0 && spread != LayoutSpread.Between ? left * Place(spread) : 0);
        foreach (var item in line)
        {
            float size = LayoutPass.Wish(item, axis);
            if (LayoutPass.IsFree(item, axis))
                size *= factor;
            if (left > 0 && item.Object.Get<LayoutElement>() is { share: > 0 } element)
                size += left * element.share / shares;
            Put(item, axis, at, size);
            at += size + between;
        }
    }

    static float Place(LayoutSpread where) => where switch
    {
        LayoutSpread.Centre => 0.5f,
        LayoutSpread.End => 1,
        _ => 0,
    };

    /// <param name="start">From the group's left or upper side.</param>
    void Put(RectTransform item, int axis, float start, float size)
    {
        var newSize = item.Size;
        newSize[axis] = size;
        if (item.Size != newSize)
            item.Size = newSize;
        var own = Rect.Rect;
        var position = item.LocalPosition;
        position[axis] = axis == 0 ? own.X + start + size * item.Pivot.X : own.Max.Y - start - size * (1 - item.Pivot.Y);
        if (item.LocalPosition != position)
            item.LocalPosition = position;
    }
}
