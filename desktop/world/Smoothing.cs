using System.Numerics;
using Hurtle.Desktop.Gl;

namespace Hurtle.Desktop.World;

/// <summary>Copies a picture into another target, or into the window, and softens its edges on the way.</summary>
sealed unsafe class Smoothing
{
    readonly Shader shader = new("world/shaders/smooth.glsl"), sharpen = new("world/shaders/smooth.glsl", "SHARPEN");
    readonly VertexArray nothing = new();
    readonly Uniform pixel, sharpenedPixel;

    public Smoothing()
    {
        shader.SetSampler("picture", 0);
        sharpen.SetSampler("picture", 0);
        (pixel, sharpenedPixel) = (shader.Find("pixel"), sharpen.Find("pixel"));
    }

    /// <summary>Fills the viewport of whatever is drawn into.</summary>
    /// <param name="isStretchedLater">That softens everything, so it is sharpened a little before.</param>
    public void Draw(Texture picture, bool isStretchedLater = false)
    {
        (isStretchedLater ? sharpen : shader).Use();
        (isStretchedLater ? sharpenedPixel : pixel).Set(new Vector2(1f / picture.Width, 1f / picture.Height));
        GL.Disable(GL.DepthTest);
        GL.Disable(GL.FaceCulling);
        GL.Disable(GL.Blend);
        picture.Bind(0);
        nothing.Bind();
        GL.DrawArrays(GL.Triangles, 0, 3);
    }
}
