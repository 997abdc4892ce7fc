namespace Talvori.Localization;

/// <summary>A text that is looked up by its key, or stands as it is.</summary>
public class LocalizedEntry
{
    public bool isValueLocalizedStringKey = true;
    public string localizedStringKey = "";
    public string rawString = "";

    public LocalizedEntry() { }

    /// <param name="isKey">False for a text that stands as it is.</param>
    public LocalizedEntry(string text, bool isKey = true)
    {
        isValueLocalizedStringKey = isKey;
        (isKey ? ref localizedStringKey : ref rawString) = text;
    }

    /// <summary>The key itself while there is no translation.</summary>
    public string Value => !isValueLocalizedStringKey ? rawString : Core.Localization?.GetString(localizedStringKey) ?? localizedStringKey;
}
