using Tumble.Drawing;

namespace Hurtle.Bench;

/// <summary>Pictures of one size beside each other, each half as large.</summary>
static class ContactSheet
{
    /// <summary>Pixels of a sheet's width up to which another picture fits beside.</summary>
    const int Widest = 1900;

    public static void Save(string file, string[] pictures)
    {
        var all = Array.ConvertAll(pictures, static name => Picture.Read(name, File.ReadAllBytes(name))!);
        int width = all[0].Width / 2, height = all[0].Height / 2, columns = Math.Min(all.Length, Widest / width), rows = (all.Length + columns - 1) / columns;
        var sheet = new byte[columns * width * rows * height * 4];
        foreach (var (i, picture) in all.Index())
            for (int y = 0; y < height; y++)
                for (int x = 0; x < width; x++)
                    Shrink(picture, x * 2, y * 2, sheet.AsSpan(((i / columns * height + y) * columns * width + i % columns * width + x) * 4, 4));
        new Picture(file, columns * width, rows * height, sheet).Save(file);
    }

    /// <summary>One pixel of four.</summary>
    static void Shrink(Picture picture, int x, int y, Span<byte> to)
    {
        int at = (y * picture.Width + x) * 4, below = at + picture.Width * 4;
        for (int i = 0; i < 4; i++)
            to[i] = (byte)((picture.Pixels[at + i] + picture.Pixels[at + i + 4] + picture.Pixels[below + i] + picture.Pixels[below + i + 4]) / 4);
    }
}
