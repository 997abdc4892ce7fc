using Tumble.Drawing;

namespace Hurtle.Bench;

/// <summary>Pictures of one size beside each other, each half as large, or smaller if they are wide.</summary>
static class ContactSheet
{
    /// <summary>Pixels of a sheet's width up to which another picture fits beside, and those that one picture may take.</summary>
    const int Widest = 1920, WidestPicture = 640;

    public static void Save(string file, string[] pictures)
    {
        var all = Array.ConvertAll(pictures, static name => Picture.Read(name, File.ReadAllBytes(name))!);
        int times = Math.Max(2, all[0].Width / WidestPicture), width = all[0].Width / times, height = all[0].Height / times;
        int columns = Math.Min(all.Length, Widest / width), rows = (all.Length + columns - 1) / columns;
        var sheet = new byte[columns * width * rows * height * 4];
        foreach (var (i, picture) in all.Index())
            for (int y = 0; y < height; y++)
                for (int x = 0; x < width; x++)
                    Shrink(picture, x, y, times, sheet.AsSpan(((i / columns * height + y) * columns * width + i % columns * width + x) * 4, 4));
        new Picture(file, columns * width, rows * height, sheet).Save(file);
    }

    /// <summary>The mean of a square of pixels, <paramref name="times"/> on each side.</summary>
    static void Shrink(Picture picture, int x, int y, int times, Span<byte> to)
    {
        for (int channel = 0; channel < 4; channel++)
        {
            int sum = 0;
            for (int row = y * times; row < (y + 1) * times; row++)
                for (int column = x * times; column < (x + 1) * times; column++)
                    sum += picture.Pixels[(row * picture.Width + column) * 4 + channel];
            to[channel] = (byte)(sum / (times * times));
        }
    }
}
