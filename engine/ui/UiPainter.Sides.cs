using System.Numerics;
using Tumble.Maths;

namespace Tumble.UI;

/// <summary>What a wide window shows on both sides of the canvas, and a high one above and below it.</summary>
public sealed partial class UiPainter
{
    /// <summary>Left, bottom, right and top of what the window shows.</summary>
    static Vector4 Window => new(-Canvas.Margin, -Canvas.MarginAbove, Canvas.Width + Canvas.Margin, Canvas.Height + Canvas.MarginAbove);

    /// <summary>
    /// What goes from one side of the canvas to the other goes from one side of the window to the other, and on to the window's upper and lower
    /// edge where it reaches the canvas' own.
    /// </summary>
    static Vector4 Widened(Vector4 area)
    {
        if (!Crosses(area.X, area.Z))
            return area;
        var window = Window;
        bool waits = area.W <= 0 || area.Y >= Canvas.Height;   // beyond an edge, to slide in
        return new(MathF.Min(area.X, window.X), area.Y > 0 || waits ? area.Y : MathF.Min(area.Y, window.Y),
            MathF.Max(area.Z, window.Z), area.W < Canvas.Height || waits ? area.W : MathF.Max(area.W, window.W));
    }

    static bool Crosses(float left, float right) => left <= 0 && right >= Canvas.Width;

    /// <summary>A rectangle that is filled with colour from one side of the canvas to the other, made as large as the window.</summary>
    internal Rect Widened(in Rect rect)
    {
        if (Canvas.Margin == 0 && Canvas.MarginAbove == 0 || world.M11 <= 0 || world.M22 <= 0 || world.M12 != 0 || world.M21 != 0)
            return rect;
        var area = new Vector4(
            rect.X * world.M11 + world.M41, rect.Y * world.M22 + world.M42,
            rect.Max.X * world.M11 + world.M41, rect.Max.Y * world.M22 + world.M42);
        var wide = Widened(area);
        return wide == area ? rect
            : Canvas.Margin > 0 ? rect with { X = (wide.X - world.M41) / world.M11, Width = (wide.Z - wide.X) / world.M11 }
            : rect with { Y = (wide.Y - world.M42) / world.M22, Height = (wide.W - wide.Y) / world.M22 };
    }

    /// <summary>
    /// Begins what fills the window where it fills the canvas. All else is cut off at the canvas' upper and lower edge: there it waits to slide in.
    /// </summary>
    bool BeginWidened(in Rect rect, ShapeKind kind, float margin, out int at, out Rect wide)
    {
        wide = Widened(rect);
        if (!Begin(wide, kind, margin, out at))
            return false;
        if (wide.Height > rect.Height)
            shapes[at].Clip = Widened(brush.Clip);
        return true;
    }

    /// <summary>Darkens everything towards the corners, whatever the window's shape.</summary>
    internal void DarkenCorners(in Rect rect, Colour tint)
    {
        if (BeginWidened(rect, ShapeKind.Corners, 0, out int at, out _))
            shapes[at].Top = Pack(Theme.Ink, tint);
    }
}
