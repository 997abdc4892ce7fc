using System.Globalization;

namespace Hurtle;

/// <summary>
/// The stored levels of the three upgrades. Engine and boost count twice: over all game levels, which the price follows, and on each game
/// level, which the vehicle has.
/// </summary>
/// <param name="boostKey">The second upgrade's key in the store: it has its name from the first of the games.</param>
/// <param name="most">Tells the highest level.</param>
/// <param name="ofEachMode">The extreme mode has levels of its own.</param>
public sealed class UpgradeLevels(string boostKey, Func<int> most, bool ofEachMode)
{
    const string EngineKey = "engineUpgradeIndex", EarningsKey = "offlineEarningUpgradeIndex";

    /// <summary>The level of an upgrade, the same for all game levels.</summary>
    public int this[Upgrade which]
    {
        get => Prefs.GetInt(KeyOf(which));
        set => Prefs.SetInt(KeyOf(which), value);
    }

    /// <summary>On the present game level; earnings are the same on all.</summary>
    public int OnLevel(Upgrade which) => which == Upgrade.Earnings ? this[which] : Prefs.GetInt(KeyOf(which, LevelSelectController.CurrentPrefsID));

    public void SetOnLevel(Upgrade which, int level) => Prefs.SetInt(KeyOf(which, LevelSelectController.CurrentPrefsID), level);

    public bool HasAny => OnLevel(Upgrade.Engine) > 0 || OnLevel(Upgrade.Tires) > 0 || this[Upgrade.Earnings] > 0;

    public int Clamped(int level, int change) => (int)Math.Clamp((long)level + change, 0, most());

    /// <summary>Engine and boost start anew on that game level.</summary>
    public void Clear(int prefsID)
    {
        Prefs.SetInt(KeyOf(Upgrade.Engine, prefsID), 0);
        Prefs.SetInt(KeyOf(Upgrade.Tires, prefsID), 0);
    }

    string KeyOf(Upgrade which)
    {
        string key = which switch { Upgrade.Engine => EngineKey, Upgrade.Tires => boostKey, _ => EarningsKey };
        return ofEachMode ? ExtremeModeController.KeyOf(key) : key;
    }

    string KeyOf(Upgrade which, int prefsID) => KeyOf(which) + prefsID.ToString(CultureInfo.InvariantCulture);
}
