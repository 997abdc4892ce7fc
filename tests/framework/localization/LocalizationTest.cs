/*
 * Prepares the content folder and the configuration for the localization tests. The constructor
 * links the game's fonts into the content folder and then ships the texts, so both are there
 * before a test's body runs; a test may call Configure again with other languages around the same
 * dictionaries.
 */
using Talvori.Localization;
using Tumble.Storage;

namespace Talvori.Tests.Localization;

/// <summary>Starts the framework with a few texts in three languages, and the game's fonts.</summary>
public abstract class LocalizationTest : FrameworkTest
{
    protected const string ThreeLanguages = """
        "languages":[{"name":"English","translatedName":"English"},{"name":"German","translatedName":"Deutsch"},
            {"name":"Arabic","translatedName":"العربية","rightToLeft":true},{"name":"Polish","isSupported":false}]
        """;

    protected LocalizationTest()
    {
        // Climbs from the test binaries until a folder holds the fonts; above the root the path
        // becomes null and Path.Combine throws, so the search ends.
        string at = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(at, "content/common/fonts")))
            at = Path.GetDirectoryName(at)!;
        Directory.CreateDirectory(Path.Combine(Folders.Content, "common"));
        Directory.CreateSymbolicLink(Path.Combine(Folders.Content, "common/fonts"), Path.Combine(at, "content/common/fonts"));
        Configure(ThreeLanguages);
    }

    protected static ILocalizationService Service => Core.Localization!;

    /// <summary>
    /// SETTINGS is replaced by bare properties without outer braces, because they land inside the
    /// "localization" object.
    /// </summary>
    protected static void Configure(string localization) => ShipConfiguration("""
        {"localization":{SETTINGS,"languageTranslationsCollection":{
            "english":{"play":"Play now","target":"Target {0} of {1}","greeting":"Hello"},
            "german":{"play":"Jetzt spielen","target":"Ziel {0} von {1}","long":"Geschwindigkeitsbegrenzung aufgehoben"},
            "arabic":{"play":"العب الآن","target":"الهدف {0} من {1}","greeting":null}}}}
        """.Replace("SETTINGS", localization));
}
