using Tumble.UI.Fonts;

namespace Talvori.Utility;

/// <summary>Finds out whether a font can show a text.</summary>
public static class FontUtility
{
    static Font? defaultFont;

    public static Font DefaultFont
    {
        get => defaultFont ??= Font.Default;
        set => defaultFont = value;
    }

    /// <summary>White space, and the apostrophe that translations use, never count as missing.</summary>
    public static bool FontHasCharacter(Font font, char character) =>
        character is '\t' or '\n' or '\r' or '\u007F' or '\u00A0' or '\u2019' || font.HasCharacter(character);

    /// <summary>The font itself if it has all characters, else the default font.</summary>
    public static Font ValidateText(Font font, string text)
    {
        foreach (char c in text)
        {
            if (char.IsSurrogate(c) || FontHasCharacter(font, c))
                continue;
            Log.WarningFormat("Unsupported character {0} ({1}) in text \"{2}\"", c, (int)c, text);
            return DefaultFont;
        }
        return font;
    }
}
