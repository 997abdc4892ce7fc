using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>What drivers and others think.</summary>
public static partial class BuildRules
{
    /// <summary>Nobody's thoughts are shown.</summary>
    public static readonly BuildSet HasNoBubbles = new(Elmquay, Ivorelle, Kelvarn);
}
