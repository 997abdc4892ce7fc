using System.Numerics;
using Tumble.Objects;

namespace Tumble.UI;

/// <summary>On a hand or an arrow that points at what is to be pressed: who plays by keys finds that marked.</summary>
public sealed class PointsAtKey : Component
{
    static readonly List<PointsAtKey> shown = [];

    /// <summary>Where its tip is, in parts of its rectangle from the lower left.</summary>
    public Vector2 tip = new(0.5f, 0.95f);

    static PointsAtKey() => Time.Loop.WasReset += shown.Clear;

    /// <summary>All pointers that can be seen, the earliest first.</summary>
    public static IReadOnlyList<PointsAtKey> Shown => shown;

    /// <summary>Where its tip is, on the canvas.</summary>
    public Vector2 Tip
    {
        get
        {
            var rect = (RectTransform)Transform;
            var point = rect.ToWorld(new Vector3(rect.Rect.Min + rect.Rect.Size * tip, 0));
            return new Vector2(point.X, point.Y);
        }
    }

    /// <summary>Another canvas lies over its tip, such as a film's: then it points at nothing that could be pressed.</summary>
    public bool IsCovered => PointerTarget.Find(Tip)?.InParents<Canvas>() is { } above && Object.InParents<Canvas>() is { } own && above.order > own.order;

    protected internal override void OnEnabled() => shown.Add(this);
    protected internal override void OnDisabled() => shown.Remove(this);
}
