using System.Numerics;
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
    /// <param name="tiles">The parts that are copied. Without a card, all of it would take a millisecond.</param>
    public void CopyTo(DepthTarget other, int bottom, MapTiles tiles)
    {
        if (tiles == default)
            return;
        GL.BindFramebuffer(GL.ReadFramebuffer, target);
        GL.BindFramebuffer(GL.DrawFramebuffer, other.target);
        int size = Picture.Width / MapTiles.Across;
        for (int low = 0, high; low < MapTiles.Across; low = high)
        {
            for (high = low + 1; high < MapTiles.Across && tiles[high] == tiles[low]; high++)
                ;
            for (int row = tiles[low], left = 0, right; row >> left != 0; left = right)
            {
                left += BitOperations.TrailingZeroCount(row >> left);
                right = left + BitOperations.TrailingZeroCount(~(row >> left));
                GL.BlitFramebuffer(left * size, low * size, right * size, high * size, left * size, bottom + low * size, right * size, bottom + high * size, GL.DepthBit, GL.Nearest);
            }
        }
    }

    public void Dispose()
    {
        GL.Free(GL.DeleteFramebuffers, target);
        Picture.Dispose();
    }
}
