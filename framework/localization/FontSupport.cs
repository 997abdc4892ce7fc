/*
 * Decides whether a font can draw a language's texts by scanning them character by character until
 * one is lacking. Supports keeps the answer under the font and the language's name and calls for
 * the texts only when it has none yet, so a later change to the texts doesn't alter an answer
 * already given.
 */
using Talvori.Utility;
using Tumble.UI.Fonts;

namespace Talvori.Localization;

/// <summary>Finds out, once for each font and language, whether all texts can be shown.</summary>
sealed class FontSupport
{
    readonly Dictionary<(Font, string), bool> known = [];

    public bool Supports(Font font, ILanguage language, Func<IReadOnlyList<string>> texts)
    {
        if (!known.TryGetValue((font, language.Name), out bool isSupported))
            known[(font, language.Name)] = isSupported = texts().All(text => HasAllLetters(font, text));
        return isSupported;
    }

    /// <summary>What stands in a placeholder is never shown; a doubled brace is a brace.</summary>
    static bool HasAllLetters(Font font, string text)
    {
        bool isInPlaceholder = false;
        for (int i = 0; i < text.Length; i++)
        {
            char c = text[i];
            if (c is '{' or '}')
            {
                // In "{0}" each brace is single and flips the state, so the 0 goes unchecked; "{{"
                // leaves the state as it is, and one brace is looked up in the font.
                bool isDoubled = i + 1 < text.Length && text[i + 1] == c;
                if (isDoubled ? isInPlaceholder : isInPlaceholder == (c == '{'))
                    Log.WarningFormat("Incorrect curly brackets sequence in phrase '{0}'", text);
                if (!isDoubled)
                {
                    isInPlaceholder = c == '{';
                    continue;
                }
                i++;
            }
            if (isInPlaceholder || char.IsSurrogate(c) || FontUtility.FontHasCharacter(font, c))
                continue;
            Log.WarningFormat("Unsupported character '{0}' ({1}) in text \"{2}\"", c, (int)c, text);
            return false;
        }
        return true;
    }
}
