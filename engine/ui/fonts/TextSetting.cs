using Tumble.Maths;

namespace Tumble.UI.Fonts;

/// <summary>How a text is to be set. Lengths are parts of the font size, but for the size itself.</summary>
/// <param name="IsRich">Marks such as &lt;b&gt; are obeyed rather than shown.</param>
/// <param name="LineSpacing">From line to line, as a part of the font's own line height.</param>
/// <param name="WordSpace">What a space is wider than the font has it.</param>
readonly record struct TextForm(Font Font, float Size, FontStyle Style, bool IsRich = true, float LineSpacing = 1, float WordSpace = 0);

/// <summary>A letter in its place: from the start of its line, and above the line that letters stand on.</summary>
readonly record struct SetLetter(Glyph Glyph, float X, float Y, float Size, bool IsSlanted, Colour? Colour);

/// <summary>The numbers of its first letter and of the next line's, how wide it is, and how far it lies below the first line.</summary>
readonly record struct SetLine(int First, int End, float Width, float Y);

/// <summary>
/// A text broken into lines, with a place for every letter. Lines break at spaces, and wherever the text says so; a word that is too long
/// for the width stands out. Used again and again, it allocates nothing.
/// </summary>
sealed class TextSetting
{
    readonly List<SetLetter> letters = [];
    readonly List<SetLine> lines = [];
    readonly RichText marks = new();

    TextForm form;
    TextStyle style;
    float pen, tallest;

    // The line's first letter; the first letter of the word that may yet move to the next line, where it begins, and the space before it.
    int lineStart, word;
    float wordStart, wordGap;

    public List<SetLetter> Letters => letters;
    public List<SetLine> Lines => lines;

    public float Width { get; private set; }
    public float Height { get; private set; }

    /// <param name="width">Lines get no wider than this, if they have a space to break at.</param>
    public void Set(string text, in TextForm textForm, float width)
    {
        letters.Clear();
        lines.Clear();
        marks.Reset();
        Width = Height = 0;
        form = textForm;
        style = new TextStyle(form.Size, form.Style, null);
        BeginLine(0);
        for (int at = 0; at < text.Length;)
        {
            if (text[at] == '<' && form.IsRich && marks.TryRead(text, ref at, ref style))
                continue;
            int code = Read(text, ref at);
            if (code == '\n')
            {
                EndLine(letters.Count, pen);
                BeginLine(letters.Count);
            }
            else if (code == ' ')
                AddSpace();
            else
            {
                AddLetter(code);
                if (pen > width + 0.01f && word > lineStart)
                    MoveWordDown();
            }
        }
        EndLine(letters.Count, pen);
    }

    /// <summary>The next character; all kinds of line ends read as one.</summary>
    static int Read(string text, ref int at)
    {
        char c = text[at++];
        if (c == '\r')
        {
            if (at < text.Length && text[at] == '\n')
                at++;
            return '\n';
        }
        if (char.IsHighSurrogate(c) && at < text.Length && char.IsLowSurrogate(text[at]))
            return char.ConvertToUtf32(c, text[at++]);
        return c;
    }

    void BeginLine(int letter)
    {
        (lineStart, word) = (letter, letter);
        pen = wordStart = wordGap = 0;
        tallest = style.Size;
    }

    void EndLine(int end, float width)
    {
        float lineHeight = form.Font.LineHeight / form.Font.Size * tallest;
        float y = lines.Count == 0 ? 0 : lines[^1].Y + lineHeight * form.LineSpacing;
        lines.Add(new SetLine(lineStart, end, width, y));
        Width = MathF.Max(Width, width);
        Height = y + lineHeight;
    }

    void AddSpace()
    {
        wordGap = form.Font.Advance(' ', style.Size, style.Style) + form.WordSpace * style.Size;
        pen += wordGap;
        (word, wordStart) = (letters.Count, pen);
    }

    void AddLetter(int code)
    {
        tallest = MathF.Max(tallest, style.Size);
        var glyph = form.Font.GlyphOf(code, style.Style);
        if (glyph.IsVisible)
            letters.Add(Font.IsMark(code) && letters.Count > lineStart ? OnLast(glyph)
                : new SetLetter(glyph, pen, 0, style.Size, (style.Style & FontStyle.Italic) != 0, style.Colour));
        pen += form.Font.Advance(code, style.Size, style.Style);
    }

    void MoveWordDown()
    {
        EndLine(word, wordStart - wordGap);
        for (int i = word; i < letters.Count; i++)
            letters[i] = letters[i] with { X = letters[i].X - wordStart };
        float begun = pen - wordStart;
        BeginLine(word);
        pen = begun;
    }

    /// <summary>Accents that are characters of their own sit in the middle of the letter before them, clear of it.</summary>
    SetLetter OnLast(Glyph mark)
    {
        const float Gap = 0.04f, Middle = 0.2f;
        var last = letters[^1];
        float x = last.X + ((last.Glyph.Min.X + last.Glyph.Max.X) * last.Size - (mark.Min.X + mark.Max.X) * style.Size) / 2;
        float rise = mark.Min.Y > Middle ? MathF.Max(0, last.Glyph.Max.Y + Gap - mark.Min.Y) : MathF.Min(0, last.Glyph.Min.Y - Gap - mark.Max.Y);
        return new SetLetter(mark, x, last.Y + rise * style.Size, style.Size, last.IsSlanted, style.Colour);
    }
}
