namespace MultiProject;

/// <summary>Levels, how they are won and lost, and upgrades.</summary>
public sealed partial class GameRules
{
    // The catalogue

    /// <summary>The game asks for its level a frame later than others.</summary>
    public bool LoadsLevelOnFirstFrame;

    /// <summary>The levels keep their imposed vehicles through all passes.</summary>
    public bool KeepsVehicleInLoops;

    // Goals and hazards

    /// <summary>The driver is a light rider: he alone counts at targets and shredders, his vehicle in water. Targets stay in one piece.</summary>
    public bool HasLightRider;

    /// <summary>At the target the camera follows no further.</summary>
    public bool CameraStaysAtGoal;

    /// <summary>The camera looks after the vehicle that drives on from the target.</summary>
    public bool CameraLooksAfterGoal;

    /// <summary>One brick that the vehicle knocks out wins the run.</summary>
    public bool BrickWins;

    /// <summary>A clip that a trigger starts begins where its author wants it, each time.</summary>
    public bool PlaysClipsFromOffset;

    /// <summary>Seconds between two splashes in the same water.</summary>
    public float SplashPause = 0.5f;

    /// <summary>Whoever falls into water after he has won is left alone by the camera.</summary>
    public bool CameraStaysAboveWater;

    /// <summary>Whoever comes into a zone without water, such as the edge of the world, after he has won is left alone by the camera.</summary>
    public bool CameraStaysAboveGround;

    /// <summary>Levels are told of explosions.</summary>
    public bool TellsOfExplosions;

    // Upgrades

    /// <summary>The first run on each new level goes without the upgrade buttons.</summary>
    public bool HidesUpgradesOnNewLevels;

    /// <summary>The first run on each new level goes without the menu's controls, and without a pre-launch board.</summary>
    public bool HidesControlsOnNewLevels;

    /// <summary>No pre-launch board is shown while the controls are hidden.</summary>
    public bool SkipsPreLaunchOnNewLevels;

    /// <summary>Newcomers play so many runs before they meet the wheel.</summary>
    public int RunsWithoutWheel;

    public bool UpgradesPerLevel;
    public bool UpgradesWithoutEnd;

    /// <summary>The first two levels can't be won by upgrades alone.</summary>
    public bool CapsEarlyUpgrades;

    /// <summary>The boost has a level of its own; elsewhere it is as good as the engine.</summary>
    public bool UpgradesBoostAlone;
}
