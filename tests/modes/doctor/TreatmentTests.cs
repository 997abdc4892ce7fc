using Hurtle.Modes.Doctor;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests.Modes.Doctor;

public class TreatmentTests : GameTest
{
    protected override string Build => "Elmquay";

    readonly List<string> told = [];
    float progress;

    public TreatmentTests() => Report.Written += (what, values) =>
    {
        told.Add(what);
        if (what == "Treatment")
            progress = (float)values[1].Value!;
    };

    /// <summary>Gives him a lollipop.</summary>
    static void Open(int level)
    {
        Prefs.SetInt("currentSelectedLevelPrefsID", level);
        Prefs.SetInt("attemptsCounter", 9);
        LoadMain();
        MiniGameManager.Instance!.OpenMinigame();
        WaitFor(() => MiniGameBase.Instance is not null, "the patient");
    }

    /// <summary>Up to the menu after the result.</summary>
    static void Treat(AutoPlayer player) => WaitFor(() =>
    {
        player.BeforeFrame();
        return !GameManager.liveOps && GameManager.Instance is { CanStartGameplay: true };
    }, "the menu", seconds: 80);

    sealed class Lazy(int spots) : PlayStyle
    {
        public override bool Holds() => MiniGameBase.Instance is not { } game || game.allMiniGameTargets.Count(t => t.done) < spots;
    }

    [Theory, InlineData(1, 6), InlineData(2, 3), InlineData(3, 6), InlineData(4, 2)]
    public void Whoever_goes_from_spot_to_spot_mends_him_and_is_paid(int level, int spots)
    {
        Open(level);
        uint before = CoinsManager.Instance!.Coins;
        Treat(new AutoPlayer());
        Assert.Equal((spots, 1f, 1), (told.Count(t => t == "Mended"), progress, told.Count(t => t == "Payout")));
        Assert.True(CoinsManager.Instance!.Coins > before + 1000, $"{CoinsManager.Instance.Coins - before} coins");
        Assert.False(GameManager.liveOps);
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(4)]
    public void Whoever_stops_after_the_first_spot_loses_his_patience_and_is_paid_for_that(int level)
    {
        Open(level);
        uint before = CoinsManager.Instance!.Coins;
        Treat(new AutoPlayer(new Lazy(spots: 1)));
        Assert.InRange(progress, 0.1f, 0.9f);
        Assert.Equal(1, told.Count(t => t == "Payout"));
        Assert.True(CoinsManager.Instance!.Coins >= before + 100);
    }
}
