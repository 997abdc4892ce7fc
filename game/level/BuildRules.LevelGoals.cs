using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>How levels are won and lost.</summary>
public static partial class BuildRules
{
    /// <summary>The driver is a light rider: he alone counts at targets and shredders, his vehicle in water. Targets stay in one piece.</summary>
    public static readonly BuildSet HasLightRider = new(Kestrow);

    /// <summary>At the target the camera follows no further.</summary>
    public static readonly BuildSet CameraStaysAtGoal = new(Rosmarel, Lindqvor);

    /// <summary>From there it looks after the vehicle.</summary>
    public static readonly BuildSet CameraLooksAfterGoal = new(Lindqvor);

    /// <summary>One brick that the vehicle knocks out wins the run.</summary>
    public static readonly BuildSet BrickWins = new(Ulmbrae, Wyndrel);

    /// <summary>A clip that a trigger starts begins where its author wants it, each time.</summary>
    public static readonly BuildSet PlaysClipsFromOffset = new(Lindqvor);

    /// <summary>Seconds between two splashes in the same water.</summary>
    public static readonly ByBuild<float> SplashPause = new(0.5f) { { new BuildSet(Rosmarel, Lindqvor), 2 } };

    /// <summary>Whoever falls into water after he has won is left alone by the camera.</summary>
    public static readonly BuildSet CameraStaysAboveWater = Thrown;

    /// <summary>The same in zones without water.</summary>
    public static readonly BuildSet CameraStaysAboveGround = new(Rosmarel, Lindqvor);

    /// <summary>Levels hear of explosions.</summary>
    public static readonly BuildSet TellsOfExplosions = new(Kelvarn, Nethrin, Pallaway, Quorley);
}
