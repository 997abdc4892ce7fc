using Tumble.Drawing;

namespace Hurtle.Desktop.Gl;

/// <summary>Depths that shaders can compare with: a shadow map.</summary>
sealed unsafe class DepthTarget : IDisposable
{
    readonly uint target = GL.Make(GL.GenFramebuffers);

    public DepthTarget(int width, int height)
    {
        Picture = new Texture(width, height, TextureFormat.Depth);
        GL.TexParameteri(GL.Texture2D, GL.CompareMode, GL.CompareRefToTexture);
        GL.TexParameteri(GL.Texture2D, GL.CompareFunc, (int)GL.LessOrEqual);
        GL.BindFramebuffer(GL.Framebuffer, target);
        GL.FramebufferTexture2D(GL.Framebuffer, GL.DepthAttachment, GL.Texture2D, Picture.Id, 0);
        GL.DrawBuffer(0);
        GL.ReadBuffer(0);
        GL.BindFramebuffer(GL.Framebuffer, 0);
    }

    public Texture Picture { get; }

    /// <param name="bottom">The row at which the square begins that is drawn into.</param>
    public void Begin(int bottom, int size)
    {
        GL.BindFramebuffer(GL.Framebuffer, target);
        GL.Viewport(0, bottom, size, size);
    }

    /// <summary>Copies a square into another one's, from a row of that on.</summary>
    /// <param name="area">The part that is copied: the whole goes from -1 to 1 each way. Without a card, all of it would take a millisecond.</param>
    public void CopyTo(DepthTarget other, int bottom, in Bounds area)
    {
        const int Margin = 2;
        int size = Picture.Width;
        int left = Texel(area.Min.X) - Margin, low = Texel(area.Min.Y) - Margin, right = Texel(area.Max.X) + Margin, high = Texel(area.Max.Y) + Margin;
        (left, low, right, high) = (Math.Max(left, 0), Math.Max(low, 0), Math.Min(right, size), Math.Min(high, size));
        if (left >= right || low >= high)
            return;
        GL.BindFramebuffer(GL.ReadFramebuffer, target);
        GL.BindFramebuffer(GL.DrawFramebuffer, other.target);
        GL.BlitFramebuffer(left, low, right, high, left, low + bottom, right, high + bottom, GL.DepthBit, GL.Nearest);

        int Texel(float place) => (int)((Math.Clamp(place, -1, 1) + 1) / 2 * size);
    }

    public void Dispose()
    {
        GL.Free(GL.DeleteFramebuffers, target);
        Picture.Dispose();
    }
}
