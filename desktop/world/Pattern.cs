using System.Numerics;
using System.Runtime.CompilerServices;
using Hurtle.Desktop.Gl;

namespace Hurtle.Desktop.World;

/// <summary>
/// The one texture of the world, for water and land: borders of cells (red), soft noise (green) and its slope. It repeats. Its methods run
/// long but once, as the game starts: so they are optimised from the first call on.
/// </summary>
static class Pattern
{
    const int Size = 256, Cells = 8;

    static Task<byte[]>? drawing;

    /// <summary>Draws it on another thread, while the window opens.</summary>
    public static void Begin() => drawing ??= Task.Run(Draw);

    public static Texture Make()
    {
        Begin();
        var texture = new Texture(Size, Size, TextureFormat.Rgba, repeats: true);
        texture.SetWithCopies(drawing!.Result);
        return texture;
    }

    static byte[] Draw()
    {
        var chance = new Random(3);
        var middles = new Vector2[Cells * Cells];
        for (int i = 0; i < middles.Length; i++)
            middles[i] = new Vector2(i % Cells + 0.12f + 0.76f * chance.NextSingle(), i / Cells + 0.12f + 0.76f * chance.NextSingle());
        (int Size, float[] Values)[] grids = [.. new[] { 6, 12, 24 }.Select(n => (n, Enumerable.Range(0, n * n).Select(_ => chance.NextSingle()).ToArray()))];

        var pixels = new byte[Size * Size * 4];
        Draw(pixels, middles, grids);
        return pixels;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Draw(byte[] pixels, Vector2[] middles, (int Size, float[] Values)[] grids)
    {
        const float Next = 1f / Size;
        for (int i = 0; i < Size * Size; i++)
        {
            float u = (i % Size + 0.5f) / Size, v = (i / Size + 0.5f) / Size, noise = Noise(grids, u, v);
            pixels[i * 4] = ToByte(MathF.Pow(1 - Math.Clamp(Border(middles, u * Cells, v * Cells) * 1.35f, 0, 1), 2.2f));
            pixels[i * 4 + 1] = ToByte(noise);
            pixels[i * 4 + 2] = ToByte(0.5f + (Noise(grids, u + Next, v) - noise) / Next * 0.035f);
            pixels[i * 4 + 3] = ToByte(0.5f + (Noise(grids, u, v + Next) - noise) / Next * 0.035f);
        }
    }

    /// <summary>How far the point is from being as near to a second cell's middle as to its own.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static float Border(Vector2[] middles, float x, float y)
    {
        float nearest = 9, second = 9;
        for (int row = (int)y - 1; row <= (int)y + 1; row++)
            for (int column = (int)x - 1; column <= (int)x + 1; column++)
            {
                int cx = (column + Cells) % Cells, cy = (row + Cells) % Cells;
                var middle = middles[cy * Cells + cx] + new Vector2(column - cx, row - cy);
                float distance = Vector2.Distance(middle, new Vector2(x, y));
                (nearest, second) = distance < nearest ? (distance, nearest) : (nearest, MathF.Min(second, distance));
            }
        return second - nearest;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static float Noise((int Size, float[] Values)[] grids, float x, float y)
    {
        float sum = 0, share = 0.57f;
        foreach (var (size, values) in grids)
        {
            float u = x * size, v = y * size;
            int i = (int)u, j = (int)v;
            (u, v) = (Soft(u - i), Soft(v - j));
            sum += share * float.Lerp(float.Lerp(At(i, j), At(i + 1, j), u), float.Lerp(At(i, j + 1), At(i + 1, j + 1), u), v);
            share *= 0.45f;

            float At(int p, int q) => values[q % size * size + p % size];
        }
        return sum;

        static float Soft(float t) => t * t * (3 - 2 * t);
    }

    static byte ToByte(float value) => (byte)(Math.Clamp(value, 0, 1) * 255);
}
