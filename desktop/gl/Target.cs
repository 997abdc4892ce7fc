using System.Diagnostics.CodeAnalysis;

namespace Hurtle.Desktop.Gl;

/// <summary>
/// A picture that can be drawn into, with depth if wished, and with several samples a pixel if wished. The window itself must never have samples:
/// without a graphics card, pictures then come out jagged even from a target that has them.
/// </summary>
sealed unsafe class Target : IDisposable
{
    readonly uint resolved = GL.Make(GL.GenFramebuffers);
    readonly uint sampled, sampledColour, depth;

    public Target(int width, int height, int samples = 0, bool hasDepth = true)
    {
        Samples = samples;
        Picture = new Texture(width, height, TextureFormat.Bgra);
        GL.BindFramebuffer(GL.Framebuffer, resolved);
        GL.FramebufferTexture2D(GL.Framebuffer, GL.ColourAttachment, GL.Texture2D, Picture.Id, 0);
        if (samples > 0)
        {
            Check();
            sampled = GL.Make(GL.GenFramebuffers);
            GL.BindFramebuffer(GL.Framebuffer, sampled);
            sampledColour = Layer(GL.Rgba8, GL.ColourAttachment);
        }
        if (hasDepth)
            depth = Layer(GL.Depth24, GL.DepthAttachment);
        Check();
        GL.BindFramebuffer(GL.Framebuffer, 0);
    }

    /// <summary>Gives the target back if its size and samples are right, else a new one.</summary>
    public static Target Fit([NotNull] ref Target? target, int width, int height, int samples = 0, bool hasDepth = true)
    {
        if (target is null || (target.Width, target.Height, target.Samples) != (width, height, samples))
        {
            target?.Dispose();
            target = new Target(width, height, samples, hasDepth);
        }
        return target;
    }

    public int Width => Picture.Width;
    public int Height => Picture.Height;
    public int Samples { get; }

    /// <summary>What was drawn, once <see cref="Resolve"/> was called.</summary>
    public Texture Picture { get; }

    /// <summary>Makes all that follows draw into this target.</summary>
    public void Begin()
    {
        GL.BindFramebuffer(GL.Framebuffer, Samples > 0 ? sampled : resolved);
        GL.Viewport(0, 0, Width, Height);
    }

    /// <summary>Makes what was resolved the one to read from.</summary>
    public void BeginResolved() => GL.BindFramebuffer(GL.Framebuffer, resolved);

    /// <summary>Makes one colour for each pixel out of its samples.</summary>
    public void Resolve()
    {
        if (Samples == 0)
            return;
        GL.BindFramebuffer(GL.ReadFramebuffer, sampled);
        GL.BindFramebuffer(GL.DrawFramebuffer, resolved);
        GL.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, GL.ColourBit, GL.Nearest);
    }

    uint Layer(int format, uint attachment)
    {
        uint layer = GL.Make(GL.GenRenderbuffers);
        GL.BindRenderbuffer(GL.Renderbuffer, layer);
        GL.RenderbufferStorageMultisample(GL.Renderbuffer, Samples, (uint)format, Width, Height);
        GL.FramebufferRenderbuffer(GL.Framebuffer, attachment, GL.Renderbuffer, layer);
        return layer;
    }

    void Check()
    {
        if (GL.CheckFramebufferStatus(GL.Framebuffer) is var status and not GL.FramebufferComplete)
            throw new InvalidOperationException($"The graphics card can't draw into {Width} x {Height} with {Samples} samples: {status:X}");
    }

    public void Dispose()
    {
        GL.Free(GL.DeleteRenderbuffers, depth);
        GL.Free(GL.DeleteFramebuffers, resolved);
        Picture.Dispose();
        if (Samples == 0)
            return;
        GL.Free(GL.DeleteRenderbuffers, sampledColour);
        GL.Free(GL.DeleteFramebuffers, sampled);
    }
}
