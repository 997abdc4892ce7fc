/*
 * Tests what a purchase changes in lessons, hints, coins and upgrade keys, and that a level can
 * bring its own gravity. The saved counters are written before a scene loads, because they decide
 * which lesson or hint appears. Buy then raises an upgrade through IUpgrades, and the tests read
 * the result from the running game.
 */
using Hurtle.Modes.Sideview;
using Tumble.Objects;
using Tumble.Physics2D;
using Tumble.Storage;
using Tumble.UI;

namespace Hurtle.Tests.Modes.Sideview;

/// <summary>What all games share, with the upgrades of those that are seen from the side.</summary>
public class UpgradeTests : GameTest
{
    protected override string Build => "Fenlow";

    static void Buy(Upgrade which) => ((IUpgrades)Car2DParameters.Instance!).Raise(which);

    static void Load(string scene)
    {
        Scenes.Load(scene);
        // A loaded scene alone is not enough: the level inside it and the GameManager have to be
        // ready before a test may touch them.
        WaitFor(() => LevelSelectController.Instance is { IsLevelLoaded: true } && GameManager.Instance is { Enabled: true }, "the level");
        Frames(3);
    }

    [Fact]
    public void The_lesson_of_the_third_run_sells_an_engine_alone_and_gives_what_is_missing()
    {
        Prefs.SetInt("attemptsEndCounter", 2);
        Load("showroom/first_upgrade");
        Assert.True(GameTutorial.IsThirdTutorialEnabled);
        Assert.True(CoinsManager.Instance!.HasCoins(Car2DParameters.Instance!.GetEngineUpgradePrice()));

        // Tires leave the lesson on; the engine ends it and starts the run at once.
        Buy(Upgrade.Tires);
        Assert.True(GameTutorial.IsThirdTutorialEnabled);
        Buy(Upgrade.Engine);

        Assert.Equal((false, true), (GameTutorial.IsThirdTutorialEnabled, GameManager.inGameplay));
    }

    [Fact]
    public void A_hand_points_at_the_engine_until_something_was_bought()
    {
        Prefs.SetInt("attemptsCounter", 1);
        Prefs.SetInt("attemptsEndCounter", 1);
        Prefs.SetString("coinsValueString", "3800");
        LoadMain();
        var hand = Find.All<CommonBoardElement>(inactiveToo: true).Single(e => e.showWhenNoUpgrades).Object;
        Seconds(1);
        Assert.True(hand.ActiveInTree);

        Buy(Upgrade.Earnings);
        Seconds(2);

        Assert.False(hand.ActiveInTree);
    }

    [Fact]
    public void What_the_time_away_has_paid_can_be_bought()
    {
        Prefs.SetInt("attemptsCounter", 4);
        Prefs.SetInt("attemptsEndCounter", 4);
        Prefs.SetInt("AttemptsPerLevel", 4);
        CoinsManager.AllowToOpenCoinsStore = false;   // it has opened by itself: from now on keys turn grey
        LoadMain();
        var engine = Car2DParameters.Instance!.engineUpgradeButton!.Get<Button>()!;
        Assert.False(engine.interactable);

        BoardManager.Instance!.ShowBoard(BoardManager.Board.offlineEarnings);
        CoinsManager.Instance!.AddCoins(10_000, forceSave: true, withAnim: true);
        // The coins came in while another board was up, so the return to the play menu must find
        // the engine's key usable again.
        BoardManager.Instance.ShowBoard(BoardManager.Board.playMenu);
        Assert.True(engine.interactable);
    }

    [Fact]
    public void Both_careers_share_the_upgrades()
    {
        // Saved before IsExtreme is set and read by a new Car2DParameters, so the index 4 has to
        // come from the value that both careers share.
        Prefs.SetInt("engineUpgradeIndex", 4);
        ExtremeModeController.IsExtreme = true;
        Assert.Equal(4, New<Car2DParameters>().engineUpgradeIndex);
    }

    [Fact]
    public void A_level_has_its_own_gravity()
    {
        Load("showroom/moon");
        Assert.Equal(-4, PhysicsWorld2D.Gravity.Y);
    }
}
