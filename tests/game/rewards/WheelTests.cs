/*
 * Checks the fortune wheel: where it stops, what it pays, when it may appear and how long its
 * countdown lasts. MeetWheel writes the run counters and loads the main scene; the tests then
 * press the popup's buttons and compare Wealth before and after. The countdown and the spin count
 * live in the preferences, so a test that sets one before MeetWheel has it read during the load.
 */
using MultiProject;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;
using Utils;

namespace Hurtle.Tests.Rewards;

public class WheelTests : GameTest
{
    static FortuneWheelPopup Wheel => FortuneWheelPopup.Instance!;
    static float Angle => Ease.Repeat(Wheel.rotateObject.LocalEuler.Z, 360);

    /// <summary>
    /// A prize is either coins or an upgrade level, so both are watched together; the three upgrade
    /// indexes are added up because it does not matter which one rose.
    /// </summary>
    static (long Coins, int Levels) Wealth =>
        (CoinsManager.Instance!.Coins, Prefs.GetInt("engineUpgradeIndex") + Prefs.GetInt("tiresUpgradeIndex") + Prefs.GetInt("offlineEarningUpgradeIndex"));

    static void MeetWheel()
    {
        Prefs.SetInt("attemptsCounter", 4);
        Prefs.SetInt("attemptsEndCounter", 4);
        LoadMain();
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(7)]
    public void A_spin_stops_at_its_prize_and_pays_it_once_whatever_is_pressed(int seed)
    {
        MeetWheel();
        // The first countdown is 30 seconds, so a start 60 seconds ago leaves the wheel free to
        // spin.
        Prefs.SetInt("WheelFortuneTimeStart", TimeUtils.GetNowSeconds() - 60);
        Dice.Seed(seed);
        int prize = -1, value = 0;
        Report.Written += (name, values) =>
        {
            if (name == "WheelStopped")
                (prize, value) = ((int)values[0].Value!, (int)values[1].Value!);
        };
        Wheel.Show();
        Wheel.ButtonClaimReward();
        var before = Wealth;
        for (int i = 0; i < 3; i++)
            Wheel.ButtonGo();
        WaitFor(() => prize >= 0, "the wheel to stop");
        // Stopping alone pays nothing; the prize waits for the claim.
        Assert.Equal(before, Wealth);
        Assert.NotEqual(4, prize);
        // Fields are 60 degrees wide. The shift by 180 measures the shorter way round: for prize 0
        // at 357 degrees, 537 folds to 177 and leaves 3, not 357.
        Assert.InRange(MathF.Abs(Ease.Repeat(Angle - prize * 60 + 180, 360) - 180), 0, 10);   // its field is at the top

        for (int i = 0; i < 3; i++)
            Wheel.ButtonClaimReward();
        // Fields 3 and 5 pay the reported coins and the others one upgrade level, once in spite of
        // three claims.
        Assert.Equal(prize is 3 or 5 ? (before.Coins + value, before.Levels) : (before.Coins, before.Levels + 1), Wealth);
        Assert.Equal(180, Wheel.TimeToUnlock);

        Seconds(0.3f);
        foreach (var key in Wheel.Object.AllInChildren<Button>())
            key.Click();   // the second of two clicks
        Assert.True(FortuneWheelPopup.IsShowed);
        Assert.Equal(BoardManager.Board.playMenu, BoardManager.Instance!.CurrentBoard);
    }

    /// <summary>
    /// After 1 second the wheel is still turning; 15 seconds are meant to bring it to rest with the
    /// prize unclaimed.
    /// </summary>
    [Theory, InlineData(1), InlineData(15)]
    public void Whatever_ends_the_game_while_it_turns_or_before_the_claim_the_prize_is_there_at_the_next_start(float seconds)
    {
        MeetWheel();
        Wheel.Show();
        Wheel.DoWheelSpin();
        Seconds(seconds);
        var before = Wealth;
        LoadMain();
        var after = Wealth;
        // The first load hands over the prize that was left, and the second must find nothing more
        // to pay.
        Assert.NotEqual(before, after);
        LoadMain();
        Assert.Equal(after, Wealth);
    }

    [Fact]
    public void It_waits_for_the_menu_after_the_lesson_about_upgrades()
    {
        Prefs.SetInt("attemptsCounter", 2);
        Prefs.SetInt("attemptsEndCounter", 2);
        GameManager.PopupType = GameManager.PopupTypeEnum.FortuneWheel;
        Scenes.Load("Main");
        Seconds(2);
        Assert.Equal((true, false), (GameTutorial.IsThirdTutorialEnabled, FortuneWheelPopup.IsShowed));

        // These two upgrades finish the lesson, and the run starts right after them, so the wheel
        // has to wait until the menu returns.
        CarParameterManager.Instance!.ChangeEngineVal();
        CarParameterManager.Instance.ChangeTiresVal();
        Seconds(1);
        Assert.Equal((true, false), (GameManager.inGameplay, FortuneWheelPopup.IsShowed));

        GameManager.Instance!.RestartLevel();
        WaitFor(() => FortuneWheelPopup.IsShowed, "the wheel", seconds: 5);
    }

    [Fact]
    public void It_is_there_from_the_first_menu_on_unless_the_games_page_holds_it_back()
    {
        LoadMain();
        Assert.True(Wheel.CanInitPopup);
        GameRules.Now.RunsWithoutWheel = 3;
        foreach (int runs in (int[])[2, 3])
        {
            Prefs.SetInt("attemptsCounter", runs);
            LoadMain();
            // With 3 runs required, 2 are too few and 3 are enough. The search includes inactive
            // objects because a popup held back may be switched off.
            Assert.Equal(runs == 3, Find.First<FortuneWheelPopup>(inactiveToo: true)!.CanInitPopup);
        }
    }

    [Theory, InlineData(-1, 30), InlineData(1, 180), InlineData(5, 86400)]
    public void The_countdown_grows_with_the_spins(int spins, int seconds)
    {
        Prefs.SetInt("WheelFortuneSpinCount", spins);
        MeetWheel();
        Assert.Equal(seconds, Wheel.TimeIntervalForShow);
    }

    [Fact]
    public void A_clock_that_was_wrong_costs_one_countdown_at_most()
    {
        // Taken at its word, this start would mean a wait of more than a million seconds; the
        // remaining time is held within one countdown of 30.
        Prefs.SetInt("WheelFortuneTimeStart", TimeUtils.GetNowSeconds() + 1_000_000);
        MeetWheel();
        Assert.InRange(Wheel.TimeToUnlock, 1, 30);
    }
}
