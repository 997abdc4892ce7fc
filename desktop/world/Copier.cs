using System.Numerics;
using Hurtle.Desktop.Gl;

namespace Hurtle.Desktop.World;

/// <summary>Copies a picture into another target, or into the window, by a shader that does something to it on the way.</summary>
sealed class Copier
{
    readonly Shader shader;
    readonly Uniform pixel;

    public Copier(string path, params ReadOnlySpan<string> defines)
    {
        shader = new Shader(path, defines);
        shader.SetSampler("picture", 0);
        pixel = shader.Find("pixel");
    }

    /// <summary>Draws a picture over the whole viewport.</summary>
    public void Draw(Texture picture)
    {
        shader.Use();
        pixel.Set(new Vector2(1f / picture.Width, 1f / picture.Height));
        picture.Bind(0);
        shader.Fill();
    }
}
