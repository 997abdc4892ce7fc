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

    /// <summary>One level more, however it was paid.</summary>
    void Raise(Upgrade which);
}

/// <summary>The upgrades of the present game. A game without any has none.</summary>
public static class Upgrades
{
    static IUpgrades? current;

    /// <summary>Searches the scene if none are known: not for the frame path.</summary>
    public static IUpgrades? Current => (current as EngineObject).OrNull() is not null ? current : current = Find.First<IUpgrades>();

    /// <summary>Coins for the cheapest next level, the dearest one, and the mean of all; 0 without upgrades.</summary>
    public static int CheapestPrice => Current is { } u ? Math.Min(u.PriceOf(Upgrade.Engine), Math.Min(u.PriceOf(Upgrade.Tires), u.PriceOf(Upgrade.Earnings))) : 0;
    public static int DearestPrice => Current is { } u ? Math.Max(u.PriceOf(Upgrade.Engine), Math.Max(u.PriceOf(Upgrade.Tires), u.PriceOf(Upgrade.Earnings))) : 0;
    public static int MeanPrice => Current is { } u
        ? Rounding.ToInt(((double)u.PriceOf(Upgrade.Engine) + u.PriceOf(Upgrade.Tires) + u.PriceOf(Upgrade.Earnings)) / 3) : 0;

    internal static void Reset() => current = null;
}
