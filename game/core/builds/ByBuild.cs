namespace MultiProject;

/// <summary>
/// A value that some of the sibling games have different: <c>new ByBuild&lt;float&gt;(1) { { BuildRules.TwoWheeler, 0.5f } }</c>. The first
/// exception that names a build counts.
/// </summary>
public sealed class ByBuild<T> : IEnumerable
{
    readonly List<(BuildSet Builds, T Value)> exceptions = [];
    readonly T usual;
    MultiProjectTypeEnum? known;
    T value;

    public ByBuild(T usual) => value = this.usual = usual;

    /// <summary>The running build's. Cheap enough for every frame.</summary>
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

    public T For(MultiProjectTypeEnum build)
    {
        foreach (var (builds, other) in exceptions)
            if (builds.Has(build))
                return other;
        return usual;
    }

    public void Add(BuildSet builds, T other) => exceptions.Add((builds, other));
    public void Add(MultiProjectTypeEnum build, T other) => Add(new BuildSet(build), other);

    IEnumerator IEnumerable.GetEnumerator() => exceptions.GetEnumerator();
}
