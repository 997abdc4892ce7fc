/*
 * Plays the bonus level from the menu to its payout and checks how much is paid and how often.
 * Enter brings the game there, and a player or the bare pointer then steers. Several tests listen
 * to Report.Written, whose event names and values tell of a catch, a run's end or a payout, so
 * they must subscribe before the run is played.
 */
using System.Numerics;
using Hurtle.Modes.LiveOps;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests.Modes.LiveOps;

public class BonusLevelTests : GameTest
{
    /// <summary>Runs up, jumps, and forgets to fly.</summary>
    sealed class Clumsy : PlayStyle { public override bool Holds() => RagdollController.Ins is { position.Z: < 0 }; }

    protected override string Build => "Vardelle";

    [Fact]
    public void Who_follows_the_coins_into_the_mouth_is_paid_once_and_three_times_as_much()
    {
        Enter();
        var player = new AutoPlayer();
        int coins = 0, multiplier = 0;
        float earnings = Upgrades.Current!.CoinsMultiplier;
        Report.Written += (what, values) =>
        {
            if (what == "Caught")
                (multiplier, coins) = ((int)values[0].Value!, (int)values[1].Value!);
        };
        Play(player, 1);
        Assert.Equal(3, multiplier);
        Assert.True(coins > 0);
        const int greenKey = 3;   // pays so many times as much as the plain one
        // The multiplier of the catch and the upgrade's earnings are added before the key
        // multiplies them. With earnings of 1 and 10 coins that makes 3 * (3 + 1) * 10 = 120.
        Assert.Equal(greenKey * (3 + earnings) * coins, CoinsManager.Instance!.CoinValue);
        Assert.False(GameManager.liveOps);
    }

    [Fact]
    public void Whoever_is_gone_before_the_page_comes_has_what_it_would_pay()
    {
        Enter();
        var player = new AutoPlayer();
        bool isOver = false;
        long owed = 0, paid = 0;
        Report.Written += (what, values) =>
        {
            isOver |= what == "RunEnd";
            if (what == "Payout")
                paid = (int)values[0].Value! + (int)values[1].Value!;
        };
        // The count only falls once RunEnd was heard: from 2 to 1 after that very frame, then to 0
        // after one more. So the loop stops one frame behind the end, before the page has paid.
        for (int left = 2; left > 0; left -= isOver ? 1 : 0)
        {
            player.BeforeFrame();
            Frames(1);
        }
        owed = CoinsManager.Owed;
        WaitFor(() => paid > 0, "the page");
        // The sum owed before the page came equals the two parts of the payout, and Owed still
        // shows it afterwards.
        Assert.Equal((paid, paid), (owed, CoinsManager.Owed));
    }

    [Fact]
    public void A_fall_into_the_sea_pays_too_and_leads_back_to_the_menu()
    {
        Enter();
        // Starts at -1 so that a single payout gives 0; none would leave -1 and two would make 1.
        int paid = -1;
        Report.Written += (what, _) => paid += what == "Payout" ? 1 : 0;
        Play(new AutoPlayer(new Clumsy()), 1);
        Assert.Equal((0, false), (paid, GameManager.liveOps));
    }

    [Fact]
    public void Who_holds_to_fly_as_he_is_told_and_never_lets_go_flies_along_coins_into_the_mouth_and_stays_there()
    {
        Enter();
        Seconds(2);
        Tumble.Input.Controls.SetPointer(true);
        WaitFor(() => BonusCaterpillarController.multiplier == 3 && GameManager.win, "the caterpillar");
        Assert.True(BonusLevelCoin.totalCoinsReward > CarParameterManager.Instance!.GetAverageUpgradePrice() / 3);   // all coins are worth six

        // Half a second to settle, then he may drift no more than 0.1 within a whole second.
        Seconds(0.5f);
        var place = Played.Current!.Position;
        Seconds(1);
        Assert.InRange(Vector3.Distance(place, Played.Current.Position), 0, 0.1f);
    }

    [Fact]
    public void Who_only_taps_on_the_run_up_is_told_to_hold_and_soon_has_his_result()
    {
        Enter();
        Seconds(2);
        var hint = Find.First<HoldLesson>()!.hint;
        int told = 0, taps = 0;
        // A round lasts 0.1 + 0.9 seconds, so the taps also count the seconds. The first round is
        // let in by taps == 0, as the run may not have begun before it.
        for (; taps == 0 || GameManager.inGameplay; taps++)
        {
            Tumble.Input.Controls.SetPointer(true);
            Seconds(0.1f);
            Tumble.Input.Controls.SetPointer(false);
            Seconds(0.9f);
            told += hint.show ? 1 : 0;
        }
        Assert.InRange(taps, 5, 15);
        Assert.InRange(told, taps - 3, taps);   // a tap doesn't send the hint away
    }

    [Fact]
    public void Its_key_opens_it_once_and_then_its_clock_begins_anew()
    {
        // With 1 stored as its start the key is open by time when the menu has loaded. The click
        // enters the level and locks the key again at once.
        Prefs.SetInt("BonusLevelLiveOpsButtonStartCounterTime", 1);
        LoadMain();
        Assert.True(ButtonOpenBonusLevelUI.IsLiveOpsUnlockedByTime);
        Find.First<ButtonOpenBonusLevelUI>()!.ButtonLiveOpsClicked();
        Assert.Equal((true, false), (GameManager.liveOps, ButtonOpenBonusLevelUI.IsLiveOpsUnlockedByTime));
    }

    /// <summary>
    /// Both counters have to be stored before LoadMain, so that the menu comes up with them and the
    /// button leads into the level.
    /// </summary>
    static void Enter()
    {
        Prefs.SetInt("attemptsEndCounter", 5);
        Prefs.SetInt("attemptsCounter", 5);
        LoadMain();
        GameManager.Instance!.ButtonLiveOps();
    }
}
