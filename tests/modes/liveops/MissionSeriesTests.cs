/*
 * Takes the mission series through win, payout, next mission and the way back to the menu.
 * EnterMissions loads the game at a chosen mission and waits for the drawing board. Win then
 * starts the run and declares success itself, without anybody driving, and the buttons of the
 * result page collect the reward. Progress outlives a restart, which one test checks by resetting
 * and loading the game again.
 */
using Hurtle.Modes.LiveOps;
using Tumble.Drawing;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests.Modes.LiveOps;

public class MissionSeriesTests : GameTest
{
    static LiveOpsManager Missions => LiveOpsManager.Instance!;
    static LiveOpsResultScreenController Page => LiveOpsResultScreenController.Instance!;

    static void EnterMissions(int next = 0)
    {
        Prefs.SetInt("lomi", next);
        Prefs.SetInt("attemptsEndCounter", 5);
        LoadMain();
        GameManager.Instance!.ButtonLiveOps();
        WaitForDrawingBoard();
    }

    /// <summary>
    /// The pattern also copes with a GameManager that isn't there while a scene loads. Both
    /// conditions are needed, because the menu outside can be ready to start as well.
    /// </summary>
    static void WaitForDrawingBoard() =>
        WaitFor(() => GameManager.Instance is { CanStartGameplay: true } && BoardManager.Instance!.CurrentBoardIs(BoardManager.Board.liveOps_playMenu), "the drawing board");

    /// <summary>
    /// Success is declared twice, so that whatever counts or pays per call would show up in the
    /// tests. The page can be used only when showBoardAnimOnlyOnce has fallen back to false.
    /// </summary>
    static void Win()
    {
        GameManager.Instance!.StartGameplay();
        Frames(5);
        Missions.LiveOpsSuccess();
        Missions.LiveOpsSuccess();
        WaitFor(() => !Page.showBoardAnimOnlyOnce, "the page");
    }

    [Fact]
    public void A_won_mission_pays_once_and_leads_to_the_next()
    {
        EnterMissions();
        Assert.Equal(1.4f, Clock.Scale, 0.001f);
        Win();
        // Read after the win: the balance must not move before a button is pressed, and the second
        // button must add nothing to what the first has paid.
        uint before = CoinsManager.Instance!.CoinValue;
        int due = Page.totalGetReward;
        Assert.Equal(500 + Page.totalBonus, due);

        Page.ButtonGet();
        Page.ButtonVideoAd();
        Assert.Equal(before + due, CoinsManager.Instance.CoinValue);
        Frames(2);
        WaitForDrawingBoard();
        Assert.Equal((1, 5), (Missions.currentMissionIndex, Missions.currentParameters.engineUpgrade));
        Assert.Equal("1,800", Missions.rewardTxt!.Text);   // what its page had promised
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void The_winner_is_seen_above_his_result(int mission)
    {
        EnterMissions(mission);
        Win();
        Seconds(2);
        var head = Find.First<MissionCamera>()!.Get<Camera>()!.ToViewport(Find.ActiveByName("Skull")!.Transform.Position);
        // The head has to be in the middle three fifths of the width, in the upper third of the
        // height, and before the camera at less than 20 units.
        Assert.True(head is { X: > 0.2f and < 0.8f, Y: > 0.65f and < 0.95f, Z: > 0 and < 20 }, $"his head is at {head}");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_closes_the_window_right_after_the_hit_has_its_coins_at_the_next_start_once(bool isKilled)
    {
        EnterMissions();
        uint before = CoinsManager.Instance!.CoinValue;
        // Asked before the run, while nothing is won yet, as the sum that has to turn up later.
        int due = Missions.Pay(0);
        GameManager.Instance!.StartGameplay();
        Frames(5);
        Missions.LiveOpsSuccess();
        Seconds(0.5f);
        Assert.True(Page.showBoardAnimOnlyOnce);   // there is nothing to press yet
        if (isKilled)
            App.SetPaused(true);   // minimised, and never heard of again
        else
            App.Quit();

        // The first start has to bring the coins and the second must not bring them again; the
        // next mission stays 1 in both.
        for (int start = 0; start < 2; start++)
        {
            GameReset.Run();
            LoadMain();
            Assert.Equal((before + due, 1), (CoinsManager.Instance!.CoinValue, Missions.missionIndex));
        }
    }

    [Fact]
    public void What_the_same_page_says_of_all_levels_is_read_once()
    {
        Prefs.SetInt("attemptsEndCounter", 5);
        LoadMain();
        Find.First<MissionsStart>(inactiveToo: true)!.Confirm();
        // One confirmation marks the panels of levels 0, 1 and 2 together.
        Assert.Equal([5, 5, 5], new[] { 0, 1, 2 }.Select(static level => Prefs.GetInt($"mission_panel_first_time{level}")));
    }

    [Fact]
    public void Who_is_told_what_to_draw_can_still_go_back()
    {
        EnterMissions();
        WaitFor(static () => Find.ActiveByName("Draw") is not null, "the card");
        Seconds(1);
        var back = Find.ActiveByName("Back")!.Transform.Position;
        // Goes through the pointer and not through the button's method, so that a card lying over
        // the key and catching the press would make the test fail.
        Controls.MovePointer(new(back.X, back.Y));
        Controls.SetPointer(true);
        Frames(2);
        Controls.SetPointer(false);
        Frames(2);
        WaitFor(static () => BoardManager.Instance!.CurrentBoardIs(BoardManager.Board.playMenu), "the menu", seconds: 5);
    }

    [Fact]
    public void After_the_last_mission_the_player_leaves_and_finds_the_next_variant_later()
    {
        EnterMissions(next: 2);
        Win();
        Assert.True(Missions.allMissionsDone && Page.missionsCompletedSceneObject!.ActiveSelf);
        Assert.Equal(["2"], Page.nextSeriesTxt!.Parameters);   // the series, whatever level is played outside
        Page.ButtonVideoAd();
        Frames(2);
        WaitFor(() => GameManager.Instance is { CanStartGameplay: true }, "the menu");
        Assert.False(GameManager.liveOps);
        // After mission 2 the count wraps to 0 and the variant moves to 1, which the next visit
        // shows as the object Variant1.
        Assert.Equal((0, 1), (Missions.missionIndex, Missions.variantIndex));

        GameManager.Instance!.ButtonLiveOps();
        WaitForDrawingBoard();
        Assert.Equal("Variant1", LiveOpsSceneManager.Instance!.currentVariantTrans!.Name);
    }

    [Fact]
    public void A_number_beyond_the_missions_stands_for_the_first()
    {
        // There are missions 0 to 2, so 7 must fall back to 0 with its reward of 500.
        EnterMissions(next: 7);
        Assert.Equal((0, 500), (Missions.currentMissionIndex, Missions.currentParameters.rewardValue));
    }
}
