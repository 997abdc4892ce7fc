using System.Numerics;
using Tumble.Input;

namespace Hurtle.Desktop;

/// <summary>The part of the window that the game fills in its own shape, in pixels from the lower left.</summary>
readonly record struct CanvasArea(int X, int Y, int Width, int Height)
{
    public static CanvasArea In(int windowWidth, int windowHeight)
    {
        float scale = MathF.Min(windowWidth / Controls.CanvasWidth, windowHeight / Controls.CanvasHeight);
        int width = Math.Max(1, (int)MathF.Round(Controls.CanvasWidth * scale)), height = Math.Max(1, (int)MathF.Round(Controls.CanvasHeight * scale));
        // an odd row is left below the canvas: what fills the window is made as high above it
        return new CanvasArea((windowWidth - width) / 2, (windowHeight - height + 1) / 2, width, height);
    }

    /// <summary>The part of the window that shows the world: as wide as the window, and no higher than the canvas.</summary>
    public CanvasArea World(int windowWidth) => windowWidth > Width ? this with { X = 0, Width = windowWidth } : this;

    /// <summary>Canvas units from the canvas to the window's left edge.</summary>
    public float Margin => X * (Controls.CanvasHeight / Height);

    /// <summary>The same to its lower edge, which is at least as far away as the upper one.</summary>
    public float MarginAbove => MathF.Ceiling(Y * (Controls.CanvasHeight / Height));

    /// <summary>Turns a place in the window, counted from its upper left, into canvas units from the lower left.</summary>
    public Vector2 ToCanvas(Vector2 inWindow, int windowHeight) =>
        new Vector2(inWindow.X - X, windowHeight - inWindow.Y - Y) * (Controls.CanvasHeight / Height);

    /// <summary>The way back.</summary>
    public Vector2 ToWindow(Vector2 onCanvas, int windowHeight)
    {
        var there = onCanvas * (Height / Controls.CanvasHeight);
        return new Vector2(X + there.X, windowHeight - Y - there.Y);
    }
}
