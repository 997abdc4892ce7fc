using System.Globalization;

namespace Hurtle.Modes.Sideview;

/// <summary>What has been bought. Engine and boost count twice: for each game level, which the car has, and over all of them, which the price follows.</summary>
public sealed partial class Car2DParameters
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
    public int GetCurrentMinUpgradePrice() => Math.Min(GetEngineUpgradePrice(), Math.Min(GetBoostUpgradePrice(), GetCoinsUpgradePrice()));
    public int GetCurrentMaxUpgradePrice() => Math.Max(GetEngineUpgradePrice(), Math.Max(GetBoostUpgradePrice(), GetCoinsUpgradePrice()));
    public int GetAverageUpgradePrice() => Rounding.ToInt(((double)GetEngineUpgradePrice() + GetBoostUpgradePrice() + GetCoinsUpgradePrice()) / 3);

    /// <summary>One upgrade, whoever pays for it.</summary>
    /// <returns>What its listeners are told.</returns>
    int Raise(Track track)
    {
        switch (track)
        {
            case Track.Engine:
                engineUpgradeIndexPerLevel = Clamped(engineUpgradeIndexPerLevel + 1);
                return ++engineUpgradeIndex;
            case Track.Boost:
                boostUpgradeIndexPerLevel = Clamped(boostUpgradeIndexPerLevel + 1);
                return ++boostUpgradeIndex;
            default:
                return offlineEarningUpgradeIndex = Clamped(offlineEarningUpgradeIndex + 1);
        }
    }
}
