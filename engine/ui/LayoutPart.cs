using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.UI;

/// <summary>A component that places or sizes rectangles. It is looked at once a frame, and works only when something has changed.</summary>
public abstract class LayoutPart : Component
{
    int seen;

    public RectTransform Rect => (RectTransform)Transform;

    internal bool IsStale => seen != Look();

    internal void MarkFresh() => seen = Look();

    /// <summary>A number that changes with everything that the layout hangs on; never 0.</summary>
    int Look()
    {
        var hash = new HashCode();
        Add(ref hash, Rect);
        if (this is LayoutGroup group)
        {
            group.AddFields(ref hash);
            foreach (var child in group.Items)
                Add(ref hash, child);
        }
        return hash.ToHashCode() | 1;
    }

    static void Add(ref HashCode hash, RectTransform rect)
    {
        hash.Add(rect.Object.GetHashCode());
        hash.Add(rect.Size);
        foreach (var component in rect.Object.components)
        {
            if (component is ILayoutInput input)
                hash.Add(input.LayoutVersion);
            else if (component is LayoutElement element)
                hash.Add(HashCode.Combine(element.width, element.height, element.share, element.isOutside));
        }
    }

    protected internal override void OnEnabled()
    {
        seen = 0;
        if (Transform is RectTransform)
            LayoutPass.Add(this);
        else
            EngineLog.Error($"A {GetType().Name} needs a RectTransform", this);
    }

    protected internal override void OnDisabled() => LayoutPass.Remove(this);
}
