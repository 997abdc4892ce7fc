/*
 * Keeps the active language, gives out texts in it and tells observers when it changes. Initialize
 * loads the configuration, settles on a starting language and passes it to SetActiveLanguage, the
 * one place where the active language is set. Text lookups go on to
 * LocalizationConfigNodeController, and font questions to FontSupport. The set of observers is
 * touched only under its lock, while their callbacks run outside it.
 */
using Talvori.Data;
using Talvori.Localization.Configuration;
using Talvori.Localization.Direction;
using Talvori.Logging;
using Talvori.Metadata;
using Talvori.Utility;
using Tumble.Objects;
using Tumble.UI;
using Tumble.UI.Fonts;

namespace Talvori.Localization;

/// <summary>
/// FindProperty reads the saved language through IDataService, so that service has to be
/// initialized before this one.
/// </summary>
[RequiredServices]
[InitializeAfterServices(typeof(ILoggerConfiguratorService), typeof(IDataService))]
[FormerlyKnownAs("Talvori.Localization.Locale")]
[FormerlyKnownAs("Talvori.Localization.LocaleService")]
public sealed class LocalizationService : AsyncCoreService, ILocalizationService
{
    const string LanguageNotDefined = "Language to set is null, or the used language identifier is incorrect and the language is not defined in Config";

    readonly LocalizationConfigNodeController localizationConfigNodeController = new();
    readonly FontSupport fontSupport = new();
    readonly HashSet<ILanguageChangeObserver> languageChangeObservers = [];
    readonly Lock observersLock = new();
    LocalizationConfigNode configNode = new();
    /// <summary>
    /// An empty stand-by until Initialize puts the property from FindProperty here; from then on,
    /// writing its Value records the choice.
    /// </summary>
    SmartProperty<string> activeLanguageProperty = new("");

    public event Action<ILanguage>? LanguageChanged;

    /// <summary>
    /// Null until Initialize has chosen a language, and it stays null if the configuration offers
    /// none. Lookups then yield the key.
    /// </summary>
    public ILanguage? ActiveLanguage { get; private set; }

    protected override void Initialize(Action<bool> finished)
    {
        configNode = Core.Config.GetDeserializedPropertyTree<LocalizationConfigNode>(LocalizationConfigNode.ConfigKey);
        localizationConfigNodeController.Load(Core.Config, useUnsupportedLanguages: false);
        // EnsureKnownLanguage takes the first language as its last resort, which needs a list that
        // isn't empty. Without languages the service still reports success.
        if (GetAllLanguages().Count > 0)
        {
            activeLanguageProperty = FindProperty(InitialLanguage());
            // Has to run before the lookup below, so that a saved name that is no longer offered
            // leads to a fallback and not to the error.
            EnsureKnownLanguage();
            Log.InfoFormat("Starting localization with language identifier '{0}'.", activeLanguageProperty.Value);
            if (GetLanguage(activeLanguageProperty.Value) is { } language)
                SetActiveLanguage(language);
            else
                Log.Error(LanguageNotDefined);
        }
        finished(true);
    }

    protected override void Deinitialize(Action finished)
    {
        // Unregistering removes from the set, so the loop goes over a copy.
        foreach (var observer in Observers())
            Events.Raise(UnregisterILanguageChangeObserver, observer);
        finished();
    }

    /// <summary>
    /// An unknown name becomes null here and ends as the other overload's ArgumentNullException.
    /// </summary>
    public void SetActiveLanguage(string languageName) => SetActiveLanguage(GetLanguage(languageName));

    public void SetActiveLanguage(ILanguage? language)
    {
        if (language is null)
        {
            Exceptions.Throw(new ArgumentNullException(nameof(language), LanguageNotDefined));
            return;
        }
        if (language == ActiveLanguage)
            return;
        // Language doesn't redefine equality, so this compares references: another Language object
        // with the same name is refused.
        if (!GetAllLanguages().Contains(language))
        {
            Log.ErrorFormat("Attempting to set language '{0}' but it is not defined in Config", language.Name);
            return;
        }
        // Set before anyone is told, so that observers who call GetString in their callback
        // already get the new language.
        ActiveLanguage = language;
        activeLanguageProperty.Value = language.Name;
        Canvas.RightToLeft = language.RightToLeft;
        foreach (var observer in Observers())
            Events.Raise(observer.OnLanguageChanged, language);
        if (language == ActiveLanguage)   // else one of them chose another, and all have heard of that
            Events.Raise(LanguageChanged, language);
    }

    public ILanguage? GetLanguage(string languageName) => localizationConfigNodeController.GetLanguage(languageName);
    public List<ILanguage> GetAllLanguages() => localizationConfigNodeController.GetAllLanguages();
    public List<string> GetAllLanguageNames() => [.. GetAllLanguages().Select(language => language.Name)];

    public string GetString(string key) => GetString(key, ActiveLanguage);
    public string GetString(string key, string languageName) => GetString(key, GetLanguage(languageName));

    /// <summary>
    /// The result can be dropped because the text is filled in either way, with the key if nothing
    /// was found.
    /// </summary>
    public string GetString(string key, ILanguage? language)
    {
        TryGetString(key, language, out string text);
        return text;
    }

    public string GetStringFormat(string key, params string[] values)
    {
        TryGetStringFormat(key, out string text, values);
        return text;
    }

    public bool TryGetString(string key, out string stringValue) => TryGetString(key, ActiveLanguage, out stringValue);
    public bool TryGetString(string key, string languageName, out string stringValue) => TryGetString(key, GetLanguage(languageName), out stringValue);

    public bool TryGetString(string key, ILanguage? language, out string stringValue) =>
        localizationConfigNodeController.TryGetString(key, language, out stringValue);

    public bool TryGetStringFormat(string key, out string stringValue, params string[] values) =>
        localizationConfigNodeController.TryGetStringFormat(key, ActiveLanguage, out stringValue, values);

    /// <summary>
    /// Null means the active language here, whereas in GetString it means that no language was
    /// found.
    /// </summary>
    public IReadOnlyList<string> GetAllStrings(ILanguage? language = null) => localizationConfigNodeController.GetAllStrings(language ?? ActiveLanguage);

    public string ApplyBiDi(string text) => VisualOrder.Of(text);

    public bool FontSupportsLanguage(Font? font, ILanguage? language)
    {
        if (language is null || font is null)
        {
            Exceptions.Throw(language is null
                ? new ArgumentException("Language cannot be null", nameof(language))
                : new ArgumentException("Font to validate cannot be null", nameof(font)));
            return false;
        }
        // The configured exclusions come first and spare the scan of the texts. The texts are
        // passed as a function because FontSupport needs them only the first time it is asked
        // about a font and language.
        return !configNode.fontsConfiguration.Exists(f => f.fontName == font.Name && f.unsupportedLanguages.Contains(language.Name))
            && fontSupport.Supports(font, language, () => GetAllStrings(language));
    }

    /// <summary>
    /// Needs an active language, since FontSupportsLanguage treats null as an argument error.
    /// </summary>
    public Font ValidateFontForCurrentLanguage(Font sourceFont) =>
        FontSupportsLanguage(sourceFont, ActiveLanguage) ? sourceFont : FontUtility.DefaultFont;

    /// <summary>
    /// Registering twice keeps a single entry, but the observer's callback runs each time.
    /// </summary>
    public void RegisterILanguageChangeObserver(ILanguageChangeObserver observer)
    {
        lock (observersLock)
            languageChangeObservers.Add(observer);
        observer.OnRegisteredToLanguageChanges();
    }

    public void UnregisterILanguageChangeObserver(ILanguageChangeObserver observer)
    {
        // Removing an observer that isn't registered changes nothing; its callback runs all the
        // same.
        lock (observersLock)
            languageChangeObservers.Remove(observer);
        observer.OnUnregisteredFromLanguageChanges();
    }

    /// <summary>The observers at this moment: who is told may register others, or leave.</summary>
    ILanguageChangeObserver[] Observers()
    {
        lock (observersLock)
            return [.. languageChangeObservers];
    }

    /// <summary>The player's system's, unless the configuration knows better.</summary>
    string InitialLanguage()
    {
        // A system set to "fr-CA" gives "French", even if the game doesn't offer it;
        // EnsureKnownLanguage deals with that later. NameOf returns null for a language outside
        // its table, which leads to the default.
        string language = (configNode.forceDefaultLanguage ? null : Language.NameOf(SystemLocaleProvider.CultureInfo)) ?? configNode.defaultLanguage;
        Log.InfoFormat("Resolved initial language identifier: '{0}'.", language);
        return language;
    }

    /// <summary>A language that was chosen once counts more than the initial one, unless that is being tried.</summary>
    static SmartProperty<string> FindProperty(string initialLanguage)
    {
        // The saved value needs a data service with a default container. In a run that tries out a
        // locale it is passed over, and a fresh property takes the choice instead.
        var property = !SystemLocaleProvider.IsForThisRun && Core.GetService<IDataService>() is { DefaultLocalContainerKey: { } container } data
            ? data.GetProperty("localeLang", initialLanguage, container) ?? new SmartProperty<string>(initialLanguage)
            : new SmartProperty<string>(initialLanguage);
        Log.InfoFormat("Language identifier after save: '{0}'.", property.Value);
        return property;
    }

    void EnsureKnownLanguage()
    {
        // A system may well speak a language that the game lacks: no error, so GetLanguage isn't asked.
        if (GetAllLanguages().Exists(language => string.Equals(language.Name, activeLanguageProperty.Value, StringComparison.OrdinalIgnoreCase)))
            return;
        // Tries the configured default, then a name containing "english", then the first in the
        // list, which exists because Initialize has checked the count.
        var fallback = GetLanguage(configNode.defaultLanguage)
            ?? GetAllLanguages().Find(language => language.Name.Contains("english", StringComparison.OrdinalIgnoreCase))
            ?? GetAllLanguages()[0];
        // Where the property is the saved one, this replaces the player's unusable choice as well.
        activeLanguageProperty.Value = fallback.Name;
        Log.InfoFormat("Language identifier after fallback: '{0}'.", fallback.Name);
    }
}
