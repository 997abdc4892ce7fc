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

/// <summary>A value that some of the sibling games have different.</summary>
public sealed class ByBuild<T>(T usual) : IEnumerable<BuildSet>
{
    readonly List<(BuildSet Builds, T Value)> exceptions = [];
    MultiProjectTypeEnum? known;
    T value = usual;

    /// <summary>The value for the running build.</summary>
    public T Value
    {
        get
        {
            var build = MultiProjectTypeConfig.MultiProjectType;
            if (known != build)
            {
                value = For(build);
                known = build;
            }
            return value;
        }
    }

    /// <summary>The first exception that names the build, else the usual value.</summary>
    public T For(MultiProjectTypeEnum build)
    {
        foreach (var (builds, other) in exceptions)
            if (builds.Has(build))
                return other;
        return usual;
    }

    public void Add(BuildSet builds, T other) => exceptions.Add((builds, other));
    public void Add(MultiProjectTypeEnum build, T other) => Add(new BuildSet(build), other);

    public IEnumerator<BuildSet> GetEnumerator() => exceptions.Select(e => e.Builds).GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
