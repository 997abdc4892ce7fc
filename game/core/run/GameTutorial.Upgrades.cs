/*
 * Holds the player at the upgrades until engine and boost both count as bought, then starts the
 * run. TryStartThird subscribes to the purchase events, and each purchase marks its upgrade and
 * goes on to GoOnAfterPurchase. That tops up the wallet while one of the two is missing, else it
 * closes the lesson and starts gameplay. StopListening has to undo the subscription, at the
 * lesson's end or when the component is destroyed.
 */
namespace Hurtle;

/// <summary>What newcomers learn before their third run: they buy an engine and a boost, and get what they can't pay.</summary>
public sealed partial class GameTutorial
{
    /// <summary>What keeps the player from pressing anything but the upgrades.</summary>
    public List<SceneObject> thirdTutorialBlockInputs = [];
    public List<GuiRectAnim> thirdTutorialAnims = [];
    public List<GuiImageAnim> thirdTutorialImageAnims = [];

    /// <summary>Shown once the engine is bought, and shown once the boost is.</summary>
    public List<GuiImageAnim> thirdTutorialShowWhenEngineUpgrade = [], thirdTutorialShowWhenBoostUpgrade = [];

    /// <summary>What points at that upgrade until it is bought.</summary>
    public List<SceneObject> thirdTutorialEnableForEngineUpgrade = [], thirdTutorialEnableForBoostUpgrade = [];

    /// <summary>
    /// Puts together a new list at each call, for hiding them all; the lesson's start shows only
    /// the first of the three, as praise waits for Mark.
    /// </summary>
    List<GuiImageAnim> ThirdTutorialImages => [.. thirdTutorialImageAnims, .. thirdTutorialShowWhenEngineUpgrade, .. thirdTutorialShowWhenBoostUpgrade];

    /// <summary>
    /// Also true for what was owned before the lesson, and for a boost that isn't taught.
    /// </summary>
    bool wasUpgradedEngine, wasUpgradedBoost;

    bool TryStartThird()
    {
        if (Upgrades.Current is not { } upgrades || CoinsManager.Instance is not { } coins)
            return false;
        // A boost that isn't taught counts as owned and costs 0, so the engine alone completes the
        // lesson.
        bool hasEngine = upgrades.LevelOf(Upgrade.Engine) > 0, hasBoost = !upgrades.TeachesBoost || upgrades.LevelOf(Upgrade.Tires) > 0;
        int enginePrice = upgrades.PriceOf(Upgrade.Engine), boostPrice = upgrades.TeachesBoost ? upgrades.PriceOf(Upgrade.Tires) : 0;
        if (enginePrice == -1 || hasEngine && hasBoost)
            return false;
        Upgrades.EngineUpgradeEvent += EngineUpgradeEvent;
        Upgrades.BoostUpgradeEvent += BoostUpgradeEvent;
        IsThirdTutorialEnabled = true;
        // Has to come before the marks: it turns on the pointers for both upgrades, and a mark
        // turns off those of the one already owned.
        ShowUpgradeObjects(true);
        if (hasEngine)
            MarkEngine();
        if (hasBoost)
            MarkBoost();
        // With prices of 100 and 150 and only 50 coins, 250 are added. Who can pay for one gets
        // the rest from HelpOut after buying it.
        if (!coins.HasCoins(enginePrice) && !coins.HasCoins(boostPrice))
            coins.AddCoins(enginePrice + boostPrice, forceSave: true, withAnim: false);
        if (wasUpgradedEngine || wasUpgradedBoost)
            HelpOut();
        thirdTutorialAnims.Show();
        thirdTutorialImageAnims.Show();
        return true;
    }

    public void EngineUpgradeEvent(int level)
    {
        MarkEngine();
        GoOnAfterPurchase();
    }

    public void BoostUpgradeEvent(int level)
    {
        MarkBoost();
        GoOnAfterPurchase();
    }

    void MarkEngine() => Mark(ref wasUpgradedEngine, thirdTutorialShowWhenEngineUpgrade, thirdTutorialEnableForEngineUpgrade);
    void MarkBoost() => Mark(ref wasUpgradedBoost, thirdTutorialShowWhenBoostUpgrade, thirdTutorialEnableForBoostUpgrade);

    static void Mark(ref bool bought, List<GuiImageAnim> praise, List<SceneObject> pointers)
    {
        // Buying further levels of the same upgrade doesn't show the praise again.
        if (bought)
            return;
        bought = true;
        praise.Show();
        pointers.SetActive(false);
    }

    void GoOnAfterPurchase()
    {
        if (!wasUpgradedEngine || !wasUpgradedBoost)
        {
            HelpOut();
            return;
        }
        EndThird();
        GameManager.Instance?.StartGameplay();
    }

    /// <summary>Who could pay for one of the two must not be stuck before the second.</summary>
    void HelpOut()
    {
        if (Upgrades.Current is not { } upgrades || CoinsManager.Instance is not { } coins)
            return;
        // Computed as long, so the subtraction can't overflow: a price of 150 with 40 coins gives
        // 110, and a negative result adds nothing.
        long missing = upgrades.PriceOf(wasUpgradedEngine ? Upgrade.Tires : Upgrade.Engine) - (long)coins.CoinValue;
        if (missing > 0)
            coins.AddCoins((int)Math.Min(missing, int.MaxValue), forceSave: true, withAnim: false);
    }

    void EndThird()
    {
        IsThirdTutorialEnabled = false;
        // Otherwise a later purchase would come back here and start gameplay again.
        StopListening();
        if (thirdTutorialUseHandAnim)
            StartHand(endsAtFirstHit: true);
        // Lets IsHandOver apply the third run's own rule for a used-up boost.
        thirdTutorialHandEnabled = thirdTutorialUseHandAnim;
        ShowUpgradeObjects(false);
        thirdTutorialAnims.Hide();
        ThirdTutorialImages.Hide();
    }

    void StopListening()
    {
        Upgrades.EngineUpgradeEvent -= EngineUpgradeEvent;
        Upgrades.BoostUpgradeEvent -= BoostUpgradeEvent;
    }

    void ShowUpgradeObjects(bool shown)
    {
        thirdTutorialBlockInputs.SetActive(shown);
        thirdTutorialEnableForEngineUpgrade.SetActive(shown);
        thirdTutorialEnableForBoostUpgrade.SetActive(shown);
    }
}
