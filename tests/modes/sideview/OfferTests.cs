/*
 * Checks what the build offers a player with ads: the prizes of its wheel and a film for an
 * upgrade. The constructor stores the attempt counters before it loads the level.
 */
using Hurtle.Modes.Sideview;
using Tumble.Objects;
using Tumble.Storage;

namespace Hurtle.Tests.Modes.Sideview;

/// <summary>What the game with the sling offers besides coins: it sells no boost.</summary>
public class OfferTests : GameTest
{
    protected override string Build => "Ilvanne";
    protected override bool HasAds => true;

    public OfferTests()
    {
        Prefs.SetInt("attemptsCounter", 9);
        Prefs.SetInt("attemptsEndCounter", 9);
        LoadMain();
    }

    [Fact]
    public void The_wheel_gives_no_boost()
    {
        var prizes = new SortedSet<int>();
        for (int i = 0; i < 60; i++)
        {
            // A spin that stores no prize would leave -1 in the set and fail.
            Prefs.SetInt("WheelFortunePrize", -1);
            FortuneWheelPopup.Instance!.DoWheelSpin();
            prizes.Add(Prefs.GetInt("WheelFortunePrize"));
        }
        Assert.Equal([1, 2, 3, 5], prizes);
    }

    [Fact]
    public void Who_can_pay_for_nothing_always_finds_a_film()
    {
        // The board can only offer a film that is available, so this comes before its updates.
        WaitFor(() => PomkPluginsBinding.Instance!.IsVideoAvailable(PomkPluginsBinding.BonusType.upgrade_engine), "a film");
        for (int i = 0; i < 20; i++)
        {
            Car2DParameters.Instance!.UpdateBoard();
            Assert.Single(Find.All<UpgradeButton>(), card => card.state == UpgradeButton.State.forVideo);
        }
    }
}
