using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>
/// What differs between the sibling games by rule and not by content: a line a rule. Each area of the game has a part of this table in
/// a file of its own, "BuildRules.AREA.cs", so that nobody hunts for lists of builds in the code.
/// </summary>
public static partial class BuildRules
{
    // Groups
    public static readonly BuildSet TwoD = new(Fenlow, Ilvanne);
    public static readonly BuildSet Gliding = new(Eskavel, Galdrith);
    public static readonly BuildSet Person = new(Eskavel, Galdrith, Ombrisk, Vardelle);
    public static readonly BuildSet Ragdoll = new(Zephrane, Bellomir, DELVOR, Astrivel, Elmquay, Hollendra, Ivorelle, Kelvarn, Marrowby);
    public static readonly BuildSet PersonAndRagdoll = Person | Ragdoll;
    public static readonly BuildSet OffRoad = new(Nethrin, Pallaway, Quorley);
    public static readonly BuildSet TwoWheeler = new(Calvique, Harrowen);
}
