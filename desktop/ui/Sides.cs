using System.Numerics;
using Hurtle.Desktop.Gl;

namespace Hurtle.Desktop.UI;

/// <summary>Fills what the game leaves free of a window in another shape, so that a wide one looks lit by the game and not empty.</summary>
sealed unsafe class Sides
{
    readonly Shader shader = new("ui/sides.glsl");
    readonly VertexArray nothing = new();
    readonly Uniform area;

    public Sides()
    {
        shader.SetSampler("soft", 0);
        area = shader.Find("area");
    }

    /// <param name="blurred">The world, out of focus.</param>
    public void Draw(Texture blurred, int windowWidth, int windowHeight, CanvasArea game)
    {
        GL.Disable(GL.DepthTest);
        GL.Disable(GL.FaceCulling);
        GL.Disable(GL.Blend);
        nothing.Bind();
        blurred.Bind(0);
        shader.Use();
        area.Set(new Vector4(game.X, game.Y, game.Width, game.Height));
        int right = game.X + game.Width, top = game.Y + game.Height;
        Fill(0, 0, game.X, windowHeight);
        Fill(right, 0, windowWidth - right, windowHeight);
        Fill(game.X, 0, game.Width, game.Y);
        Fill(game.X, top, game.Width, windowHeight - top);
    }

    static void Fill(int x, int y, int width, int height)
    {
        if (width <= 0 || height <= 0)
            return;
        GL.Viewport(x, y, width, height);
        GL.DrawArrays(GL.Triangles, 0, 3);
    }
}
