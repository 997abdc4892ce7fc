namespace MultiProject;

/// <summary>The run cycle, as all of it sees it.</summary>
public sealed partial class GameRules
{
    /// <summary>The game makes its own level and vehicle, so a run doesn't wait for them.</summary>
    public bool StartsBeforeLevelIsLoaded;

    public bool KeepsLoopSounds;

    /// <summary>Sounds change their pitch and volume on menus too, not only in a run.</summary>
    public bool SoundsFollowMenus;

    /// <summary>Decibels by which all sounds are turned up or down: one game of the family is to be about as loud as another.</summary>
    public float Loudness;

    /// <summary>Upgrades don't raise what a run earns.</summary>
    public bool EarnsPlainCoins;

    /// <summary>The camera swings behind the vehicle as soon as the run starts.</summary>
    public bool CameraLeavesAtClick;

    public bool KeepsGameplayCanvasWithoutHud;
    public bool KeepsTimeScaleAfterJump;

    /// <summary>The skip key always restarts.</summary>
    public bool SkipRestarts;

    /// <summary>All runs use the live-ops screens and their speed, whatever the mode.</summary>
    public bool AlwaysLiveOpsScreens;

    /// <summary>Live-ops runs have a screen of their own.</summary>
    public bool LiveOpsRunScreen;

    /// <summary>The distance on the bar never goes down.</summary>
    public bool DistanceNeverFalls;

    /// <summary>A hero thrown backwards counts as standing at the start.</summary>
    public bool DistanceStaysPositive;

    /// <summary>A remote value can take the dashboard out of sight.</summary>
    public bool DashboardCanBeSwitchedOff;

    /// <summary>Nobody's thoughts are shown.</summary>
    public bool HasNoBubbles;
}
