using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Tumble.UI.Fonts;

/// <summary>How a text differs from its font's plain letters. Bold takes the next heavier cut.</summary>
[Flags]
public enum FontStyle { Normal = 0, Bold = 1, Italic = 2, BoldAndItalic = 3 }

/// <summary>
/// A cut of a typeface, by the name of its file in "fonts/": <c>Rubik-600</c> to <c>Rubik-900</c>. Measures without a window. Letters that
/// it lacks come from the fallback font.
/// </summary>
public sealed class Font : EngineAsset, ISharedData
{
    /// <summary>The built-in font's name, and the file name that it also answers to.</summary>
    const string BuiltIn = "Arial", BuiltInFile = "Arial.ttf";

    const string Family = "Rubik-", Fallback = "DejaVuSans-Bold";

    static readonly ReadOnce<Font> known = new(Read);
    static FontFile? fallback;
    static bool isFallbackLoaded;

    readonly FontFile? file;
    readonly Dictionary<int, Glyph> glyphs = [];
    readonly Dictionary<int, float> advances = [];
    readonly float[] plainAdvances = new float[128];
    Font? bold;

    static Font() => Loop.WasReset += static () => known.Forget(static font => font?.file is null);

    Font(string name, FontFile? file)
    {
        Name = name;
        this.file = file;
        Array.Fill(plainAdvances, float.NaN);
    }

    /// <summary>What a text without a font of its own is set in; it has the widest choice of letters.</summary>
    public static Font Default => Load(BuiltIn)!;

    /// <summary>Letters are made for every size.</summary>
    public bool IsDynamic => true;

    /// <summary>The size for which <see cref="LineHeight"/> stands.</summary>
    public float Size => 100;

    /// <summary>From line to line, at the font's own size.</summary>
    public float LineHeight => (file?.LineHeight ?? 1.2f) * Size;

    internal float Ascent => file?.Ascent ?? 0.95f;
    internal float Descent => file?.Descent ?? 0.25f;

    /// <summary>The font of that name, loaded once for the process; null if there is none.</summary>
    public static Font? Load(string name) => known[name == BuiltInFile ? BuiltIn : name];

    static Font? Read(string name)
    {
        var file = FontFile.Load($"fonts/{(name == BuiltIn ? Family + "700" : name)}.ttf");
        return file is null && name != BuiltIn ? null : new Font(name, file);
    }

    /// <summary>How far the letter moves the pen. Texts are drawn with just these steps: no kerning.</summary>
    public float Advance(int code, float size, FontStyle style = FontStyle.Normal)
    {
        if ((style & FontStyle.Bold) != 0)
            return Bold.Advance(code, size);
        if (code is >= 0 and < 128)
        {
            ref float plain = ref plainAdvances[code];
            if (float.IsNaN(plain))
                plain = MeasureAdvance(code);
            return plain * size;
        }
        if (!advances.TryGetValue(code, out float advance))
            advances[code] = advance = MeasureAdvance(code);
        return advance * size;
    }

    /// <summary>Whether it, or the fallback, can show the character.</summary>
    public bool HasCharacter(int code) => IsUnseen(code) || Find(code).Glyph != 0;

    /// <summary>Makes the letters of a text ready to be drawn; false if some are missing.</summary>
    public bool Prepare(string text, float size, FontStyle style = FontStyle.Normal)
    {
        bool hasAll = true;
        foreach (var rune in text.EnumerateRunes())
        {
            GlyphOf(rune.Value, style);
            hasAll &= HasCharacter(rune.Value);
        }
        return hasAll;
    }

    internal Glyph GlyphOf(int code, FontStyle style = FontStyle.Normal)
    {
        if ((style & FontStyle.Bold) != 0)
            return Bold.GlyphOf(code);
        if (glyphs.TryGetValue(code, out var made))
            return made;
        var (from, glyph) = Find(code);
        made = from is null || IsUnseen(code) ? new Glyph { Advance = Advance(code, 1) } : Glyph.Draw(from, glyph, Advance(code, 1));
        return glyphs[code] = made;
    }

    /// <summary>The lines round the letter, at a size of so many units.</summary>
    internal List<Segment> OutlineOf(int code, FontStyle style, float size)
    {
        if ((style & FontStyle.Bold) != 0)
            return Bold.OutlineOf(code, FontStyle.Normal, size);
        var (from, glyph) = Find(code);
        return from is null || IsUnseen(code) ? [] : from.Outline(glyph, size);
    }

    Font Bold => bold ??= Name switch
    {
        Family + "600" => Load(Family + "800"),
        _ => Load(Family + "900"),
    } ?? this;

    float MeasureAdvance(int code)
    {
        if (IsUnseen(code) || IsMark(code))
            return 0;
        var (from, glyph) = Find(code);
        return from?.Advance(glyph) ?? 0.5f;
    }

    (FontFile? File, int Glyph) Find(int code)
    {
        int own = file?.GlyphFor(code) ?? 0;
        if (own != 0)
            return (file, own);
        if (!isFallbackLoaded)
        {
            isFallbackLoaded = true;
            fallback = FontFile.Load($"fonts/{Fallback}.ttf");
        }
        int other = fallback?.GlyphFor(code) ?? 0;
        return other != 0 ? (fallback, other) : (file, 0);
    }

    /// <summary>Accents and vowel points that are characters of their own, and belong to the letter before them.</summary>
    internal static bool IsMark(int code) => code is >= 0x300 and < 0x370 or >= 0x5B0 and < 0x5BE or >= 0x64B and < 0x653;

    /// <summary>Control characters and marks that only steer the direction of a text.</summary>
    static bool IsUnseen(int code) =>
        code < ' ' || code is 0x7F or 0xAD or >= 0x200B and <= 0x200F or >= 0x202A and <= 0x202E or >= 0x2060 and <= 0x2069 or 0xFEFF;
}
