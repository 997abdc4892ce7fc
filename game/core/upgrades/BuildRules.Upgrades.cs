using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>Upgrades and their buttons.</summary>
public static partial class BuildRules
{
    /// <summary>The first run on each new level goes without the upgrade buttons.</summary>
    public static readonly BuildSet HidesUpgradesOnNewLevels = new(Wyndrel, Zephrane, Bellomir, DELVOR, Astrivel, Hollendra, Ivorelle, Kelvarn, Marrowby);

    /// <summary>The same, though the rest of the menu stays.</summary>
    public static readonly BuildSet HidesControlsOnNewLevels = new(Rosmarel);

    /// <summary>Shows no pre-launch board while its controls are hidden.</summary>
    public static readonly BuildSet SkipsPreLaunchOnNewLevels = new(Elmquay);

    public static readonly BuildSet UpgradesPerLevel = new(Ombrisk, Alvenor);
    public static readonly BuildSet UpgradesWithoutEnd = new(Alvenor);

    /// <summary>The first two levels can't be won by upgrades alone.</summary>
    public static readonly BuildSet CapsEarlyUpgrades = new(Ombrisk);
}
