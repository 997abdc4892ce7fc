using System.Numerics;
using System.Runtime.InteropServices;
using Tumble.Drawing;

namespace Tumble.UI;

/// <summary>Pixels of a picture, counted from its upper left corner; right and bottom are the first that don't belong to it.</summary>
public readonly record struct PixelBox(int Left, int Top, int Right, int Bottom);

/// <summary>A picture's place on the sheet, with room round it. <paramref name="Shown"/> is the part of the picture that isn't clear.</summary>
public sealed record PictureCell(PictureSheet Sheet, Picture Picture, PixelBox Shown, int X, int Y, int Width, int Height)
{
    /// <summary>What leads from a pixel of the picture to its place on the sheet.</summary>
    internal Vector2 Offset => new(X + PictureSheet.Gutter - Shown.Left, Y + PictureSheet.Gutter - Shown.Top);

    /// <summary>Writes the pixels of the cell, the top row first: the shown part and what surrounds it. Beyond the picture, its edge goes on.</summary>
    public void CopyPixels(Span<uint> cell)
    {
        var picture = MemoryMarshal.Cast<byte, uint>(Picture.Pixels.AsSpan());
        int left = Shown.Left - PictureSheet.Gutter, top = Shown.Top - PictureSheet.Gutter;
        int start = Math.Max(0, -left), end = Math.Min(Width, Picture.Width - left);
        for (int y = 0; y < Height; y++)
        {
            var row = cell.Slice(y * Width, Width);
            int from = Math.Clamp(top + y, 0, Picture.Height - 1) * Picture.Width + left;
            picture[(from + start)..(from + end)].CopyTo(row[start..]);
            row[..start].Fill(row[start]);
            row[end..].Fill(row[end - 1]);
        }
    }

    /// <summary>Makes pixels half as large, in their own place: each becomes the mean of four.</summary>
    public static void Halve(Span<uint> pixels, int width, int height)
    {
        const uint Mask = 0x00FF00FF, Half = 0x00020002;
        int to = 0;
        for (int y = 0; y + 1 < height; y += 2)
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
