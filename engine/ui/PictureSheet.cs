using System.Runtime.InteropServices;
using Tumble.Drawing;

namespace Tumble.UI;

/// <summary>
/// Pictures packed on a sheet, so that they share a draw. A sheet only gains cells: whoever shows it keeps count of those that it has. When
/// it is full, another one begins.
/// </summary>
public sealed class PictureSheet
{
    public const int Width = 2048, Height = 1024;

    /// <summary>How many sizes the sheet is kept in, each half as large as the one before.</summary>
    public const int Levels = 4;

    /// <summary>Room round each picture, so that neighbours don't shine in when it is shown small.</summary>
    internal const int Gutter = 1 << (Levels - 1);

    /// <summary>Pictures that are larger than this, or made while the game runs, stand on their own: a sheet never gives room back.</summary>
    const int LargestWidth = 1200, LargestHeight = Height - 2 * Gutter;

    static readonly Dictionary<Picture, PictureCell?> places = [];
    static PictureSheet newest = new();

    readonly List<PictureCell> cells = [];
    Shelves shelves = new(Width, Height);

    public IReadOnlyList<PictureCell> Cells => cells;

    /// <summary>The picture's place, or null if it isn't for a sheet.</summary>
    internal static PictureCell? Find(Picture picture)
    {
        if (!picture.IsLasting)
            return null;
        if (!places.TryGetValue(picture, out var cell))
            places[picture] = cell = picture.Width > LargestWidth || picture.Height > LargestHeight ? null : Add(picture);
        return cell;
    }

    static PictureCell Add(Picture picture)
    {
        var shown = Trim(picture);
        int width = Whole(shown.Right - shown.Left + 2 * Gutter), height = Whole(shown.Bottom - shown.Top + 2 * Gutter);
        if (!newest.shelves.Place(width, height, out int x, out int y))
        {
            newest = new PictureSheet();
            newest.shelves.Place(width, height, out x, out y);
        }
        var cell = new PictureCell(newest, picture, shown, x, y, width, height);
        newest.cells.Add(cell);
        return cell;
    }

    /// <summary>Cuts off the sides that are clear all along.</summary>
    static PixelBox Trim(Picture picture)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(picture.Pixels.AsSpan());
        int width = picture.Width, left = 0, right = width, top = 0, bottom = picture.Height;
        while (top < bottom && !pixels.Slice(top * width, width).ContainsAnyExcept(0u))
            top++;
        while (bottom > top && !pixels.Slice((bottom - 1) * width, width).ContainsAnyExcept(0u))
            bottom--;
        if (top == bottom)
            return new PixelBox(0, 0, 1, 1);
        while (IsClear(pixels, left))
            left++;
        while (IsClear(pixels, right - 1))
            right--;
        return new PixelBox(left, top, right, bottom);

        bool IsClear(Span<uint> all, int column)
        {
            for (int y = top; y < bottom; y++)
                if (all[y * width + column] != 0)
                    return false;
            return true;
        }
    }

    static int Whole(int length) => (length + Gutter - 1) / Gutter * Gutter;
}
