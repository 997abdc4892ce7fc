using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Tumble.Objects;

/// <summary>
/// What the engine can destroy. From the call to <see cref="Destroy"/> on, every reference to it reads as absent: it equals null.
/// Where C# goes round the operator (<c>?.</c>, <c>??</c>, <c>is { }</c>) write <c>x.OrNull()?.</c>; in generic code ask <see cref="Alive"/>.
/// </summary>
public abstract class EngineObject
{
    bool isDoomed;

    public virtual string Name { get; set; } = "";

    internal virtual bool IsGone => isDoomed;

    public static bool Alive([NotNullWhen(true)] object? thing) => thing is EngineObject o ? !o.IsGone : thing is not null;

    /// <summary>Takes effect at the end of the frame; searches and callbacks skip the object, and all below it, at once. Twice does no harm.</summary>
    public static void Destroy(EngineObject? thing)
    {
        if (Alive(thing))
            thing.Doom();
    }

    internal virtual void Doom() => MarkDoomed();
    internal void MarkDoomed() => isDoomed = true;

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || !Alive(a) && !Alive(b);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public override bool Equals(object? other) => ReferenceEquals(this, other);
    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);
    public override string ToString() => $"{GetType().Name} \"{Name}\"";
}

public static class EngineObjectExtensions
{
    /// <summary>The object itself while it lives, else a real null.</summary>
    public static T? OrNull<T>(this T? thing) where T : class => EngineObject.Alive(thing) ? thing : null;
}

/// <summary>An object of plain data that belongs to no scene.</summary>
public abstract class EngineAsset : EngineObject;
