using Utils;

namespace Hurtle;

/// <summary>What coins make better: the strength of the start, the boost or grip after it, and what a run pays.</summary>
public enum Upgrade { Engine = 0, Tires = 1, Earnings = 2 }

/// <summary>Levels and prices of the upgrades, whoever keeps them. Wallet, result and rewards ask here.</summary>
public interface IUpgrades
{
    /// <summary>From 0 on, as the player sees it less one.</summary>
    int LevelOf(Upgrade which);

    /// <summary>Coins for its next level.</summary>
    int PriceOf(Upgrade which);

    int HighestLevel { get; }

    /// <summary>Coins of a run are multiplied by it.</summary>
    float CoinsMultiplier { get; }

    /// <summary>The player has bought an engine or a boost for this game level.</summary>
    bool AnyUpgradesWasClicked { get; }

    /// <summary>The first run of every level goes without the cards.</summary>
    bool HidesOnNewLevels { get; }

    /// <summary>Newcomers learn to buy a boost too; an engine they always do.</summary>
    bool TeachesBoost { get; }

    /// <summary>What is called when an upgrade's card on the menu is pressed; null without a card.</summary>
    CallbackList? PressOf(Upgrade which);

    /// <summary>The game sells it, and it isn't at its end.</summary>
    bool CanRise(Upgrade which) => PressOf(which) is not null && LevelOf(which) < HighestLevel;

    /// <summary>One level more, however it was paid.</summary>
    void Raise(Upgrade which);
}

/// <summary>The upgrades of the present game. A game without any has none.</summary>
public static class Upgrades
{
    static IUpgrades? current;

    /// <summary>Raised with the new level, whoever changed it.</summary>
    public static event Action<int>? EngineUpgradeEvent, BoostUpgradeEvent, CoinsBonusUpgradeEvent;

    /// <summary>Searches the scene if none are known: not for the frame path.</summary>
    public static IUpgrades? Current => (current as EngineObject).OrNull() is not null ? current : current = Find.First<IUpgrades>();

    /// <summary>Coins for the cheapest next level, the dearest one, and the mean of all; 0 without upgrades.</summary>
    public static int CheapestPrice => Current is { } u ? Math.Min(u.PriceOf(Upgrade.Engine), Math.Min(u.PriceOf(Upgrade.Tires), u.PriceOf(Upgrade.Earnings))) : 0;
    public static int DearestPrice => Current is { } u ? Math.Max(u.PriceOf(Upgrade.Engine), Math.Max(u.PriceOf(Upgrade.Tires), u.PriceOf(Upgrade.Earnings))) : 0;
    public static int MeanPrice => Current is { } u
        ? Rounding.ToInt(((double)u.PriceOf(Upgrade.Engine) + u.PriceOf(Upgrade.Tires) + u.PriceOf(Upgrade.Earnings)) / 3) : 0;

    internal static void Tell(Upgrade which, int level) =>
        Events.Raise(which switch { Upgrade.Engine => EngineUpgradeEvent, Upgrade.Tires => BoostUpgradeEvent, _ => CoinsBonusUpgradeEvent }, level);

    internal static void Reset()
    {
        current = null;
        EngineUpgradeEvent = BoostUpgradeEvent = CoinsBonusUpgradeEvent = null;
    }
}
