/*
 * Checks what the game brings to the player's notice: messages scheduled on the device, badges on
 * new levels, the request for a rating, key prompts and the hints before the second run. Most
 * tests write preferences first and then call LoadMain, because the scene takes up its state as it
 * loads. Desk and Values take the place of the device and of the remote configuration, so that
 * nothing leaves the process. HintsTests runs the same way on another build.
 */
using Talvori;
using Talvori.Sdks;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using UI.LevelSelect;
using Utils;

namespace Hurtle.Tests.Rewards;

public class RemindersTests : GameTest
{
    sealed class Desk : Device
    {
        public readonly List<(string Text, int Seconds)> Notices = [];

        /// <summary>
        /// The delay is cut to whole seconds so that it can be compared with the integers the game
        /// works with.
        /// </summary>
        public override void ScheduleNotice(string text, TimeSpan after) => Notices.Add((text, (int)after.TotalSeconds));
        public override void ClearNotices() => Notices.Clear();
    }

    [Fact]
    public void Notices_call_for_what_waits_and_go_when_the_player_returns()
    {
        var desk = new Desk();
        Device.Current = desk;
        Prefs.SetInt("attemptsCounter", 4);
        Prefs.SetInt("attemptsEndCounter", 4);
        LoadMain();
        Frames(10);
        App.SetPaused(true);
        Assert.Empty(desk.Notices);   // not in his first minute
        App.SetPaused(false);

        LoadMain();
        App.SetPaused(true);
        // The order counts as well: first the message after a full day, then the one for the
        // moment when the wheel's countdown runs out.
        Assert.Equal([24 * 3600, FortuneWheelPopup.Instance!.TimeToUnlock], desk.Notices.Select(n => n.Seconds));
        Assert.Contains("FREE COINS", desk.Notices[0].Text);
        App.SetPaused(false);
        Assert.Empty(desk.Notices);
    }

    [Fact]
    public void Levels_that_an_update_brings_are_marked_until_the_player_has_seen_the_list()
    {
        LoadMain();
        var badge = LevelSelectPanelBadge.Instance!;
        Assert.False(badge.CanShowBadge || badge.CanShowLevelBadge(2));

        var last = LevelSelectController.Instance!.levelParameters[2];
        // Together with the deleted key this makes a save from a time when the list ended at index
        // 1, so index 2 looks new at the next load.
        Prefs.SetInt("LevelSelectCount", 2);
        Prefs.Delete("LevelWasInBuild_" + last.prefsID);
        LoadMain();
        badge = LevelSelectPanelBadge.Instance!;
        Assert.True(badge.CanShowBadge && badge.CanShowLevelBadge(2));
        // Index 0 was there before. The index after the last and a negative one must answer false,
        // not throw.
        Assert.False(badge.CanShowLevelBadge(0) || badge.CanShowLevelBadge(3) || badge.CanShowLevelBadge(-1));

        // Opening the list is what counts as having seen it; the badges are read once the menu is
        // back.
        BoardManager.Instance!.ShowBoard(BoardManager.Board.levelSelect);
        BoardManager.Instance.ShowBoard(BoardManager.Board.playMenu);
        Assert.False(badge.CanShowBadge || badge.CanShowLevelBadge(2));
    }

    [Fact]
    public void Without_a_page_for_opinions_nobody_is_asked()
    {
        // Ten runs, as in the test with remote values below, so that a low count is not what keeps
        // the question away.
        Prefs.SetInt("attemptsCounter", 10);
        Prefs.SetInt("attemptsEndCounter", 10);
        LoadMain();
        Frames(10);
        Assert.False(RateMeController.Instance!.CanShowRateMe);
        // The choice of the next popup has to respect the same condition, or the player would be
        // led to a request without a page.
        GameManager.Instance!.PrepareRateMeOrInterstitial();
        Assert.NotEqual(GameManager.PopupTypeEnum.RateMe, GameManager.PopupType);
    }

    /// <summary>
    /// Answers like a remote service, but inside the call: initialising and fetching report success
    /// at once, and the entries are the dictionary itself. The failure callback is not used.
    /// </summary>
    sealed class Values : Dictionary<string, string>, IRemoteConfigPlugin
    {
        public void Initialize(long minimumFetchInterval, Action succeeded) => succeeded();
        public void Fetch(Action succeeded, Action failed) => succeeded();
        public IReadOnlyDictionary<string, string> GetConfigEntries() => this;
    }

    [Fact]
    public void Where_only_winners_are_asked_it_is_after_a_win()
    {
        Outside.RemoteConfig = new Values { ["_GAME_VERSION_ON_STORE"] = "99", ["PM_REVIEW_URL"] = "https://store.example/%@", ["_GAME_RATE_ME_ENABLED"] = "true", ["_GAME_RATE_ME_ONLY_ON_WIN"] = "true" };
        Prefs.SetInt("attemptsCounter", 10);
        Prefs.SetInt("attemptsEndCounter", 10);
        // The lost run comes first and must leave the question open, since the won run after it is
        // expected to bring it up.
        foreach (bool isWon in (bool[])[false, true])
        {
            LoadMain();
            // The remote values are taken in some time after the load; a run that started earlier
            // would be judged by the defaults.
            WaitFor(static () => RateMeController.Instance!.SHOW_ONLY_ON_WIN, "the remote values");
            GameManager.Instance!.StartGameplay();
            Frames(5);
            // Sets the result of the target goal directly, so the run can be won or lost without
            // playing it.
            GameRun.Now.Mark(GameRun.Goals.Target, isWon);
            GameManager.Instance.EndGameplay();
            Seconds(3);
            Assert.Equal(isWon, RateMeController.Instance!.CanShowRateMe);
        }
    }

    [Fact]
    public void A_key_shows_its_group_and_puts_the_others_away()
    {
        var (first, second) = (new SceneObject("Q"), new SceneObject("W"));
        New<KeyInputEnabler>(e => e.keyCode = Key.Q, first);
        New<KeyInputEnabler>(e => e.keyCode = Key.W, second);
        New<KeyboardHandler>();
        var key = NewWidget<KeyInputHandler>(k => k.keyCode = Key.W);
        Frames(2);
        // Before a key is pressed the group that was set up first is the one on show.
        Assert.Equal((true, false), (first.ActiveSelf, second.ActiveSelf));

        Controls.SetKey(Key.W, true);
        Frames(2);
        // W brings up its own group and hides that of Q. The flag follows the key down and up,
        // whereas the group is a lasting choice.
        Assert.Equal((false, true, true), (first.ActiveSelf, second.ActiveSelf, KeyboardHandler.IsKeyDown));
        Controls.SetKey(Key.W, false);
        Frames(2);
        Assert.False(KeyboardHandler.IsKeyDown);
        EngineObject.Destroy(key);
    }
}

/// <summary>A build without the guided first runs.</summary>
public class HintsTests : GameTest
{
    protected override string Build => "Alvenor";

    [Fact]
    public void The_hints_are_seen_on_the_menu_alone()
    {
        Prefs.SetInt("attemptsCounter", 1);
        Prefs.SetInt("attemptsEndCounter", 1);
        LoadMain();
        var hint = Find.First<SimpleTutorial>()!.secondAttemptTutorial[0];
        Assert.True(hint.ActiveInTree);
        BoardManager.Instance!.ShowBoard(BoardManager.Board.levelSelect);
        // ActiveInTree takes the parents into account, so this holds whether the hint itself or
        // something above it is switched off.
        Assert.False(hint.ActiveInTree);
        BoardManager.Instance.ShowBoard(BoardManager.Board.playMenu);
        Assert.True(hint.ActiveInTree);
    }

    [Fact]
    public void Before_the_second_run_the_player_can_pay_one_upgrade_after_another()
    {
        Prefs.SetInt("attemptsCounter", 1);
        Prefs.SetInt("attemptsEndCounter", 1);
        LoadMain();
        var upgrades = CarParameterManager.Instance!;
        Assert.True(SimpleTutorial.isTutorial2);
        upgrades.engineUpgradeButton!.ButtonAction();
        upgrades.tiresUpgradeButton!.ButtonAction();
        // Two of the three upgrades are bought, and the lesson goes on; it ends with the third,
        // and AllowTutorial2 falls with it.
        Assert.True(SimpleTutorial.isTutorial2);
        upgrades.offlineEarningsUpgradeButton!.ButtonAction();
        Assert.False(SimpleTutorial.isTutorial2 || SimpleTutorial.AllowTutorial2);
        Assert.Equal((1, 1, 1), (upgrades.engineUpgradeIndex, upgrades.tiresUpgradeIndex, upgrades.offlineEarningUpgradeIndex));
    }

    [Fact]
    public void Who_loads_the_menu_anew_after_each_press_goes_on_with_the_hints_and_gets_each_upgrade_once()
    {
        Prefs.SetInt("attemptsCounter", 1);
        Prefs.SetInt("attemptsEndCounter", 1);
        // Pairs of the hint expected after a load and the button then pressed. Engine moves the
        // hint from 0 to 1; pressing Engine again buys nothing and leaves it at 1; Tires moves it
        // to 2; Engine is ignored once more; Earnings ends the lesson.
        foreach (var (hint, pressed) in ((int, Upgrade)[])[(0, Upgrade.Engine), (1, Upgrade.Engine), (1, Upgrade.Tires), (2, Upgrade.Engine), (2, Upgrade.Earnings)])
        {
            LoadMain();
            Assert.True(Find.First<SimpleTutorial>()!.secondAttemptTutorial[hint].ActiveSelf);
            CarParameterManager.Instance!.ButtonOf(pressed)!.ButtonAction();
        }
        LoadMain();
        var upgrades = CarParameterManager.Instance!;
        Assert.False(SimpleTutorial.isTutorial2);
        // Engine was pressed three times and still stands at 1, so a repeated press after a reload
        // gives no second level.
        Assert.Equal((1, 1, 1), (upgrades.engineUpgradeIndex, upgrades.tiresUpgradeIndex, upgrades.offlineEarningUpgradeIndex));
        Assert.Equal(0u, CoinsManager.Instance!.Coins);
    }
}
