using System.Globalization;

namespace Utils.Localizations;

/// <summary>The game's texts by key, each with its English default.</summary>
public static class LocalizeString
{
    public static string GetLocalize(string key, string defaultString = "") => defaultString;

    /// <summary>Without a translation: the key itself, with blanks.</summary>
    public static string GetLocalizeOrReplaceKey(string key) => GetLocalize(key) is { Length: > 0 } text ? text : key.Replace('_', ' ');

    public static string GetStringFormat(string key, string defaultString, params string[] values) =>
        string.Format(CultureInfo.InvariantCulture, GetLocalize(key, defaultString), values);

    public static string GetRandomNotificationMessage()
    {
        ShareKeys.GetRandomNotificationMessage(out string key, out string text);
        return GetLocalize(key, text);
    }
}
