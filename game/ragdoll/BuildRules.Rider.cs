using Hurtle.Ragdolls;
using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>The driver, and the heroes who have no vehicle.</summary>
public static partial class BuildRules
{
    /// <summary>He flies by his own strength, which the level scales, and raises dust where he lands.</summary>
    public static readonly BuildSet FliesByHimself = new(Ombrisk);

    /// <summary>Other cars don't stop him as he is launched.</summary>
    public static readonly BuildSet HeroPassesCars = new(Bellomir, DELVOR, Astrivel, Elmquay, Hollendra, Ivorelle, Kelvarn, Marrowby);

    /// <summary>The wind is silent from his first hit on.</summary>
    public static readonly BuildSet FirstHitEndsWind = new(Eskavel);

    /// <summary>He flies once the chosen weapon has hit him.</summary>
    public static readonly BuildSet WeaponHitsHero = new(Hollendra);

    /// <summary>The run begins on his feet.</summary>
    public static readonly BuildSet RunsUp = new(Vardelle);

    /// <summary>His launch doesn't depend on the power.</summary>
    public static readonly BuildSet IgnoresLaunchPower = new(Elmquay);

    /// <summary>The first level's launch has full power.</summary>
    public static readonly BuildSet FirstLaunchHasFullPower = new(DELVOR, Ivorelle);

    /// <summary>He is limp from the beginning: his animated body stays in sight, and nothing spins him at the launch.</summary>
    public static readonly BuildSet HeroIsAlwaysLimp = new(Kelvarn);

    /// <summary>His limp body doesn't take the vehicle's turn at the start.</summary>
    public static readonly BuildSet KeepsAuthoredTurn = new(Elmquay, Kelvarn);

    /// <summary>The camera stays with the vehicle when the driver leaves it, and a hit on it always throws him off at once.</summary>
    public static readonly BuildSet CameraStaysWithVehicle = new(Kestrow);

    /// <summary>Only his first hit in flight makes him tumble.</summary>
    public static readonly BuildSet CountsOneHit = new BuildSet(Kestrow) | LaunchesHero;

    /// <summary>The hold counts so many seconds after the start.</summary>
    public static readonly ByBuild<float?> InputDelay = new(null) { { new BuildSet(Ombrisk) | LaunchesHero, 0.5f } };

    /// <summary>Each touch pays.</summary>
    public static BuildSet PaysForHits => LaunchesHero;

    /// <summary>How much he can break.</summary>
    public static readonly ByBuild<InjuryLimits> Injuries = new(new(Most: 6, AtOnce: 2, Speed: 5))
    {
        { Ombrisk, new(Most: 6, AtOnce: 3, Speed: 3.5f) },
        { Ragdoll, new(Most: 10000, AtOnce: 3, Speed: 2) },
    };

    /// <summary>A broken bone doesn't break again.</summary>
    public static BuildSet BreaksBonesOnce => Ragdoll;

    /// <summary>Only some launches have a slow motion.</summary>
    public static readonly BuildSet LaunchDecidesSlowMotion = new(Ivorelle, Kelvarn);

    /// <summary>While a store looks at the game, nothing breaks.</summary>
    public static readonly BuildSet HidesInjuriesInReview = new(Zephrane);

    /// <summary>His first hit sounds of metal.</summary>
    public static readonly BuildSet ClangsAtFirstHit = new(Ombrisk, Vardelle, Zephrane, Bellomir, DELVOR, Elmquay, Ivorelle);
}
