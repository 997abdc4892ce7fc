using Tumble.Input;
using Tumble.UI;

namespace Hurtle.Modes.OffRoad;

/// <summary>A stick on the screen: how far the thumb has dragged its knob from the middle.</summary>
public sealed class Joystick : Component, IPointerDown
{
    /// <summary>Units from the middle to the edge.</summary>
    public float reach = 150;

    public Transform? knob;

    Vector2 start;
    bool isHeld;

    /// <summary>-1 left to 1 right, and -1 below to 1 above.</summary>
    public float Horizontal { get; private set; }
    public float Vertical { get; private set; }

    public void OnPointerDown(PointerEvent e) => (isHeld, start) = (true, e.Position);

    protected override void OnFrame()
    {
        isHeld &= Controls.PointerHeld;
        var way = isHeld ? (Controls.PointerPosition - start) / reach : default;
        if (way.Length() > 1)
            way = Vector2.Normalize(way);
        (Horizontal, Vertical) = (way.X, way.Y);
        if (Alive(knob))
            knob.LocalPosition = new Vector3(way * reach, 0);
    }
}
