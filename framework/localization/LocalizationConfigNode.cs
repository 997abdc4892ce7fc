using Talvori.Config;

namespace Talvori.Localization.Configuration;

/// <summary>Which languages there are, and which one the game starts in. The translations stand beside, each language in a file of its own.</summary>
public sealed class LocalizationConfigNode : ConfigNode
{
    public const string ConfigKey = "localization";

    /// <summary>The game starts in <see cref="defaultLanguage"/> whatever the player's system speaks; what he chooses still counts.</summary>
    public bool forceDefaultLanguage;

    public string defaultLanguage = "English";

    /// <summary>A text that is missing says so, in place of its key.</summary>
    public bool returnDebugInfoInLocalizedStrings;

    /// <summary>In the order in which they are offered.</summary>
    public List<Language> languages = [new() { name = "English", translatedName = "English", cultureInfoName = "en-US" }];

    public List<FontConfiguration> fontsConfiguration = [new() { fontName = "Arial", lineHeightOffset = 0.94873f }];

    public override string Key => ConfigKey;

    /// <summary>The languages are read once, as the service starts.</summary>
    public override bool WantsExternalUpdates => false;

    /// <summary>Takes out languages without a name: nobody could choose them.</summary>
    public override void OnDeserialization(object? sender) => languages.RemoveAll(language => language.name.Length == 0);
}

public sealed class FontConfiguration
{
    public string fontName = "";

    /// <summary>Added to the font's line height where labels are measured.</summary>
    public float lineHeightOffset = 1;

    /// <summary>Languages that the font is never used for, although it may have their letters.</summary>
    public List<string> unsupportedLanguages = [];
}
