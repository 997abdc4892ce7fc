using System.Numerics;

namespace Tumble.UI.Fonts;

/// <summary>A letter as it is drawn: all lengths are parts of the font size, y up from the line that letters stand on.</summary>
sealed class Glyph
{
    /// <summary>How far the pen moves on.</summary>
    public float Advance { get; init; }

    /// <summary>The letter itself, without the room that its distance field takes.</summary>
    public Vector2 Min { get; init; }
    public Vector2 Max { get; init; }

    public LetterSheet? Sheet { get; init; }

    /// <summary>Where it lies on the sheet: left, bottom, right and top, in pixels.</summary>
    public Vector4 Texels { get; init; }

    public bool IsVisible => Max.X > Min.X;

    /// <summary>The box on the sheet, seen from the pen.</summary>
    public Vector2 FieldMin { get; init; }
    public Vector2 FieldMax { get; init; }

    public static Glyph Draw(FontFile file, int glyph, float advance)
    {
        const float Size = LetterSheet.LetterSize;
        var outline = file.Outline(glyph, Size);
        if (outline.Count == 0)
            return new Glyph { Advance = advance };
        byte[] pixels = DistanceField.Draw(outline, out int width, out int height, out int left, out int top);
        var sheet = LetterSheet.Add(width, height, pixels, out var texels);
        var min = new Vector2(left, top - height);
        var max = new Vector2(left + width, top);
        var room = new Vector2(DistanceField.Reach);
        return new Glyph
        {
            Advance = advance,
            FieldMin = min / Size,
            FieldMax = max / Size,
            Min = (min + room) / Size,
            Max = (max - room) / Size,
            Sheet = sheet,
            Texels = texels,
        };
    }
}
