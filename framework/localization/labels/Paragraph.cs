namespace Talvori.Localization.Internal;

/// <summary>A word as it is written, with its width as it is shown.</summary>
/// <param name="AppendSpace">Whether a space belongs behind it; some scripts have none.</param>
sealed record Word(string Text, float Advance, bool AppendSpace)
{
    /// <summary>Stands where a line ends.</summary>
    public static readonly Word NewLine = new("", 0, false);

    public bool IsWhitespace => string.IsNullOrWhiteSpace(Text);
}

/// <summary>Words and line ends. Widths are in units of the font.</summary>
sealed class Paragraph
{
    public readonly List<Word> words = [];
    public int lines;
    public float longestLine, longestWord;

    float pen, gap;

    public void Clear()
    {
        words.Clear();
        lines = 1;
        longestLine = longestWord = pen = gap = 0;
    }

    /// <summary>Puts a word at the end of the last line; one that would reach further than the limit begins a new line.</summary>
    public void Add(Word word, float spaceWidth, float limit = float.PositiveInfinity)
    {
        if (pen > 0 && pen + gap + word.Advance > limit)
            EndLine();
        words.Add(word);
        pen += gap + word.Advance;
        gap = word.AppendSpace ? spaceWidth : 0;
        longestLine = Math.Max(longestLine, pen);
        longestWord = Math.Max(longestWord, word.Advance);
    }

    public void EndLine()
    {
        words.Add(Word.NewLine);
        lines++;
        pen = gap = 0;
    }
}
