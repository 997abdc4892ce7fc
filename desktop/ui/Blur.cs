using Hurtle.Desktop.Gl;

namespace Hurtle.Desktop.UI;

/// <summary>
/// Makes a small picture of the world, out of focus, to lie behind lists and beside the game. What moves there hardly shows: now and then
/// will do.
/// </summary>
sealed unsafe class Blur
{
    const int PicturesBetween = 4;

    readonly Target target = new(135, 240);
    readonly Shader shader = new("ui/blur.glsl");
    readonly VertexArray nothing = new();
    int age;

    public Blur() => shader.SetSampler("sharp", 0);

    /// <summary>The next picture must be a new one.</summary>
    public void Forget() => age = 0;

    /// <summary>Once a picture. Leaves the window as what is drawn into, with its viewport to be set.</summary>
    public Texture Get(Texture world)
    {
        if (age++ % PicturesBetween == 0)
            Draw(world);
        return target.Picture;
    }

    void Draw(Texture world)
    {
        world.Bind(0);
        world.MakeSmallerCopies();
        target.Begin();
        GL.Disable(GL.DepthTest);
        GL.Disable(GL.FaceCulling);
        GL.Disable(GL.Blend);
        nothing.Bind();
        shader.Use();
        GL.DrawArrays(GL.TriangleStrip, 0, 4);
        GL.TexParameteri(GL.Texture2D, GL.MinFilter, GL.Linear);   // the copies are out of date with the next picture
        GL.BindFramebuffer(GL.Framebuffer, 0);
    }
}
