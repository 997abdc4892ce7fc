using System.Text.RegularExpressions;
using Talvori.Config;
using Talvori.Localization.Configuration;
using Talvori.UI;
using Talvori.Utility;
using Tumble.Content;
using Tumble.Objects;
using Tumble.UI.Fonts;

namespace Talvori.Localization;

/// <summary>Compares the translations of the build with the English texts.</summary>
public static partial class TranslationCheck
{
    internal const string Folder = "content/common/config/languages/";

    [GeneratedRegex(@"(?<!\{)\{\d+\}")]
    private static partial Regex Placeholder { get; }

    /// <summary>A line for each text that is missing, unknown, without a letter in the font, or has other placeholders than the English one.</summary>
    public static IEnumerable<string> Run()
    {
        var config = ConfigTools.LoadConfigFromFile();
        var tables = config.GetPropertyTree("localization/languageTranslationsCollection") ?? new PropertyTree();
        var english = tables.PropertyTrees.GetValueOrDefault("english") ?? new PropertyTree();
        foreach (var language in config.GetDeserializedPropertyTree<LocalizationConfigNode>(LocalizationConfigNode.ConfigKey).languages)
        {
            string name = language.name.ToLowerInvariant();
            if (!tables.PropertyTrees.TryGetValue(name, out var table))
            {
                yield return $"{Folder}{name}.json is missing";
                continue;
            }
            foreach (var (key, text) in english.Properties)
                if (!table.Properties.TryGetValue(key, out var translated))
                    yield return $"{Folder}{name}.json lacks \"{key}\"";
                else if (!PlaceholdersOf(translated.Value).SetEquals(PlaceholdersOf(text.Value)))
                    yield return $"{Folder}{name}.json: \"{key}\" has other placeholders than \"{text.Value}\"";
            foreach (var (key, text) in table.Properties)
                if (!english.Properties.ContainsKey(key))
                    yield return $"{Folder}{name}.json has \"{key}\", which English lacks";
                else if (text.Value.FirstOrDefault(c => !char.IsSurrogate(c) && !FontUtility.FontHasCharacter(Font.Default, c)) is not '\0' and var missing)
                    yield return $"{Folder}{name}.json: \"{key}\" has a '{missing}', which the font lacks";
        }
    }

    static HashSet<string> PlaceholdersOf(string text) => [.. Placeholder.Matches(text).Select(match => match.Value)];
}

/// <summary>The keys that have an English text, for rules that look for others.</summary>
public sealed class KnownTexts
{
    readonly PropertyTree? english = ConfigTools.LoadConfigFromFile().GetPropertyTree("localization/languageTranslationsCollection/english");

    /// <summary>A line for each of these that has none.</summary>
    public IEnumerable<string> Missing(IEnumerable<string?> keys) =>
        from key in keys
        where !string.IsNullOrEmpty(key) && english?.Properties.ContainsKey(key) == false
        select $"there is no text for the key \"{key}\" in {TranslationCheck.Folder}english.json";
}

/// <summary>Every key that a scene gives to a text must have one.</summary>
sealed class KeysHaveTexts : IContentRule
{
    readonly KnownTexts texts = new();

    public IEnumerable<string> Ask(SceneObject o) => texts.Missing([o.Get<Label>()?.LocalizedStringKey, o.Get<LocalizedWorldText>()?.LocalizedStringKey]);
}
