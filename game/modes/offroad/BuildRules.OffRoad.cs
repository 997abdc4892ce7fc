using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>Drives through open country.</summary>
public static partial class BuildRules
{
    /// <summary>Each level can be played in two ways: the vehicle keeps to the road, or the player has the wheel.</summary>
    public static readonly BuildSet HasLevelModes = new(Nethrin);
}
