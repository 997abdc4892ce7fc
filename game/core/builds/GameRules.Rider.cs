namespace MultiProject;

/// <summary>The driver, and the heroes who have no vehicle.</summary>
public sealed partial class GameRules
{
    /// <summary>The hero flies by his own strength, which the level scales, and raises dust where he lands.</summary>
    public bool FliesByHimself;

    /// <summary>Other cars don't stop the hero as he is launched.</summary>
    public bool HeroPassesCars;

    /// <summary>The wind is silent from the hero's first hit on.</summary>
    public bool FirstHitEndsWind;

    /// <summary>The hero flies once the chosen weapon has hit him.</summary>
    public bool WeaponHitsHero;

    /// <summary>The hero begins the run on his feet.</summary>
    public bool RunsUp;

    /// <summary>The hero's launch doesn't depend on the power.</summary>
    public bool IgnoresLaunchPower;

    /// <summary>The first level's launch has full power.</summary>
    public bool FirstLaunchHasFullPower;

    /// <summary>The hero is limp from the beginning: his animated body stays in sight, and nothing spins him at the launch.</summary>
    public bool HeroIsAlwaysLimp;

    /// <summary>The hero's limp body doesn't take the vehicle's turn at the start.</summary>
    public bool KeepsAuthoredTurn;

    /// <summary>The camera stays with the vehicle when the driver leaves it, and a hit on it always throws him off at once.</summary>
    public bool CameraStaysWithVehicle;

    /// <summary>Only the hero's first hit in flight makes him tumble.</summary>
    public bool CountsOneHit;

    /// <summary>Seconds after the start from which on it counts that the screen is held.</summary>
    public float? InputDelay;

    /// <summary>Each touch of the hero pays.</summary>
    public bool PaysForHits;

    /// <summary>How much the driver can break.</summary>
    public InjuryLimits Injuries = new();

    /// <summary>A broken bone doesn't break again.</summary>
    public bool BreaksBonesOnce;

    /// <summary>Only some launches have a slow motion.</summary>
    public bool LaunchDecidesSlowMotion;

    /// <summary>Nothing breaks while a store looks at the game.</summary>
    public bool HidesInjuriesInReview;

    /// <summary>The hero's first hit sounds of metal.</summary>
    public bool ClangsAtFirstHit;
}
