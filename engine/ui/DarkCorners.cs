using Tumble.Drawing;
using Tumble.Maths;

namespace Tumble.UI;

/// <summary>Ink that grows from nothing near the middle to much in the corners, as a small picture that is shown large.</summary>
static class DarkCorners
{
    const int Width = 54, Height = 96;

    /// <summary>The bright oval: its middle from the top, and its radii, as parts of the picture.</summary>
    const float Middle = 0.42f, RadiusX = 0.62f, RadiusY = 0.52f;

    /// <summary>Where the dark begins and where it is full, as parts of the radii.</summary>
    const float Begins = 0.6f, Full = 1.18f, Darkness = 0.62f;

    static Picture? picture;

    public static Picture Picture => picture ??= Draw();

    static Picture Draw()
    {
        byte[] pixels = new byte[Width * Height * 4];
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
            {
                float dx = ((x + 0.5f) / Width - 0.5f) / RadiusX, dy = ((y + 0.5f) / Height - Middle) / RadiusY;
                float dark = Darkness * Ease.Where(Begins, Full, MathF.Sqrt(dx * dx + dy * dy));
                uint ink = new Colour(Theme.Ink.R * dark, Theme.Ink.G * dark, Theme.Ink.B * dark, dark).ToRgba();
                BitConverter.TryWriteBytes(pixels.AsSpan((y * Width + x) * 4), ink);
            }
        return new Picture("dark corners", Width, Height, pixels) { IsLasting = true };
    }
}
