using System.Numerics;
using Hurtle.Desktop.Gl;

namespace Hurtle.Desktop.World;

/// <summary>Copies a picture into another target, or into the window, and softens its edges on the way.</summary>
sealed unsafe class Smoothing
{
    readonly Shader shader = new("world/shaders/smooth.glsl");
    readonly VertexArray nothing = new();
    readonly Uniform pixel;

    public Smoothing()
    {
        shader.SetSampler("picture", 0);
        pixel = shader.Find("pixel");
    }

    /// <summary>Fills the viewport of whatever is drawn into.</summary>
    public void Draw(Texture picture)
    {
        GL.Disable(GL.DepthTest);
        GL.Disable(GL.FaceCulling);
        GL.Disable(GL.Blend);
        shader.Use();
        pixel.Set(new Vector2(1f / picture.Width, 1f / picture.Height));
        picture.Bind(0);
        nothing.Bind();
        GL.DrawArrays(GL.Triangles, 0, 3);
    }
}
