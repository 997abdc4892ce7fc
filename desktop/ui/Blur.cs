using Hurtle.Desktop.Gl;

namespace Hurtle.Desktop.UI;

/// <summary>
/// Makes a small picture of the world, out of focus, to lie behind lists and beyond the game. What moves there hardly shows: now and then
/// will do.
/// </summary>
sealed unsafe class Blur
{
    const int PicturesBetween = 4;

    const int Height = 240;

    Target? target;
    readonly Shader shader = new("ui/blur.glsl");
    int age;

    public Blur() => shader.SetSampler("sharp", 0);

    /// <summary>The next picture must be a new one.</summary>
    public void Forget() => age = 0;

    /// <summary>The world out of focus; to be asked once a picture. Leaves the window as what is drawn into, with its viewport to be set.</summary>
    public Texture Get(Texture world)
    {
        int width = Math.Max(1, Height * world.Width / world.Height);
        var before = target;
        if (Target.Fit(ref target, width, Height, hasDepth: false) != before)
            age = 0;
        if (age++ % PicturesBetween == 0)
            Draw(world, target);
        return target.Picture;
    }

    void Draw(Texture world, Target target)
    {
        world.Bind(0);
        world.MakeSmallerCopies();
        target.Begin();
        shader.Fill();
        GL.TexParameteri(GL.Texture2D, GL.MinFilter, GL.Linear);   // the copies are out of date with the next picture
        GL.BindFramebuffer(GL.Framebuffer, 0);
    }
}
