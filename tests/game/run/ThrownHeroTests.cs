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
        int weak = Prefs.GetInt("bestScore");
        LoadMain();
        var gauge = Find.First<PowerIndicator>()!;
        WaitFor(() => MathF.Abs(gauge.currentAngle) < 2, "the middle of the gauge");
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
}
