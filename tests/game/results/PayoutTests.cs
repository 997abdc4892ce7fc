/*
 * Checks how Payout.Of turns the facts of a run into a reward and a bonus for builds that pay by
 * different forms. Tests go through the helper Of, which puts a build in use and then asks for its
 * payout. The build in use is shared static state, so those two calls belong together. Fixed forms
 * are held to exact sums, drawn ones to ranges over many draws.
 */
using MultiProject;
using static MultiProject.MultiProjectTypeEnum;

namespace Hurtle.Tests.Results;

public class PayoutTests : GameTest
{
    static readonly RunFacts run = new() { Reward = 100, TotalLevelID = 3, LevelFactor = 2, RemoteFactor = 1.5f, UpgradeFactor = 1.2f, AverageUpgradePrice = 1000 };

    static Payout Of(MultiProjectTypeEnum build, RunFacts run)
    {
        // Payout.Of is not told the build, so the build must be in use before the call.
        MultiProjectTypeConfig.Use(build);
        return Payout.Of(run);
    }

    [Fact]
    public void Each_build_pays_by_the_form_of_its_group()
    {
        // A build that is neither listed here nor named below is expected to pay 100 and 360, so a
        // new enum value falls into that group.
        MultiProjectTypeEnum[] byLevel = [Ombrisk, Vardelle, Zephrane, Bellomir, DELVOR, Astrivel, Elmquay, Hollendra, Ivorelle, Kelvarn, Marrowby];
        foreach (var build in Enum.GetValues<MultiProjectTypeEnum>())
        {
            var expected = byLevel.Contains(build)
                ? new Payout(450, 1080)                                         // 100 x 3 x 1.5; 2 x (450 x 1.2)
                : build is Pallaway or Quorley ? default : new Payout(100, 360);   // 2 x ((100 x 1.2) x 1.5)
            // The two builds marked default draw their sums and are tested below. The build stands
            // in both tuples so that a failure names it.
            if (expected != default)
                Assert.Equal((build, expected), (build, Of(build, run)));
        }
    }

    [Theory]
    [InlineData(25, 0.5f, 12)]    // 12.5
    [InlineData(27, 0.5f, 14)]    // 13.5
    [InlineData(100, 1.5f, 150)]
    public void Half_coins_go_to_the_even_neighbour(int reward, float factor, int bonus) =>
        Assert.Equal(new Payout(reward, bonus), Of(Brasmoor, new RunFacts { Reward = reward, UpgradeFactor = factor }));

    [Fact]
    public void Raised_earnings_count_for_both_parts() =>
        Assert.Equal(new Payout(300, 450), Of(Brasmoor, new RunFacts { Reward = 100, UpgradeFactor = 1.5f, EarningsFactor = 3 }));

    /// <summary>
    /// 2,000,000,000 x 3 is already above int.MaxValue, 2,147,483,647, so both parts must stop
    /// there instead of wrapping round.
    /// </summary>
    [Fact]
    public void Payouts_that_a_number_cannot_hold_stay_at_the_largest() =>
        Assert.Equal(new Payout(int.MaxValue, int.MaxValue), Of(Brasmoor, new RunFacts { Reward = 2_000_000_000, UpgradeFactor = 5, EarningsFactor = 3 }));

    [Fact]
    public void A_finished_scene_pays_no_less_than_a_lost_one()
    {
        var lost = run with { Reward = 400 };
        var won = lost with { Reward = 900, GoalReward = 500, IsFinished = true };
        // Without its goal's 500 the won run has the same 400 as the lost one, which pays 1800 +
        // 4320 = 6120. That beats the 1500 or so drawn from a price of 1000, so the form by level
        // stands. A price of 10,000,000 turns this round.
        Assert.Equal(Of(Elmquay, lost), Of(Elmquay, won));
        Assert.NotEqual(Of(Elmquay, lost), Of(Elmquay, won with { AverageUpgradePrice = 10_000_000 }));
    }

    /// <summary>The forms that draw their sums: the lowest and highest total, and the bonus's share of it.</summary>
    [Theory]
    [InlineData(Elmquay, true, false, false, 0f, 0f, 1499, 1575, 0.5f, 0.76f)]      // a finished scene: 1000 x 1.5, up to 5 % more
    [InlineData(Nethrin, false, true, false, 0f, 0f, 1550, 1649, 0.33f, 0.42f)]
    [InlineData(Pallaway, false, true, false, 0f, 0f, 1700, 1899, 0.28f, 0.39f)]
    [InlineData(Pallaway, false, false, false, 0f, 0f, 1480, 2475, 0.3f, 0.35f)]    // 460 is less than an upgrade
    [InlineData(Quorley, false, true, true, 0.9f, 3f, 410, 695, 0.3f, 0.35f)]       // gave up with a nearly full tank: 28 %
    [InlineData(Quorley, false, false, true, 0.9f, 16f, 1480, 2475, 0.3f, 0.35f)]   // but burnt much on the way
    [InlineData(Quorley, false, false, true, 0.5f, 3f, 1480, 2475, 0.3f, 0.35f)]
    public void Some_builds_draw_their_sums(MultiProjectTypeEnum build, bool finished, bool first, bool skipped, float fuelLeft, float fuelUsed,
        int least, int most, float leastShare, float mostShare)
    {
        // One draw could land inside the bounds by luck, so each row is drawn 200 times.
        for (int i = 0; i < 200; i++)
        {
            var (reward, bonus) = Of(build, run with { IsFinished = finished, IsFirstRun = first, WasSkipped = skipped, FuelLeft = fuelLeft, FuelUsed = fuelUsed });
            Assert.InRange(reward + bonus, least, most);
            Assert.InRange(bonus / (float)(reward + bonus), leastShare, mostShare);
        }
    }
}
