using System.Runtime.InteropServices;
using StbImageSharp;
using Tumble.Audio;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Video;

/// <summary>A film in memory, packed: pictures at an even pace, and what is heard with them. An AVI file whose pictures are JPEGs.</summary>
public sealed class VideoClip : EngineAsset, ISharedData
{
    /// <summary>A file may come from afar and say anything: more than this a side, or longer, is refused before any of it is unpacked.</summary>
    public const int LargestSide = 2048, LongestSeconds = 60;

    readonly byte[] file;
    readonly List<Range> pictures;

    VideoClip(string name, byte[] file, AviFile parts)
    {
        Name = name;
        this.file = file;
        (pictures, PicturesPerSecond, Sound) = (parts.Pictures, parts.PicturesPerSecond, parts.ReadSound(name));
        (Width, Height) = SizeOf(0);
        if (Width is < 1 or > LargestSide || Height is < 1 or > LargestSide || Length > LongestSeconds)
            throw new InvalidDataException($"expected a film of at most {LargestSide} pixels a side and {LongestSeconds} s, not {Width} x {Height} and {Length:0} s");
    }

    public int Width { get; }
    public int Height { get; }
    public int Pictures => pictures.Count;
    public float PicturesPerSecond { get; }

    /// <summary>Seconds.</summary>
    public float Length => Pictures / PicturesPerSecond;

    /// <summary>The film's sound; null for a silent film.</summary>
    public AudioClip? Sound { get; }

    /// <exception cref="InvalidDataException">The bytes aren't such a film, or too large a one.</exception>
    public static VideoClip Read(string name, byte[] file) => new(name, file, AviFile.Read(file));

    /// <summary>Null, and a line in the log, if the file can't be read.</summary>
    public static VideoClip? Load(string path)
    {
        try
        {
            return Read(Path.GetFileNameWithoutExtension(path), File.ReadAllBytes(path));
        }
        catch (Exception e)   // what is damaged breaks the unpacker in any place
        {
            EngineLog.Warning($"The film \"{path}\" can't be shown: {e.Message}");
            return null;
        }
    }

    /// <summary>Unpacks a picture, four bytes a pixel. One that is broken leaves what is there: the film goes on with the next. Any thread may ask.</summary>
    public void Unpack(int picture, Span<byte> pixels)
    {
        try
        {
            if (SizeOf(picture) == (Width, Height))
                UnpackWhole(picture, pixels);
        }
        catch (Exception e)   // as above
        {
            EngineLog.Warning($"Picture {picture} of the film \"{Name}\" is broken: {e.Message}");
        }
    }

    /// <summary>By the unpacker's inner call: its outer one makes an array for each picture.</summary>
    unsafe void UnpackWhole(int picture, Span<byte> pixels)
    {
        int width, height, channels;
        using var bytes = Bytes(picture);
        byte* unpacked = StbImage.stbi__load_and_postprocess_8bit(new StbImage.stbi__context(bytes), &width, &height, &channels, 4);
        if (unpacked is null)
            return;
        new ReadOnlySpan<byte>(unpacked, Width * Height * 4).CopyTo(pixels);
        Marshal.FreeHGlobal((nint)unpacked);
    }

    (int, int) SizeOf(int picture)
    {
        using var bytes = Bytes(picture);
        return ImageInfo.FromStream(bytes) is { } info ? (info.Width, info.Height) : (0, 0);
    }

    PictureBytes Bytes(int picture)
    {
        var (start, length) = pictures[picture].GetOffsetAndLength(file.Length);
        return new PictureBytes(file, start, length);
    }
}
