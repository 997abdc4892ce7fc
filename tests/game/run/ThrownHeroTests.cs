/*
 * Plays the Zephrane build and checks the throw, the goal in the harder career and the pay for a
 * perfect launch. The tests that launch by hand wait until the gauge's mark is near its top,
 * because its height at that moment becomes the power. ExtremeModeController.SwitchMode changes
 * the career, after which goal, level and prices have to follow.
 */
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;

namespace Hurtle.Tests.Run;

/// <summary>The sibling game whose hero is thrown by a trampoline, limp from the first moment.</summary>
public class ThrownHeroTests : GameTest
{
    protected override string Build => "Zephrane";

    [Fact]
    public void He_flies_as_far_as_the_gauge_lets_him_and_the_run_lasts_until_he_lies_still()
    {
        LoadMain();
        Play(new AutoPlayer(), 1);
        // The automatic player's run sets the distance that the strong launch further down has to
        // beat.
        int weak = Prefs.GetInt("bestScore");
        LoadMain();
        var gauge = Find.First<PowerIndicator>()!;
        WaitFor(() => gauge.indicator!.LocalPosition.Y > 0.97f * gauge.maxPos.Y, "the mark at the top of the gauge");
        // Moved before it is pressed, so that the press lands at this place.
        Controls.MovePointer(new(760, 760));
        Controls.SetPointer(true);
        WaitFor(() => GameManager.inGameplay, "the launch", 1);
        Assert.True(PowerIndicator.power > 0.95f);
        Seconds(2);
        var hero = RagdollController.Ins!;
        Assert.True(hero.physicRagdollEnabled && GameManager.inGameplay);
        Assert.True(hero.position.Z > 25);
        WaitFor(() => !GameManager.inGameplay, "the result", 30);
        Assert.True(ResultScreenManager.Instance!.totalDistance > weak);
    }

    [Fact]
    public void Who_changes_to_the_harder_career_has_its_smaller_goal_at_once()
    {
        Prefs.SetInt("attemptsCounter", 4);
        Prefs.SetInt("attemptsEndCounter", 4);
        LoadMain();
        Seconds(1);
        var goal = Find.All<TargetController>().Single(t => t.changeTargetOnExtremeMode).target!;
        float usual = goal.LocalScale.X;

        ExtremeModeController.Instance!.SwitchMode();
        Assert.True(goal.LocalScale.X < usual);
        // Switching back must restore the exact size, so the smaller one may not be worked out
        // from an already reduced value.
        ExtremeModeController.Instance.SwitchMode();
        Assert.Equal(usual, goal.LocalScale.X);
    }

    [Fact]
    public void Who_changes_to_the_harder_career_has_its_goal_where_that_asks_for_it()
    {
        Prefs.SetInt("handicap1", 20);
        LoadMain();
        float far = Find.First<IGoal>()!.EndPos.Z;

        ExtremeModeController.Instance!.SwitchMode();
        WaitFor(() => GameManager.Instance!.CanStartGameplay, "the level");
        // The goal is looked up again, as the switch may have brought a new level. With a handicap
        // of 20, a goal at 300 would now stand at 280.
        Assert.Equal(far - 20, Find.First<IGoal>()!.EndPos.Z, 0.1f);
    }

    [Fact]
    public void A_perfect_launch_pays_by_the_prices_of_the_career_that_is_played()
    {
        foreach (string upgrade in new[] { "engineUpgradeIndex", "tiresUpgradeIndex" })
            Prefs.SetInt(upgrade, 30);
        LoadMain();
        ExtremeModeController.Instance!.SwitchMode();
        var gauge = Find.First<PowerIndicator>()!;
        WaitFor(() => gauge.indicator!.LocalPosition.Y > 0.99f * gauge.maxPos.Y, "the mark at the top of the gauge");

        GameManager.Instance!.StartGameplay();
        // Whole-number division rounds the pay down to a multiple of ten: a dearest price of 1030
        // gives 1030 / 40 = 25, times 10 = 250. The price is read after the switch and so belongs
        // to the career being played.
        Assert.Equal((1, (uint)Hurtle.Upgrades.DearestPrice / 40 * 10), (PowerIndicator.power, CoinsManager.Instance!.Coins));
    }
}
