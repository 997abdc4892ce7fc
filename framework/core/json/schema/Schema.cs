using System.Reflection;

namespace Talvori.Serialization.Json;

/// <summary>
/// How some types look in JSON, for tools that edit configuration. A type is named by its reference: see
/// <see cref="JsonSchemaGenerator.GetTypeRefForType"/>.
/// </summary>
public sealed class Schema
{
    /// <summary>What was asked for, by its names.</summary>
    public readonly Dictionary<string, SchemaFieldDefinition> fields = [];

    /// <summary>All types that the schema describes, by the name with which it refers to them.</summary>
    public readonly Dictionary<string, SchemaTypeDefinition> types = [];

    public SchemaTypeDefinition? GetTypeDefinition(Type type) => GetTypeDefinitionForRef(JsonSchemaGenerator.GetTypeRefForType(type));

    public SchemaTypeDefinition? GetTypeDefinitionForRef(string? reference) => string.IsNullOrEmpty(reference) ? null : types.GetValueOrDefault(reference);

    /// <param name="owner">The type that holds the field; null for what was asked for. A list's element has any name.</param>
    public SchemaFieldDefinition? GetFieldDefinition(string name, Type? owner) => owner is null ? fields.GetValueOrDefault(name)
        : GetTypeDefinition(owner) switch
        {
            ArraySchemaTypeDefinition list => list.element,
            ComplexSchemaTypeDefinition composed => composed.properties.GetValueOrDefault(name),
            _ => null,
        };
}

/// <summary>The kinds of values that JSON knows.</summary>
public static class SchemaTypes
{
    public const string Object = "object";
    public const string Array = "array";
    public const string Enum = "enum";
    public const string String = "string";
    public const string Decimal = "decimal";
    public const string Boolean = "boolean";
    public const string Integer = "integer";
}

public class SchemaTypeDefinition
{
    /// <summary>What kind of value it is: one of <see cref="SchemaTypes"/>.</summary>
    public string type = "";

    /// <summary>The full name of the type in code.</summary>
    public string assemblyType = "";
}

public sealed class ArraySchemaTypeDefinition : SchemaTypeDefinition
{
    public SchemaFieldDefinition element = new();
}

public sealed class ComplexSchemaTypeDefinition : SchemaTypeDefinition
{
    public readonly Dictionary<string, SchemaFieldDefinition> properties = [];
}

public sealed class EnumSchemaTypeDefinition : SchemaTypeDefinition
{
    /// <summary>The kind of the values that JSON gets.</summary>
    public string insertType = SchemaTypes.String;

    /// <summary>What is shown, and what JSON gets.</summary>
    public readonly Dictionary<string, string> values = [];
}

public sealed class SchemaFieldDefinition
{
    public string title = "";

    /// <summary>The types that a value may have, and their references.</summary>
    public Type[] possibleTypes = [];
    public string[] possibleTypesId = [];

    /// <summary>Null for what was asked for.</summary>
    public FieldInfo? fieldInfo;

    public bool hideInInspector;

    /// <summary>The value itself says of which type it is.</summary>
    public bool isGeneric;
}
