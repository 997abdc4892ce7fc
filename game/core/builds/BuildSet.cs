namespace MultiProject;

/// <summary>Some of the sibling games. <c>BuildRules.TwoD.HasThis</c> asks whether the running one is among them.</summary>
public readonly struct BuildSet
{
    readonly ulong members;

    public BuildSet(params ReadOnlySpan<MultiProjectTypeEnum> builds)
    {
        foreach (var build in builds)
            members |= Bit(build);
    }

    BuildSet(ulong members) => this.members = members;

    public bool HasThis => Has(MultiProjectTypeConfig.MultiProjectType);
    public bool Has(MultiProjectTypeEnum build) => (members & Bit(build)) != 0;

    public static BuildSet operator |(BuildSet a, BuildSet b) => new(a.members | b.members);

    // "Unknown" is in no set.
    static ulong Bit(MultiProjectTypeEnum build) => (int)build < 64 ? 1UL << (int)build : 0;
}
