using System.Numerics;
using Hurtle.Desktop.Gl;
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Desktop.UI;

/// <summary>Draws all canvases over the finished world, at the full size of the window: one draw for each run of shapes of a kind.</summary>
sealed unsafe class UiRenderer
{
    readonly UiPainter painter = new();
    readonly PixelTextures textures = new();
    readonly VertexArray inputs = new();
    readonly GpuBuffer shapes = new(GL.ArrayBuffer);
    readonly ShapeShader?[] shaders = new ShapeShader?[Enum.GetValues<ShapeKind>().Length];

    /// <summary>Gives the texture that a camera draws a live picture into.</summary>
    public Func<Picture, Texture?> LiveTexture { get; set; } = static _ => null;

    /// <summary>Whether something shows the world out of focus, as lists do.</summary>
    public bool BlursWorld
    {
        get
        {
            for (int i = 0; i < painter.Runs.Count; i++)
                if (painter.Runs[i].Kind == ShapeKind.BlurredWorld)
                    return true;
            return false;
        }
    }

    /// <summary>Whether something hides the world and all other shapes below it.</summary>
    public bool HasCover => painter.Cover >= 0;

    /// <summary>Finds out what is on the canvases now: once a picture, before <see cref="Draw"/>.</summary>
    public void Paint() => painter.Paint();

    /// <summary>Draws all canvases into the window.</summary>
    /// <param name="x">The lower left corner of the canvas in the window, and its height, in pixels.</param>
    /// <param name="blurred">The world, if <see cref="BlursWorld"/>.</param>
    /// <param name="onlyCover">Leaves out what the cover hides, and what lies on it.</param>
    public void Draw(int windowWidth, int windowHeight, int x, int y, int height, Texture? blurred, bool onlyCover = false)
    {
        inputs.Bind();
        shapes.Set(painter.Shapes);

        float scale = height / Canvas.Height;
        var view = new Vector4(2 * scale / windowWidth, 2 * scale / windowHeight, 2f * x / windowWidth - 1, 2f * y / windowHeight - 1);
        GL.Viewport(0, 0, windowWidth, windowHeight);
        GL.Disable(GL.DepthTest);
        GL.Disable(GL.FaceCulling);
        GL.Enable(GL.Blend);
        GL.BlendFunc(GL.One, GL.OneMinusSourceAlpha);
        var runs = painter.Runs;
        for (int i = 0; i < runs.Count; i++)
        {
            int end = i + 1 < runs.Count ? runs[i + 1].First : painter.Shapes.Length;
            int first = runs[i].First;
            if (onlyCover)
                (first, end) = (Math.Max(first, painter.Cover), Math.Min(end, painter.Cover + 1));
            if (first >= end)
                continue;
            var pixels = runs[i].Kind == ShapeKind.BlurredWorld ? blurred
                : runs[i].Pixels is Picture { IsLive: true } live ? LiveTexture(live)
                : textures.Find(runs[i].Pixels);
            if (pixels is null && runs[i].Kind is not (ShapeKind.Slab or ShapeKind.Plain or ShapeKind.Corners))
                continue;
            pixels?.Bind(0);
            (shaders[(int)runs[i].Kind] ??= new ShapeShader(runs[i].Kind)).Use(view, 1 / scale, x / scale);
            DescribeInputs(first);
            GL.DrawArraysInstanced(GL.TriangleStrip, 0, 4, end - first);
        }
        GL.Disable(GL.Blend);
    }

    void DescribeInputs(int first)
    {
        int size = sizeof(UiShape), start = first * size;
        shapes.Bind();
        for (uint i = 0; i < 5; i++)
            VertexArray.Input(i, 4, GL.Float, size, start + (int)i * 16, perInstance: true);
        for (uint i = 0; i < 4; i++)
            VertexArray.Input(5 + i, 4, GL.UnsignedByte, size, start + 80 + (int)i * 4, perInstance: true);
        VertexArray.Input(9, 1, GL.Float, size, start + 96, perInstance: true);
    }
}
