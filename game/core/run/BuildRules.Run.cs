using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>The run cycle.</summary>
public static partial class BuildRules
{
    /// <summary>Has a level and a vehicle of its own making, so a run doesn't wait for them.</summary>
    public static readonly BuildSet StartsBeforeLevelIsLoaded = new(Lunavar);

    public static readonly BuildSet KeepsLoopSounds = new(Lunavar);

    /// <summary>Sounds change their pitch and volume on menus too, not only in a run.</summary>
    public static readonly BuildSet SoundsFollowMenus = new(Fenlow, Lunavar);

    /// <summary>Upgrades don't raise what a run earns.</summary>
    public static readonly BuildSet EarnsPlainCoins = new(Lunavar);

    /// <summary>The camera swings behind the vehicle as soon as the run starts.</summary>
    public static readonly BuildSet CameraLeavesAtClick = new(Alvenor);

    public static readonly BuildSet KeepsGameplayCanvasWithoutHud = new(Lindqvor);
    public static readonly BuildSet KeepsTimeScaleAfterJump = new BuildSet(Lunavar) | PersonAndRagdoll;

    /// <summary>The skip key always restarts.</summary>
    public static readonly BuildSet SkipRestarts = new(Trevask);

    /// <summary>Runs on the live-ops screens and at their speed, whatever the mode.</summary>
    public static readonly BuildSet AlwaysLiveOpsScreens = new(Ilvanne);

    /// <summary>Has an own in-run screen for live-ops.</summary>
    public static readonly BuildSet LiveOpsRunScreen = new(Fenlow);

    /// <summary>The distance on the bar never goes down.</summary>
    public static readonly BuildSet DistanceNeverFalls = new(Kelvarn);

    /// <summary>A hero thrown backwards counts as standing at the start.</summary>
    public static readonly BuildSet DistanceStaysPositive = LaunchesHero;
}
