using System.Numerics;
using Tumble.Maths;

namespace Tumble.UI.Fonts;

/// <summary>A letter in its place: from the start of its line, and above the line that letters stand on.</summary>
record struct SetLetter(Glyph Glyph, float X, float Y, float Size, bool IsSlanted, Colour? Colour);

/// <summary>Its letters, by number, and how wide it is.</summary>
record struct SetLine(int First, int End, float Width, float Y);

/// <summary>
/// A text broken into lines, with a place for every letter. Lines break at spaces, and wherever the text says so; a word that is too long
/// for the width stands out. Used again and again, it allocates nothing.
/// </summary>
sealed class TextSetting
{
    readonly List<SetLetter> letters = [];
    readonly List<SetLine> lines = [];
    readonly RichText marks = new();

    public List<SetLetter> Letters => letters;
    public List<SetLine> Lines => lines;

    public float Width { get; private set; }
    public float Height { get; private set; }

    /// <param name="width">Lines get no wider than this, if they have a space to break at.</param>
    /// <param name="spacing">From line to line, as a part of the font's own line height.</param>
    public void Set(string text, Font font, float size, FontStyle style, bool isRich, float spacing, float width)
    {
        letters.Clear();
        lines.Clear();
        marks.Reset();
        Width = Height = 0;
        var now = new TextStyle(size, style, null);
        float lineHeight = font.LineHeight / font.Size;
        float pen = 0, tallest = size;
        int lineStart = 0, word = 0;          // the first letter of the line, and of the word that may yet move to the next
        float wordStart = 0, wordGap = 0;     // where that word begins, and the space before it
        int at = 0;
        while (at < text.Length)
        {
            if (text[at] == '<' && isRich && marks.TryRead(text, ref at, ref now))
                continue;
            int code = text[at];
            if (char.IsHighSurrogate(text[at]) && at + 1 < text.Length && char.IsLowSurrogate(text[at + 1]))
                code = char.ConvertToUtf32(text[at], text[at + 1]);
            at += code > 0xFFFF ? 2 : 1;
            if (code == '\r')
            {
                if (at < text.Length && text[at] == '\n')
                    continue;
                code = '\n';
            }
            if (code == '\n')
            {
                EndLine(letters.Count, pen);
                (lineStart, word, pen, wordStart, wordGap) = (letters.Count, letters.Count, 0, 0, 0);
                tallest = now.Size;
                continue;
            }
            float advance = font.Advance(code, now.Size, now.Style);
            tallest = MathF.Max(tallest, now.Size);
            if (code == ' ')
            {
                pen += advance;
                (word, wordStart, wordGap) = (letters.Count, pen, advance);
                continue;
            }
            var glyph = font.GlyphOf(code, now.Style);
            if (glyph.IsVisible)
            {
                bool sitsOnLast = Font.IsMark(code) && letters.Count > lineStart;
                letters.Add(sitsOnLast ? OnLast(glyph, now) : new SetLetter(glyph, pen, 0, now.Size, (now.Style & FontStyle.Italic) != 0, now.Colour));
                if (sitsOnLast)
                    continue;
            }
            pen += advance;
            if (pen <= width + 0.01f || word == lineStart)
                continue;
            // Too wide: the word goes to the next line.
            EndLine(word, wordStart - wordGap);
            for (int i = word; i < letters.Count; i++)
                letters[i] = letters[i] with { X = letters[i].X - wordStart };
            pen -= wordStart;
            (lineStart, wordStart, wordGap) = (word, 0, 0);
            tallest = now.Size;
        }
        EndLine(letters.Count, pen);

        void EndLine(int end, float lineWidth)
        {
            float y = lines.Count == 0 ? 0 : lines[^1].Y + lineHeight * tallest * spacing;
            lines.Add(new SetLine(lineStart, end, lineWidth, y));
            Width = MathF.Max(Width, lineWidth);
            Height = y + lineHeight * tallest;
        }
    }

    /// <summary>Accents that are characters of their own sit in the middle of the letter before them, clear of it.</summary>
    SetLetter OnLast(Glyph mark, in TextStyle style)
    {
        const float Gap = 0.04f;
        var last = letters[^1];
        float x = last.X + ((last.Glyph.Min.X + last.Glyph.Max.X) * last.Size - (mark.Min.X + mark.Max.X) * style.Size) / 2;
        float rise = mark.Min.Y > 0.2f ? MathF.Max(0, last.Glyph.Max.Y + Gap - mark.Min.Y) : MathF.Min(0, last.Glyph.Min.Y - Gap - mark.Max.Y);
        return new SetLetter(mark, x, last.Y + rise * style.Size, style.Size, last.IsSlanted, style.Colour);
    }
}
