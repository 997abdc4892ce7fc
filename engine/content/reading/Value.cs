using Tumble.Objects;

namespace Tumble.Content.Reading;

/// <summary>The objects and components of one build, by their numbers in the plan.</summary>
/// <param name="IsAlone">Built for the check: paths into other scenes stay empty.</param>
sealed record Building(SceneObject[] Objects, Component[] Components, bool IsAlone = false);

/// <summary>A value that was understood: the same for everything built from the plan, or made anew for each build.</summary>
sealed class Value
{
    readonly object? same;
    readonly Func<Building, object?, object?>? make;

    Value(object? same, Func<Building, object?, object?>? make, bool altersPresent)
    {
        this.same = same;
        this.make = make;
        AltersPresent = altersPresent;
    }

    /// <summary>Whether the member's present value is asked for, to be changed.</summary>
    public bool AltersPresent { get; }

    public static Value Same(object? value) => new(value, null, false);
    public static Value New(Func<Building, object?> make) => new(null, (building, _) => make(building), false);
    public static Value Altering(Func<Building, object?, object?> alter) => new(null, alter, true);

    public object? For(Building building, object? present = null) => make is null ? same : make(building, present);
}
