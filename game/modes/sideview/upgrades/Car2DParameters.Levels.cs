using System.Globalization;

namespace Hurtle.Modes.Sideview;

/// <summary>What has been bought. Engine and boost count twice: for each game level, which the car has, and over all of them, which the price follows.</summary>
public sealed partial class Car2DParameters : IUpgrades
{
    static string OnLevel(string key) => key + LevelSelectController.CurrentPrefsID.ToString(CultureInfo.InvariantCulture);
    static int Clamped(int level) => Math.Clamp(level, 0, MaxUpgradesLevels);

    public int engineUpgradeIndex { get => Prefs.GetInt("engineUpgradeIndex"); set => Prefs.SetInt("engineUpgradeIndex", value); }
    public int boostUpgradeIndex { get => Prefs.GetInt("boostUpgradeIndex"); set => Prefs.SetInt("boostUpgradeIndex", value); }
    public int offlineEarningUpgradeIndex { get => Prefs.GetInt("offlineEarningUpgradeIndex"); set => Prefs.SetInt("offlineEarningUpgradeIndex", value); }

    public int engineUpgradeIndexPerLevel
    {
        get => Prefs.GetInt(OnLevel("engineUpgradeIndex"));
        set => Prefs.SetInt(OnLevel("engineUpgradeIndex"), value);
    }

    public int boostUpgradeIndexPerLevel
    {
        get => Prefs.GetInt(OnLevel("boostUpgradeIndex"));
        set => Prefs.SetInt(OnLevel("boostUpgradeIndex"), value);
    }

    public bool AnyUpgradesWasClicked => engineUpgradeIndexPerLevel > 0 || boostUpgradeIndexPerLevel > 0 || offlineEarningUpgradeIndex > 0;

    public int GetPrice(int count) => Rounding.ToInt(priceCurve.At(count));
    public int GetEngineUpgradePrice() => GetPrice(engineUpgradeIndex);
    public int GetBoostUpgradePrice() => GetPrice(boostUpgradeIndex);
    public int GetCoinsUpgradePrice() => GetPrice(offlineEarningUpgradeIndex);
    public int GetCurrentMinUpgradePrice() => Upgrades.CheapestPrice;
    public int GetCurrentMaxUpgradePrice() => Upgrades.DearestPrice;
    public int GetAverageUpgradePrice() => Upgrades.MeanPrice;

    int IUpgrades.HighestLevel => MaxUpgradesLevels;
    float IUpgrades.CoinsMultiplier => GetCurrentCoinMultiplier();
    public int LevelOf(Upgrade which) => which switch { Upgrade.Engine => engineUpgradeIndex, Upgrade.Tires => boostUpgradeIndex, _ => offlineEarningUpgradeIndex };
    public int PriceOf(Upgrade which) => GetPrice(LevelOf(which));
    void IUpgrades.Raise(Upgrade which) => Buy(which);

    /// <summary>One upgrade more, whoever pays for it.</summary>
    /// <returns>What its listeners are told.</returns>
    int Count(Upgrade which)
    {
        switch (which)
        {
            case Upgrade.Engine:
                engineUpgradeIndexPerLevel = Clamped(engineUpgradeIndexPerLevel + 1);
                return ++engineUpgradeIndex;
            case Upgrade.Tires:
                boostUpgradeIndexPerLevel = Clamped(boostUpgradeIndexPerLevel + 1);
                return ++boostUpgradeIndex;
            default:
                return offlineEarningUpgradeIndex = Clamped(offlineEarningUpgradeIndex + 1);
        }
    }
}
