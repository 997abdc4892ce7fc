/*
 * Checks what the result page shows, promises and pays, and what is kept if the game ends early.
 * EndRun loads the scene, starts a run, gives it coins and metres and ends it, which brings up the
 * page; tests then press its keys and compare the wallet, the debt and the level. Prefs outlive a
 * load, whereas the page and the managers are replaced by it. Values of a page must therefore be
 * read before a key leads on to the next load.
 */
using System.Globalization;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Tests.Results;

/// <summary>The page of the game's own scene, after runs that end as soon as they have begun.</summary>
public class ResultPageTests : GameTest
{
    /// <summary>
    /// Looked up at each use, so after a load it gives the new page. A test that needs the old one
    /// has to keep it in a local.
    /// </summary>
    static ResultScreenManager Page => ResultScreenManager.Instance!;
    static MultiplierIndicator Needle => Page.multiplierIndicator!;
    /// <summary>
    /// The wallet is stored as text and read as a uint, since it may hold more than an int can. A
    /// missing entry counts as zero.
    /// </summary>
    static uint Stored => uint.Parse(Prefs.GetString("coinsValueString", "0"), CultureInfo.InvariantCulture);
    /// <summary>
    /// What the page pays at a factor of one. Like Page it follows the newest scene, so it is read
    /// before the page is left.
    /// </summary>
    static int Payout => Page.totalReward + Page.totalBonus + Page.totalBonusByCar;

    public ResultPageTests()
    {
        Prefs.SetInt("TotalLevelID", 9);         // later levels get no help towards the next upgrade
        Prefs.SetInt("attemptsEndCounter", 9);   // and later runs no tutorial
    }

    /// <summary>
    /// Runs inLevel after the load and before the start, the one moment when a test can change the
    /// new scene ahead of its run. The result must be in GameManager.win before EndGameplay,
    /// because the page takes its title and its next level from it.
    /// </summary>
    static void EndRun(int coins = 100, int metres = 300, bool won = false, Action? inLevel = null)
    {
        LoadMain();
        inLevel?.Invoke();
        GameManager.Instance!.StartGameplay();
        Page.AddTotalReward(coins);
        Page.totalDistance = metres;
        GameManager.win = won;
        GameManager.Instance.EndGameplay();
    }

    /// <summary>
    /// A name that is not listed does nothing, so a misspelt key in a row would go unnoticed.
    /// </summary>
    static void Press(string key)
    {
        switch (key)
        {
            case "collect": Page.ButtonGet(); break;
            case "multiply": Page.ButtonVideoAd(); break;
            case "next": Page.ButtonNextLevel(); break;
            case "wait": Seconds(0.3f); break;
        }
    }

    [Theory]
    [InlineData("collect", "collect", "multiply", "next")]
    [InlineData("collect", "multiply")]
    [InlineData("multiply", "collect", "next", "multiply")]
    [InlineData("multiply", "wait", "collect", "wait", "next")]
    [InlineData("next", "collect", "multiply")]
    public void The_first_key_pays_and_no_other(params string[] keys)
    {
        EndRun();
        // Kept to tell when the next scene has replaced this page.
        var page = Page;
        int payout = Payout;
        uint before = Stored;

        Press(keys[0]);
        // Read after the press, which halts the needle, and before the other keys. Zero marks the
        // key whose factor the test cannot read from the needle.
        int multiplier = keys[0] switch { "collect" => 1, "multiply" => Needle.GetCurrentMultiplier(), _ => 0 };
        foreach (string key in keys[1..])
            Press(key);
        WaitFor(() => Page != page && GameManager.Instance is { IsInited: true }, "the next menu");

        // Counted as a long, so that a loss would show as a negative number and not wrap round.
        long paid = (long)Stored - before;
        if (multiplier > 0)
            Assert.Equal(payout * multiplier, paid);
        else
            Assert.Contains(paid, new long[] { 3 * payout, 4 * payout });   // the next level's key pays the factor that the page drew
        // Any payment that a later key had set going would arrive in this time.
        Seconds(2);
        Assert.Equal(paid + before, Stored);
    }

    /// <summary>
    /// In one case no key is pressed at all, in the other the multiplying key has been pressed but
    /// its payment is not awaited. The reset ends the game there, and the next load must settle
    /// both the coins and the step from level 9 to 10.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whatever_ends_the_game_on_the_page_the_player_keeps_his_coins_and_his_win(bool multiplies)
    {
        EndRun(won: true);
        uint before = Stored;
        if (multiplies)
            Page.ButtonVideoAd();
        // Taken before the reset, because page and needle are gone afterwards.
        int promised = Payout * (multiplies ? Needle.GetCurrentMultiplier() : 1);
        Frames(1);

        GameReset.Run();
        LoadMain();

        Assert.Equal(promised, (long)Stored - before);
        Assert.Equal(10, Prefs.GetInt("TotalLevelID"));
    }

    [Fact]
    public void A_decided_run_is_the_players_long_before_its_page_comes()
    {
        LoadMain();
        GameManager.Instance!.StartGameplay();
        Page.AddTotalReward(100);
        (GameManager.win, GameRun.Now.PaysForMetres, GameRun.Now.IsDecided) = (true, true, true);
        // One frame is enough for the decided run to be noted as owed, although EndGameplay has
        // not been called.
        Frames(1);
        long first = CoinsManager.Owed;
        Assert.Equal(Opening.NextLevel, LevelSelectController.Owed);
        // With nothing changed since the last note, noting the run again must allocate no memory.
        Assert.Equal(0, Allocated(CoinsManager.Instance!.NoteRun));

        Page.AddTotalReward(50);   // another bone breaks while he is cheered
        GameRun.Now.Metres = 10;
        Frames(1);
        // What is owed follows the run as it goes on earning, and settles at the page's payout
        // once the run has ended.
        Assert.True(CoinsManager.Owed > first);
        GameManager.Instance.EndGameplay();
        Assert.Equal(Payout, CoinsManager.Owed);
    }

    /// <summary>
    /// The record is kept under a key of its own for each mode. The first run is cut off after it
    /// was decided, and the next load must find its 300 metres stored; 301 then is a new record by
    /// a single metre.
    /// </summary>
    [Theory]
    [InlineData(0, "bestScore")]
    [InlineData(1, "bestScoreE")]
    public void A_record_is_the_players_too_and_the_page_still_tells_him(int extreme, string key)
    {
        Prefs.SetInt("ExtremeMode", extreme);
        LoadMain();
        GameManager.Instance!.StartGameplay();
        (GameRun.Now.Metres, GameRun.Now.IsDecided) = (300, true);
        Frames(1);
        GameReset.Run();
        LoadMain();
        Assert.Equal(300, Prefs.GetInt(key));

        EndRun(metres: 301);
        Assert.True(Page.IsNewRecord);
        Assert.Equal(301, Prefs.GetInt(key));
    }

    /// <summary>
    /// With two places, a win at the first moves the stored index from 0 to 1 and leaves the level
    /// at 9. A win at the second, or in a level without places, raises the level to 10 and leaves
    /// the index alone.
    /// </summary>
    [Theory]
    [InlineData(2, 0, "TARGET 1/2", 1, 9)]
    [InlineData(2, 1, "MISSION COMPLETED!", 1, 10)]
    [InlineData(0, 0, "MISSION COMPLETED!", 0, 10)]
    public void Only_the_last_of_a_goals_places_leads_to_the_next_level(int places, int played, string title, int next, int level)
    {
        LoadMain();
        // The key holds the selected level's ID, which needs a loaded scene. EndRun loads again
        // and so starts with the stored index.
        string key = $"currentVariantID_{LevelSelectController.Instance!.CurrentSelectedLevelPrefsID}";
        Prefs.SetInt(key, played);
        EndRun(won: true, inLevel: () =>
        {
            // Set in here because the load within EndRun replaces the page.
            Page.useNextLevelProgressAnim = true;
            if (places == 0)
                return;
            var goals = new SceneObject("Goals");
            for (int i = 0; i < places; i++)
                new SceneObject("Place").SetParent(goals);
            New<LevelVariants>(v => v.variantParent = goals.Transform);
        });
        Assert.Equal(title, Page.titleTxt!.Text);

        Page.ButtonGet();
        Seconds(1);

        Assert.Equal((next, level), (Prefs.GetInt(key), Prefs.GetInt("TotalLevelID")));
    }

    /// <summary>
    /// The wallet starts empty. The video pays three or four times the payout, and the second call
    /// adds nothing; collecting then adds the payout once more. A payout of 20 would give 60 or 80,
    /// then 80 or 100.
    /// </summary>
    [Fact]
    public void A_watched_video_pays_on_top_of_the_run()
    {
        EndRun();
        int payout = Payout;
        Page.AddVideoReward();
        Page.AddVideoReward();
        uint afterVideo = CoinsManager.Instance!.Coins;
        Page.ButtonGet();
        Seconds(1);

        Assert.Equal(afterVideo + payout, Stored);
        Assert.Contains(afterVideo, new uint[] { (uint)(3 * payout), (uint)(4 * payout) });
    }

    [Fact]
    public void The_needle_pays_the_slot_that_the_player_sees()
    {
        EndRun();
        WaitFor(() => Needle.Object.ActiveInTree, "the needle");
        var needle = Needle.indicatorMoveTrans!;
        for (int i = 0; i < 60; i++)
        {
            // Uneven waits of 0.11 to 0.41 s stop the needle at many different places, also close
            // to the border between two slots.
            Seconds(0.11f + i % 7 * 0.05f);
            float tip = needle.Position.X;
            // The slot nearest to the tip is what the player sees. It is found before the stop, as
            // the needle moves on to the middle of its slot afterwards.
            var seen = Needle.multiplierTexts.MinBy(slot => MathF.Abs(slot.Transform.Position.X - tip))!;
            string offered = Needle.rewardValueText!.Text;

            Needle.StopCounter(playIndexAnim: true);

            int multiplier = Needle.GetCurrentMultiplier();
            Assert.Equal(seen.Text, $"×{multiplier}");
            Assert.Equal(offered, (multiplier * Payout).ToString("N0", CultureInfo.InvariantCulture));
            Seconds(1.5f);
            Assert.Equal(seen.Transform.Position.X, needle.Position.X, 0.1f);
            // Sets the needle going again for the next round.
            Needle.StartCounter();
        }
    }

    [Fact]
    public void More_coins_than_a_wallet_holds_are_neither_promised_nor_paid()
    {
        EndRun(coins: 1_500_000_000);
        // 1,500,000,000 x 2 would still fit into a uint, but x 3 is 4,500,000,000 and does not, so
        // the test waits for a factor above two.
        WaitFor(() => Needle.Object.ActiveInTree && Needle.GetCurrentMultiplier() > 2, "the needle");
        string promised = Needle.rewardValueText!.Text;
        Page.ButtonVideoAd();
        Frames(1);
        // Read one frame after the press, while the sum is still owed; a second later it is in the
        // wallet.
        long owed = CoinsManager.Owed;
        Seconds(1);
        Assert.Equal(("4,294,967,295", uint.MaxValue, uint.MaxValue), (promised, owed, Stored));
    }

    [Fact]
    public void Without_a_needle_the_key_says_what_it_pays()
    {
        LoadMain();   // the values come with the first load
        var remote = (Dictionary<string, string>)Utils.RemoteValue.RemoteConfigService!.RemoteConfig;
        remote["_GAME_END_MULTIPLIER_TYPE"] = "0";
        EndRun();
        WaitFor(() => Page.videoRewardTxt!.Object.ActiveInTree, "the key");
        int payout = Payout;
        // Both texts are read before the press, so they are what the player was offered.
        string factor = Page.videoMultiplierTxt!.Text, sum = Page.videoRewardTxt!.Text;
        Page.ButtonVideoAd();
        // The first character is the sign before the factor and is cut off. No frame passes
        // between the press and the check, so without a needle the key must pay at once.
        int paid = int.Parse(factor[1..], CultureInfo.InvariantCulture) * payout;
        Assert.Equal((paid.ToString("N0", CultureInfo.InvariantCulture), (uint)paid), (sum, Stored));
    }

    [Fact]
    public void A_needle_that_starts_again_for_another_sum_shows_that()
    {
        EndRun();
        Needle.StartCounter(5000);
        // No frame passes after the restart, so StartCounter itself has to renew the text.
        Assert.Equal((5000 * Needle.GetCurrentMultiplier()).ToString("N0", CultureInfo.InvariantCulture), Needle.rewardValueText!.Text);
    }

    [Fact]
    public void The_player_gets_what_he_sees_even_if_coins_come_late()
    {
        EndRun();
        int shown = Payout;
        // These coins arrive after the run has ended and its sum is on the key. They must change
        // neither the text nor what the key pays.
        Page.AddTotalReward(1000);
        Assert.Equal(shown.ToString("N0", CultureInfo.InvariantCulture), Page.getButtonTxts[0].Text);
        Page.ButtonGet();
        Assert.Equal((uint)shown, Stored);
    }

    /// <summary>
    /// The help lifts the payout 51 to 101 coins above the cheapest upgrade, so a price of 500
    /// would give 551 to 601. Without it the 10 coins and their bonus make 20.
    /// </summary>
    [Theory]
    [InlineData(3, false, true)]
    [InlineData(6, false, false)]    // only on the first levels
    [InlineData(3, true, false)]     // not for who gives up
    public void Early_runs_pay_for_an_upgrade(int level, bool skipped, bool helps)
    {
        Prefs.SetInt("TotalLevelID", level);
        LoadMain();
        ((Dictionary<string, string>)Utils.RemoteValue.RemoteConfigService!.RemoteConfig)["_GAME_UPGRADE_AFTER_EVERY_JUMP"] = "true";
        GameManager.Instance!.StartGameplay();
        GameRun.Now.WasSkipped = skipped;
        Page.AddTotalReward(10);
        GameManager.Instance.EndGameplay();

        int price = CarParameterManager.Instance!.GetCurrentMinUpgradePrice();
        if (helps)
            Assert.InRange(Payout, price + 1 + 50, price + 1 + 100);
        else
            Assert.Equal(20, Payout);
    }

    /// <summary>
    /// The mean pay for a metre falls with the distance: 3 coins over 50 metres, about 2.7 over 150
    /// and about 1.9 over 350.
    /// </summary>
    [Theory]
    [InlineData(50, 150)]
    [InlineData(150, 400)]
    [InlineData(350, 650)]
    public void First_metres_pay_most(int metres, int coins)
    {
        LoadMain();
        Page.SetTotalDistance(metres);
        Page.AddDistanceToTotalReward();
        // A negative amount adds its size, so 150 coins and -40 make 190.
        Page.AddTotalReward(-40);
        Assert.Equal(coins + 40, Page.totalReward);
    }

    [Fact]
    public void Nothing_comes_between_a_finger_and_the_key_that_pays_most()
    {
        EndRun();
        WaitFor(static () => Page.videoButtonAnim!.show, "the factor's key");
        Seconds(1);
        var key = Page.videoButtonAnim!.Object;
        var middle = key.Transform.ToWorld(new(((RectTransform)key.Transform).Rect.Centre, 0));
        for (int frame = 0; frame < 240; frame++)
        {
            // If nothing at all lies under the point the result is null, which fails the assertion
            // too.
            Assert.True(EventSystem.UiAt(new(middle.X, middle.Y))?.IsBelow(key));
            Frames(1);
        }
        // The collect key has appeared by now, so the loop also covered the time in which it came
        // in.
        Assert.True(Page.getButtonAnim!.show);
    }

    [Fact]
    public void A_record_is_one_only_if_it_is_longer()
    {
        // The runs build on each other, as the record in Prefs outlives each load: an equal 300 is
        // no record, and 40 leaves 1,301 standing.
        foreach (var (metres, isRecord, text) in new[] { (300, true, "NEW HIGHSCORE!"), (300, false, "HIGHSCORE: 300m"), (1301, true, "NEW HIGHSCORE!"), (40, false, "HIGHSCORE: 1,301m") })
        {
            EndRun(metres: metres);
            Assert.Equal((isRecord, text), (Page.IsNewRecord, Page.hiscoreTxt!.Text));
            Page.ButtonGet();
            Frames(3);
        }
        Assert.Equal(1301, Prefs.GetInt("bestScore"));
    }

    [Fact]
    public void A_won_run_leads_to_the_next_level_and_a_lost_one_does_not()
    {
        EndRun(won: false);
        Page.ButtonGet();
        Frames(3);
        Assert.Equal(9, Prefs.GetInt("TotalLevelID"));

        EndRun(won: true);
        Assert.Equal(1, Page.Progress01());
        Page.ButtonGet();
        Frames(3);
        Assert.Equal(10, Prefs.GetInt("TotalLevelID"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_a_won_run_a_key_to_the_next_level_can_take_the_place_of_collecting(bool won)
    {
        LoadMain();
        var next = new SceneObject("Next", new Tumble.UI.RectTransform());
        next.SetParent(Page.Object);
        // The test puts its own key into the page, and does so before the run ends, so that the
        // page can choose between it and the collect key.
        Page.nextLevel2Anim = next.Add<GuiRectAnim>();
        GameManager.Instance!.StartGameplay();
        GameManager.win = won;
        GameManager.Instance.EndGameplay();
        Seconds(8);
        Assert.Equal((won, !won), (Page.nextLevel2Anim.show, Page.getButtonAnim!.show));

        // Leaving the page and coming back must show the same key again, not bring in the other
        // one.
        BoardManager.Instance!.ShowBoard(BoardManager.Board.settings);
        Seconds(1);
        BoardManager.Instance.ShowBoard(BoardManager.Board.resultPage);
        Seconds(1);
        Assert.Equal((won, !won), (Page.nextLevel2Anim.show, Page.getButtonAnim.show));
    }

    [Fact]
    public void Who_has_won_is_praised()
    {
        EndRun(won: true);
        Seconds(4);
        Assert.True(Page.distanceLeftText!.Object.ActiveInTree);
        Assert.Contains(Page.distanceLeftText.Text, (string[])["Wow!", "Great!", "Amazing!", "Awesome!"]);
    }

    [Fact]
    public void The_page_counts_up_and_then_offers_its_keys()
    {
        EndRun(coins: 1000, metres: 600);
        var seen = new SortedSet<int>();
        // Ends when the collect key shows, or after 480 frames if it does not come.
        for (int i = 0; i < 60 * 8 && Page.getButtonAnim is not { show: true }; i++)
        {
            Frames(1);
            if (int.TryParse(Page.rewardTxt!.Text, NumberStyles.Number, CultureInfo.InvariantCulture, out int shown))
                seen.Add(shown);
        }
        Assert.Equal("600", Page.distanceTxt!.Text);
        // More than ten different numbers prove a count and not a jump, and a maximum of 1000
        // proves that it does not overshoot.
        Assert.True(seen.Count > 10 && seen.Max == 1000, $"saw {string.Join(", ", seen)}");
        Assert.True(Page.getButtonAnim!.show && Page.videoButtonAnim!.show);
    }

    [Fact]
    public void Only_a_new_touch_hurries_the_counting()
    {
        // Both runs begin with the finger already down. In the second it is lifted for one frame,
        // so that the game can see the release and take the next press as a new touch.
        float held = TimeToCollect(() => Controls.SetPointer(true), () => { });
        float touched = TimeToCollect(() => Controls.SetPointer(true), () => { Controls.SetPointer(false); Frames(1); Controls.SetPointer(true); });
        Assert.True(touched < held - 0.5f, $"held {held} s, touched anew {touched} s");
    }

    static float TimeToCollect(Action before, Action after)
    {
        before();
        EndRun(coins: 3000, metres: 900);
        float start = Clock.Real;
        Seconds(0.3f);
        after();
        WaitFor(() => Page.getButtonAnim is { show: true }, "the collect key");
        // Lifts the finger, so that the next measurement does not start with it down.
        Controls.SetPointer(false);
        return Clock.Real - start;
    }
}
