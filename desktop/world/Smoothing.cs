using System.Numerics;
using Hurtle.Desktop.Gl;

namespace Hurtle.Desktop.World;

/// <summary>Copies a picture into another target, or into the window, and softens its edges on the way.</summary>
sealed class Smoothing
{
    readonly Shader shader;
    readonly Uniform pixel;

    /// <param name="sharpens">For what is stretched later: that softens everything.</param>
    public Smoothing(bool sharpens = false)
    {
        shader = sharpens ? new Shader("world/shaders/smooth.glsl", "SHARPEN") : new Shader("world/shaders/smooth.glsl");
        shader.SetSampler("picture", 0);
        pixel = shader.Find("pixel");
    }

    /// <summary>Fills the viewport of whatever is drawn into.</summary>
    public void Draw(Texture picture)
    {
        shader.Use();
        pixel.Set(new Vector2(1f / picture.Width, 1f / picture.Height));
        picture.Bind(0);
        shader.Fill();
    }
}
