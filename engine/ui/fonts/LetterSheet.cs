using System.Numerics;

namespace Tumble.UI.Fonts;

/// <summary>
/// Letters as distance fields, packed on a sheet of a byte a pixel. A sheet only gains cells: whoever shows it keeps count of those that it
/// has. When it is full, another one begins.
/// </summary>
public sealed class LetterSheet
{
    public const int Width = 2048, Height = 1024;

    /// <summary>The value of a pixel on a letter's edge, and what it gains with each pixel further in.</summary>
    public const int OnEdge = DistanceField.OnEdge;
    public const float ValuePerPixel = DistanceField.Step;

    /// <summary>How many pixels of room each letter has round it.</summary>
    public const int Reach = DistanceField.Reach;

    /// <summary>The size, in pixels, in which letters are drawn here.</summary>
    internal const int LetterSize = 64;

    static LetterSheet newest = new();

    readonly List<Cell> cells = [];
    Shelves shelves = new(Width, Height);

    /// <summary>A part of the sheet, with its pixels, the top row first.</summary>
    public readonly record struct Cell(int X, int Y, int Width, int Height, byte[] Pixels);

    public IReadOnlyList<Cell> Cells => cells;

    /// <param name="texels">Left, bottom, right and top of the letter on its sheet.</param>
    internal static LetterSheet Add(int width, int height, byte[] pixels, out Vector4 texels)
    {
        if (!newest.shelves.Place(width + 1, height + 1, out int x, out int y))
        {
            newest = new LetterSheet();
            newest.shelves.Place(width + 1, height + 1, out x, out y);
        }
        newest.cells.Add(new Cell(x, y, width, height, pixels));
        texels = new Vector4(x, y + height, x + width, y);
        return newest;
    }
}
