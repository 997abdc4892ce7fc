using System.Runtime.CompilerServices;
using StbImageSharp;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Tumble.Drawing;

/// <summary>
/// Pixels to be shown: a PNG or JPEG file from "pictures/", or what a camera draws while the game runs; then it has a size but no pixels,
/// and the desktop keeps them.
/// </summary>
public sealed class Picture : EngineAsset, ISharedData
{
    static readonly ReadOnce<Picture> known = new(Read);

    static Picture() => Loop.WasReset += static () => known.Forget(static picture => picture is null);

    readonly Lazy<byte[]> pixels;
    Action<byte[]>? redraw;

    /// <param name="pixels">Four bytes each, red first and opacity last, the top row first; colours are already multiplied by opacity.</param>
    public Picture(string name, int width, int height, byte[] pixels) : this(name, width, height, new Lazy<byte[]>(pixels)) =>
        IsLive = pixels.Length == 0;

    Picture(string name, int width, int height, Lazy<byte[]> pixels)
    {
        Name = name;
        Width = width;
        Height = height;
        this.pixels = pixels;
    }

    public int Width { get; }
    public int Height { get; }

    public byte[] Pixels
    {
        get
        {
            var all = pixels.Value;
            var draw = redraw;
            redraw = null;
            draw?.Invoke(all);
            return all;
        }
    }

    /// <summary>How often its pixels have changed: who keeps a copy asks for this.</summary>
    public int Changes { get; private set; }

    /// <summary>Drawn by a camera, picture by picture.</summary>
    public bool IsLive { get; }

    /// <summary>Whether it stays for good, like the game's own files: only such pictures may share a sheet.</summary>
    internal bool IsLasting { get; init; }

    /// <summary>The picture of that path below "pictures/", without its ending; loaded once for the process. Null if there is none.</summary>
    public static Picture? Load(string path) => known[path];

    internal static bool Exists(string path) => Find(path) is not null;

    static string? Find(string path) => ContentFiles.Find($"pictures/{path}.png") ?? ContentFiles.Find($"pictures/{path}.jpg");

    static Picture? Read(string path)
    {
        if (Find(path) is { } file)
            return Read(path, File.ReadAllBytes(file), isLasting: true);
        EngineLog.Error($"There is no picture \"{path}\"");
        return null;
    }

    /// <summary>
    /// A picture from the bytes of a PNG or JPEG file; null, and a line in the log, if they aren't one. Nearly all are unpacked when they are
    /// first shown: a scene knows many more than it shows.
    /// </summary>
    public static Picture? Read(string name, byte[] file) => Read(name, file, isLasting: false);

    /// <summary>
    /// A picture of somebody else's making, unpacked now. Null if it isn't one, is broken, has more pixels a side than that, or unpacks to
    /// more than its size needs.
    /// </summary>
    public static Picture? ReadForeign(string name, byte[] file, int largestSide)
    {
        try
        {
            if (ImageInfo.FromStream(new PictureBytes(file)) is not { Width: > 0, Height: > 0 } size || size.Width > largestSide || size.Height > largestSide
                || !PngReader.IsHonest(file, size.Width, size.Height))
                return null;
            var image = ImageResult.FromStream(new PictureBytes(file), ColorComponents.RedGreenBlueAlpha);
            MultiplyByOpacity(image.Data);
            return new Picture(name, image.Width, image.Height, image.Data);
        }
        catch (Exception e)   // whatever the bytes do to the reader
        {
            EngineLog.Warning($"The picture \"{name}\" can't be read: {e.Message}");
            return null;
        }
    }

    static Picture? Read(string name, byte[] file, bool isLasting)
    {
        if (PngReader.SizeOf(file) is var (width, height))
            return new Picture(name, width, height, new Lazy<byte[]>(() => Unpack(name, file, width, height))) { IsLasting = isLasting };
        try
        {
            var image = ImageResult.FromStream(new PictureBytes(file), ColorComponents.RedGreenBlueAlpha);
            MultiplyByOpacity(image.Data);
            return new Picture(name, image.Width, image.Height, image.Data) { IsLasting = isLasting };
        }
        catch (Exception e)
        {
            EngineLog.Error($"The picture \"{name}\" can't be read: {e.Message}");
            return null;
        }
    }

    static byte[] Unpack(string name, byte[] file, int width, int height)
    {
        try
        {
            var pixels = PngReader.Read(file, width, height);
            MultiplyByOpacity(pixels);
            return pixels;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or ArgumentException)
        {
            EngineLog.Error($"The picture \"{name}\" is broken: {e.Message}");
            return new byte[width * height * 4];
        }
    }

    /// <summary>Gives a picture that was made while the game runs other pixels: they are drawn over the old ones when somebody next looks.</summary>
    public void Redraw(Action<byte[]> draw)
    {
        redraw = draw;
        Changes++;
    }

    /// <summary>Writes a PNG file, and the folder that it lies in if need be.</summary>
    public void Save(string path) => AtomicFile.Write(path, PngFile.Write(Width, Height, Pixels));

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // its first call should be fast too
    static void MultiplyByOpacity(byte[] pixels)
    {
        for (int i = 0; i < pixels.Length; i += 4)
        {
            int opacity = pixels[i + 3];
            if (opacity == 255)
                continue;
            for (int k = i; k < i + 3; k++)
                pixels[k] = (byte)((pixels[k] * opacity + 127) / 255);
        }
    }
}
