/*
 * Builds a whole PNG file in memory from pixels whose colours are multiplied by opacity. Write
 * puts the signature first, then the header, data and end chunks in the order that the format
 * demands. Pack makes the data row by row through Plain, and WriteChunk frames each chunk with its
 * length and checksum.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Tumble.Drawing;

/// <summary>Packs pixels into a PNG file.</summary>
static class PngFile
{
    /// <summary>
    /// The CRC-32 table that PNG needs: the eight bit steps for each byte value, done once, so that
    /// Sum needs one lookup a byte.
    /// </summary>
    static readonly uint[] sums = [.. Enumerable.Range(0, 256).Select(n =>
    {
        uint sum = (uint)n;
        for (int bit = 0; bit < 8; bit++)
            sum = (sum & 1) != 0 ? 0xEDB88320 ^ sum >> 1 : sum >> 1;
        return sum;
    })];

    /// <param name="pixels">Four bytes each, the top row first, colours multiplied by opacity.</param>
    public static byte[] Write(int width, int height, ReadOnlySpan<byte> pixels)
    {
        var file = new MemoryStream();
        file.Write(PngReader.Signature);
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
                // The row above the first counts as zeros. Differences wrap at 256: 10 below 250
                // is stored as 16, and a reader's 250 + 16 wraps back to 10.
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
        // Rounds to the nearest: 64 at opacity 128 gives (16320 + 64) / 128 = 128. Opacity 0 can't
        // be divided by, and the limit holds colours that exceed their opacity.
        return channel == 3 || opacity is 255 or 0 ? value : Math.Min(255, (value * 255 + opacity / 2) / opacity);
    }

    static void WriteChunk(MemoryStream file, ReadOnlySpan<byte> name, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(name);
        file.Write(data);
        // Covers name and data but not the length. The inner Sum goes first, as the name precedes
        // the data.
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
