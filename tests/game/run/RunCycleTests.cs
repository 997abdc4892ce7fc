/*
 * Plays whole runs with an AutoPlayer in the loaded Main scene and checks the order of events, the
 * counters and the coins that end up in Prefs. Note writes down boards and gameplay events from
 * Report.Written between construction and Dispose. Count adds up the changes of the wallet, so
 * that the balance can be compared with earned minus spent. A run is over for these tests when the
 * next scene's GameManager is inited or, where the window closes early, as soon as coins are owed.
 */
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests.Run;

public class RunCycleTests : GameTest
{
    readonly List<string> events = [];
    uint earned, spent;

    /// <summary>
    /// Report.Written is static and would keep this instance listening during later tests, so
    /// Dispose has to take Note off again.
    /// </summary>
    public RunCycleTests() => Report.Written += Note;

    public override void Dispose()
    {
        Report.Written -= Note;
        base.Dispose();
    }

    /// <summary>
    /// The span is valid only during the call, so the value is turned into text here and not
    /// stored.
    /// </summary>
    void Note(string what, ReadOnlySpan<(string Name, object? Value)> values)
    {
        if (what is "Board")
            events.Add($"{values[0].Value}");
        else if (what.StartsWith("OnGameplay"))
            events.Add(what);
    }

    [Fact]
    public void A_run_leads_from_the_menu_to_the_result_and_back()
    {
        LoadMain();

        Play(new AutoPlayer(), runs: 1);
        WaitFor(() => GameManager.Instance is { IsInited: true }, "the next menu");

        // The board changes before its event is raised: gamePlay comes ahead of OnGameplayStart,
        // resultPage ahead of OnGameplayStop.
        Assert.Equal(["playMenu", "gamePlay", "OnGameplayStart", "resultPage", "OnGameplayStop", "playMenu"], events);
        Assert.Equal((1, 1, 1), (Prefs.GetInt("attemptsCounter"), Prefs.GetInt("attemptsEndCounter"), Prefs.GetInt("AttemptsPerLevel")));
    }

    [Fact]
    public void What_a_run_paid_is_on_the_disk_at_the_next_menu()
    {
        // The file is opened before the scene loads, so that the run's coins are written to it.
        string file = Path.Combine(Folders.Data, "preferences");
        Prefs.Open(file);
        LoadMain();
        Play(new AutoPlayer(), runs: 1);
        WaitFor(() => GameManager.Instance is { IsInited: true }, "the next menu");
        string coins = Prefs.GetString("coinsValueString");
        Assert.True(int.Parse(coins) > 0);
        Seconds(1);

        // Polls for up to five seconds of real time without running frames, so the write must
        // already be under way. The line break in the search text keeps a balance of 12 from
        // matching 120.
        Assert.True(SpinWait.SpinUntil(() => File.Exists(file) && File.ReadAllText(file).Contains($"coinsValueString\t{coins}\n"), 5000), "Whoever pulls the plug now loses them");
    }

    [Fact]
    public void Who_closes_the_window_before_the_result_comes_finds_the_runs_coins_at_the_next_menu()
    {
        LoadMain();
        var player = new AutoPlayer();
        // Moves the player by hand, since Play would go on to the result. It stops in the moment
        // when the run is decided and its coins are still only owed.
        WaitFor(() =>
        {
            player.BeforeFrame();
            return GameRun.Now is { IsDecided: true, Coins: > 0 } && CoinsManager.Owed > 0;
        }, "the end of a run", seconds: 60);
        Assert.NotEqual(BoardManager.Board.resultPage, BoardManager.Instance!.CurrentBoard);
        long owed = CoinsManager.Owed;

        LoadMain();

        // Equal, not merely greater: the debt must be paid, and paid once.
        Assert.Equal($"{owed}", Prefs.GetString("coinsValueString"));
    }

    [Fact]
    public void Whatever_asks_for_a_restart_in_one_frame_gets_one_level()
    {
        LoadMain();

        GameManager.Instance!.ResetGameplay();
        GameManager.Instance.ResetGameplay();   // the driver falls into the water as the skip key is pressed
        LevelSelectController.Instance!.LoadCurrentLevel();
        // No frame has passed since the first request, so the old level is still there and a start
        // would vanish with it.
        GameManager.Instance.StartGameplay();   // would be lost
        Assert.False(GameManager.inGameplay);
        Frames(3);

        Assert.Single(Find.All<StartingPlayerLocation>());
    }

    [Fact]
    public void Runs_in_a_row_leave_no_error_and_every_coin_is_accounted_for()
    {
        const int Runs = 6;   // through the tutorials and on; the cycle benchmark plays a thousand
        var player = new AutoPlayer();
        // Subscribed before the first scene loads, so that no change of the balance is missed.
        CoinsManager.CoinsChangedEvent += Count;
        LoadMain();
        for (int i = 0; i < Runs; i++)
        {
            Play(player, runs: 1);
            CoinsManager.Instance!.AddCoins(130, forceSave: false, withAnim: true);   // kept with the scene's end at the latest
        }

        Assert.Equal(Runs, Prefs.GetInt("attemptsEndCounter"));
        Assert.True(spent > 0 && Prefs.GetInt("engineUpgradeIndex") > 1);
        CoinsManager.Instance!.Save();
        Assert.Equal(earned - spent, uint.Parse(Prefs.GetString("coinsValueString")));
    }

    /// <summary>A new scene's wallet announces its balance as a rise from nothing: that is no income.</summary>
    void Count(uint before, uint after)
    {
        // With 500 earned and 200 spent, a new wallet's step from 0 to 300 equals the difference
        // and is skipped. A step from 0 to 50 after the last coin was spent does not equal it and
        // counts as income.
        if (after < before)
            spent += before - after;
        else if (before > 0 || earned == 0 || after != earned - spent)
            earned += after - before;
    }
}
