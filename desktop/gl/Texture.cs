using System.Runtime.InteropServices;
using Tumble.UI;

namespace Hurtle.Desktop.Gl;

enum TextureFormat
{
    Grey,
    Rgba,

    /// <summary>For what is drawn into. The window has its colours in this order too: without a card, turning them round takes time.</summary>
    Bgra,
    RgbaFloat,
    Depth,
}

/// <summary>A picture on the graphics card. Row 0 is the lowest one when something was drawn into it.</summary>
sealed unsafe class Texture : IDisposable
{
    readonly uint texture = GL.Make(GL.GenTextures);

    public Texture(int width, int height, TextureFormat format, bool repeats = false, bool isSmooth = true)
    {
        (Width, Height, Format) = (width, height, format);
        GL.BindTexture(GL.Texture2D, texture);
        GL.TexImage2D(GL.Texture2D, 0, InnerFormat, width, height, 0, OuterFormat, DataType, null);
        int filter = isSmooth ? GL.Linear : GL.Nearest, wrap = repeats ? GL.Repeat : GL.ClampToEdge;
        GL.TexParameteri(GL.Texture2D, GL.MinFilter, filter);
        GL.TexParameteri(GL.Texture2D, GL.MagFilter, filter);
        GL.TexParameteri(GL.Texture2D, GL.WrapS, wrap);
        GL.TexParameteri(GL.Texture2D, GL.WrapT, wrap);
    }

    public int Width { get; }
    public int Height { get; }
    public TextureFormat Format { get; }
    public uint Id => texture;

    int InnerFormat => Format switch
    {
        TextureFormat.Grey => GL.R8,
        TextureFormat.Rgba or TextureFormat.Bgra => GL.Rgba8,
        TextureFormat.RgbaFloat => GL.Rgba32F,
        _ => GL.Depth16,
    };

    uint OuterFormat => Format switch { TextureFormat.Grey => GL.Red, TextureFormat.Depth => GL.DepthComponent, TextureFormat.Bgra => GL.Bgra, _ => GL.Rgba };
    uint DataType => Format switch { TextureFormat.RgbaFloat => GL.Float, TextureFormat.Depth => GL.UnsignedShort, _ => GL.UnsignedByte };

    /// <summary>Makes it what samplers of that unit read.</summary>
    public void Bind(int unit)
    {
        GL.ActiveTexture(GL.Texture0 + (uint)unit);
        GL.BindTexture(GL.Texture2D, texture);
    }

    public void Set<T>(ReadOnlySpan<T> pixels) where T : unmanaged => Set(0, 0, Width, Height, pixels);

    /// <summary>Writes a part of the picture, row by row.</summary>
    public void Set<T>(int x, int y, int width, int height, ReadOnlySpan<T> pixels) where T : unmanaged
    {
        GL.BindTexture(GL.Texture2D, texture);
        GL.PixelStorei(GL.UnpackAlignment, 1);
        fixed (T* first = pixels)
            GL.TexSubImage2D(GL.Texture2D, 0, x, y, width, height, OuterFormat, DataType, first);
    }

    /// <summary>Writes the whole picture (four bytes a pixel) with smaller copies of it, so that it looks calm when shown small.</summary>
    public void SetWithCopies(ReadOnlySpan<byte> pixels)
    {
        Set(pixels);
        uint[] smaller = MemoryMarshal.Cast<byte, uint>(pixels).ToArray();
        int level = 0;
        for (int width = Width, height = Height; width > 1 && height > 1;)
        {
            PictureCell.Halve(smaller, width, height);
            (width, height) = (width / 2, height / 2);
            fixed (uint* first = smaller)
                GL.TexImage2D(GL.Texture2D, ++level, InnerFormat, width, height, 0, OuterFormat, DataType, first);
        }
        GL.TexParameteri(GL.Texture2D, GL.MaxLevel, level);
        GL.TexParameteri(GL.Texture2D, GL.MinFilter, GL.LinearMipmapNearest);
    }

    /// <summary>
    /// Makes smaller copies of a texture that was drawn on the card. Call it again after each change; without a card, the first time takes long.
    /// </summary>
    public void MakeSmallerCopies()
    {
        GL.BindTexture(GL.Texture2D, texture);
        GL.GenerateMipmap(GL.Texture2D);
        GL.TexParameteri(GL.Texture2D, GL.MinFilter, GL.LinearMipmapLinear);
    }

    public void Dispose() => GL.Free(GL.DeleteTextures, texture);
}
