using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.CompilerServices;

namespace Tumble.Drawing;

/// <summary>Packs pixels into PNG files, and unpacks those of the usual kind several times as fast as a library that knows them all.</summary>
static class PngFile
{
    static readonly byte[] signature = [0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10];
    static readonly uint[] sums = [.. Enumerable.Range(0, 256).Select(n =>
    {
        uint sum = (uint)n;
        for (int bit = 0; bit < 8; bit++)
            sum = (sum & 1) != 0 ? 0xEDB88320 ^ sum >> 1 : sum >> 1;
        return sum;
    })];

    /// <summary>
    /// Width and height of a file of the usual kind: eight bits for each of red, green, blue and opacity, all rows in their order. Null for
    /// any other.
    /// </summary>
    public static (int Width, int Height)? SizeOf(byte[] file)
    {
        const int Head = 16, Largest = 16384;   // the first part's values come after the signature, their length and a name
        if (file.Length < Head + 13 || !file.AsSpan().StartsWith(signature) || !file.AsSpan(Head + 8, 5).SequenceEqual<byte>([8, 6, 0, 0, 0]))
            return null;
        int width = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(Head)), height = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(Head + 4));
        return width is > 0 and <= Largest && height is > 0 and <= Largest ? (width, height) : null;
    }

    /// <summary>The pixels of a file of the usual kind as it has them: not multiplied by opacity.</summary>
    public static byte[] Read(byte[] file, int width, int height)
    {
        using var packed = new ZLibStream(DataOf(file), CompressionMode.Decompress);
        var pixels = new byte[width * height * 4];
        Span<byte> above = new byte[width * 4], way = [0];
        for (int y = 0; y < height; y++)
        {
            var row = pixels.AsSpan(y * width * 4, width * 4);
            packed.ReadExactly(way);
            packed.ReadExactly(row);
            AddNeighbours(way[0], row, above);
            above = row;
        }
        return pixels;
    }

    static MemoryStream DataOf(byte[] file)
    {
        var data = new MemoryStream(file.Length);
        for (int at = signature.Length; at + 12 <= file.Length;)
        {
            int length = (int)Math.Min(BinaryPrimitives.ReadUInt32BigEndian(file.AsSpan(at)), (uint)(file.Length - at - 12));
            if (file.AsSpan(at + 4, 4).SequenceEqual("IDAT"u8))
                data.Write(file, at + 8, length);
            at += length + 12;
        }
        data.Position = 0;
        return data;
    }

    /// <summary>Files hold the difference of each byte from what the one to the left, above, or both let expect.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // its first call should be fast too: pictures are unpacked while a screen opens
    static void AddNeighbours(int way, Span<byte> row, ReadOnlySpan<byte> above)
    {
        above = above[..row.Length];
        switch (way)
        {
            case 1:
                for (int i = 4; i < row.Length; i++)
                    row[i] += row[i - 4];
                break;
            case 2:
                for (int i = 0; i < row.Length; i++)
                    row[i] += above[i];
                break;
            case 3:
                for (int i = 0; i < row.Length; i++)
                    row[i] += (byte)(((i < 4 ? 0 : row[i - 4]) + above[i]) / 2);
                break;
            case 4:
                for (int i = 0; i < 4; i++)
                    row[i] += above[i];
                for (int i = 4; i < row.Length; i++)
                    row[i] += Nearest(row[i - 4], above[i], above[i - 4]);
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

    /// <param name="pixels">Four bytes each, the top row first, colours multiplied by opacity.</param>
    public static byte[] Write(int width, int height, ReadOnlySpan<byte> pixels)
    {
        var file = new MemoryStream();
        file.Write(signature);
        Span<byte> head = stackalloc byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head[4..], height);
        (head[8], head[9]) = (8, 6);   // bits of a channel; red, green, blue and opacity
        WriteChunk(file, "IHDR"u8, head);
        WriteChunk(file, "IDAT"u8, Pack(width, height, pixels));
        WriteChunk(file, "IEND"u8, []);
        return file.ToArray();
    }

    static byte[] Pack(int width, int height, ReadOnlySpan<byte> pixels)
    {
        var packed = new MemoryStream();
        using (var stream = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
        {
            var row = new byte[1 + width * 4];
            row[0] = 2;   // each byte as its difference from the one above: skies and seas get small
            for (int y = 0; y < height; y++)
            {
                for (int x = 0; x < width; x++)
                    for (int channel = 0; channel < 4; channel++)
                        row[1 + x * 4 + channel] = (byte)(Plain(pixels, (y * width + x) * 4, channel) - (y == 0 ? 0 : Plain(pixels, ((y - 1) * width + x) * 4, channel)));
                stream.Write(row);
            }
        }
        return packed.ToArray();
    }

    /// <summary>A channel as files have it: not multiplied by opacity.</summary>
    static int Plain(ReadOnlySpan<byte> pixels, int at, int channel)
    {
        int opacity = pixels[at + 3], value = pixels[at + channel];
        return channel == 3 || opacity is 255 or 0 ? value : Math.Min(255, (value * 255 + opacity / 2) / opacity);
    }

    static void WriteChunk(MemoryStream file, ReadOnlySpan<byte> name, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(name);
        file.Write(data);
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Sum(data, Sum(name, uint.MaxValue)));
        file.Write(number);
    }

    static uint Sum(ReadOnlySpan<byte> bytes, uint sum)
    {
        foreach (byte b in bytes)
            sum = sums[(sum ^ b) & 255] ^ sum >> 8;
        return sum;
    }
}
