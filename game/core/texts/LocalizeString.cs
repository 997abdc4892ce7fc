using System.Globalization;
using Talvori;

namespace Utils.Localizations;

/// <summary>The game's texts by key. The English default serves until the language is there, and for keys that lack a translation.</summary>
public static class LocalizeString
{
    public static string GetLocalize(string key, string defaultString = "") =>
        Usable(Core.IsInitialized ? Core.Localization?.GetString(key) : null, key) ?? defaultString;

    /// <summary>Without a translation: the key itself, with blanks.</summary>
    public static string GetLocalizeOrReplaceKey(string key) => GetLocalize(key) is { Length: > 0 } text ? text : key.Replace('_', ' ');

    public static string GetStringFormat(string key, string defaultString, params string[] values)
    {
        if (Core.IsInitialized && Core.Localization is { } localization)
        {
            try
            {
                if (Usable(localization.GetStringFormat(key, values), key) is { } text)
                    return text;
            }
            catch (FormatException e)
            {
                EngineLog.Error($"The translation of \"{key}\" has a place for more than {values.Length} values: {e.Message}");
            }
        }
        return string.Format(CultureInfo.InvariantCulture, defaultString, values);
    }

    static string? Usable(string? text, string key) => string.IsNullOrEmpty(text) || text == key ? null : text;
}
