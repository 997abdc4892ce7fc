using System.Globalization;
using System.Numerics;
using Hurtle.Desktop.Gl;
using Tumble.Drawing;
using Tumble.UI;
using Tumble.UI.Fonts;

namespace Hurtle.Desktop.UI;

/// <summary>Draws all canvases over the finished world, at the full size of the window: one draw, or one more for each loose picture.</summary>
sealed unsafe class UiRenderer
{
    const int LettersUnit = 0, PicturesUnit = 1, LooseUnit = 2;

    readonly UiPainter painter = new();
    readonly SheetTextures sheets = new();
    readonly Dictionary<Picture, Texture> loose = [];
    readonly VertexArray inputs = new();
    readonly GpuBuffer shapes = new(GL.ArrayBuffer);
    readonly Shader shader = new("ui/shapes.glsl",
        $"LETTER_EDGE {LetterSheet.OnEdge}.0", $"LETTER_STEP {LetterSheet.ValuePerPixel.ToString("0.0###", CultureInfo.InvariantCulture)}");
    readonly Uniform view, unitsPerPixel;

    public UiRenderer()
    {
        shader.SetSampler("letters", LettersUnit);
        shader.SetSampler("pictures", PicturesUnit);
        shader.SetSampler("loose", LooseUnit);
        view = shader.Find("view");
        unitsPerPixel = shader.Find("unitsPerPixel");
    }

    /// <summary>Gives the texture that a camera draws a live picture into.</summary>
    public Func<Picture, Texture?> LiveTexture { get; set; } = static _ => null;

    /// <param name="x">The lower left corner of the canvas in the window, and its height, in pixels.</param>
    /// <param name="world">What cameras drew, for screens that show it blurred.</param>
    public void Draw(int windowWidth, int windowHeight, int x, int y, int height, Texture? world)
    {
        painter.Paint();
        if (painter.Shapes.IsEmpty)
            return;
        sheets.Update();
        inputs.Bind();
        shapes.Set(painter.Shapes);

        float scale = height / Canvas.Height;
        shader.Use();
        view.Set(new Vector4(2 * scale / windowWidth, 2 * scale / windowHeight, 2f * x / windowWidth - 1, 2f * y / windowHeight - 1));
        unitsPerPixel.Set(1 / scale);
        sheets.Bind(LettersUnit, PicturesUnit);
        GL.Disable(GL.DepthTest);
        GL.Disable(GL.FaceCulling);
        GL.Enable(GL.Blend);
        GL.BlendFunc(GL.One, GL.OneMinusSourceAlpha);
        DrawParts(world);
        GL.Disable(GL.Blend);
    }

    void DrawParts(Texture? world)
    {
        var parts = painter.Parts;
        for (int i = 0; i < parts.Count; i++)
        {
            int end = i + 1 < parts.Count ? parts[i + 1].First : painter.Shapes.Length;
            if (end == parts[i].First)
                continue;
            if (parts[i].BlursWorld)
            {
                world?.Bind(LooseUnit);
                world?.MakeSmallerCopies();
            }
            else if (parts[i].Loose is { } picture)
                FindLoose(picture)?.Bind(LooseUnit);
            DescribeInputs(parts[i].First);
            GL.DrawArraysInstanced(GL.TriangleStrip, 0, 4, end - parts[i].First);
            if (parts[i].BlursWorld)
                GL.TexParameteri(GL.Texture2D, GL.MinFilter, GL.Linear);   // the small copies are out of date with the next picture
        }
    }

    void DescribeInputs(int first)
    {
        int size = sizeof(UiShape), start = first * size;
        shapes.Bind();
        for (uint i = 0; i < 5; i++)
            VertexArray.Input(i, 4, GL.Float, size, start + (int)i * 16, perInstance: true);
        for (uint i = 0; i < 4; i++)
            VertexArray.Input(5 + i, 4, GL.UnsignedByte, size, start + 80 + (int)i * 4, perInstance: true);
    }

    Texture? FindLoose(Picture picture)
    {
        if (picture.IsLive)
            return LiveTexture(picture);
        if (loose.TryGetValue(picture, out var texture))
            return texture;
        texture = new Texture(picture.Width, picture.Height, TextureFormat.Rgba, repeats: true);
        texture.Set<byte>(picture.Pixels);
        texture.MakeSmallerCopies();
        return loose[picture] = texture;
    }
}
