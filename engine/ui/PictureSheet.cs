using System.Numerics;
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

    /// <summary>The sheet is kept in so many sizes, each half as large as the one before.</summary>
    public const int Levels = 4;

    /// <summary>Room round each picture, so that neighbours don't shine in when it is shown small.</summary>
    internal const int Gutter = 1 << (Levels - 1);

    /// <summary>Pictures that are larger than this, or drawn by a camera, stand on their own.</summary>
    const int LargestWidth = 1200, LargestHeight = Height - 2 * Gutter;

    static readonly Dictionary<Picture, PictureCell?> places = [];
    static PictureSheet newest = new();

    readonly List<PictureCell> cells = [];
    Shelves shelves = new(Width, Height);

    public IReadOnlyList<PictureCell> Cells => cells;

    /// <summary>The picture's place, or null if it isn't for a sheet.</summary>
    internal static PictureCell? Find(Picture picture)
    {
        if (!places.TryGetValue(picture, out var cell))
            places[picture] = cell = picture.IsLive || picture.Width > LargestWidth || picture.Height > LargestHeight ? null : Add(picture);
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

    /// <summary>The part that isn't clear all over.</summary>
    static PixelBox Trim(Picture picture)
    {
        if (picture.IsOpaque)
            return new PixelBox(0, 0, picture.Width, picture.Height);
        int left = picture.Width, top = picture.Height, right = 0, bottom = 0;
        for (int y = 0; y < picture.Height; y++)
            for (int x = 0; x < picture.Width; x++)
            {
                if (picture.Pixels[(y * picture.Width + x) * 4 + 3] == 0)
                    continue;
                (left, right) = (Math.Min(left, x), Math.Max(right, x + 1));
                (top, bottom) = (Math.Min(top, y), Math.Max(bottom, y + 1));
            }
        return right == 0 ? new PixelBox(0, 0, 1, 1) : new PixelBox(left, top, right, bottom);
    }

    static int Whole(int length) => (length + Gutter - 1) / Gutter * Gutter;
}

/// <summary>Pixels of a picture, counted from its upper left corner; right and bottom are the first that don't belong to it.</summary>
public readonly record struct PixelBox(int Left, int Top, int Right, int Bottom);

/// <summary>A picture's place on the sheet, with room round it. <paramref name="Shown"/> is the part of the picture that isn't clear.</summary>
public sealed record PictureCell(PictureSheet Sheet, Picture Picture, PixelBox Shown, int X, int Y, int Width, int Height)
{
    /// <summary>What leads from a pixel of the picture to its place on the sheet.</summary>
    internal Vector2 Offset => new(X + PictureSheet.Gutter - Shown.Left, Y + PictureSheet.Gutter - Shown.Top);

    /// <summary>Writes the pixels of the cell, the top row first. Outside the picture there is nothing, or more of its edge if it has no clear pixels.</summary>
    public void CopyPixels(Span<uint> cell)
    {
        const int Gutter = PictureSheet.Gutter;
        cell.Clear();
        var picture = MemoryMarshal.Cast<byte, uint>(Picture.Pixels.AsSpan());
        int length = Shown.Right - Shown.Left, rows = Shown.Bottom - Shown.Top;
        for (int y = 0; y < rows; y++)
            picture.Slice((Shown.Top + y) * Picture.Width + Shown.Left, length).CopyTo(cell[((y + Gutter) * Width + Gutter)..]);
        if (!Picture.IsOpaque)
            return;
        for (int y = Gutter; y < Gutter + rows; y++)
        {
            var row = cell.Slice(y * Width, Width);
            row[..Gutter].Fill(row[Gutter]);
            row[(Gutter + length)..].Fill(row[Gutter + length - 1]);
        }
        for (int y = 0; y < Height; y++)
            if (y < Gutter || y >= Gutter + rows)
                cell.Slice(Math.Clamp(y, Gutter, Gutter + rows - 1) * Width, Width).CopyTo(cell[(y * Width)..]);
    }

    /// <summary>Makes pixels half as large, in their own place: each becomes the mean of four.</summary>
    public static void Halve(Span<uint> pixels, int width, int height)
    {
        const uint Mask = 0x00FF00FF, Half = 0x00020002;
        int to = 0;
        for (int y = 0; y < height; y += 2)
        {
            var upper = pixels.Slice(y * width, width);
            var lower = pixels.Slice((y + 1) * width, width);
            for (int x = 0; x + 1 < upper.Length; x += 2)
            {
                // Two of the four bytes at a time, with room between them for their sums.
                uint a = upper[x], b = upper[x + 1], c = lower[x], d = lower[x + 1];
                uint even = (a & Mask) + (b & Mask) + (c & Mask) + (d & Mask) + Half;
                uint odd = (a >> 8 & Mask) + (b >> 8 & Mask) + (c >> 8 & Mask) + (d >> 8 & Mask) + Half;
                pixels[to++] = even >> 2 & Mask | (odd >> 2 & Mask) << 8;
            }
        }
    }
}
