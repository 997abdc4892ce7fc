/*
 * Checks the ways to earn coins outside a run: visits to other games, reward videos, the page of
 * more games and the mystery box. A visit is played by opening a game, taking the focus away for
 * some seconds and giving it back; the payment is then read as a difference in coins. The
 * recurring rule is that a reward is paid once, however often its key or callback comes.
 */
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Tests.Rewards;

public class StoreTests : GameTest
{
    const DisplayAppEnumType Snow = DisplayAppEnumType.A_Alvenor, Sky = DisplayAppEnumType.V_Vardelle;

    static long Coins => CoinsManager.Instance!.Coins;

    /// <summary>
    /// The order of games is filled in some time after the load, so the wait has to come before the
    /// store is shown. The second at the end lets the store finish opening.
    /// </summary>
    static CoinsStorePanel Open()
    {
        LoadMain();
        var store = CoinsStorePanel.Instance!;
        WaitFor(() => store.crossPromoOrder.Count > 0, "the games that can be visited");
        store.ShowStore();
        Seconds(1);
        return store;
    }

    static void LookElsewhere(float seconds)
    {
        App.SetFocused(false);
        Seconds(seconds);
        App.SetFocused(true);
        // One frame lets the game handle the return before the coins are compared.
        Frames(1);
    }

    [Fact]
    public void A_look_at_another_game_pays_once()
    {
        var store = Open();
        Assert.Equal([Snow, Sky, DisplayAppEnumType.Z_Zephrane], store.crossPromoOrder.Take(3));
        long before = Coins;

        store.OpenCrossPromo(Snow);
        LookElsewhere(2.5f);   // too short
        Assert.Equal(before, Coins);

        store.OpenCrossPromo(Snow);
        store.OpenCrossPromo(Sky);   // one visit at a time: he is on his way to the first
        LookElsewhere(4);
        Assert.Equal(before + store.CrossPromoRewardValue, Coins);

        store.OpenCrossPromo(Snow);
        // A second visit to the same game pays nothing, nor does a further look elsewhere with no
        // game opened.
        LookElsewhere(4);
        LookElsewhere(4);
        Assert.Equal(before + store.CrossPromoRewardValue, Coins);
        // Sky was pressed during the visit to Snow, so it has not been used up and can still be
        // earned.
        Assert.False(store.IsCrossPromoUnlocked(Sky));
    }

    [Fact]
    public void It_stays_away_from_a_run_that_begins_before_it_comes()
    {
        Prefs.SetInt("attemptsEndCounter", 9);
        LoadMain();
        var store = CoinsStorePanel.Instance!;
        store.ShowStore(addDelay: true);   // a card was too dear
        // The run starts while the delayed store is still on its way. A second later the run's
        // board must be up and the input blocker off, or the player could not steer.
        Seconds(0.2f);
        GameManager.Instance!.StartGameplay();
        Seconds(1);
        Assert.Equal((BoardManager.Board.gamePlay, false), (BoardManager.Instance!.CurrentBoard, store.blockInputObject is { ActiveSelf: true }));
    }

    [Fact]
    public void A_press_meant_for_the_start_opens_no_other_game()
    {
        // Opening the store once fills the list of games, so the row can be pressed below without
        // another wait.
        Open().CloseStore();
        Seconds(1);
        var store = CoinsStorePanel.Instance!;
        void PressRow()
        {
            // The first press comes half a second after the store was shown and is ignored; the
            // second comes at one second and counts.
            Seconds(0.5f);
            store.crossPromoOriginButton!.Get<Button>()!.Click();
        }
        store.ShowStore();
        PressRow();
        Assert.False(DisplayAppController.IsVisiting);
        PressRow();
        Assert.True(DisplayAppController.IsVisiting);
    }

    [Fact]
    public void Its_video_pays_once_between_two_runs()
    {
        var store = Open();
        long before = Coins;
        // A failed video must not use up the reward: the first success after it still pays, the
        // second does not.
        store.RewardVideoCoinsFail();
        store.RewardVideoCoinsSucces();
        store.RewardVideoCoinsSucces();
        Assert.Equal(before + store.RewardVideoValue, Coins);
        Assert.False(store.CanShowRewardVideo);
        store.CloseStore();
        Assert.True(BoardManager.Instance!.CurrentBoardIs(BoardManager.Board.playMenu));
    }

    [Fact]
    public void A_page_of_other_games_pays_for_what_the_store_has_not()
    {
        Scenes.Load("showroom/more_games");
        Frames(1);
        var offers = Find.First<MoreGamesController>()!;
        WaitFor(() => offers.crossPromoOrder.Count > 0, "the games that can be visited");
        var told = new List<bool>();
        void Visit(DisplayAppEnumType app, float seconds)
        {
            offers.OpenCrossPromo(app, canAddCoins: true, () => told.Add(true), () => told.Add(false));
            LookElsewhere(seconds);
        }
        long before = Coins;
        // Store and page share this mark, so a game paid for in one place is not paid for again in
        // the other.
        Prefs.SetInt($"cscpunl_{(int)Sky}", 1);   // the store has paid for this one
        Visit(Sky, 4);
        Visit(Snow, 2.5f);
        Assert.Equal(before, Coins);
        offers.OpenCrossPromo(Snow, canAddCoins: true, null, null);
        Visit(DisplayAppEnumType.Z_Zephrane, 4);   // pressed while the first one comes, which is then seen
        Visit(Snow, 4);
        // Sky was paid for already and 2.5 seconds at Snow are too short. The third answer is true
        // although Zephrane stays locked: the visit that counted was Snow's, and the callbacks
        // given last hear of it. The final visit to Snow is then a repeat.
        Assert.Equal([false, false, true, false], told);
        Assert.False(offers.IsCrossPromoUnlocked(DisplayAppEnumType.Z_Zephrane));
        Assert.Equal(before + offers.CrossPromoRewardValue, Coins);

        offers.RewardVideoCoinsFail();
        offers.RewardVideoCoinsSucces();
        offers.RewardVideoCoinsSucces();
        Assert.Equal(before + offers.CrossPromoRewardValue + offers.RewardVideoValue, Coins);
    }

    /// <summary>
    /// Rounding goes down, to hundreds below ten thousand and to thousands above: 9999 gives 9900,
    /// while 10502 gives 10000.
    /// </summary>
    [Theory, InlineData(300, 300), InlineData(1850, 1800), InlineData(9999, 9900), InlineData(10502, 10000), InlineData(14998, 14000)]
    public void Rewards_are_round_numbers(int reward, int round) => Assert.Equal(round, SiblingVisits.RoundRewardValue(reward));

    [Fact]
    public void The_mystery_box_opens_after_enough_videos_and_the_next_one_needs_more()
    {
        LoadMain();
        var (box, panel) = (MysteryBox.Instance!, MysteryBoxPanel.Instance!);
        for (int i = 0; i < 3; i++)
        {
            Assert.False(box.collectContentObjects[0].ActiveSelf);
            box.VideoWatchedWithSuccess();
        }
        Assert.True(box.collectContentObjects[0].ActiveSelf);
        long before = Coins;
        // Nothing has been opened yet, so this claim must pay nothing. Two rewards of at least 3
        // times the dearest price would break the upper limit of 4.5 times checked below.
        panel.ClaimRewardAndClose();
        box.OpenMysteryBox();
        string shown = panel.rewardCoinsText!.Text;
        LoadMain();   // something ends the game before he takes it
        (box, panel) = (MysteryBox.Instance!, MysteryBoxPanel.Instance!);
        box.OpenMysteryBox();
        box.OpenMysteryBox();
        // The amount was drawn before the reload and has to survive it; neither the reload nor a
        // second opening may draw a new one.
        Assert.Equal(shown, panel.rewardCoinsText!.Text);
        panel.ClaimRewardAndClose();
        panel.ClaimRewardAndClose();
        Assert.InRange(Coins - before, 3 * Hurtle.Upgrades.DearestPrice, 4.5 * Hurtle.Upgrades.DearestPrice + 1);
        // The count of videos starts again at 0, and the next box asks for 4 where this one took
        // 3.
        Assert.Equal((0, 4), (Prefs.GetInt("MysteryVideoIndex"), box.chunksPerVideoCount));
    }
}
