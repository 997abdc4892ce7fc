using Tumble.Drawing;
using Tumble.UI;

namespace Utils;

/// <summary>Places on a canvas, seen from a rectangle's pivot: the position of a child that is to be there.</summary>
public static class CanvasExtensions
{
    /// <summary>Where the window shows a point of the world.</summary>
    public static Vector2 WorldToCanvas(this RectTransform canvas, Vector3 world, Camera camera)
    {
        var middle = new Vector2(0.5f);
        var shown = middle + (camera.ToViewport(world).AsVector2() - middle) * Camera.Zoom;
        return Place(canvas, shown) + Camera.Shift * (Canvas.Height / 2);
    }

    /// <summary>Where the pointer is, as <see cref="Tumble.Input.Controls"/> tells it.</summary>
    public static Vector2 ScreenToCanvas(this RectTransform canvas, Vector2 screen) => Place(canvas, screen / Canvas.Size);

    static Vector2 Place(RectTransform canvas, Vector2 viewport) => (viewport - canvas.Pivot) * canvas.Size;
}
