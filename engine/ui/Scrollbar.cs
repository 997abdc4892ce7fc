using System.Numerics;
using Tumble.Objects;

namespace Tumble.UI;

/// <summary>A handle that the player pushes along its rectangle.</summary>
public sealed class Scrollbar : Component, ISelectable, IPointerDown, IDragged
{
    [Stored] float value;

    /// <summary>Moves within the bar, which also gives it its size.</summary>
    public RectTransform? handle;

    /// <summary>The handle's share of the bar's length, 0 to 1.</summary>
    public float size = 0.2f;

    /// <summary>The bar stands, and its handle moves from below upwards. Else it lies, from left to right.</summary>
    public bool stands;

    public AuthoredEvent<float> changed = new();

    public bool IsInteractable => Enabled && CanvasGroup.AllowsPressing(Object);

    /// <summary>Where the handle is, 0 to 1.</summary>
    public float Value
    {
        get => value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (this.value == value)
                return;
            this.value = value;
            PlaceHandle();
            changed.Invoke(value);
        }
    }

    protected internal override void OnCreated() => PlaceHandle();

    public void OnPointerDown(PointerEvent e) => Follow(e);
    public void OnDragged(PointerEvent e) => Follow(e);

    /// <summary>Brings the middle of the handle under the pointer.</summary>
    void Follow(PointerEvent e)
    {
        var bar = (RectTransform)Transform;
        var local = bar.ToLocal(new Vector3(e.Position, 0));
        var rect = bar.Rect;
        float at = stands ? (local.Y - rect.Y) / rect.Height : (local.X - rect.X) / rect.Width;
        if (size < 1)
            Value = (at - size / 2) / (1 - size);
    }

    void PlaceHandle()
    {
        if (!Alive(handle))
            return;
        float start = value * (1 - size);
        handle.AnchorMin = stands ? new Vector2(0, start) : new Vector2(start, 0);
        handle.AnchorMax = stands ? new Vector2(1, start + size) : new Vector2(start + size, 1);
        handle.SizeDelta = handle.AnchoredPosition = Vector2.Zero;
    }
}
