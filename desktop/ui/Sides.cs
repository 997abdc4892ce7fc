using System.Numerics;
using Hurtle.Desktop.Gl;

namespace Hurtle.Desktop.UI;

/// <summary>Fills what the game leaves free of a window that is higher than it, so that it looks lit by the game and not empty.</summary>
sealed unsafe class Sides
{
    readonly Shader shader = new("ui/sides.glsl");
    readonly Uniform area;

    public Sides()
    {
        shader.SetSampler("soft", 0);
        area = shader.Find("area");
    }

    /// <param name="blurred">The world, out of focus.</param>
    public void Draw(Texture blurred, int windowWidth, int windowHeight, CanvasArea game)
    {
        blurred.Bind(0);
        shader.Use();
        area.Set(new Vector4(game.X, game.Y, game.Width, game.Height));
        int top = game.Y + game.Height;
        Fill(0, windowWidth, game.Y);
        Fill(top, windowWidth, windowHeight - top);
    }

    void Fill(int y, int width, int height)
    {
        GL.Viewport(0, y, width, height);
        shader.Fill();
    }
}
