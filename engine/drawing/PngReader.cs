using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.CompilerServices;

namespace Tumble.Drawing;

/// <summary>
/// Unpacks PNG files of the usual kind, several times as fast as a library that knows them all: eight bits for each of red, green and blue,
/// with opacity or without, all rows in their order.
/// </summary>
static class PngReader
{
    const int Start = 8, Head = 16;   // of the first part, and of its values

    /// <summary>What every PNG file begins with.</summary>
    public static ReadOnlySpan<byte> Signature => [0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10];

    /// <summary>Width and height; null if the file isn't of the usual kind.</summary>
    public static (int Width, int Height)? SizeOf(ReadOnlySpan<byte> file)
    {
        const int Largest = 16384;
        if (file.Length < Head + 13 || !file.StartsWith(Signature) || file.Slice(Head + 8, 5) is not ([8, 6, 0, 0, 0] or [8, 2, 0, 0, 0]))
            return null;
        if (!HasOpacity(file) && file.IndexOf("tRNS"u8) > 0)
            return null;   // one of its colours stands for clear
        int width = BinaryPrimitives.ReadInt32BigEndian(file[Head..]), height = BinaryPrimitives.ReadInt32BigEndian(file[(Head + 4)..]);
        return width is > 0 and <= Largest && height is > 0 and <= Largest ? (width, height) : null;
    }

    /// <summary>Four bytes a pixel as the file has them: not multiplied by opacity.</summary>
    public static byte[] Read(byte[] file, int width, int height)
    {
        int step = HasOpacity(file) ? 4 : 3;
        using var packed = new ZLibStream(DataOf(file), CompressionMode.Decompress);
        var pixels = new byte[width * height * 4];
        byte[] row = new byte[width * step], above = new byte[width * step], way = [0];
        for (int y = 0; y < height; y++)
        {
            packed.ReadExactly(way);
            packed.ReadExactly(row);
            AddNeighbours(way[0], step, row, above);
            Spread(row, step, pixels.AsSpan(y * width * 4, width * 4));
            (row, above) = (above, row);
        }
        return pixels;
    }

    /// <summary>False if a PNG file unpacks to far more than its size needs: some hold gigabytes.</summary>
    public static bool IsHonest(byte[] file, int width, int height)
    {
        if (!file.AsSpan().StartsWith(Signature))
            return true;
        long left = (width * 8L + 1) * height * 2;   // eight bytes a pixel at most, and room for rows in pieces
        using var packed = new ZLibStream(DataOf(file), CompressionMode.Decompress);
        byte[] rest = new byte[1 << 16];
        while (left >= 0 && packed.Read(rest) is > 0 and int count)
            left -= count;
        return left >= 0;
    }

    static bool HasOpacity(ReadOnlySpan<byte> file) => file[Head + 9] == 6;

    static MemoryStream DataOf(byte[] file)
    {
        var data = new MemoryStream(file.Length);
        for (int at = Start; at + 12 <= file.Length;)
        {
            int length = (int)Math.Min(BinaryPrimitives.ReadUInt32BigEndian(file.AsSpan(at)), (uint)(file.Length - at - 12));
            if (file.AsSpan(at + 4, 4).SequenceEqual("IDAT"u8))
                data.Write(file, at + 8, length);
            at += length + 12;
        }
        data.Position = 0;
        return data;
    }

    // These are optimised from their first call on: pictures are unpacked while a screen opens.

    /// <summary>Files hold the difference of each byte from what the one to the left, above, or both let expect.</summary>
    /// <param name="step">Bytes from a pixel to the next.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void AddNeighbours(int way, int step, Span<byte> row, ReadOnlySpan<byte> above)
    {
        above = above[..row.Length];
        switch (way)
        {
            case 1:
                for (int i = step; i < row.Length; i++)
                    row[i] += row[i - step];
                break;
            case 2:
                for (int i = 0; i < row.Length; i++)
                    row[i] += above[i];
                break;
            case 3:
                for (int i = 0; i < row.Length; i++)
                    row[i] += (byte)(((i < step ? 0 : row[i - step]) + above[i]) / 2);
                break;
            case 4:
                for (int i = 0; i < step; i++)
                    row[i] += above[i];
                for (int i = step; i < row.Length; i++)
                    row[i] += Nearest(row[i - step], above[i], above[i - step]);
                break;
        }
    }

    /// <summary>The neighbour that is closest to what a slope through all three would give.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static byte Nearest(byte left, byte up, byte corner)
    {
        int toLeft = Math.Abs(up - corner), toUp = Math.Abs(left - corner), toCorner = Math.Abs(left + up - 2 * corner);
        return toLeft <= toUp && toLeft <= toCorner ? left : toUp <= toCorner ? up : corner;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Spread(ReadOnlySpan<byte> row, int step, Span<byte> pixels)
    {
        if (step == 4)
        {
            row.CopyTo(pixels);
            return;
        }
        for (int from = 0, to = 0; from < row.Length; from += 3, to += 4)
            (pixels[to], pixels[to + 1], pixels[to + 2], pixels[to + 3]) = (row[from], row[from + 1], row[from + 2], (byte)255);
    }
}
