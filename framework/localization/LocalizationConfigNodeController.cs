/*
 * Looks up languages and their translated texts in the loaded configuration. Load has to come
 * first: until then there is no language to offer and every lookup fails. Texts are read straight
 * from the property tree, through TableOf and TryFind, while the languages come from the
 * deserialized node. TryFind decides what stands in for a text that can't be found, so both public
 * lookups fall back alike.
 */
namespace Talvori.Localization.Configuration;

/// <summary>Finds languages and translations in the configuration.</summary>
public sealed class LocalizationConfigNodeController
{
    LocalizationConfigNode? configNode;
    PropertyTree? localizationPropertyTree;
    List<ILanguage> languagesCache = [];

    /// <param name="useUnsupportedLanguages">Offers those too that the configuration holds back.</param>
    public void Load(Config.Config? coreConfig, bool useUnsupportedLanguages)
    {
        // Without a configuration whatever was loaded before stays as it is.
        if (coreConfig is null)
            return;
        localizationPropertyTree = coreConfig.PropertyTrees.GetValueOrDefault(LocalizationConfigNode.ConfigKey)?
            .PropertyTrees.GetValueOrDefault("languageTranslationsCollection");
        configNode = coreConfig.GetDeserializedPropertyTree<LocalizationConfigNode>(LocalizationConfigNode.ConfigKey);
        // The list is new but holds the node's own Language objects, so one that GetLanguage
        // returns can be found in it by reference.
        languagesCache = [.. configNode.languages.Where(language => useUnsupportedLanguages || language.isSupported)];
    }

    /// <summary>The list itself: who changes its order changes it for all.</summary>
    public List<ILanguage> GetAllLanguages() => languagesCache;

    /// <summary>By name, whatever its letter case; null if it isn't offered.</summary>
    public ILanguage? GetLanguage(string? languageName)
    {
        var language = configNode?.languages.Find(l => string.Equals(l.name, languageName, StringComparison.OrdinalIgnoreCase));
        if (language is { isSupported: true })
            return language;
        if (language is not null)
            Log.WarningFormat("Language `{0}` is in config, but is unsupported.", language.name);
        else
            Log.ErrorFormat("There's no language with identifier: '{0}' in the Localization Config Node.", languageName);
        return null;
    }

    /// <summary>Without a translation the text is the key.</summary>
    public bool TryGetString(string? key, ILanguage? language, out string stringValue) => TryFind(key, language, nameof(TryGetString), out stringValue);

    /// <exception cref="FormatException">The translation has a placeholder beyond the values.</exception>
    public bool TryGetStringFormat(string? key, ILanguage? language, out string stringValue, params string[] values)
    {
        bool isFound = TryFind(key, language, nameof(TryGetStringFormat), out stringValue);
        // Only a real translation is formatted. A key that stands in for one is left alone, so
        // braces in it can't raise a FormatException.
        if (isFound)
            stringValue = string.Format(stringValue, values);
        return isFound;
    }

    public IReadOnlyList<string> GetAllStrings(ILanguage? language) =>
        language is null ? [] : [.. TableOf(language)?.Properties.Values.Select(text => text.Value) ?? []];

    /// <summary>
    /// The key is checked before the language. With debug info on, a missing "play" in German gives
    /// "key not found in lang German / play"; with it off, just "play".
    /// </summary>
    bool TryFind(string? key, ILanguage? language, string operation, out string text)
    {
        bool explains = configNode?.returnDebugInfoInLocalizedStrings ?? false;
        if (string.IsNullOrEmpty(key))
        {
            text = explains ? "key is empty" : "";
            return false;
        }
        if (language is null)
        {
            Log.WarningFormat("Language passed to '{0}' is null.", operation);
            text = explains ? $"language is null / {key}" : key;
            return false;
        }
        if (TableOf(language)?.GetProperty(key) is { Value: not "null" } found)   // null is how a patch takes a text away
        {
            text = found.Value;
            return true;
        }
        Log.WarningFormat("Key '{0}' not found in localization data for '{1}'", key, language.Name);
        text = explains ? $"key not found in lang {language.Name} / {key}" : key;
        return false;
    }

    PropertyTree? TableOf(ILanguage language) => localizationPropertyTree?.PropertyTrees.GetValueOrDefault(language.Name.ToLowerInvariant());
}
