/*
 * Restarts the framework while other work is under way: a pending save, several switches in a row,
 * a request from inside a callback, the clearing of a profile. SwitchProfile and RestartFramework
 * are called without waiting for their work, so Frames runs the program on before the result is
 * checked. What was stored is then confirmed by a further Restart over the same preferences.
 */
using Talvori.Data;

namespace Talvori.Tests.Data;

/// <summary>Another player's profile takes effect by a restart of the framework, which may come at any moment and must lose nothing.</summary>
public class ProfileTests : DataTest
{
    const string TwoPlayers = """{"profiles":[{"key":"Anna","uniqueIdentifier":""},{"key":"Ben","uniqueIdentifier":"b"}]}""";

    [Fact]
    public void A_save_on_its_way_arrives_before_a_restart()
    {
        Restart();
        Volume.Value = 0.5f;
        Data.Save("Local");
        // The restart has to wait for the save begun above; otherwise the new start could read the
        // default of 1 instead of 0.5.
        _ = DataService.RestartFramework();
        Frames(10);
        Assert.Equal(0.5f, Volume.Value);
        Frames(10);
        Restart();
        Assert.Equal(0.5f, Volume.Value);
    }

    [Fact]
    public void Of_several_profiles_chosen_in_a_row_the_last_counts()
    {
        Restart(TwoPlayers);
        Data.Save("Local");
        Data.SwitchProfile("Ben");
        Data.SwitchProfile("Anna");
        Data.SwitchProfile("Ben");
        Data.SwitchProfile("Anna");
        Data.SwitchProfile("Ben");
        Frames(30);
        Assert.True(Core.IsInitialized);
        Assert.Equal("Ben", Data.CurrentProfileKey);
        // The choice itself is stored, so Ben is still the current profile at the next start.
        Restart();
        Assert.Equal("Ben", Data.CurrentProfileKey);
    }

    [Fact]
    public async Task A_restart_may_come_from_any_callback()
    {
        // Position 1 lies just behind the opening brace, so the setting becomes the first member
        // of the JSON object.
        Restart(TwoPlayers.Insert(1, """ "saveAllDataOnDeinitialization":true, """));
        // The switch is asked for from inside the save. Shutting down saves as well, so the
        // handler may run again during the switch it began.
        Data.SavingContainerSucceeded += _ => Data.SwitchProfile("Ben");
        Volume.Value = 0.5f;
        await Data.SaveAllImmediately();
        Frames(10);
        Assert.Equal("Ben", Data.CurrentProfileKey);

        var restarts = new List<Task<bool>>();
        bool isFirst = true;
        Core.InitializationSucceeded += () =>
        {
            // Without this guard, a handler that outlives the restart would ask for two more at
            // every start, and the framework would never settle.
            if (!isFirst)
                return;
            isFirst = false;
            restarts.Add(DataService.RestartFramework());
            restarts.Add(DataService.RestartFramework());
        };
        restarts.Add(DataService.RestartFramework());
        Frames(10);
        Assert.All(restarts, restart => Assert.True(restart.IsCompletedSuccessfully));
        Assert.True(Core.IsInitialized);
    }

    [Fact]
    public async Task Clearing_a_profile_leaves_the_others_and_what_comes_after()
    {
        Restart(TwoPlayers);
        Volume.Value = 0.5f;
        await Data.SaveAllImmediately();
        Data.SwitchProfile("Ben");
        Frames(10);
        Volume.Value = 0.6f;
        await Data.SaveAllImmediately();

        Assert.True(await Data.ClearProfileData("Anna"));
        Restart();
        Assert.Equal("Ben", Data.CurrentProfileKey);
        Assert.Equal(0.6f, Volume.Value);

        // The service goes on running after its own profile is cleared, so a value set afterwards
        // must be saved as usual.
        Assert.True(await Data.ClearProfileData("Ben"));   // who plays now
        Volume.Value = 0.7f;
        await Data.SaveAllImmediately();
        Restart();
        Assert.Equal(0.7f, Volume.Value);
    }

    [Fact]
    public async Task What_is_stored_is_known_before_its_container_starts()
    {
        Restart("""{"dataContainers":[{"key":"Late","uniqueDataIdentifier":"1","initializeAutomatically":false},{"key":"Local","uniqueDataIdentifier":"0"}]}""");
        await Data.InitializeDataContainer("Late");
        Data.GetProperty("level", 5, "Late");
        await Data.SaveImmediately("Late");
        Restart();
        // Late does not start by itself, so its stored level has to be found without initializing
        // the container. Clearing must reach it in the same way.
        Assert.False((await Data.GetProfileState("DefaultProfile")).State.IsEmpty);
        Assert.True(await Data.ClearProfileData("DefaultProfile"));
        Assert.True((await Data.GetProfileState("DefaultProfile")).State.IsEmpty);
        Restart();
        Assert.True(await Data.ClearAll());
        errors.Clear();   // neither says how it is stored: the preferences stand in
    }
}
