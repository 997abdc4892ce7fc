using Tumble.Objects;

namespace Talvori;

/// <summary>
/// A value that tells its listeners when it changes. They hear of it at once, inside the assignment, and a value equal to the old one is
/// no change. Stored settings and the leaves of the configuration are such properties.
/// </summary>
[FormerlyKnownAs("Talvori.SmartProperty, Core")]
public class SmartProperty<T> : IReadonlySmartProperty<T>, ISmartProperty<T>, ISmartProperty
{
    [Stored] T storedValue;
    Listeners? listeners;   // documents hold thousands of properties that nobody listens to

    /// <summary>Holds the type's default: 0, false or null.</summary>
    public SmartProperty() => storedValue = default!;

    public SmartProperty(T value) => storedValue = value;

    public event Action<T>? ValueChanged { add => Hearing.Value += value; remove => Hearing.Value -= value; }

    /// <summary>Sends the new value and the one before.</summary>
    public event Action<T, T>? ValueChangedFrom { add => Hearing.Change += value; remove => Hearing.Change -= value; }

    /// <summary>Sends the property itself; the last of the three events.</summary>
    public event Action<ISmartProperty>? SmartPropertyValueChanged { add => Hearing.Property += value; remove => Hearing.Property -= value; }

    event Action<ISmartProperty>? ISmartProperty.ValueChanged { add => Hearing.Property += value; remove => Hearing.Property -= value; }

    Listeners Hearing => LazyInitializer.EnsureInitialized(ref listeners, static () => new Listeners());

    public T Value
    {
        get => storedValue;
        set
        {
            T previous = storedValue;
            if (Update(value))
                SendUpdateEvent(previous);
        }
    }

    object? ISmartProperty.Value
    {
        get => storedValue;
        set => Value = (T)value!;
    }

    /// <summary>The value as an object. It can't be set this way: an assignment does nothing.</summary>
    public object? ContentObject
    {
        get => storedValue;
        set { }
    }

    /// <summary>Stores a value without telling anybody. False if it equals the stored one.</summary>
    public bool Update(T value)
    {
        if (EqualityComparer<T>.Default.Equals(storedValue, value))
            return false;
        storedValue = value;
        return true;
    }

    /// <summary>Tells the listeners of a change that <see cref="Update"/> kept quiet.</summary>
    public void SendUpdateEvent(T previous)
    {
        ValueChange();
        listeners?.Tell(this, previous);
    }

    /// <summary>Called on every change, before the listeners.</summary>
    protected virtual void ValueChange() { }

    public override string ToString() => storedValue is null ? "null" : storedValue.ToString()!;

    /// <summary>A missing property reads as the type's default.</summary>
    public static implicit operator T(SmartProperty<T>? property) => property is null ? default! : property.storedValue;

    public static explicit operator SmartProperty<T>(T value) => new(value);

    sealed class Listeners
    {
        public event Action<T>? Value;
        public event Action<T, T>? Change;
        public event Action<ISmartProperty>? Property;

        public void Tell(SmartProperty<T> property, T previous)
        {
            Value?.Invoke(property.storedValue);
            Change?.Invoke(property.storedValue, previous);
            Property?.Invoke(property);
        }
    }
}
