/*
 * Changes the letter case of labels and answers small questions about texts, keeping no state
 * between calls. ToCase picks one routine by the format, and
 * GetNonWrappedVisualStringFromBdiString hands its text straight on to it. The right-to-left check
 * walks a text character by character and asks RightToLeftRanges about each until one matches.
 */
using System.Globalization;
using System.Text;

namespace Talvori.Utility;

/// <summary>Letter case as labels want it, and small helpers for texts. Without a culture the current one counts.</summary>
public static class TextUtility
{
    public static string ToCase(string text, TextCaseFormat format, CultureInfo? culture = null) => format switch
    {
        TextCaseFormat.Raw => text,
        TextCaseFormat.UpperCase => text.ToUpper(culture ?? CultureInfo.CurrentCulture),
        TextCaseFormat.LowerCase => text.ToLower(culture ?? CultureInfo.CurrentCulture),
        TextCaseFormat.SentenceCase => ToSentenceCase(text, culture: culture),
        TextCaseFormat.TitleCase => ToTitleCase(text, culture),
        _ => throw new ArgumentOutOfRangeException(nameof(format), "Unsupported TextCaseFormat"),
    };

    /// <summary>The first letter of each sentence upper case, all others lower case.</summary>
    public static string ToSentenceCase(string text, string delimiter = ".", CultureInfo? culture = null)
    {
        // Null comes back as null and blank text as an empty string.
        if (string.IsNullOrWhiteSpace(text))
            return text?.Trim()!;
        text = text.Trim();
        culture ??= CultureInfo.CurrentCulture;
        // A closing delimiter makes Split return an empty last piece. It isn't counted, yet each
        // counted piece then gets its delimiter back: "hELLO. wORLD." splits into three pieces,
        // two count, and the result is "Hello. World.".
        bool endsClosed = text.EndsWith(delimiter, StringComparison.Ordinal);
        string[] sentences = text.Split(delimiter);
        int count = endsClosed ? sentences.Length - 1 : sentences.Length;

        var result = new StringBuilder(text.Length);
        for (int i = 0; i < count; i++)
        {
            string sentence = sentences[i];
            string letters = sentence.TrimStart();
            // Spaces before a sentence are kept. Only its first character is raised, and a digit
            // stays as it is: "3.5 KG" becomes "3.5 kg". An empty piece, as between the dots of
            // "...", adds just its delimiter.
            if (letters.Length > 0)
                result.Append(sentence, 0, sentence.Length - letters.Length).Append(char.ToUpper(letters[0], culture)).Append(letters[1..].ToLower(culture));
            if (endsClosed || i < count - 1)
                result.Append(delimiter);
        }
        return result.ToString();
    }

    /// <summary>
    /// Lowering comes first because TextInfo.ToTitleCase leaves words wholly in capitals alone:
    /// "NEW GAME" would stay, while "new game" becomes "New Game".
    /// </summary>
    public static string ToTitleCase(string text, CultureInfo? culture = null) =>
        CultureInfo.CurrentCulture.TextInfo.ToTitleCase(text.ToLower(culture ?? CultureInfo.CurrentCulture));

    public static string GetNonWrappedVisualStringFromBdiString(string text, bool rightToLeft, TextCaseFormat format, CultureInfo? culture = null) =>
        ToCase(text, format, culture);

    /// <summary>Whether the character at a position belongs to a script that runs from right to left.</summary>
    /// <exception cref="ArgumentException">Half a surrogate pair stands there.</exception>
    public static bool IsCharacterRAndAlCat(string text, int position) =>
        !string.IsNullOrEmpty(text) && RightToLeftRanges.Contain(char.ConvertToUtf32(text, position));

    public static bool IsAnyCharacterRightToLeft(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return false;
        try
        {
            // A surrogate pair is one character in two chars, so a high half moves on by two;
            // landing on the low half would make ConvertToUtf32 throw.
            for (int i = 0; i < text.Length; i += char.IsHighSurrogate(text[i]) ? 2 : 1)
                if (IsCharacterRAndAlCat(text, i))
                    return true;
        }
        catch (ArgumentException e)
        {
            // An unpaired surrogate may not print legibly, so the message also lists the UTF-16
            // units in hex, "A" as 41.
            string codes = string.Join(' ', text.Select(c => ((int)c).ToString("X", CultureInfo.InvariantCulture)));
            Exceptions.Throw(new ArgumentException(
                $"Exception in Right-To-Left text validation.\nOriginal string:\n{text}\nHex string dump:\n{codes}\nInner exception:\n{e.Message}"));
        }
        return false;
    }

    public static string RemoveWhitespaces(string text) => string.Concat(text.Where(c => !char.IsWhiteSpace(c)));

    public static string Truncate(string text, int maximumCharacters) => text.Length <= maximumCharacters ? text : text[..maximumCharacters];
}
