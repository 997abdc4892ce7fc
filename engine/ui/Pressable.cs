using System.Numerics;
using Tumble.Objects;

namespace Tumble.UI;

/// <summary>A key, card, switch or slider that a press reaches now, or as soon as its list has brought it into view.</summary>
/// <param name="Object">What hears the press.</param>
/// <param name="Shape">What one sees of it.</param>
/// <param name="List">The list that it can be scrolled in.</param>
public readonly record struct Pressable(SceneObject Object, RectTransform Shape, ScrollView? List)
{
    /// <summary>In parts of its rectangle: where one begins to draw, and where a finger tries to reach a key.</summary>
    static readonly Vector2[] spots = [new(0.1f, 0.5f), new(0.5f), new(0.5f, 0.25f), new(0.5f, 0.75f), new(0.2f, 0.5f), new(0.8f, 0.5f)];

    /// <summary>A press is all; else it is pushed about, or drawn on.</summary>
    public bool IsKey => Object.Get<ISelectable>() is Button or Toggle;

    /// <summary>One draws there, from left to right.</summary>
    public bool IsField => Object.Get<ISelectable>() is not (null or Button or Toggle or Scrollbar);

    /// <summary>It is the ground of its screen, and its shape only a picture of a key: a press anywhere will do.</summary>
    public bool IsGround => Object.Get<ISelectable>() is null;

    /// <summary>Where a press reaches it; null while something covers it, or it is out of sight.</summary>
    public Vector2? Place
    {
        get
        {
            var area = Shape.Area;
            for (int i = IsField ? 0 : 1; i < spots.Length; i++)
            {
                var point = area.Min + area.Size * spots[i];
                if (IsInSight(point) && Reaches(point))
                    return point;
            }
            return null;
        }
    }

    /// <summary>Not beyond the window's edges, nor those of its list.</summary>
    bool IsInSight(Vector2 point) =>
        point.Y is >= 0 and < Canvas.Height && MathF.Abs(point.X - Canvas.Width / 2) <= Canvas.Width / 2 + Canvas.Margin && List?.Area.Contains(point) != false;

    bool Reaches(Vector2 point) => PointerTarget.Find(point) is { } hit && (IsGround ? hit : PointerTarget.Listener<ISelectable>(hit)) == Object;

    /// <summary>
    /// Finds all keys that are on the screens now, the lowest first. What can't be pressed, and what something covers, is left out.
    /// </summary>
    public static void FindAll(List<Pressable> found)
    {
        found.Clear();
        foreach (var canvas in Canvas.Shown)
            Visit(canvas.Object, null, found);
        for (int i = found.Count - 1; i >= 0; i--)
            if (found[i].Place is null && !IsFurtherDown(found[i], found))
                found.RemoveAt(i);
    }

    static void Visit(SceneObject o, ScrollView? list, List<Pressable> found)
    {
        if (!o.ActiveInTree || o.IsGone)
            return;
        if (o.Transform is RectTransform shape)
        {
            if (o.Get<ISelectable>() is { } own)
            {
                if (own.IsInteractable)
                    found.Add(new Pressable(o, (own as Scrollbar)?.handle ?? shape, list));
            }
            else if (o.Get<KeyFace>() is { Enabled: true, catchesPointer: false } && o.InParents<ISelectable>() is null
                && PointerTarget.Find(shape.Area.Centre) is { } ground && ground.Get<IPointerDown>() is not null)
                found.Add(new Pressable(ground, shape, list));
            list = o.Get<ScrollView>() ?? list;
        }
        for (int i = 0; i < o.children.Count; i++)
            Visit(o.children[i], list, found);
    }

    /// <summary>Out of its list's sight, of which something else can be reached: so nothing lies over that.</summary>
    static bool IsFurtherDown(in Pressable hidden, List<Pressable> all)
    {
        if (hidden.List is not { } list || list.Area.Contains(hidden.Shape.Area.Centre))
            return false;
        foreach (var other in all)
            if (other.List == list && other.Place is not null)
                return true;
        return false;
    }
}
