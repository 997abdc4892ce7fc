using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Tumble.UI;

/// <summary>
/// Brings all layouts up to date once a frame. What hangs together is asked for its widths from below, then gets them from above; then the
/// same for heights.
/// </summary>
static class LayoutPass
{
    /// <summary>A layout may change what another one hangs on; this often at most.</summary>
    const int Rounds = 6;

    static readonly Action<Component> measureWidth = static c => ((ILayoutInput)c).MeasureWidth(), measureHeight = static c => ((ILayoutInput)c).MeasureHeight();
    static readonly List<LayoutPart> parts = [];
    static bool hasWarned;

    static LayoutPass()
    {
        Loop.At(Moment.Layout, Run);
        Loop.WasReset += static () =>
        {
            parts.Clear();
            hasWarned = false;
        };
    }

    public static void Add(LayoutPart part) => parts.Add(part);
    public static void Remove(LayoutPart part) => parts.Remove(part);

    public static void Run()
    {
        for (int round = 0; round < Rounds; round++)
        {
            bool wasBusy = false;
            for (int i = 0; i < parts.Count; i++)
            {
                if (!parts[i].IsStale)
                    continue;
                wasBusy = true;
                Lay(Top(parts[i].Object));
            }
            if (!wasBusy)
                return;
        }
        if (!hasWarned)
            EngineLog.Warning("A layout changes itself again and again", parts.Find(static p => p.IsStale));
        hasWarned = true;
    }

    /// <summary>The highest object whose layout this one's size may change.</summary>
    static SceneObject Top(SceneObject o)
    {
        while (On<SizeFitter>(o) is not null && o.Parent is { } parent && On<LayoutGroup>(parent) is not null)
            o = parent;
        return o;
    }

    static void Lay(SceneObject top)
    {
        for (int axis = 0; axis < 2; axis++)
        {
            Measure(top, axis);
            Arrange(top, axis);
        }
        MarkFresh(top);
    }

    static void Measure(SceneObject o, int axis)
    {
        if (On<LayoutGroup>(o) is not null)
            foreach (var child in o.children)
                if (child.ActiveInTree)
                    Measure(child, axis);
        foreach (var component in o.components)
            if (component is ILayoutInput)
                Guard.Call(component, axis == 0 ? measureWidth : measureHeight);
    }

    static void Arrange(SceneObject o, int axis)
    {
        if (On<SizeFitter>(o) is { } fitter && fitter.Fits(axis))
        {
            var size = fitter.Rect.Size;
            size[axis] = MathF.Min(Wish(fitter.Rect, axis), fitter.most[axis]);
            if (fitter.Rect.Size != size)
                fitter.Rect.Size = size;
        }
        if (On<LayoutGroup>(o) is not { } group)
            return;
        group.Arrange(axis);
        foreach (var child in o.children)
            if (child.ActiveInTree)
                Arrange(child, axis);
    }

    static void MarkFresh(SceneObject o)
    {
        bool isGroup = false;
        foreach (var component in o.components)
            if (component is LayoutPart part)
            {
                part.MarkFresh();
                isGroup |= part is LayoutGroup;
            }
        if (isGroup)
            foreach (var child in o.children)
                if (child.ActiveInTree)
                    MarkFresh(child);
    }

    /// <summary>How large a rectangle wants to be on an axis: as its layout element says, as its content needs, or as it is.</summary>
    public static float Wish(RectTransform rect, int axis)
    {
        var o = rect.Object;
        if (o.Get<LayoutElement>() is { Enabled: true } element && (axis == 0 ? element.width : element.height) is >= 0 and var set)
            return set;
        bool fits = On<SizeFitter>(o) is { } fitter && fitter.Fits(axis);
        float wish = -1;
        if ((fits || IsBareText(o)) && o.Get<ILayoutInput>() is { } input)
            wish = axis == 0 ? input.PreferredWidth : input.PreferredHeight;
        if (fits && On<LayoutGroup>(o) is { } group)
            wish = MathF.Max(wish, group.Preferred(axis));
        return wish >= 0 ? wish : rect.Size[axis];
    }

    /// <summary>Whether it can do with less than it wants, as texts can.</summary>
    public static bool IsFree(RectTransform rect, int axis) => axis == 0 && IsBareText(rect.Object);

    /// <summary>A text that stands on a panel or key of its own object has no say: that has its own size.</summary>
    static bool IsBareText(SceneObject o)
    {
        bool isText = false;
        foreach (var component in o.components)
        {
            if (component is Graphic and not ILayoutInput)
                return false;
            isText |= component is ILayoutInput;
        }
        return isText;
    }

    static T? On<T>(SceneObject o) where T : LayoutPart => o.Get<T>() is { Enabled: true } part ? part : null;
}
