using System.Text;
using Talvori.Utility;

namespace Talvori.Localization.Direction;

/// <summary>Turns a text as it is written and read into one as its letters stand on the screen, from left to right.</summary>
static class VisualOrder
{
    const char RightToLeftMark = '\u200F';

    /// <summary>A text that begins with a right-to-left letter is laid out from the right, line by line.</summary>
    public static string Of(string text)
    {
        if (string.IsNullOrEmpty(text))
            return text;
        if (char.IsSurrogatePair(text, 0) || !char.IsSurrogate(text[0]) ? TextUtility.IsCharacterRAndAlCat(text, 0) : false)
            text = RightToLeftMark + text;
        var visual = new StringBuilder(text.Length);
        int start = 0;
        while (start < text.Length)
        {
            int end = text.AsSpan(start).IndexOfAny('\n', '\r', '\u2029');
            end = end < 0 ? text.Length : start + end;
            Append(text.AsSpan(start, end - start), visual);
            if (end < text.Length)
                visual.Append(text[end]);
            start = end + 1;
        }
        return visual.ToString();
    }

    static void Append(ReadOnlySpan<char> line, StringBuilder to)
    {
        var codes = new List<int>(line.Length);
        foreach (var rune in line.EnumerateRunes())
            codes.Add(rune.Value);
        int[] letters = [.. ArabicJoining.Join([.. codes])];
        byte[] levels = BidiLevels.Of(letters, out _);
        for (int i = 0; i < letters.Length; i++)
            if (levels[i] % 2 == 1)
                letters[i] = Brackets.Mirror(letters[i]);
        Reverse(letters, levels);
        foreach (int letter in letters)
            to.Append(new Rune(letter));
    }

    /// <summary>Turns round every stretch of a level or above, from the highest level down to the lowest odd one.</summary>
    static void Reverse(int[] letters, byte[] levels)
    {
        int highest = levels.Length == 0 ? 0 : levels.Max();
        for (int level = highest; level > 0; level--)
            for (int i = 0; i < levels.Length; i++)
            {
                int start = i;
                while (i < levels.Length && levels[i] >= level)
                    i++;
                if (i - start < 2)
                    continue;
                Array.Reverse(letters, start, i - start);
                Array.Reverse(levels, start, i - start);
            }
        PutMarksBehindLetters(letters, levels);
    }

    /// <summary>In a stretch that was turned round, accents and vowel points stand before their letters: they belong behind them.</summary>
    static void PutMarksBehindLetters(int[] letters, byte[] levels)
    {
        for (int i = 0; i < letters.Length; i++)
        {
            int start = i;
            while (i < letters.Length && levels[i] % 2 == 1 && BidiClasses.Of(letters[i]) == BidiClass.Mark)
                i++;
            if (i > start && i < letters.Length)
                Array.Reverse(letters, start, i - start + 1);
        }
    }
}
