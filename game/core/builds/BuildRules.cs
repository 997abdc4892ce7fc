using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>
/// What differs between the sibling games by rule and not by content: a line a rule. Each area of the game has a part of this table beside it, in
/// a file "BuildRules.AREA.cs", so that nobody hunts for lists of builds in the code.
/// </summary>
public static partial class BuildRules
{
    // Groups. Worked out when asked for: the order in which the files of this table are read is open.

    /// <summary>Cars on ramps, as the first of the games.</summary>
    public static BuildSet BaseCar => new(Alvenor, Brasmoor, Dunmarra);

    /// <summary>Lorries and other large vehicles.</summary>
    public static BuildSet Heavy => new(Quenvar, Sablenor, Trevask, Wyndrel, Corvanth, Glenvore);

    public static BuildSet TwoWheeler => new(Calvique, Harrowen);
    public static BuildSet Bikes => TwoWheeler | new BuildSet(Kestrow);
    public static BuildSet Planes => new(Rosmarel, Lindqvor);

    /// <summary>Seen from the side.</summary>
    public static BuildSet TwoD => new(Fenlow, Ilvanne);

    /// <summary>Through open country, where there is no ramp; the runners as far as the tank lasts.</summary>
    public static BuildSet OffRoad => new BuildSet(Nethrin) | Runner;
    public static BuildSet Runner => new(Pallaway, Quorley);

    // Heroes without a vehicle

    /// <summary>Flies in one piece, and is steered.</summary>
    public static BuildSet Person => Gliding | new BuildSet(Ombrisk, Vardelle);
    public static BuildSet Gliding => new(Eskavel, Galdrith);

    /// <summary>Tumbles from the first moment.</summary>
    public static BuildSet Ragdoll => new(Zephrane, Bellomir, DELVOR, Astrivel, Elmquay, Hollendra, Ivorelle, Kelvarn, Marrowby);

    public static BuildSet PersonAndRagdoll => Person | Ragdoll;

    /// <summary>Runs or is launched: his speed comes from the level and the power of the launch, and is limited in flight.</summary>
    public static BuildSet LaunchesHero => new BuildSet(Vardelle) | Ragdoll;

    /// <summary>Is thrown at a goal, by himself or by others.</summary>
    public static BuildSet Thrown => new BuildSet(Ombrisk) | LaunchesHero;
}
