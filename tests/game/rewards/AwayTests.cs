/*
 * Checks the pay for time away and the boost of earnings, also when the clock is changed. ComeBack
 * writes the start of the absence into the preferences and loads the main scene, after which the
 * offline earnings board has either come up or not. Clock.Provider is shared by the whole process,
 * so the tests that replace it keep the old one and put it back as their last step.
 */
using System.Globalization;
using Tumble.Storage;
using Tumble.Time;
using Utils;

namespace Hurtle.Tests.Rewards;

public class AwayTests : GameTest
{
    static bool IsOnBoard => BoardManager.Instance!.CurrentBoardIs(BoardManager.Board.offlineEarnings);

    /// <summary>Comes back after so many seconds.</summary>
    static void ComeBack(int after)
    {
        Prefs.SetInt("attemptsCounter", 4);
        Prefs.SetInt("attemptsEndCounter", 4);
        // The absence is given by its start, so a negative number of seconds puts that start in
        // the future.
        Prefs.SetInt("oets", TimeUtils.GetNowSeconds() - after);
        LoadMain();
        Seconds(0.5f);
    }

    /// <summary>
    /// A quarter of an hour is 900 seconds: 890 falls just short and 3600 is well past it. With
    /// -1,000,000 the start lies ahead of now, which must count as no absence.
    /// </summary>
    [Theory, InlineData(890, false), InlineData(3600, true), InlineData(-1_000_000, false)]
    public void A_quarter_of_an_hour_away_is_worth_coins(int away, bool isPaid)
    {
        ComeBack(after: away);
        Assert.Equal(isPaid, IsOnBoard);
    }

    [Theory, InlineData("2038-01-19T03:00:00Z"), InlineData("2050-06-01T12:00:00Z")]
    public void Absence_and_boosts_are_counted_after_January_2038_as_well(string left)
    {
        var before = Clock.Provider;
        // Signed 32-bit seconds run out at 03:14:07 on that January day. In the first case the
        // player leaves at 03:00:00 and returns at 04:00:00, so the absence spans the limit; in
        // the second both ends lie beyond it.
        Clock.Provider = new FrameTime(DateTimeOffset.Parse(left, CultureInfo.InvariantCulture) + TimeSpan.FromSeconds(3600));
        ComeBack(after: 3600);
        Assert.True(IsOnBoard);
        Assert.False(DoubleEarningsManager.Instance!.DoubleEarningsIsOn);
        DoubleEarningsManager.Instance.EnableTime = TimeUtils.GetNowSeconds() - 10;
        Assert.True(DoubleEarningsManager.Instance.DoubleEarningsIsOn);
        Clock.Provider = before;
    }

    [Fact]
    public void The_first_key_that_is_pressed_pays_and_no_other()
    {
        ComeBack(after: 10 * 3600);
        var away = OfflineEarningsManager.Instance!;
        long before = CoinsManager.Instance!.Coins;
        // Three presses in a row, of which the first decides: the sum below is one payment times
        // the multiplier, with no plain payment added by the second key.
        away.ButtonWatchAd();
        away.ButtonGet();
        away.ButtonWatchAd();
        int factor = away.currentMultiplier;
        Seconds(2);
        Assert.Equal(before + 3600 * factor, CoinsManager.Instance.Coins);   // 0.05 a second, and as much again for the earnings
        Assert.True(BoardManager.Instance!.CurrentBoardIs(BoardManager.Board.playMenu));
        // A press after the board has gone must not pay either.
        away.ButtonGet();
        Assert.Equal(before + 3600 * factor, CoinsManager.Instance.Coins);
    }

    [Fact]
    public void Who_opens_the_store_as_the_board_comes_is_led_back_to_the_menu()
    {
        ComeBack(after: 3600);
        CoinsStorePanel.Instance!.ShowStore();   // the wallet's key is still on its way out
        Seconds(1);
        CoinsStorePanel.Instance.CloseStore();
        OfflineEarningsManager.Instance!.ButtonGet();
        Seconds(1);
        Assert.Equal(BoardManager.Board.playMenu, BoardManager.Instance!.CurrentBoard);
    }

    [Fact]
    public void Who_closes_the_window_on_the_board_has_collected()
    {
        ComeBack(after: 3600);
        App.Quit();
        Frames(1);
        // The hour brings 3600 * 0.05 = 180 coins, doubled to 360, though no key was pressed
        // before quitting.
        Assert.Equal(360u, CoinsManager.Instance!.CoinValue);
        // The start has moved up to now, so the next launch cannot pay for the same hour again.
        Assert.Equal(TimeUtils.GetNowSeconds(), OfflineEarningsManager.Instance!.OfflineEarningsTimeStart);
    }

    static void ChangeClock(int seconds) => Clock.Provider = new FrameTime(Clock.UtcNow + TimeSpan.FromSeconds(seconds));

    /// <summary>
    /// The clock is left alone, put 1000 seconds ahead, or put back 7200. In the last case now lies
    /// 3600 seconds before the stored start, and the hour must still be paid in full.
    /// </summary>
    [Theory, InlineData(0), InlineData(1000), InlineData(-7200)]
    public void Time_away_counts_until_it_is_paid_once_whatever_the_clock_does(int changed)
    {
        var before = Clock.Provider;
        GameManager.PopupType = GameManager.PopupTypeEnum.RateMe;   // as other screens do, it keeps the board away
        ComeBack(after: 3600);
        ChangeClock(changed);
        LeaveAndReturn();
        Assert.False(IsOnBoard);
        GameManager.PopupType = GameManager.PopupTypeEnum.None;
        // With the popup out of the way a new load shows the board for the hour that is still
        // owed.
        LoadMain();
        Seconds(0.5f);
        Assert.True(IsOnBoard);
        OfflineEarningsManager.Instance!.ButtonGet();
        Seconds(1);
        Assert.Equal(360u, CoinsManager.Instance!.CoinValue);
        // Leaving again after the payment opens no new claim.
        LeaveAndReturn();
        Seconds(0.5f);
        Assert.False(IsOnBoard);
        Clock.Provider = before;

        static void LeaveAndReturn()
        {
            App.SetFocused(false);
            App.SetFocused(true);
        }
    }

    [Theory, InlineData(1000), InlineData(-7200)]
    public void Neither_time_played_nor_a_clock_that_is_set_back_is_time_away(int changed)
    {
        var before = Clock.Provider;
        ComeBack(after: 60);
        // 60 seconds away and 1000 in the game make 1060, more than the 900 that bring the board;
        // it stays away because the 1000 passed while the game was open. With -7200 the stored
        // start lies ahead of the clock.
        ChangeClock(changed);
        LoadMain();
        Seconds(0.5f);
        Assert.False(IsOnBoard);
        Clock.Provider = before;
    }

    [Fact]
    public void Doubled_earnings_end_in_time_whatever_the_clock_said_and_the_next_are_tripled()
    {
        LoadMain();
        var boost = DoubleEarningsManager.Instance!;
        Assert.Equal(1, boost.Factor);
        boost.EnableDoubleEarnings();
        boost.AddTime(30);
        Assert.Equal(2, boost.Factor);

        // A start in the future leaves the boost on but has to be brought back to now or earlier;
        // otherwise it would last a million seconds too long.
        boost.EnableTime = TimeUtils.GetNowSeconds() + 1_000_000;
        Assert.True(boost.DoubleEarningsIsOn);
        Assert.InRange(boost.EnableTime, 0, TimeUtils.GetNowSeconds());

        // 5 seconds from here the boost is 603 seconds old and must have ended. Enabling it anew
        // then gives 3 where the first time gave 2.
        boost.EnableTime = TimeUtils.GetNowSeconds() - 598;
        Seconds(5);
        Assert.Equal(1, boost.Factor);
        boost.EnableDoubleEarnings();
        Assert.Equal(3, boost.Factor);
    }
}
