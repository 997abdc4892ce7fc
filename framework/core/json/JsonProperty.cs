namespace Talvori.Serialization.Json;

public enum JsonObjectType { String, Object, Number, Boolean, Array, Null }

/// <summary>A text that was read from JSON and remembers what it was there: "5" and 5 both hold the text 5.</summary>
public sealed class JsonProperty(string value, JsonObjectType objectType = JsonObjectType.String) : SmartProperty<string>(value)
{
    public JsonObjectType ObjectType { get; } = objectType;

    public bool EnquoteValue => ObjectType == JsonObjectType.String;
}
