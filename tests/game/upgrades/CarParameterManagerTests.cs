/*
 * Checks the upgrades of engine, tyres and earnings: how levels become car parameters, what a
 * level costs, and what the keys do when pressed. Levels are read from the preferences, so a test
 * that needs them writes them before it creates the manager; NewManager then fills in the records
 * and lets the test change them, and a frame gives the manager time to start. The tests about grey
 * keys load the main scene instead, because they need its boards and wallet.
 */
using MultiProject;
using Tumble.Content;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI;

namespace Hurtle.Tests.Upgrades;

public class CarParameterManagerTests : GameTest
{
    static CarParameterManager NewManager(Action<CarParameterManager>? author = null) => New<CarParameterManager>(upgrades =>
    {
        // The three records belong to the levels 0, 100 and 200. Torque climbs by 1 a level in the
        // lower half and by 2 in the upper, so a mix-up of the halves shows in the numbers.
        upgrades.minParameters = new() { torque = 100, flyingBoost = 4, coinsMultiplier = 1 };
        upgrades.maxParameters = new() { torque = 200, flyingBoost = 6, coinsMultiplier = 3 };
        upgrades.max200Parameters = new() { torque = 400, flyingBoost = 10, coinsMultiplier = 5 };
        // Runs last, so a test can override any of the values above.
        author?.Invoke(upgrades);
    });

    static void SetLevels(int engine, int tires, int earnings = 0)
    {
        Prefs.SetInt("engineUpgradeIndex", engine);
        Prefs.SetInt("tiresUpgradeIndex", tires);
        Prefs.SetInt("offlineEarningUpgradeIndex", earnings);
    }

    /// <summary>
    /// Each half is a straight line between two records. Level 101 is one hundredth of the way from
    /// the second to the third: torque 200 + 200 / 100 = 202, boost 6 + 4 / 100 = 6.04, coins 3 + 2
    /// / 100 = 3.02.
    /// </summary>
    [Theory]
    [InlineData(0, 100, 4, 1)]
    [InlineData(50, 150, 5, 2)]
    [InlineData(100, 200, 6, 3)]
    [InlineData(101, 202, 6.04, 3.02)]
    [InlineData(199, 398, 9.96, 4.98)]
    public void Levels_lie_between_the_records(int level, float torque, float boost, float coins)
    {
        SetLevels(level, level, level);
        var values = NewManager().currentParameters;
        Frames(1);

        Assert.Equal([torque, boost, coins], [values.torque, values.flyingBoost, values.coinsMultiplier], Near);
    }

    [Fact]
    public void Engine_and_tyres_can_count_together()
    {
        SetLevels(80, 20);
        // Levels 80 and 20 average 50, so torque and boost both lie halfway between the first two
        // records, at 150 and 5. Counted apart, they would be 180 and 4.4.
        var upgrades = NewManager(u => (u.useAvgParametersFrom0To100Curve, u.tiresUpgradeSteps) = (true, 10));
        Frames(1);

        Assert.Equal([150, 5], [upgrades.currentParameters.torque, upgrades.currentParameters.flyingBoost], Near);
        Assert.Equal(50, upgrades.AvgUpgradesLvl);
    }

    [Theory]
    [InlineData(1, 4)]
    [InlineData(2, 7)]
    [InlineData(3, 10)]
    public void In_one_build_the_first_levels_cannot_be_won_by_upgrades_alone(int totalLevel, float counted)
    {
        MultiProjectTypeConfig.Use(MultiProjectTypeEnum.Ombrisk);
        Prefs.SetInt("TotalLevelID", totalLevel);
        // This build keeps its levels under keys that end in 1, so SetLevels, which writes the
        // plain ones, would have no effect here.
        Prefs.SetInt("engineUpgradeIndex1", 10);
        Prefs.SetInt("tiresUpgradeIndex1", 10);
        Templates.Instantiate("managers/levels");
        // The line gives back the level it is asked for, so the boost shows directly how many of
        // the ten levels count: 4 on the first level, 7 on the second, all 10 on the third.
        var upgrades = NewManager(u => u.parameterFlyingForceCurve = Curve.Linear(0, 0, 200, 200));
        Frames(3);

        Assert.Equal(counted, upgrades.currentParameters.flyingBoost, 0.01f);
    }

    /// <summary>
    /// Halves go to the even neighbour, so 12.5 becomes 12 and 13.5 becomes 14; a curve value of 3
    /// is lifted to 10.
    /// </summary>
    [Theory]
    [InlineData(3, 10)]
    [InlineData(12.5f, 12)]
    [InlineData(13.5f, 14)]
    [InlineData(5000, 5000)]
    public void Prices_are_whole_and_never_below_ten(float onCurve, int price)
    {
        var upgrades = NewManager(u => u.priceCurve = Curve.Constant(onCurve));
        Assert.Equal(price, upgrades.GetPrice(0));
    }

    [Fact]
    public void A_purchase_costs_its_price_and_raises_one_level()
    {
        new SceneObject("Wallet").Add<CoinsManager>().AddCoins(700, forceSave: true, withAnim: false);
        var engine = new SceneObject("Engine").Add<UpgradeButton>();
        var heard = new List<int>();
        global::Hurtle.Upgrades.EngineUpgradeEvent += heard.Add;
        // From 300 at level 0 to 1300 at level 10 the price grows by 100 a level, so the 700 coins
        // pay for exactly two.
        var upgrades = NewManager(u => (u.engineUpgradeButton, u.priceCurve) = (engine, Curve.Linear(0, 300, 10, 1300)));
        Frames(1);

        for (int i = 0; i < 3; i++)
            engine.ButtonAction();   // 300 and 400; 500 is too much

        // The event carries the level that was reached, and a press that can't be paid raises
        // none.
        Assert.Equal([1, 2], heard);
        Assert.Equal((0u, 2, 2, 500), (CoinsManager.Instance!.Coins, upgrades.engineUpgradeIndex, upgrades.maxUnlockedEngineUpgradeIndex, engine.price));
    }

    [Fact]
    public void The_next_press_on_what_took_the_last_coins_is_not_heard_for_a_second_or_until_there_are_some_again()
    {
        new SceneObject("Wallet").Add<CoinsManager>().AddCoins(300, forceSave: true, withAnim: false);
        var engine = new SceneObject("Engine").Add<UpgradeButton>();
        int heard = 0;
        engine.OnButtonAction.Add(() => heard++);
        NewManager(u => (u.engineUpgradeButton, u.priceCurve) = (engine, Curve.Linear(0, 300, 10, 1300)));
        Frames(1);

        // Spends all 300 coins, which starts the second of deafness.
        engine.ButtonAction();
        Seconds(0.9f);
        engine.ButtonAction();   // would open a film, or the coins store
        Assert.Equal(1, heard);
        // New coins end the deafness at once. The press then pays 400 for the second level and
        // empties the wallet again, which is why more than a second has to pass before the last
        // press is heard.
        CoinsManager.Instance!.AddCoins(400, forceSave: true, withAnim: false);
        engine.ButtonAction();
        Assert.Equal(2, heard);
        Seconds(1.1f);
        engine.ButtonAction();   // now he means the film
        Assert.Equal(3, heard);
    }

    [Fact]
    public void A_level_that_was_stepped_back_from_is_not_paid_for_again()
    {
        new SceneObject("Wallet").Add<CoinsManager>().AddCoins(100_000, forceSave: true, withAnim: false);
        SetLevels(5, 0);
        var engine = new SceneObject("Engine").Add<UpgradeButton>();
        var upgrades = NewManager(u => u.engineUpgradeButton = engine);
        Frames(1);

        upgrades.ChangeEngineVal(up: false);
        engine.ButtonAction();

        // After the step back and the press the engine stands at 4, the highest unlocked level is
        // still 5, and the wallet is untouched.
        Assert.Equal((100_000u, 4, 5), (CoinsManager.Instance!.Coins, upgrades.engineUpgradeIndex, upgrades.maxUnlockedEngineUpgradeIndex));
    }

    [Fact]
    public void A_full_row_of_lights_pays_and_brings_the_next_icon()
    {
        new SceneObject("Wallet").Add<CoinsManager>().AddCoins(10_000, forceSave: true, withAnim: false);
        SetLevels(4, 0);
        var engine = new SceneObject("Engine").Add<UpgradeButton>();
        // Five lights make a row. Level 4 lights all of them under the first icon, level 5 begins
        // again with one light under the second, and level 10 reaches the third.
        engine.chunksParent = Row("Lights", 5);
        engine.iconsParent = Row("Icons", 3);
        var upgrades = NewManager(u => (u.engineUpgradeButton, u.priceCurve) = (engine, Curve.Constant(100)));
        Frames(1);
        Assert.Equal((5, 0), (Active(engine.chunksParent), FirstActive(engine.iconsParent)));

        engine.ButtonAction();
        // The price of 100 is taken and 500 are paid for the row, 10,000 - 100 + 500, while the
        // animation is still running.
        Assert.Equal((true, 10_400u), (engine.IsUpgradeAnimationCor, CoinsManager.Instance!.Coins));
        Assert.Equal("10400", Prefs.GetString("coinsValueString"));   // saved with the upgrade, whatever happens to the process now
        Seconds(1.2f);

        Assert.Equal((false, 1, 1), (engine.IsUpgradeAnimationCor, Active(engine.chunksParent), FirstActive(engine.iconsParent)));

        // An animation can't play on an inactive key, so the next full row must settle at once:
        // 1000 more coins, the third icon, and no animation left pending.
        engine.Object.SetActive(false);   // the wheel has its place
        upgrades.ChangeEngineVal(5);
        Assert.Equal((false, 11_400u, 2), (engine.IsUpgradeAnimationCor, CoinsManager.Instance!.Coins, FirstActive(engine.iconsParent)));

        static Transform Row(string name, int count)
        {
            var row = new SceneObject(name);
            for (int i = 0; i < count; i++)
                new SceneObject($"{i}").SetParent(row);
            return row.Transform;
        }

        static int Active(Transform row) => row.Object.Children.Count(c => c.ActiveSelf);
        // Gives -1 if none is active, which no expected value here matches.
        static int FirstActive(Transform row) => row.Object.Children.ToList().FindIndex(c => c.ActiveSelf);
    }

    /// <summary>With ten thousand coins, and one engine short of a full row of lights.</summary>
    static void LoadWithGreyKeys()
    {
        Prefs.SetInt("attemptsCounter", 4);
        Prefs.SetInt("attemptsEndCounter", 4);
        Prefs.SetString("coinsValueString", "10000");
        // The next engine purchase reaches level 5 and thereby starts the cashing in that both
        // callers need.
        SetLevels(4, 0);
        CoinsManager.AllowToOpenCoinsStore = false;   // it has opened by itself: from now on keys turn grey
        LoadMain();
    }

    [Fact]
    public void What_can_be_paid_as_the_menu_comes_back_can_be_pressed()
    {
        LoadWithGreyKeys();
        var (engine, wallet) = (CarParameterManager.Instance!.engineUpgradeButton!, CoinsManager.Instance!);

        engine.ButtonAction();   // its row of lights is full, and is cashed in
        // Leaves the menu in the middle of the cashing in, so the key must not stay locked by an
        // animation that was cut short.
        ComeBackFrom(BoardManager.Board.waitForPM);
        Assert.True(engine.Get<Button>()!.interactable);

        wallet.SpendCoins(wallet.Coins);
        // Makes the keys look at the empty wallet, so that the engine's turns grey before the
        // coins come.
        CarParameterManager.Instance.UpdateBoard();
        Assert.False(engine.Get<Button>()!.interactable);
        BoardManager.Instance!.ShowBoard(BoardManager.Board.offlineEarnings);
        // The coins arrive while another board covers the menu, so the key has to be judged anew
        // when the menu returns.
        wallet.AddCoins(10_000, forceSave: true, withAnim: true);
        ComeBackFrom(BoardManager.Board.offlineEarnings);
        Assert.True(engine.Get<Button>()!.interactable);

        static void ComeBackFrom(BoardManager.Board board)
        {
            BoardManager.Instance!.ShowBoard(board);
            Seconds(1);
            BoardManager.Instance.ShowBoard(BoardManager.Board.playMenu);
            Seconds(1);
        }
    }

    [Fact]
    public void What_can_be_paid_while_a_row_of_lights_is_cashed_in_can_be_pressed_too()
    {
        LoadWithGreyKeys();
        var (upgrades, wallet) = (CarParameterManager.Instance!, CoinsManager.Instance!);
        upgrades.engineUpgradeButton!.ButtonAction();
        wallet.SpendCoins(wallet.Coins);
        upgrades.UpdateBoard();
        var boost = upgrades.tiresUpgradeButton!;
        Assert.Equal((true, false), (upgrades.engineUpgradeButton.IsUpgradeAnimationCor, boost.Get<Button>()!.interactable));
        // Exactly the price, so one coin less would leave the key grey. The test doesn't call
        // UpdateBoard again: the key must become usable by itself once the row is cashed in.
        wallet.AddCoins((int)boost.price, forceSave: true, withAnim: false);
        Seconds(3);
        Assert.True(boost.Get<Button>()!.interactable);
    }

    /// <summary>
    /// Interpolated values such as 6.04 have no exact binary form, so equality would be too strict.
    /// </summary>
    static bool Near(float a, float b) => MathF.Abs(a - b) < 0.01f;
}
