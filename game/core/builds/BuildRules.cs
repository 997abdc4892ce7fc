using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>
/// What differs between the sibling games by rule and not by content: a line a rule. Each area of the game has a part of this table in
/// a file of its own, "BuildRules.AREA.cs", so that nobody hunts for lists of builds in the code.
/// </summary>
public static partial class BuildRules
{
    // Groups. Worked out when asked for: the order in which the files of this table are read is open.
    public static BuildSet TwoD => new(Fenlow, Ilvanne);
    public static BuildSet Gliding => new(Eskavel, Galdrith);
    public static BuildSet Person => new(Eskavel, Galdrith, Ombrisk, Vardelle);
    public static BuildSet Ragdoll => new(Zephrane, Bellomir, DELVOR, Astrivel, Elmquay, Hollendra, Ivorelle, Kelvarn, Marrowby);
    public static BuildSet PersonAndRagdoll => Person | Ragdoll;
    public static BuildSet OffRoad => new(Nethrin, Pallaway, Quorley);
    public static BuildSet TwoWheeler => new(Calvique, Harrowen);
    public static BuildSet Bikes => new(Calvique, Harrowen, Kestrow);
    public static BuildSet Planes => new(Rosmarel, Lindqvor);
    public static BuildSet Heavy => new(Quenvar, Sablenor, Trevask, Wyndrel, Corvanth, Glenvore);
}
