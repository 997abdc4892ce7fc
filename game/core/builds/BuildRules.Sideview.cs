using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>What is seen from the side.</summary>
public static partial class BuildRules
{
    /// <summary>The boost has a level of its own; elsewhere it is as good as the engine.</summary>
    public static readonly BuildSet UpgradesBoostAlone = new(Fenlow);

    /// <summary>The sling is the game, not only its missions.</summary>
    public static readonly BuildSet ShootsCars = new(Ilvanne);
}
