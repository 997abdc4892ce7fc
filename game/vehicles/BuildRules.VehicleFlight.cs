using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>The player's vehicle in the air, its hits, and how its run ends.</summary>
public static partial class BuildRules
{
    // Boost

    /// <summary>Without a boost of its own.</summary>
    public static readonly BuildSet HasNoBoost = Ragdoll;

    /// <summary>Tries to boost at each tap, also with an empty tank.</summary>
    public static readonly BuildSet BoostsWhenEmpty = Planes;

    /// <summary>Holding the screen has nothing to do with the boost.</summary>
    public static readonly BuildSet HoldsWithoutBoost = new(Elmquay);

    /// <summary>A tap in the air doesn't throw the driver out.</summary>
    public static readonly BuildSet KeepsRiderAtTap = new(Kestrow, Kelvarn);

    /// <summary>Boosts on after it has stopped, wherever it stands.</summary>
    public static readonly BuildSet BoostsAfterStop = new BuildSet(Kestrow) | TwoWheeler | Person | Heavy | OffRoad;

    /// <summary>The last boost ends as soon as the screen is let go.</summary>
    public static readonly BuildSet EndsBoostOnRelease = Person;

    /// <summary>The boost is heard with an empty tank too.</summary>
    public static readonly BuildSet HearsEmptyBoost = new(Eskavel, Corvanth);

    /// <summary>A boost is a single bang.</summary>
    public static readonly BuildSet BoostsWithBang = new(Corvanth);

    /// <summary>Without a driver it goes on getting faster in the air.</summary>
    public static readonly BuildSet AcceleratesInAir = new BuildSet(Lindqvor) | OffRoad;

    /// <summary>The push at the lip is left to the driver.</summary>
    public static readonly BuildSet HasNoPushWithoutRider = new(Alvenor);

    /// <summary>Degrees of roll that a drag of one pixel gives in a second; for most it depends on whether the drag steers too.</summary>
    public static readonly ByBuild<float?> RollPerPixel = new(null) { { Wyndrel, -0.25f } };

    /// <summary>Newtons to the side for each degree of roll.</summary>
    public static readonly ByBuild<float> SideForce = new(-200) { { Corvanth, -125 } };

    /// <summary>Seconds of game time that a trailer stays with its vehicle in the air, at least and at most.</summary>
    public static readonly ByBuild<(float Least, float Most)> TrailerStays = new((1, 1)) { { Ulmbrae, (1.5f, 2.5f) } };

    // Sounds

    /// <summary>The wind's volume to which it fades in the air, and the part of the way in a second: below 0 it ends.</summary>
    public static readonly ByBuild<(float Goal, float Rate)> WindFade = new((-0.05f, 0.3f)) { { Eskavel, (0.275f, 0.8f) } };

    public static readonly BuildSet WindBeginsSoftly = new(Eskavel);

    /// <summary>Its engine is heard in the air, as long as something protects it.</summary>
    public static readonly BuildSet HearsEngineWhileProtected = new(Lindqvor);

    // Hits

    /// <summary>Dents only until it brakes.</summary>
    public static readonly BuildSet DentsUntilItBrakes = Heavy | OffRoad;

    /// <summary>Sounds like a car when it hits something.</summary>
    public static readonly BuildSet HitsLikeCar = new BuildSet(Brasmoor, Dunmarra, Fenlow, Ilvanne, Lunavar, Rosmarel, Ulmbrae, Yarrowin, Lindqvor);

    /// <summary>The first hit takes its spin.</summary>
    public static readonly BuildSet CalmsAtFirstHit = new(Kestrow);

    /// <summary>The camera stays in flight when it brakes.</summary>
    public static readonly BuildSet KeepsFlightCamera = new BuildSet(Trevask) | OffRoad;

    /// <summary>The slowest that time runs before a goal, whatever the level says.</summary>
    public static readonly ByBuild<float?> SlowestTime = new(null) { { Kestrow, 0.4f } };

    /// <summary>Seconds between the sounds of two props that break.</summary>
    public static readonly ByBuild<float> PropSoundInterval = new(0.66f) { { Kelvarn, 0.3f }, { Lindqvor, 0.15f } };

    // The end

    /// <summary>The skip key blows it up.</summary>
    public static readonly BuildSet SkipDestroys = BaseCar | TwoD | Planes | new BuildSet(Lunavar, Yarrowin);

    /// <summary>At a finish the camera goes on following.</summary>
    public static readonly BuildSet FollowsToFinish = Person
        | new BuildSet(Zephrane, Bellomir, DELVOR, Astrivel, Hollendra, Ivorelle, Kelvarn, Marrowby);

    /// <summary>The same when a goal is hit.</summary>
    public static readonly BuildSet FollowsToWin = new BuildSet(Kestrow) | PersonAndRagdoll;

    /// <summary>The camera stays with the wreck.</summary>
    public static readonly BuildSet FollowsWreck = new(Lindqvor);

    /// <summary>Marks the place with a flag also where a scene of its own waits there.</summary>
    public static readonly BuildSet PutsFlagBesideScene = TwoWheeler;

    /// <summary>Marks no place with a flag.</summary>
    public static readonly BuildSet HasNoFlag = new(Wyndrel, Corvanth);

    /// <summary>The end scene looks for its ground below everything but the vehicle.</summary>
    public static readonly BuildSet LooksThroughVehicle = LaunchesHero;

    /// <summary>A skipped run still pays its time in the air.</summary>
    public static readonly BuildSet PaysAirTimeAfterSkip = Bikes | Person | Ragdoll;

    /// <summary>A win sounds its fanfare also after a skipped run.</summary>
    public static readonly BuildSet CheersSkippedWin = LaunchesHero;

    /// <summary>Throws confetti into the shredder.</summary>
    public static readonly BuildSet CheersShredder = new(Alvenor);
}
