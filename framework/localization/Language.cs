using System.Globalization;

namespace Talvori.Localization;

/// <summary>A language as the configuration lists it.</summary>
public sealed class Language : ILanguage
{
    /// <summary>The English name; its translations stand under this name in lower case.</summary>
    public string name = "";

    /// <summary>False takes the language off the list that players see.</summary>
    public bool isSupported = true;

    /// <summary>The name in the language itself.</summary>
    public string translatedName = "";

    public bool rightToLeft;

    /// <summary>The language and country, such as "de-DE"; without it, what the language's name says.</summary>
    public string cultureInfoName = "";

    static readonly Dictionary<string, string> cultures = new()
    {
        ["English"] = "en-US", ["Arabic"] = "ar-SA", ["ChineseSimplified"] = "zh-CN", ["ChineseTraditional"] = "zh-HK", ["Danish"] = "da-DK",
        ["Dutch"] = "nl-NL", ["Finnish"] = "fi-FI", ["French"] = "fr-FR", ["German"] = "de-DE", ["Hebrew"] = "he-IL", ["Hindi"] = "hi-IN",
        ["Indonesian"] = "id-ID", ["Italian"] = "it-IT", ["Japanese"] = "ja-JP", ["Korean"] = "ko-KR", ["Malay"] = "ms-MY", ["Norwegian"] = "nb-NO",
        ["Polish"] = "pl-PL", ["Portuguese"] = "pt-PT", ["Russian"] = "ru-RU", ["Spanish"] = "es-ES", ["Swedish"] = "sv-SE", ["Thai"] = "th-TH",
        ["Turkish"] = "tr-TR", ["Vietnamese"] = "vi-VN",
    };

    public string Name => name;
    public string TranslatedName => translatedName;
    public bool RightToLeft => rightToLeft;
    public CultureInfo CultureInfo => field ??= FindCulture();

    /// <summary>The name of the language of a culture; null for one that the table doesn't know.</summary>
    public static string? NameOf(CultureInfo culture)
    {
        string code = culture.TwoLetterISOLanguageName is "no" or "nn" ? "nb" : culture.TwoLetterISOLanguageName;   // all of Norway
        if (code == "zh")
            return culture.Name.Contains("Hant") || culture.Name.EndsWith("TW") || culture.Name.EndsWith("HK") ? "ChineseTraditional" : "ChineseSimplified";
        return cultures.FirstOrDefault(entry => entry.Value.StartsWith(code + '-', StringComparison.Ordinal)).Key;
    }

    CultureInfo FindCulture()
    {
        try
        {
            string? culture = cultureInfoName.Length > 0 ? cultureInfoName : cultures.GetValueOrDefault(name);
            return culture is null ? CultureInfo.InvariantCulture : CultureInfo.GetCultureInfo(culture);
        }
        catch (CultureNotFoundException)
        {
            return CultureInfo.InvariantCulture;
        }
    }
}
