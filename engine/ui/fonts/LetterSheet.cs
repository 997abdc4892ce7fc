using System.Numerics;

namespace Tumble.UI.Fonts;

/// <summary>
/// All letters that were ever shown, as distance fields on one sheet of a byte a pixel. It only grows: whoever shows it keeps count of
/// the cells that it has.
/// </summary>
public static class LetterSheet
{
    public const int Width = 2048;

    /// <summary>The size, in pixels, in which letters are drawn here.</summary>
    internal const int LetterSize = 64;

    /// <summary>The value of a pixel on a letter's edge, and what it gains with each pixel further in.</summary>
    public const int OnEdge = DistanceField.OnEdge;
    public const float ValuePerPixel = DistanceField.Step;

    static readonly List<Cell> cells = [];
    static Shelves shelves = new(Width);

    /// <summary>A part of the sheet, with its pixels, the top row first.</summary>
    public readonly record struct Cell(int X, int Y, int Width, int Height, byte[] Pixels);

    /// <summary>A multiple of 2048; when it changes, the whole sheet is to be made anew from all cells.</summary>
    public static int Height { get; private set; } = 2048;

    public static IReadOnlyList<Cell> Cells => cells;

    internal static Vector4 Add(int width, int height, byte[] pixels)
    {
        int x, y;
        while (!shelves.Place(width + 1, height + 1, Height, out x, out y))
            Height += 2048;
        cells.Add(new Cell(x, y, width, height, pixels));
        return new Vector4(x, y + height, x + width, y);
    }
}
