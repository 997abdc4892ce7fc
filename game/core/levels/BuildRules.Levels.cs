using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>Levels and vehicles.</summary>
public static partial class BuildRules
{
    /// <summary>Asks for its level a frame later than the others.</summary>
    public static readonly BuildSet LoadsLevelOnFirstFrame = new(Ilvanne);

    /// <summary>The levels keep their imposed vehicles through all passes.</summary>
    public static readonly BuildSet KeepsVehicleInLoops = new(Kelvarn, Pallaway);
}
