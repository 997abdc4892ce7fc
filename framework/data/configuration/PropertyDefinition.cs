using Tumble.Objects;

namespace Talvori.Data.Configuration;

/// <summary>A property that belongs to a container, and what happened to its meaning since the first release.</summary>
public class PropertyDefinition
{
    public string key = "";

    /// <summary>Classes that turn an old value into the next form, the oldest first. Values remember how many they went through.</summary>
    public List<string> converters = [];
}

public sealed class GeneratedPropertyDefinition : PropertyDefinition;

/// <summary>Properties that a tool listed.</summary>
public sealed class GeneratedPropertiesDefinition
{
    [Serialization.Json.DontSerializeToJson] public string generatorId = "";

    [FormerName("propertiesConfig")]
    public List<GeneratedPropertyDefinition> propertiesDefinitions = [];
}

/// <summary>Turns a stored value into the form that the next release uses.</summary>
public interface ISmartPropertyConverter
{
    ISmartProperty ConvertSmartProperty(ISmartProperty smartProperty);
}
