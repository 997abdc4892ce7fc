namespace MultiProject;

/// <summary>The sibling games. Their numbers stand in content and never change.</summary>
public enum MultiProjectTypeEnum
{
    Alvenor = 0, Brasmoor = 1, Calvique = 2, Dunmarra = 3, Eskavel = 4, Fenlow = 5, Galdrith = 6, Harrowen = 7, Ilvanne = 8,
    Kestrow = 9, Lunavar = 10, Ombrisk = 11, Quenvar = 12, Rosmarel = 13, Sablenor = 14, Trevask = 15, Ulmbrae = 16, Vardelle = 17,
    Wyndrel = 18, Yarrowin = 19, Zephrane = 20, Bellomir = 21, Corvanth = 22, DELVOR = 23, Astrivel = 24, Elmquay = 25,
    Glenvore = 26, Hollendra = 27, Ivorelle = 28, Kelvarn = 29, Lindqvor = 30, Marrowby = 31, Nethrin = 32, Pallaway = 33,
    Quorley = 34,

    /// <summary>No build says its name: every rule takes its default.</summary>
    Unknown = 999,
}
