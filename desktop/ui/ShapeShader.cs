using System.Globalization;
using System.Numerics;
using Hurtle.Desktop.Gl;
using Tumble.UI;
using Tumble.UI.Fonts;

namespace Hurtle.Desktop.UI;

/// <summary>The program that draws one kind of shape.</summary>
sealed class ShapeShader
{
    readonly Shader shader;
    readonly Uniform view, unitsPerPixel, margin;

    public ShapeShader(ShapeKind kind)
    {
        shader = new Shader("ui/shapes.glsl",
            kind.ToString().ToUpperInvariant(),
            $"FADE {UiShape.Fade}.0",
            $"LETTER_EDGE {LetterSheet.OnEdge}.0",
            $"LETTER_REACH {LetterSheet.Reach}.0",
            $"LETTER_STEP {LetterSheet.ValuePerPixel.ToString("0.0###", CultureInfo.InvariantCulture)}");
        shader.SetSampler("sheet", 0);
        view = shader.Find("view");
        unitsPerPixel = shader.Find("unitsPerPixel");
        margin = shader.Find("margin");   // only what shows the world has one
    }

    /// <param name="canvasToWindow">Factors, then offsets, from canvas units to the window's -1 to 1.</param>
    /// <param name="marginOfWorld">Canvas units that it shows on either side.</param>
    public void Use(Vector4 canvasToWindow, float canvasUnitsPerPixel, float marginOfWorld)
    {
        shader.Use();
        view.Set(canvasToWindow);
        unitsPerPixel.Set(canvasUnitsPerPixel);
        margin.Set(marginOfWorld);
    }
}
