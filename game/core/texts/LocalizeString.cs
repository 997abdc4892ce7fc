using System.Globalization;
using Talvori;
using Talvori.Utility;

namespace Utils.Localizations;

/// <summary>The game's texts by key, each with its English default while there is no translation.</summary>
public static class LocalizeString
{
    public static string GetLocalize(string key, string defaultString = "") =>
        Core.IsInitialized && Core.Localization?.GetString(key) is { Length: > 0 } text && text != key ? text : defaultString;

    /// <summary>Without a translation: the key itself, with blanks.</summary>
    public static string GetLocalizeOrReplaceKey(string key) => GetLocalize(key) is { Length: > 0 } text ? text : key.Replace('_', ' ');

    /// <summary>What stands behind a number in a plain text: only labels join Arabic letters and put them in order by themselves.</summary>
    public static string Unit(string key, string defaultString)
    {
        string unit = GetLocalize(key, defaultString);
        return TextUtility.IsAnyCharacterRightToLeft(unit) ? Core.Localization!.ApplyBiDi(unit) : unit;
    }

    /// <summary>In capitals, as the player's language writes them.</summary>
    public static string Upper(string text) => TextUtility.ToCase(text, TextCaseFormat.UpperCase, Core.Localization?.ActiveLanguage?.CultureInfo ?? CultureInfo.InvariantCulture);

    public static string GetStringFormat(string key, string defaultString, params string[] values)
    {
        string format = GetLocalize(key, defaultString);
        try
        {
            return string.Format(CultureInfo.InvariantCulture, format, values);
        }
        catch (FormatException) when (format != defaultString)
        {
            Log.ErrorFormat("The translation of \"{0}\" has to do with {1} values, but is: {2}", key, values.Length, format);
            return string.Format(CultureInfo.InvariantCulture, defaultString, values);
        }
    }

    public static string GetRandomNotificationMessage()
    {
        ShareKeys.GetRandomNotificationMessage(out string key, out string text);
        return GetLocalize(key, text);
    }
}
