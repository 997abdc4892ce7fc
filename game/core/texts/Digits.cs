using System.Globalization;
using Talvori.Localization;

namespace Utils.Localizations;

/// <summary>Whole numbers as the player's language groups them: 14,258 in English, 14.258 in German.</summary>
public static class Digits
{
    static ILanguage? known;
    static NumberFormatInfo format = NumberFormatInfo.InvariantInfo;

    internal static void Reset() => (known, format) = (null, NumberFormatInfo.InvariantInfo);

    public static string Grouped(long value) => value.ToString("N0", Format);
    public static string Grouped(double value) => value.ToString("N0", Format);

    /// <summary>What one of these wrote. No decimals: in German a point stands between thousands.</summary>
    public static bool TryRead(string text, out long value) => long.TryParse(text, NumberStyles.AllowLeadingSign | NumberStyles.AllowThousands, Format, out value);

    static NumberFormatInfo Format
    {
        get
        {
            if (Core.Localization?.ActiveLanguage is { } language && language != known)
                format = FormatOf(known = language);
            return format;
        }
    }

    /// <summary>Only the separator is the language's own: our digits are the same everywhere, and the fonts have no narrow blank.</summary>
    static NumberFormatInfo FormatOf(ILanguage language)
    {
        const string NarrowBlank = "\u202F", Blank = "\u00A0", ArabicSeparator = "\u066C";
        string separator = language.CultureInfo.NumberFormat.NumberGroupSeparator;
        return new() { NumberGroupSeparator = separator switch { NarrowBlank => Blank, ArabicSeparator => ",", _ => separator } };
    }
}
