/*
 * Holds a colour as four floats and turns it into hexadecimal text or packed bytes and back. Mind
 * the two byte orders: TryParse has red in the highest byte, ToRgba in the lowest, and ToString
 * unpacks the latter.
 */
using System.Globalization;
using System.Numerics;

namespace Tumble.Maths;

/// <summary>Red, green, blue and opacity, 0 to 1 each, as shown on the screen.</summary>
public record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(1, 1, 1, 0);

    /// <summary>From "RRGGBB" or "RRGGBBAA", with or without "#".</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Colour colour)
    {
        // Callers get White when the text is no colour.
        colour = White;
        text = text.TrimStart('#');
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint bits))
            return false;
        // Six digits become opaque: "FF8000" turns into FF8000FF, which gives 1, 0.502, 0 and 1.
        if (text.Length == 6)
            bits = bits << 8 | 0xFF;
        colour = new Colour((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
        return true;
    }

    public static Colour Parse(string text) =>
        TryParse(text, out var colour) ? colour : throw new FormatException($"A colour is six or eight hexadecimal digits, not \"{text}\"");

    public readonly Colour WithAlpha(float alpha) => new(R, G, B, alpha);
    public readonly Vector4 ToVector() => new(R, G, B, A);

    /// <summary>Four bytes, red first.</summary>
    public readonly uint ToRgba() => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    public static Colour Mix(Colour a, Colour b, float k)
    {
        k = Math.Clamp(k, 0, 1);
        return new(a.R + (b.R - a.R) * k, a.G + (b.G - a.G) * k, a.B + (b.B - a.B) * k, a.A + (b.A - a.A) * k);
    }

    /// <summary>
    /// Writes eight digits even when opaque, which TryParse reads back to the nearest 255th.
    /// </summary>
    public override readonly string ToString()
    {
        uint rgba = ToRgba();
        return $"#{rgba & 255:X2}{rgba >> 8 & 255:X2}{rgba >> 16 & 255:X2}{rgba >> 24:X2}";
    }

    /// <summary>
    /// Rounds to the nearest: 0.5 gives 127.5 + 0.5 = 128. Without the clamp, a value above 1 would
    /// spill into the next channel in ToRgba.
    /// </summary>
    static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
