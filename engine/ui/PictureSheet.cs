using System.Numerics;
using System.Runtime.InteropServices;
using Tumble.Drawing;

namespace Tumble.UI;

/// <summary>
/// The pictures that were shown so far, packed on one sheet, so that they share a draw. It only grows: whoever shows it keeps count of the
/// cells that it has.
/// </summary>
public static class PictureSheet
{
    public const int Width = 2048;

    /// <summary>The sheet is kept in so many sizes, each half as large as the one before.</summary>
    public const int Levels = 4;

    /// <summary>What stands on its own: larger than this, or drawn by a camera.</summary>
    const int LargestSide = 1200;

    const int LargestHeight = 8192;

    /// <summary>Room round each picture, so that neighbours don't shine in when it is shown small.</summary>
    internal const int Gutter = 1 << (Levels - 1);

    static readonly List<PictureCell> cells = [];
    static readonly Dictionary<Picture, PictureCell?> byPicture = [];
    static Shelves shelves = new(Width);

    /// <summary>A multiple of 2048; when it changes, the whole sheet is to be made anew from all cells.</summary>
    public static int Height { get; private set; } = 2048;

    public static IReadOnlyList<PictureCell> Cells => cells;

    /// <summary>The picture's place, or null if it isn't for the sheet.</summary>
    internal static PictureCell? Find(Picture picture)
    {
        if (!byPicture.TryGetValue(picture, out var cell))
            byPicture[picture] = cell = picture.IsLive || Math.Max(picture.Width, picture.Height) > LargestSide ? null : Add(picture);
        return cell;
    }

    static PictureCell? Add(Picture picture)
    {
        var shown = Trim(picture);
        int width = Whole(shown.Right - shown.Left + 2 * Gutter), height = Whole(shown.Bottom - shown.Top + 2 * Gutter);
        int x, y;
        while (!shelves.Place(width, height, Height, out x, out y))
        {
            if (Height == LargestHeight)
                return null;
            Height += 2048;
        }
        var cell = new PictureCell(picture, shown, x, y, width, height);
        cells.Add(cell);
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
public sealed record PictureCell(Picture Picture, PixelBox Shown, int X, int Y, int Width, int Height)
{
    /// <summary>What leads from a pixel of the picture to its place on the sheet.</summary>
    internal Vector2 Offset => new(X + PictureSheet.Gutter - Shown.Left, Y + PictureSheet.Gutter - Shown.Top);

    /// <summary>The pixels of the cell, the top row first. Outside the picture there is nothing, or more of its edge if it has no clear pixels.</summary>
    public byte[] GetPixels()
    {
        var pixels = new byte[Width * Height * 4];
        var from = MemoryMarshal.Cast<byte, uint>(Picture.Pixels);
        var to = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan());
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
            {
                int px = x + Shown.Left - PictureSheet.Gutter, py = y + Shown.Top - PictureSheet.Gutter;
                if (Picture.IsOpaque)
                    (px, py) = (Math.Clamp(px, 0, Picture.Width - 1), Math.Clamp(py, 0, Picture.Height - 1));
                if (px >= Shown.Left && px < Shown.Right && py >= Shown.Top && py < Shown.Bottom)
                    to[y * Width + x] = from[py * Picture.Width + px];
            }
        return pixels;
    }

    /// <summary>The same pixels at half the size: each the mean of four.</summary>
    public static byte[] Halve(byte[] pixels, int width, int height)
    {
        var half = new byte[pixels.Length / 4];
        int stride = width * 4, to = 0;
        for (int y = 0; y < height; y += 2)
            for (int x = 0; x < width; x += 2)
            {
                int from = y * stride + x * 4;
                for (int k = from; k < from + 4; k++)
                    half[to++] = (byte)((pixels[k] + pixels[k + 4] + pixels[k + stride] + pixels[k + stride + 4] + 2) / 4);
            }
        return half;
    }
}
