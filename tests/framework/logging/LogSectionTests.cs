/*
 * Checks the way from a configuration section to the lines that the log shows. StartWith ships a
 * section and has a new logger made from it, Patch lays a change over it that is not permanent,
 * and Hear logs one note and one warning and returns what came through. StartWith comes first in
 * each test, as it also chooses the loaders.
 */
using Talvori.Config;
using Talvori.FilteredLogger.Config;
using Talvori.FilteredLoggerConfigurator;

namespace Talvori.Tests.Logging;

/// <summary>What the log shows is a section of the configuration, and a remote patch can change it while the game runs.</summary>
public class LogSectionTests : FrameworkTest
{
    const string Key = "Talvori.FilteredLoggerConfigurator.LoggerConfiguratorConfigNode, LoggerConfigurator";

    void StartWith(string section)
    {
        ShipConfiguration($$"""{"{{Key}}":{{section}}}""");
        Log.Loaders = static () => [new BuiltInOutputConfigLoader(), new LoggerConfiguratorOutputLoader()];
        Log.Reset();
        // The logger is made at the first message after a reset, so this one makes it read the
        // shipped section before any patch arrives.
        Log.Info("The log begins");
    }

    static void Patch(string section) => ConfigTools.ApplyPatch($$"""{"{{Key}}":{{section}}}""", permanent: false);

    List<string> Hear()
    {
        // Drops earlier lines, among them the opening message of StartWith. The same list is
        // returned each time, so compare it before the next call.
        lines.Clear();
        Log.Info("a note");
        Log.Warning("a warning");
        return lines;
    }

    [Fact]
    public void Players_builds_show_warnings_until_a_patch_asks_for_more()
    {
        StartWith("{}");
        Assert.Equal(["Warning: a warning"], Hear());

        Patch("""{"releaseBuildFilterSettings":{"typeFilter":7}}""");
        Assert.Equal(["Info: a note", "Warning: a warning"], Hear());

        // The category covers this test's own namespace and decides in place of the general
        // filter: 1 lets the note through and holds back the warning that 7 had shown.
        Patch("""{"customCategories":[{"category":"Talvori.Tests","logTypeFilter":1}]}""");
        Assert.Equal(["Info: a note"], Hear());
    }

    [Fact]
    public void Patches_reach_the_log_after_a_restart_of_the_framework_too()
    {
        StartWith("{}");
        Core.Begin();
        Frames(2);
        Core.Deinitialize();
        Frames(2);
        Core.Initialize();
        Frames(2);
        Assert.True(Core.IsInitialized);
        Patch("""{"releaseBuildFilterSettings":{"typeFilter":7}}""");
        Assert.Equal(["Info: a note", "Warning: a warning"], Hear());
    }

    [Theory]
    [InlineData("""{"releaseBuildFilterSettings":null,"unknown":1}""")]
    [InlineData("""{"releaseBuildFilterSettings":{"outputType":"NoSuchOutput"}}""")]
    [InlineData("""{"customCategories":null}""")]
    [InlineData("""{"groupedCategories":{"1":{"name":"the second of one"}}}""")]
    public void A_mistaken_section_does_not_silence_the_log(string section)
    {
        // Each mistake arrives by both ways, first as a patch to a running log and then as the
        // section it starts with.
        StartWith("{}");
        Patch(section);
        Assert.Contains("Warning: a warning", Hear());

        StartWith(section);
        Assert.Contains("Warning: a warning", Hear());
        errors.Clear();
    }
}
