using Talvori.Initialization;
using Tumble.UI.Fonts;

namespace Talvori.Localization;

/// <summary>Every text in the player's language. A text that has no translation is its key.</summary>
[ServiceIdentifyingType]
[ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/localizationServiceType", DefaultType = "Talvori.Localization.LocalizationService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface ILocalizationService : IAsyncCoreService
{
    /// <summary>Null only if the configuration has no language.</summary>
    ILanguage? ActiveLanguage { get; }

    event Action<ILanguage>? LanguageChanged;

    /// <summary>Chooses a language for good. One that isn't offered is a programming error.</summary>
    void SetActiveLanguage(string languageName);
    void SetActiveLanguage(ILanguage? language);

    ILanguage? GetLanguage(string languageName);

    /// <summary>The service's own list: who changes its order changes it for all.</summary>
    List<ILanguage> GetAllLanguages();
    List<string> GetAllLanguageNames();

    string GetString(string key);
    string GetString(string key, string languageName);
    string GetString(string key, ILanguage? language);

    /// <summary>The text of a key, with these values in place of its placeholders.</summary>
    /// <exception cref="FormatException">It has a placeholder beyond the values.</exception>
    string GetStringFormat(string key, params string[] values);

    /// <summary>Finds the text of a key. False if there is no translation; the text then is the key.</summary>
    bool TryGetString(string key, out string stringValue);
    bool TryGetString(string key, string languageName, out string stringValue);
    bool TryGetString(string key, ILanguage? language, out string stringValue);
    bool TryGetStringFormat(string key, out string stringValue, params string[] values);

    /// <summary>All texts of a language; if none is named, of the active one.</summary>
    IReadOnlyList<string> GetAllStrings(ILanguage? language = null);

    /// <summary>Puts the letters in the order in which they stand on the screen, which differs for right-to-left languages.</summary>
    string ApplyBiDi(string text);

    /// <summary>Whether the font has every letter of the language's texts.</summary>
    bool FontSupportsLanguage(Font? font, ILanguage? language);

    /// <summary>The font itself if it has the letters of the active language, else the default font.</summary>
    Font ValidateFontForCurrentLanguage(Font sourceFont);

    void RegisterILanguageChangeObserver(ILanguageChangeObserver observer);
    void UnregisterILanguageChangeObserver(ILanguageChangeObserver observer);
}
