/*
 * Builds a Schema by walking from the requested types through their serializable fields. Generate
 * first enters a field for each requested name, then has Describe define the types that such a
 * field may hold. For an object, DescribeObject makes fields of its members through Define and
 * hands them back to Describe, so the two recurse. They share the Schema being filled: a reference
 * that its types already hold ends the walk there, which stops cycles.
 */
using System.Reflection;
using Talvori.Utility;

namespace Talvori.Serialization.Json;

/// <summary>Describes how types look in JSON, by the rules by which they are written and read.</summary>
public static class JsonSchemaGenerator
{
    /// <summary>
    /// KindOf counts a type listed here as an integer unless it tests for that type earlier, so a
    /// new entry that is no integer needs a case there too.
    /// </summary>
    public static IReadOnlyDictionary<Type, string> Nicknames { get; } = new Dictionary<Type, string>
    {
        [typeof(int)] = "int", [typeof(uint)] = "uint", [typeof(long)] = "long", [typeof(ulong)] = "ulong",
        [typeof(short)] = "short", [typeof(ushort)] = "ushort",
        [typeof(float)] = "float", [typeof(double)] = "double", [typeof(decimal)] = "decimal", [typeof(bool)] = "bool", [typeof(string)] = "string", [typeof(char)] = "char",
    };

    /// <summary>
    /// The field goes by the full name, not by the reference: for int, fields gets "System.Int32"
    /// while types gets "int".
    /// </summary>
    public static Schema Generate(Type type) => Generate(new Dictionary<string, Type> { [type.FullName!] = type });

    /// <param name="entries">Types by the names that they get in <see cref="Schema.fields"/>.</param>
    public static Schema Generate(IReadOnlyDictionary<string, Type> entries)
    {
        var schema = new Schema();
        foreach (var (name, type) in entries)
            schema.fields[name] = new SchemaFieldDefinition { title = type.Name, possibleTypes = [type], possibleTypesId = [GetTypeRefForType(type)] };
        foreach (var field in schema.fields.Values)
            Describe(field, schema);
        return schema;
    }

    public static string GetTypeRefForType(Type type)
    {
        if (Nicknames.TryGetValue(type, out string? nickname))
            return nickname;
        if (!ReflectionUtility.IsListOrArray(type))
            return type.FullName!;
        // Elements go by their full name, without nicknames: int[] gives "System.Int32[]" and
        // List<int> gives "List<System.Int32>".
        string element = ReflectionUtility.GetArrayTypeElementType(type).FullName!;
        return type.IsArray ? $"{element}[]" : $"List<{element}>";
    }

    /// <summary>Adds what the schema doesn't know yet of the types that a field may hold, and of all below them.</summary>
    static void Describe(SchemaFieldDefinition field, Schema schema)
    {
        foreach (var type in field.possibleTypes)
        {
            string reference = GetTypeRefForType(type);
            if (schema.types.ContainsKey(reference))
                continue;
            // The order counts: string, arrays and List<T> are classes, and numbers and enums are
            // value types, so the object branch would take them if it came earlier.
            if (KindOf(type) is { } kind)
                schema.types[reference] = new SchemaTypeDefinition { type = kind, assemblyType = type.FullName! };
            else if (ReflectionUtility.IsListOrArray(type))
                schema.types[reference] = new ArraySchemaTypeDefinition
                {
                    type = SchemaTypes.Array, assemblyType = type.FullName!, element = Define("", field.fieldInfo, ReflectionUtility.GetArrayTypeElementType(type)),
                };
            else if (type.IsEnum)
                schema.types[reference] = DefineEnum(type);
            else if (type.IsInterface || type.IsClass || type.IsValueType)
                DescribeObject(type, reference, schema);
            else
                Log.Error("UNKNOWN TYPE");
        }
    }

    static string? KindOf(Type type) =>
        type == typeof(string) || type == typeof(char) ? SchemaTypes.String
        : type == typeof(bool) ? SchemaTypes.Boolean
        : type == typeof(float) || type == typeof(double) || type == typeof(decimal) ? SchemaTypes.Decimal
        : Nicknames.ContainsKey(type) ? SchemaTypes.Integer
        : null;

    static EnumSchemaTypeDefinition DefineEnum(Type type)
    {
        var definition = new EnumSchemaTypeDefinition { type = SchemaTypes.Enum, assemblyType = type.FullName!, insertType = SchemaTypes.Integer };
        // Format "d" gives the number as text: a member A = 3 is stored as "A" with "3". Names
        // that share a number keep an entry each.
        foreach (string name in Enum.GetNames(type))
            definition.values[name] = Enum.Format(type, Enum.Parse(type, name), "d");
        return definition;
    }

    static void DescribeObject(Type type, string reference, Schema schema)
    {
        var definition = new ComplexSchemaTypeDefinition { type = SchemaTypes.Object, assemblyType = type.FullName! };
        schema.types[reference] = definition;   // first, as one of its fields may hold its like
        // Where two fields have the same name, the first that GetSerializableFields returns stays.
        foreach (var field in JsonUtility.GetSerializableFields(type))
            definition.properties.TryAdd(field.Name, Define(field.Name, field, field.FieldType));
        foreach (var field in definition.properties.Values)
            Describe(field, schema);
    }

    static SchemaFieldDefinition Define(string title, FieldInfo? field, Type type)
    {
        // IsAbstract is true for interfaces too. For a list's element, field is the one that holds
        // the list, so its attributes count for the element as well.
        bool isGeneric = type.IsAbstract || field?.IsDefined(typeof(GenericObjectAttribute)) == true;
        // A list keeps itself as its one possible type even when marked generic; the subtypes
        // appear in its element's definition.
        Type[] possible = isGeneric && !ReflectionUtility.IsListOrArray(type) ? [.. ReflectionUtility.GetInheritingTypes(type, includeBaseType: true)] : [type];
        return new SchemaFieldDefinition
        {
            title = title, fieldInfo = field, isGeneric = isGeneric, hideInInspector = field?.IsDefined(typeof(HideInInspectorAttribute)) == true,
            possibleTypes = possible, possibleTypesId = [.. possible.Select(GetTypeRefForType)],
        };
    }
}
