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
    readonly Uniform view, unitsPerPixel;

    public ShapeShader(ShapeKind kind)
    {
        shader = new Shader("ui/shapes.glsl",
            kind.ToString().ToUpperInvariant(),
            $"LETTER_EDGE {LetterSheet.OnEdge}.0",
            $"LETTER_REACH {LetterSheet.Reach}.0",
            $"LETTER_STEP {LetterSheet.ValuePerPixel.ToString("0.0###", CultureInfo.InvariantCulture)}");
        shader.SetSampler("sheet", 0);
        view = shader.Find("view");
        unitsPerPixel = shader.Find("unitsPerPixel");
    }

    /// <param name="canvasToWindow">Factors, then offsets, from canvas units to the window's -1 to 1.</param>
    public void Use(Vector4 canvasToWindow, float canvasUnitsPerPixel)
    {
        shader.Use();
        view.Set(canvasToWindow);
        unitsPerPixel.Set(canvasUnitsPerPixel);
    }
}
