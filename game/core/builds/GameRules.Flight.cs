namespace MultiProject;

/// <summary>The player's vehicle in the air, its hits, and how its run ends.</summary>
public sealed partial class GameRules
{
    // Boost

    /// <summary>The vehicle has no boost of its own.</summary>
    public bool HasNoBoost;

    /// <summary>Each tap tries to boost, also with an empty tank.</summary>
    public bool BoostsWhenEmpty;

    /// <summary>Holding the screen has nothing to do with the boost.</summary>
    public bool HoldsWithoutBoost;

    /// <summary>A tap in the air doesn't throw the driver out.</summary>
    public bool KeepsRiderAtTap;

    /// <summary>The boost can go on after the vehicle has stopped, wherever that stands.</summary>
    public bool BoostsAfterStop;

    /// <summary>The last boost ends as soon as the screen is let go.</summary>
    public bool EndsBoostOnRelease;

    /// <summary>The boost is heard with an empty tank too.</summary>
    public bool HearsEmptyBoost;

    /// <summary>A boost is a single bang.</summary>
    public bool BoostsWithBang;

    /// <summary>The vehicle goes on getting faster in the air after the driver has left it.</summary>
    public bool AcceleratesInAir;

    /// <summary>The push at the lip is left to the driver.</summary>
    public bool HasNoPushWithoutRider;

    /// <summary>Degrees of roll that a drag of one pixel gives in a second; for most it depends on whether the drag steers too.</summary>
    public float? RollPerPixel;

    /// <summary>Newtons to the side for each degree of roll.</summary>
    public float SideForce = -200;

    /// <summary>Seconds of game time that a trailer stays with its vehicle in the air, at least and at most.</summary>
    public Vector2 TrailerStays = Vector2.One;

    // Sounds

    /// <summary>The wind's volume to which it fades in the air; below 0 it ends.</summary>
    public float WindInFlight = -0.05f;

    /// <summary>How much of the way to that volume the wind goes in a second.</summary>
    public float WindFade = 0.3f;

    public bool WindBeginsSoftly;

    /// <summary>The vehicle's engine is heard in the air, as long as something protects it.</summary>
    public bool HearsEngineWhileProtected;

    // Hits

    /// <summary>The vehicle gets dents only until it brakes.</summary>
    public bool DentsUntilItBrakes;

    /// <summary>The vehicle sounds like a car when it hits something.</summary>
    public bool HitsLikeCar;

    /// <summary>The first hit takes the vehicle's spin.</summary>
    public bool CalmsAtFirstHit;

    /// <summary>The camera still shows the flight when the vehicle brakes.</summary>
    public bool KeepsFlightCamera;

    /// <summary>The slowest that time runs before a goal, whatever the level says.</summary>
    public float? SlowestTime;

    /// <summary>Seconds between the sounds of two props that break.</summary>
    public float PropSoundInterval = 0.66f;

    // The end

    /// <summary>The skip key blows the vehicle up.</summary>
    public bool SkipDestroys;

    /// <summary>At a finish the camera goes on following.</summary>
    public bool FollowsToFinish;

    /// <summary>The camera goes on following when a goal is hit.</summary>
    public bool FollowsToWin;

    /// <summary>The camera stays with the wreck.</summary>
    public bool FollowsWreck;

    /// <summary>A flag marks where the run ended, also if a scene of its own waits there.</summary>
    public bool PutsFlagBesideScene;

    /// <summary>No flag marks where a run ended.</summary>
    public bool HasNoFlag;

    /// <summary>The end scene looks for its ground below everything but the vehicle.</summary>
    public bool LooksThroughVehicle;

    /// <summary>A skipped run still pays its time in the air.</summary>
    public bool PaysAirTimeAfterSkip;

    /// <summary>A win sounds its fanfare also after a skipped run.</summary>
    public bool CheersSkippedWin;

    /// <summary>Confetti is thrown into the shredder.</summary>
    public bool CheersShredder;
}
