/*
 * Puts one store of counts behind several faces: named properties, the IUpgrades members, and
 * prices worked out from the counts at each call. A purchase raises the counts in Count, which is
 * reached through Buy, whether from a press, a video or IUpgrades.Raise.
 */
namespace Hurtle.Modes.Sideview;

/// <summary>What has been bought. Engine and boost count twice: for each game level, which the car has, and over all of them, which the price follows.</summary>
public sealed partial class Car2DParameters : IUpgrades
{
    readonly UpgradeLevels levels = new("boostUpgradeIndex", static () => MaxUpgradesLevels, ofEachMode: false);

    public int engineUpgradeIndex { get => levels[Upgrade.Engine]; set => levels[Upgrade.Engine] = value; }
    public int boostUpgradeIndex { get => levels[Upgrade.Tires]; set => levels[Upgrade.Tires] = value; }
    public int offlineEarningUpgradeIndex { get => levels[Upgrade.Earnings]; set => levels[Upgrade.Earnings] = value; }
    public int engineUpgradeIndexPerLevel { get => levels.OnLevel(Upgrade.Engine); set => levels.SetOnLevel(Upgrade.Engine, value); }
    public int boostUpgradeIndexPerLevel { get => levels.OnLevel(Upgrade.Tires); set => levels.SetOnLevel(Upgrade.Tires, value); }

    public bool AnyUpgradesWasClicked => levels.HasAny;

    /// <summary>
    /// With the default points of priceCurve, a count of 0 costs 50 coins and a count of 10 costs
    /// 400.
    /// </summary>
    public int GetPrice(int count) => Rounding.ToInt(priceCurve.At(count));
    public int GetEngineUpgradePrice() => GetPrice(engineUpgradeIndex);
    public int GetBoostUpgradePrice() => GetPrice(boostUpgradeIndex);
    public int GetCoinsUpgradePrice() => GetPrice(offlineEarningUpgradeIndex);
    public int GetCurrentMinUpgradePrice() => Upgrades.CheapestPrice;
    public int GetCurrentMaxUpgradePrice() => Upgrades.DearestPrice;
    public int GetAverageUpgradePrice() => Upgrades.MeanPrice;

    int IUpgrades.HighestLevel => MaxUpgradesLevels;
    float IUpgrades.CoinsMultiplier => GetCurrentCoinMultiplier();
    bool IUpgrades.HidesOnNewLevels => hideUpgradesButtonsOnEveryNewLevel;
    bool IUpgrades.TeachesBoost => false;
    Utils.CallbackList? IUpgrades.PressOf(Upgrade which) => ButtonOf(which)?.OnButtonAction;
    public int LevelOf(Upgrade which) => levels[which];
    public int PriceOf(Upgrade which) => GetPrice(LevelOf(which));
    /// <summary>
    /// Neither this nor Buy takes coins, so payment is the caller's matter.
    /// </summary>
    void IUpgrades.Raise(Upgrade which) => Buy(which);

    /// <summary>One upgrade more, whoever pays for it.</summary>
    /// <returns>What its listeners are told.</returns>
    int Count(Upgrade which)
    {
        // Earnings are raised in a single count, with nothing written for the game level.
        if (which == Upgrade.Earnings)
            return levels[which] = levels.Clamped(levels[which], 1);
        levels.SetOnLevel(which, levels.Clamped(levels.OnLevel(which), 1));
        // The total goes up along with the level's own count: from 12 it becomes 13, which is
        // returned and sets the next price, even on a game level where little has been bought yet.
        return ++levels[which];
    }
}
