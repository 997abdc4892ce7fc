using System.Numerics;
using Tumble.Maths;

namespace Tumble.UI;

/// <summary>What a wide window shows on both sides of the canvas.</summary>
public sealed partial class UiPainter
{
    /// <summary>Left, bottom, right and top of what the window shows.</summary>
    static Vector4 Window => new(-Canvas.Margin, 0, Canvas.Width + Canvas.Margin, Canvas.Height);

    /// <summary>What goes from one side of the canvas to the other goes from one side of the window to the other.</summary>
    static Vector4 Widened(Vector4 area) => Crosses(area.X, area.Z)
        ? area with { X = MathF.Min(area.X, -Canvas.Margin), Z = MathF.Max(area.Z, Canvas.Width + Canvas.Margin) } : area;

    static bool Crosses(float left, float right) => left <= 0 && right >= Canvas.Width;

    /// <summary>A rectangle that is filled with colour from one side of the canvas to the other, made as wide as the window.</summary>
    internal Rect Widened(in Rect rect)
    {
        if (Canvas.Margin == 0 || world.M11 <= 0 || world.M12 != 0 || world.M21 != 0)
            return rect;
        var area = new Vector4(rect.X * world.M11 + world.M41, 0, rect.Max.X * world.M11 + world.M41, 0);
        var wide = Widened(area);
        return wide == area ? rect : rect with { X = (wide.X - world.M41) / world.M11, Width = (wide.Z - wide.X) / world.M11 };
    }

    /// <summary>Darkens everything towards the corners, whatever the window's shape.</summary>
    internal void DarkenCorners(in Rect rect, Colour tint)
    {
        if (Begin(Widened(rect), ShapeKind.Corners, 0, out int at))
            shapes[at].Top = Pack(Theme.Ink, tint);
    }
}
