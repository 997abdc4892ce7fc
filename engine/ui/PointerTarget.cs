using System.Numerics;
using Tumble.Objects;

namespace Tumble.UI;

/// <summary>Finds what lies under the pointer.</summary>
static class PointerTarget
{
    /// <summary>
    /// The object of the uppermost graphic there that catches the pointer. Beside the canvas that is one which has moved there, or one that is
    /// hit by the nearest point of the canvas: what fills the canvas is pressed at the window's sides too, and what waits beside it is not.
    /// </summary>
    public static SceneObject? Find(Vector2 point)
    {
        var near = Canvas.Margin > 0 ? point with { X = Math.Clamp(point.X, 0, MathF.BitDecrement(Canvas.Width)) } : point;
        var canvases = Canvas.Shown;
        for (int i = canvases.Count - 1; i >= 0; i--)
            if (Below(canvases[i].Object, near, point, true) is { } found)
                return found;
        return null;
    }

    /// <summary>In the order of painting, backwards.</summary>
    /// <param name="beside">Where the pointer is, for what has moved out of the canvas.</param>
    static SceneObject? Below(SceneObject o, Vector2 point, Vector2 beside, bool isSolid)
    {
        if (!o.ActiveInTree || o.IsGone)
            return null;
        if (o.Get<CanvasGroup>() is { Enabled: true } group)
            isSolid = group.blocksPointer && (isSolid || group.ignoresParents);
        var paper = o.Transform as RectTransform;
        if (paper is { Aside: not 0 })
            point = beside;
        if (o.Get<Mask>() is not { Enabled: true } || paper?.Contains(point) == true)
            for (int i = o.children.Count - 1; i >= 0; i--)
                if (Below(o.children[i], point, beside, isSolid) is { } found)
                    return found;
        if (isSolid && paper is not null)
            foreach (var component in o.components)
                if (component is Graphic { Enabled: true, catchesPointer: true, IsGone: false } graphic && paper.Contains(point, graphic.PointerMargin))
                    return o;
        return null;
    }

    /// <summary>The nearest object upwards that has a component which hears such events.</summary>
    public static SceneObject? Listener<T>(SceneObject? from) where T : class
    {
        for (var o = from; o is not null; o = o.Parent)
            if (o.Get<T>() is not null)
                return o;
        return null;
    }

    /// <summary>Tells all components of an object that hear such events, if the object is still there to hear them.</summary>
    public static void Tell<T>(SceneObject? o, Action<T> call) where T : class
    {
        if (o is null || o.IsGone || !o.ActiveInTree)
            return;
        for (int i = 0; i < o.components.Count; i++)
            if (o.components[i] is T && !o.components[i].IsGone)
                Guard.Call(o.components[i], c => call((T)(object)c));
    }
}
