/*
 * Starts each test with 40 saved coins and follows the shown amount and the real one through a
 * reward, a refused purchase and one that takes everything. Purchases go through Tap, which moves
 * the pointer onto the button as a player would.
 */
using System.Globalization;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI;

namespace Hurtle.Tests.Screens;

/// <summary>What the player sees of his coins.</summary>
public class WalletTests : GameTest
{
    /// <summary>
    /// Looked up at each reading, so no text of a scene that has since been replaced is held.
    /// </summary>
    static string Shown => CoinsManager.Instance!.coinsTxts[^1].Text;

    public WalletTests()
    {
        Prefs.SetInt("attemptsEndCounter", 9);
        Prefs.SetInt("TotalLevelID", 9);
        Prefs.SetString("coinsValueString", "40");
        LoadMain();
    }

    [Fact]
    public void The_next_menu_counts_on_from_what_the_last_one_showed()
    {
        GameManager.Instance!.StartGameplay();
        ResultScreenManager.Instance!.AddTotalReward(1000);
        GameManager.Instance.EndGameplay();
        var page = ResultScreenManager.Instance;
        page.ButtonGet();
        // A different ResultScreenManager shows that the scene was loaded anew; IsInited alone
        // could still be true of the old one.
        WaitFor(() => page != ResultScreenManager.Instance && GameManager.Instance is { IsInited: true }, "the next menu");

        Assert.Equal("40", Shown);
        var seen = new List<int>();
        for (int i = 0; i < 90; i++)
        {
            Frames(1);
            // The invariant culture with NumberStyles.Number also reads separators, as in "2,040".
            seen.Add(int.Parse(Shown, NumberStyles.Number, CultureInfo.InvariantCulture));
        }
        Assert.Equal(2040, seen[^1]);
        // More than ten different amounts mean that it counts instead of jumping, and equality
        // with the sorted list means that it never falls.
        Assert.True(seen.Distinct().Count() > 10 && seen.SequenceEqual(seen.Order()));
        Assert.False(Find.First<CoinFlight>()!.Object.AllInChildren<Image>().Exists(coin => coin.Object.ActiveInTree));   // all have arrived
    }

    [Fact]
    public void A_press_on_what_is_too_dear_costs_nothing_and_says_so()
    {
        Seconds(1);
        var upgrades = CarParameterManager.Instance!;
        var button = new[] { upgrades.engineUpgradeButton!, upgrades.tiresUpgradeButton! }.First(b => b.state == UpgradeButton.State.forCoins);   // one may cost a film
        bool isTold = false;
        UpgradeButton.OnPlayDontEnoughCoinsAnimEvent += type => isTold = type == button.buttonType;

        Tap(button.Transform);

        Assert.True(isTold);
        Assert.True(CoinsManager.Instance!.dontEnoughCoinsAnim!.isAnimating);
        Assert.Equal((40u, 0), (CoinsManager.Instance.Coins, Prefs.GetInt("engineUpgradeIndex")));
    }

    [Fact]
    public void The_press_that_takes_the_last_coins_is_no_press_on_what_is_too_dear()
    {
        Seconds(1);
        var button = CarParameterManager.Instance!.engineUpgradeButton!;
        // Fills the 40 up to exactly the price: at a price of 100 this adds 60, and the purchase
        // leaves 0.
        CoinsManager.Instance!.AddCoins(button.price - 40, forceSave: true, withAnim: false);
        bool isTold = false;
        UpgradeButton.OnPlayDontEnoughCoinsAnimEvent += _ => isTold = true;

        Tap(button.Transform);

        Assert.Equal((0u, 1), (CoinsManager.Instance.Coins, Prefs.GetInt("engineUpgradeIndex")));
        Assert.False(isTold);
    }

    /// <summary>
    /// Two frames down and two up let the game see both the press and the release before the caller
    /// checks.
    /// </summary>
    static void Tap(Transform at)
    {
        Controls.MovePointer(new(at.Position.X, at.Position.Y));
        Controls.SetPointer(true);
        Frames(2);
        Controls.SetPointer(false);
        Frames(2);
    }
}
