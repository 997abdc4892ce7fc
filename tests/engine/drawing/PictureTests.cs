/*
 * Checks that pictures go to PNG and back unchanged, and that damaged files lead to a logged error
 * and not to an exception. One test lets the engine read what it has written itself. For the
 * others, Png strings together the chunks that Part makes, so a test can choose how each row is
 * packed. StbImageSharp serves as a second reader to compare with.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using StbImageSharp;
using Tumble.Drawing;

namespace Tumble.Tests.Drawing;

public class PictureTests : EngineTest
{
    [Fact]
    public void A_picture_survives_its_file()
    {
        byte[] pixels = [255, 0, 0, 255, 0, 128, 0, 128, 0, 0, 0, 0, 10, 20, 30, 255, 1, 2, 3, 255, 64, 64, 64, 64];
        string path = Path.Combine(Directory.CreateTempSubdirectory("picture").FullName, "new folder", "a.png");

        new Picture("a", 2, 3, pixels).Save(path);

        var read = Picture.Read("a", File.ReadAllBytes(path))!;
        Assert.Equal((2, 3), (read.Width, read.Height));
        Assert.Equal(pixels, read.Pixels);
        Directory.Delete(Path.GetDirectoryName(Path.GetDirectoryName(path)!)!, recursive: true);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(4)]
    public void Rows_are_unpacked_whichever_way_they_were_packed(int bytes)
    {
        const int Width = 7, Height = 20;
        var rows = new byte[Height * (1 + Width * bytes)];
        new Random(1).NextBytes(rows);
        // The first byte of a packed row names its filter, so the 20 rows use each of 0 to 4 four
        // times.
        for (int y = 0; y < Height; y++)
            rows[y * (1 + Width * bytes)] = (byte)(y % 5);   // PNG knows five ways; whatever bytes follow mean something
        byte[] file = Png(Width, Height, rows, hasOpacity: bytes == 4);

        Assert.Equal((Width, Height), PngReader.SizeOf(file));
        Assert.Equal(ImageResult.FromMemory(file, ColorComponents.RedGreenBlueAlpha).Data, PngReader.Read(file, Width, Height));
    }

    [Fact]
    public void A_broken_picture_is_told_and_stays_clear()
    {
        Assert.Null(Picture.Read("text", "no picture"u8.ToArray()));
        ExpectError("\"text\"");
        Assert.Null(Picture.Read("cut off", [0xFF, 0xD8, 0xFF, 0xE0, 0, 16, .. "JFIF"u8]));   // a JPEG that ends in its head
        ExpectError("\"cut off\"");

        // A 4 by 4 picture needs 4 * (1 + 16) = 68 unpacked bytes and gets 20. It still comes back
        // in full size, as 64 zero bytes.
        var half = Picture.Read("half", Png(4, 4, new byte[20]))!;
        Assert.Equal(new byte[64], half.Pixels);
        ExpectError("\"half\"");
    }

    /// <summary>A file with eight bits a channel, its data in two parts.</summary>
    static byte[] Png(int width, int height, byte[] rows, bool hasOpacity = true)
    {
        var packed = new MemoryStream();
        using (var stream = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            stream.Write(rows);
        // The packed bytes are complete only once the ZLibStream is disposed, so they are taken
        // after its block.
        byte[] data = packed.ToArray(), head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        // Behind the height come the bit depth and the colour type: 6 has opacity, 2 has not.
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), height);
        (head[8], head[9]) = (8, (byte)(hasOpacity ? 6 : 2));
        return [0x89, .. "PNG\r\n\x1A\n"u8, .. Part("IHDR"u8, head), .. Part("IDAT"u8, data[..9]), .. Part("IDAT"u8, data[9..]), .. Part("IEND"u8, [])];
    }

    static byte[] Part(ReadOnlySpan<byte> name, byte[] data)
    {
        var length = new byte[4];
        BinaryPrimitives.WriteInt32BigEndian(length, data.Length);
        return [.. length, .. name, .. data, 0, 0, 0, 0];   // nobody checks the sum at its end
    }
}
