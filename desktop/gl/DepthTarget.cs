namespace Hurtle.Desktop.Gl;

/// <summary>A square of depths that shaders can compare with: a shadow map.</summary>
sealed unsafe class DepthTarget : IDisposable
{
    readonly uint target = GL.Make(GL.GenFramebuffers);

    public DepthTarget(int size)
    {
        Picture = new Texture(size, size, TextureFormat.Depth);
        GL.TexParameteri(GL.Texture2D, GL.CompareMode, GL.CompareRefToTexture);
        GL.TexParameteri(GL.Texture2D, GL.CompareFunc, (int)GL.LessOrEqual);
        GL.BindFramebuffer(GL.Framebuffer, target);
        GL.FramebufferTexture2D(GL.Framebuffer, GL.DepthAttachment, GL.Texture2D, Picture.Id, 0);
        GL.DrawBuffer(0);
        GL.ReadBuffer(0);
        GL.BindFramebuffer(GL.Framebuffer, 0);
    }

    public Texture Picture { get; }

    public void Begin()
    {
        GL.BindFramebuffer(GL.Framebuffer, target);
        GL.Viewport(0, 0, Picture.Width, Picture.Height);
    }

    public void CopyTo(DepthTarget other)
    {
        GL.BindFramebuffer(GL.ReadFramebuffer, target);
        GL.BindFramebuffer(GL.DrawFramebuffer, other.target);
        int size = Picture.Width;
        GL.BlitFramebuffer(0, 0, size, size, 0, 0, size, size, GL.DepthBit, GL.Nearest);
    }

    public void Dispose()
    {
        GL.Free(GL.DeleteFramebuffers, target);
        Picture.Dispose();
    }
}
