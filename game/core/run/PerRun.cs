namespace Hurtle;

/// <summary>A value that belongs to one run: in the next it is as at first again, and nobody has to reset it.</summary>
public sealed class PerRun<T>
{
    readonly T atFirst;
    GameRun? run;
    T value;

    public PerRun(T atFirst) => value = this.atFirst = atFirst;

    public T Value
    {
        get => ReferenceEquals(run, GameRun.Now) ? value : atFirst;
        set => (run, this.value) = (GameRun.Now, value);
    }
}

public static class PerRunThings
{
    /// <summary>The one that said so, else the one that the scene has. Searches until there is one: not for the frame path.</summary>
    public static T? OrFound<T>(this PerRun<T?> one) where T : Component => one.Value.OrNull() ?? (one.Value = Find.First<T>());
}
