/*
 * Loads a tiny scene with only the plugin binding and checks what it makes of the remote values.
 * The constructor points the content folder to a temporary one and writes the configuration and
 * the scene there; Publish adds the values and Load starts the scene. Publish has to come before
 * the Load that should see it, and a test that skips it has no values at all. Results are read
 * from PomkPluginsBinding, RemoteValue and Prefs.
 */
using System.Text.Json;
using Tumble.Objects;
using Tumble.Storage;
using Utils;

namespace Hurtle.Tests.Services;

/// <summary>Remote values come from a file that each test writes.</summary>
public class BindingTests : GameTest
{
    readonly string folder = Directory.CreateTempSubdirectory("remote").FullName;

    public BindingTests()
    {
        Folders.Content = folder;
        Directory.CreateDirectory(Path.Combine(folder, "common/scenes"));
        Directory.CreateDirectory(Path.Combine(folder, "common/Core"));
        File.WriteAllText(Path.Combine(folder, "common/Core/config.json"), "{" + AdsFromHouse + "\"consent\": {} }");
        File.WriteAllText(Path.Combine(folder, "common/scenes/Main.json"), """{ "children": [ { "name": "Binding", "PomkPluginsBinding": {} } ] }""");
    }

    public override void Dispose()
    {
        // The base goes first, so the folder is still there for whatever it does at the end.
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Each call replaces the whole file, so values from an earlier call are gone. A key given
    /// twice throws in ToDictionary.
    /// </summary>
    void Publish(params (string Key, string Value)[] values) =>
        File.WriteAllText(Path.Combine(folder, "common/RemoteConfig.json"), JsonSerializer.Serialize(values.ToDictionary(v => v.Key, v => v.Value)));

    static void Load()
    {
        Scenes.Load("Main");
        Frames(3);
    }

    sealed class Installed(string version) : Device
    {
        public override string Version => version;
    }

    /// <summary>
    /// In review means that the own version is higher than the store's. 1.10 beats 1.9 because 10
    /// is more than 9, a comma counts as a point, missing parts count as zero, and a store version
    /// that cannot be read is below any of these.
    /// </summary>
    [Theory]
    [InlineData("1.10", "1.9", true)]     // numbers, not texts
    [InlineData("2", "2.0", false)]
    [InlineData("1.5", "1,5", false)]
    [InlineData("1.2", "1.2.0", false)]
    [InlineData("1.0", "abc", true)]
    [InlineData("1.0", "", true)]
    public void The_game_is_in_review_until_the_store_has_its_version(string own, string store, bool isInReview)
    {
        Device.Current = new Installed(own);
        Publish(("_GAME_VERSION_ON_STORE", store));

        Load();

        Assert.Equal((true, isInReview, store), (PomkPluginsBinding.IsReady, PomkPluginsBinding.isInReview, Prefs.GetString("_GAME_VERSION_ON_STORE")));
    }

    [Fact]
    public void Without_values_the_last_known_version_of_the_store_counts_and_a_later_load_tries_again()
    {
        Device.Current = new Installed("1.4");
        // Equal to the own version, so the saved value alone must be enough to say that the game
        // is not in review.
        Prefs.SetString("_GAME_VERSION_ON_STORE", "1.4");
        int told = 0;
        PomkPluginsBinding.InitializationEvent += () => told++;

        Load();
        // The event comes even though no values arrived, so listeners are not left waiting;
        // IsReady tells the difference.
        Assert.Equal((false, false, 1), (PomkPluginsBinding.IsReady, PomkPluginsBinding.isInReview, told));

        Publish(("GIFT", "5"));
        Load();
        Assert.Equal((true, 2, 5), (PomkPluginsBinding.IsReady, told, RemoteValue.GetParameter("GIFT", 1)));
        Load();
        Assert.Equal(3, told);   // each scene's objects hear of it
    }

    [Fact]
    public void Who_is_told_nothing_of_the_start_logo_keeps_what_he_had()
    {
        // Replaces the scene of the constructor, adding the logo next to the binding.
        File.WriteAllText(Path.Combine(folder, "common/scenes/Main.json"), """{ "children": [ { "name": "Binding", "PomkPluginsBinding": {} }, { "name": "Logo", "StartLogoController": {} } ] }""");
        Prefs.SetFloat("_GAME_START_LOGO_DURATION", 4);
        Load();   // there are no values
        // The default of 1 would come back if nothing had been saved, so the 0 shows that the logo
        // was switched off, while the duration of 4 is kept.
        Assert.Equal((0, 4f), (Prefs.GetInt("_GAME_START_LOGO_ENABLED", 1), Prefs.GetFloat("_GAME_START_LOGO_DURATION")));

        Publish(("_GAME_START_LOGO_DURATION", "10"));
        Load();
        // The published 10 seconds are cut to 5.
        Assert.Equal((0, 5f), (Prefs.GetInt("_GAME_START_LOGO_ENABLED", 1), Prefs.GetFloat("_GAME_START_LOGO_DURATION")));
    }

    [Fact]
    public void Values_that_do_not_parse_give_their_defaults()
    {
        Publish(("HALF", "12.5"), ("ENDLESS_NUMBER", "Infinity"), ("ON", "1"), ("YES", " True "), ("LIST", ";5;7;"), ("HOLES", "5;;7"), ("NAME", "abc"), ("ENDLESS", string.Join(';', Enumerable.Range(0, 100_000))));
        Assert.Equal(3f, RemoteValue.GetParameter("HALF", 3f));   // not ready yet
        Load();

        // 12.5 is no whole number, so the int reading falls back to 3, and so does an infinite
        // float.
        Assert.Equal((12.5f, 3, 3f), (RemoteValue.GetParameter("HALF", 3f), RemoteValue.GetParameter("HALF", 3), RemoteValue.GetParameter("ENDLESS_NUMBER", 3f)));
        // "1" is not taken for true, but case and spaces around the word do not matter.
        Assert.Equal((false, true), (RemoteValue.GetParameter("ON", false), RemoteValue.GetParameter("YES", false)));
        Assert.Equal([5, 7], RemoteValue.GetSplitParametersInt(';', "LIST", "1"));
        // Separators at the ends are ignored, but a hole in the middle gives an empty list, not
        // the default "1".
        Assert.Equal([], RemoteValue.GetSplitParametersInt(';', "HOLES", "1"));
        Assert.Equal([1, 2], RemoteValue.GetSplitParametersInt(';', "MISSING", "1;2"));
        // Of 100,000 entries only the first 200 are kept.
        Assert.Equal(Enumerable.Range(0, 200), RemoteValue.GetSplitParametersInt(';', "ENDLESS", ""));
        Assert.Equal(("ABC", ""), (RemoteValue.GetParameter("NAME", "", toUpper: true), RemoteValue.GetParameter("MISSING")));
    }

    [Fact]
    public void No_multiplier_from_afar_makes_a_run_endless()
    {
        Publish(("_GAME_LEVEL_SETTINGS_BOOST_MULTIPLIER_PERCENTAGES", "2147483647;-5;150"));
        Load();
        // Made after the load, once the remote values can be read.
        var levels = new SceneObject("Levels").Add<LevelSelectController>();
        levels.levelParameters = [new(), new(), new()];
        // Percentages become factors within 0 and 100: 150 gives 1.5, -5 gives 0, and the huge one
        // stops at 100.
        Assert.Equal([100, 0, 1.5f], levels.levelParameters.Select(static level => level.BoostMultiplierPerLevel));
    }

    [Fact]
    public void Every_build_counts_as_released()
    {
        Folders.Content = GameContent;
        foreach (string build in Directory.GetDirectories(Path.Combine(GameContent, "builds")))
        {
            Folders.Build = Path.GetFileName(build);
            // Both resets clear what the previous build left, so each binding starts anew under
            // its own folder.
            GameReset.Run();
            Core.Reset();
            new SceneObject("Binding").Add<PomkPluginsBinding>();
            Frames(3);
            Assert.False(PomkPluginsBinding.isInReview, Folders.Build);
        }
    }
}
