/*
 * Checks the real configuration in the content folder instead of a sample written by the test. The
 * constructor points Folders.Content at it, which has to happen before anything is loaded. One
 * test hands the texts to TranslationCheck, and the other uses reflection to compare the names in
 * each section with the fields of its ConfigNode type.
 */
using Talvori.Config;
using Talvori.Localization;
using Talvori.Serialization.Json;
using Tumble.Storage;

namespace Talvori.Tests.Configuration;

/// <summary>Looks through the configuration that players get.</summary>
public class ShippedConfigurationTests : FrameworkTest
{
    public ShippedConfigurationTests()
    {
        string at = AppContext.BaseDirectory;
        // Climbs from the build output towards the root. If no parent has the folder,
        // GetDirectoryName ends in null and Path.Combine throws, so the search cannot run for
        // ever.
        while (!Directory.Exists(Path.Combine(at, "content/common/config")))
            at = Path.GetDirectoryName(at)!;
        Folders.Content = Path.Combine(at, "content");
    }

    [Fact]
    public void Every_language_has_all_texts_with_their_placeholders() => Assert.Empty(TranslationCheck.Run());

    [Fact]
    public void Every_section_says_only_what_is_read()
    {
        var config = ConfigTools.LoadConfigFromFile();
        Assert.True(ConfigTools.IsHashValid);
        var unread = new List<string>();
        foreach (var type in FrameworkSections())
        {
            // Key is an instance property, so each section type needs a constructor without
            // parameters to be asked for it.
            string key = ((ConfigNode)Activator.CreateInstance(type)!).Key;
            if (config.PropertyTrees.TryGetValue(key, out var section))
                unread.AddRange(section.Properties.Keys.Concat(section.PropertyTrees.Keys)
                    .Where(name => JsonField.Find(type, name) is null && name != "languageTranslationsCollection").Select(name => $"{key}/{name}"));
        }
        Assert.Empty(unread);

        static IEnumerable<Type> FrameworkSections() =>
            typeof(ConfigNode).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(ConfigNode)) && !type.IsAbstract);
    }
}
