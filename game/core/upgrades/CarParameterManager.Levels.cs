/*
 * Keeps the upgrade levels and carries each step up or down through to the vehicle, the menu and
 * the listeners. Engine and tyres have two counts, one overall and one for the current game level,
 * while earnings have just the overall one. Raise and the scene controls end in the Change
 * methods, which store the clamped levels and then call Changed. The flag useUpgradesPerLevel
 * picks the count that the vehicle gets; prices follow the overall count.
 */
namespace Hurtle;

/// <summary>The stored levels. The extreme mode has its own; each game level has engine and tyres of its own beside the overall ones.</summary>
public sealed partial class CarParameterManager : IUpgrades
{
    /// <summary>
    /// The limit is handed over as a function, so it is read when it is needed and not when this
    /// object is built.
    /// </summary>
    readonly UpgradeLevels levels = new("tiresUpgradeIndex", static () => MaxEngineUpgradesLevels, ofEachMode: true);

    /// <summary>
    /// Setting one of these properties only stores the level. The Change methods also refresh the
    /// vehicle and the buttons.
    /// </summary>
    public int engineUpgradeIndex { get => levels[Upgrade.Engine]; set => levels[Upgrade.Engine] = value; }
    public int tiresUpgradeIndex { get => levels[Upgrade.Tires]; set => levels[Upgrade.Tires] = value; }
    public int offlineEarningUpgradeIndex { get => levels[Upgrade.Earnings]; set => levels[Upgrade.Earnings] = value; }
    public int engineUpgradeIndexPerLevel { get => levels.OnLevel(Upgrade.Engine); set => levels.SetOnLevel(Upgrade.Engine, value); }
    public int tiresUpgradeIndexPerLevel { get => levels.OnLevel(Upgrade.Tires); set => levels.SetOnLevel(Upgrade.Tires, value); }

    /// <summary>The highest level ever reached; -1 before the first is noted.</summary>
    public int maxUnlockedEngineUpgradeIndex
    {
        // The key is asked for at each access, so it can follow the mode. The default -1 keeps
        // "nothing noted yet" apart from a reached level 0.
        get => Prefs.GetInt(ExtremeModeController.KeyOf("maxUnlockedEngineUpgradeIndex"), -1);
        set => Prefs.SetInt(ExtremeModeController.KeyOf("maxUnlockedEngineUpgradeIndex"), value);
    }

    /// <inheritdoc cref="maxUnlockedEngineUpgradeIndex"/>
    public int maxUnlockedBoostUpgradeIndex
    {
        get => Prefs.GetInt(ExtremeModeController.KeyOf("maxUnlockedBoostUpgradeIndex"), -1);
        set => Prefs.SetInt(ExtremeModeController.KeyOf("maxUnlockedBoostUpgradeIndex"), value);
    }

    /// <summary>The levels that the vehicle has.</summary>
    int EngineLevel => useUpgradesPerLevel ? engineUpgradeIndexPerLevel : engineUpgradeIndex;
    int TiresLevel => useUpgradesPerLevel ? tiresUpgradeIndexPerLevel : tiresUpgradeIndex;

    /// <summary>The level that the player reads.</summary>
    internal int ShownLevelOf(Upgrade which) => dontResetUpgradeLabel || !useUpgradesPerLevel ? levels[which] : levels.OnLevel(which);

    /// <summary>The level that sets the price: over all game levels.</summary>
    internal int PaidLevelOf(Upgrade which) => levels[which];

    /// <summary>The highest that there ever was. Earnings know no way back.</summary>
    internal int ReachedLevelOf(Upgrade which) => which switch
    {
        Upgrade.Engine => maxUnlockedEngineUpgradeIndex,
        Upgrade.Tires => maxUnlockedBoostUpgradeIndex,
        _ => offlineEarningUpgradeIndex,
    };

    /// <summary>
    /// Writes the present level without comparing it with the old mark, so a call after a step down
    /// would lower the mark. Earnings are passed over, as ReachedLevelOf reads their level itself.
    /// </summary>
    internal void MarkReached(Upgrade which)
    {
        if (which == Upgrade.Engine)
            maxUnlockedEngineUpgradeIndex = engineUpgradeIndex;
        else if (which == Upgrade.Tires)
            maxUnlockedBoostUpgradeIndex = tiresUpgradeIndex;
    }

    int IUpgrades.LevelOf(Upgrade which) => PaidLevelOf(which);
    int IUpgrades.HighestLevel => MaxEngineUpgradesLevels;
    float IUpgrades.CoinsMultiplier => GetCurrentCoinMultiplier();
    bool IUpgrades.HidesOnNewLevels => hideUpgradesButtonsOnEveryNewLevel;
    bool IUpgrades.TeachesBoost => true;
    Utils.CallbackList? IUpgrades.PressOf(Upgrade which) => ButtonOf(which)?.OnButtonAction;
    /// <summary>
    /// With an overall engine level of 12 and 3 on this game level, the price is GetPrice(12), even
    /// if the vehicle drives with 3.
    /// </summary>
    public int PriceOf(Upgrade which) => GetPrice(PaidLevelOf(which));

    /// <summary>
    /// One step up, with no coins taken here: GiveForVideo uses it for rewards, so a purchase has
    /// to be paid for by its caller.
    /// </summary>
    public void Raise(Upgrade which)
    {
        if (which == Upgrade.Engine)
            ChangeEngineVal();
        else if (which == Upgrade.Tires)
            ChangeTiresVal();
        else
            ChangeOfflineEarningVal();
    }

    /// <summary>
    /// Engine 4 and tyres 7 give 5.5; earnings don't count.
    /// </summary>
    public float AvgUpgradesLvl => (EngineLevel + TiresLevel) * 0.5f;
    /// <summary>
    /// Judged by the present levels, not by a record of presses: it turns false again when they are
    /// back at 0, and with levels of their own a new game level can start as false.
    /// </summary>
    public bool AnyUpgradesWasClicked => EngineLevel > 0 || TiresLevel > 0 || offlineEarningUpgradeIndex > 0;

    /// <summary>
    /// Both counts take the same step but are clamped separately, so one may stand at its limit
    /// while the other still moves. Changed gets the overall one.
    /// </summary>
    public void ChangeEngineVal(int value = 1)
    {
        engineUpgradeIndex = levels.Clamped(engineUpgradeIndex, value);
        engineUpgradeIndexPerLevel = levels.Clamped(engineUpgradeIndexPerLevel, value);
        Changed(Upgrade.Engine, engineUpgradeIndex);
    }

    public void ChangeTiresVal(int value = 1)
    {
        tiresUpgradeIndex = levels.Clamped(tiresUpgradeIndex, value);
        tiresUpgradeIndexPerLevel = levels.Clamped(tiresUpgradeIndexPerLevel, value);
        Changed(Upgrade.Tires, tiresUpgradeIndex);
    }

    public void ChangeOfflineEarningVal(int value = 1)
    {
        offlineEarningUpgradeIndex = levels.Clamped(offlineEarningUpgradeIndex, value);
        Changed(Upgrade.Earnings, offlineEarningUpgradeIndex);
    }

    // For scene controls: one level up or down.
    public void ChangeEngineVal(bool up) => ChangeEngineVal(up ? 1 : -1);
    public void ChangeTiresVal(bool up) => ChangeTiresVal(up ? 1 : -1);
    public void ChangeOfflineEarningVal(bool up) => ChangeOfflineEarningVal(up ? 1 : -1);

    /// <summary>Engine and tyres start anew on every game level.</summary>
    public void ClearAllUpgradesPerLevels()
    {
        // Without a LevelSelectController the loop has nothing to go through, and no level is
        // cleared.
        foreach (var level in LevelSelectController.Instance?.levelParameters ?? [])
            levels.Clear(level.prefsID);
    }

    /// <summary>
    /// Has to come after the new level is stored, since the refreshes read it from there. It also
    /// runs when clamping left the level as it was.
    /// </summary>
    void Changed(Upgrade which, int level)
    {
        UpdateCurrentCarParameters();
        // The upgrade's number tells the board which button has changed; the default -1 would mean
        // none.
        UpdateBoard((int)which);
        Vibration.PlayMediumVibe();
        Report.Write("Upgrade", ("which", which), ("level", level), ("coins", CoinsManager.Instance?.Coins ?? 0));
        // Told last, so listeners find the vehicle and the buttons already renewed.
        Upgrades.Tell(which, level);
    }
}
