/*
 * Checks how the coin balance is read, limited, saved and announced, by comparing the wallet in
 * memory with the text stored under "coinsValueString". Most cases put a bare wallet on a scene
 * object; those about language and change of mode load the main scene, since they need its texts
 * and its instance. Stored values are written before the wallet is made, because it reads them as
 * it starts.
 */
using Tumble.Objects;
using Tumble.Storage;

namespace Hurtle.Tests.Money;

public class CoinsManagerTests : GameTest
{
    const string Key = "coinsValueString";

    static CoinsManager NewWallet() => new SceneObject("Wallet").Add<CoinsManager>();

    [Theory]
    [InlineData(null, 0, 0u, "")]                              // nothing is written before the first change
    [InlineData(null, 500, 500u, "")]
    [InlineData(null, -1, 4294967295u, "4294967295")]          // a large balance, from when it had a sign
    [InlineData("2340", 500, 2340u, "2340")]
    public void It_finds_the_balance_of_every_version(string? text, int legacy, uint coins, string textAfter)
    {
        if (text is not null)
            Prefs.SetString(Key, text);
        // A legacy value of 0 stands for none stored, as null does for the text. If both exist,
        // the text wins: "2340" beats 500.
        if (legacy != 0)
            Prefs.SetInt("coinsValue", legacy);

        Assert.Equal(coins, NewWallet().Coins);
        Assert.Equal(textAfter, Prefs.GetString(Key));
    }

    [Fact]
    public void A_damaged_balance_is_kept_until_the_next_change()
    {
        Prefs.SetString(Key, "12x");
        Prefs.SetInt("coinsValue", 70);

        var wallet = NewWallet();

        ExpectError("\"12x\" is no number");
        Assert.Equal((70u, "12x"), (wallet.Coins, Prefs.GetString(Key)));
        // The unreadable text makes the wallet fall back to the old number, 70. Only this change
        // overwrites "12x", with 70 - 10 = 60.
        wallet.SpendCoins(10);
        Assert.Equal("60", Prefs.GetString(Key));
    }

    [Fact]
    public void Another_language_groups_its_digits_anew()
    {
        LoadMain();
        var wallet = CoinsManager.Instance!;
        wallet.AddCoins(14258, forceSave: true, withAnim: false);
        Core.Localization!.SetActiveLanguage("German");
        Assert.Equal("14.258", wallet.coinsTxts[0].Text);
    }

    [Fact]
    public void After_a_change_of_mode_nothing_holds_it_once_its_scene_is_gone()
    {
        LoadMain();
        var wallet = Refreshed();
        LoadMain();
        GC.Collect();
        Assert.False(wallet.IsAlive);

        // The wallet is touched only in here, so that no local of the test itself keeps it
        // reachable when the collector runs. Whatever still refers to it then, such as a static
        // event, makes the test fail.
        static WeakReference Refreshed()
        {
            CoinsManager.Instance!.RefreshCounter();
            return new(CoinsManager.Instance);
        }
    }

    [Fact]
    public void It_holds_its_limits_and_tells_every_change()
    {
        var told = new List<(uint, uint)>();
        var wallet = NewWallet();
        // Starts five below the greatest uint and before the listener is added, so this change
        // isn't among those told.
        wallet.AddCoins(4294967290u, forceSave: true, withAnim: false);
        CoinsManager.CoinsChangedEvent += (before, after) => told.Add((before, after));

        // Adding 10 stops at 4294967295 instead of wrapping round. The two calls with -3 change
        // nothing and tell nothing, the next one leaves 30, and spending 50 of those ends at 0
        // with the error.
        wallet.AddCoins(10, forceSave: true, withAnim: true);
        wallet.AddCoins(-3, forceSave: true, withAnim: true);
        wallet.SpendCoins(-3);
        wallet.SpendCoins(uint.MaxValue - 30);
        wallet.SpendCoins(50);

        ExpectError("COINS VALUE ABOVE MIN! SET 0!");
        Assert.Equal([(4294967290, 4294967295), (4294967295, 30), (30, 0)], told);
        Assert.Equal((true, true, false), (wallet.HasCoins(0), wallet.HasCoins(-5), wallet.HasCoins(1)));
    }

    [Fact]
    public void Coins_that_were_added_without_saving_are_kept_a_moment_later_or_with_the_scenes_end()
    {
        var wallet = NewWallet();
        wallet.AddCoins(25, forceSave: false, withAnim: true);
        Assert.Equal("", Prefs.GetString(Key));
        // Without forceSave the balance reaches the store only after a delay of up to 1.1 seconds;
        // right after the call the text is still empty.
        Seconds(1.1f);
        Assert.Equal("25", Prefs.GetString(Key));

        wallet.AddCoins(5, forceSave: false, withAnim: true);
        // This time the scene is replaced before the delay can pass, so the 30 must be written as
        // the wallet goes.
        Scenes.Load("test/ramp");
        Frames(1);

        Assert.Equal("30", Prefs.GetString(Key));
    }

    [Fact]
    public void The_extreme_mode_has_a_balance_of_its_own()
    {
        var wallet = NewWallet();
        var mode = new SceneObject("Extreme").Add<ExtremeModeController>();
        Frames(1);
        wallet.AddCoins(100, forceSave: false, withAnim: false);

        // The 100 coins were not saved by force, yet switching must neither lose them nor mix them
        // with the 7, which go under the key with "E" appended.
        mode.SwitchMode();
        Assert.Equal(0u, wallet.Coins);
        wallet.AddCoins(7, forceSave: true, withAnim: false);
        mode.SwitchMode();

        Assert.Equal((100u, "100", "7"), (wallet.Coins, Prefs.GetString(Key), Prefs.GetString(Key + "E")));
    }
}
