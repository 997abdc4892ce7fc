namespace Talvori;

/// <summary>A value that tells its listeners when it changes, where the type is known only at run time.</summary>
[FormerlyKnownAs("Talvori.Data.ISmartProperty")]
public interface ISmartProperty
{
    /// <summary>Only a value of the property's own type can be set.</summary>
    object? Value { get; set; }

    /// <summary>Raised when the value has changed, with the property itself.</summary>
    event Action<ISmartProperty>? ValueChanged;
}

public interface ISmartProperty<T>
{
    T Value { get; set; }

    event Action<T>? ValueChanged;

    /// <summary>Sends the new value and the one before.</summary>
    event Action<T, T>? ValueChangedFrom;
}

public interface IReadonlySmartProperty<T> : IContentUpdateNotifier<T>
{
    T Value { get; }
}

public interface IContentUpdateNotifier<T>
{
    event Action<T>? ValueChanged;
}
