/*
 * Writes values that a scene's event carries into stored settings. Each public method takes a
 * parameter component with key and value, and passes it to the shared Set.
 */
using Tumble.Objects;

namespace Talvori.Data;

/// <summary>Lets events of a scene change stored settings.</summary>
public sealed class DataCommands : Component
{
    [EventMethod] public void SetStringProperty(SetStringPropertyParam parameter) => Set(parameter);
    [EventMethod] public void SetBoolProperty(SetBoolPropertyParam parameter) => Set(parameter);

    static void Set<T>(SetPropertyParam<T> parameter)
    {
        // Without a data service or a property for the key, nothing happens. Setting Value doesn't
        // ask for a save here.
        if (Core.Data?.GetProperty<T>(parameter.propertyKey) is { } property)
            property.Value = parameter.propertyValue;
    }
}

public abstract class SetPropertyParam<T> : EventParameterComponent
{
    /// <summary>The setting, in the default container.</summary>
    [FormerName("prefKey")]
    public string propertyKey = "";

    [FormerName("prefValue")]
    public T propertyValue = default!;
}

public sealed class SetStringPropertyParam : SetPropertyParam<string>;
public sealed class SetBoolPropertyParam : SetPropertyParam<bool>;
