using System.Collections;
using System.Runtime.Serialization;
using Talvori.Utility;

namespace Talvori.Serialization.Json;

/// <summary>Whether the text "null" empties a field or is a text like any other.</summary>
public enum StringNullTreatment { Default, NullToString }

/// <summary>
/// Makes objects of trees by their fields. What the tree doesn't mention keeps what the constructor gave it; members without a field are
/// passed over.
/// </summary>
public static class JsonDeserializer
{
    /// <exception cref="InvalidCastException">The tree names a type that can't stand where it is.</exception>
    /// <exception cref="ArgumentException">An enumeration has no such member, or a dictionary two equal keys.</exception>
    public static object? DeserializeFromPropertyTree(Type? type, PropertyTree? tree, StringNullTreatment nullTreatment = StringNullTreatment.Default)
    {
        if (tree is null)
        {
            Exceptions.Throw(new ArgumentException("Property tree cannot be null", "propertyTree"));
            return null;
        }
        if (tree.Properties.TryGetValue(JsonSerializer.EncodedTypeKey, out var name) && ReflectionUtility.GetTypeIncludingFormerNames(name.Value) is { } named)
        {
            if (type == typeof(PropertyTree) && !named.IsAssignableTo(type))
                return tree;
            if (type is not null && !named.IsAssignableTo(type))
                throw new InvalidCastException($"The data names the type {named} where a {type} is expected");
            type = named;
        }
        if (type is null)
        {
            Exceptions.Throw(new ArgumentException("Type cannot be null when deserializing object", nameof(type)));
            return null;
        }
        if (type == typeof(PropertyTree))
            return tree;
        if (type == typeof(object))
            type = tree.HasSequentialLayout ? typeof(object[]) : typeof(Dictionary<string, object>);
        if (type.IsArray)
            return ReadArray(type, tree, nullTreatment);

        object instance = ReflectionUtility.CreateInstance(Nullable.GetUnderlyingType(type) ?? type)!;
        switch (instance)
        {
            case ICustomJsonSerialization custom:
                custom.Deserialize(tree);
                return instance;
            case IDictionary dictionary when type.IsGenericType:
                ReadDictionary(dictionary, type.GetGenericArguments(), tree, nullTreatment);
                break;
            case IList list when type.IsGenericType:
                ReadList(list, type.GetGenericArguments()[0], tree, nullTreatment);
                break;
            default:
                ReadFields(instance, tree, nullTreatment);
                break;
        }
        (instance as IDeserializationCallback)?.OnDeserialization(null);
        return instance;
    }

    /// <summary>
    /// Converts a text as it stood in JSON. False if it doesn't fit: the value is then zero or false, and for an enumeration the text itself.
    /// </summary>
    public static bool TryParseValueType(Type type, string value, out object? parsedValue, JsonObjectType jsonObjectType = JsonObjectType.String) =>
        JsonScalars.TryRead(type, value, jsonObjectType, out parsedValue);

    static void ReadFields(object instance, PropertyTree tree, StringNullTreatment nullTreatment)
    {
        var type = instance.GetType();
        foreach (var (name, property) in tree.Properties)
        {
            if (JsonField.Find(type, name) is not { } field)
                continue;
            bool isNull = nullTreatment == StringNullTreatment.Default && property.Value == "null";
            field.Set(instance, isNull ? null : ReadScalar(field.Type, property, field.Name));
        }
        foreach (var (name, child) in tree.PropertyTrees)
            if (JsonField.Find(type, name) is { } field)
                field.Set(instance, DeserializeFromPropertyTree(field.Type, child, nullTreatment));
    }

    /// <summary>First the plain elements, then the nested ones, as trees hold them.</summary>
    static void ReadList(IList list, Type elementType, PropertyTree tree, StringNullTreatment nullTreatment)
    {
        foreach (var (_, property) in tree.Properties)
            list.Add(ReadScalar(elementType, property, $"array[{list.Count}]"));
        foreach (var (_, child) in tree.PropertyTrees)
            list.Add(DeserializeFromPropertyTree(elementType, child, nullTreatment));
    }

    static void ReadDictionary(IDictionary dictionary, Type[] types, PropertyTree tree, StringNullTreatment nullTreatment)
    {
        foreach (var (name, property) in tree.Properties)
            dictionary.Add(ReadKey(name), ReadScalar(types[1], property, "value"));
        foreach (var (name, child) in tree.PropertyTrees)
            dictionary.Add(ReadKey(name), DeserializeFromPropertyTree(types[1], child, nullTreatment));

        object ReadKey(string name) => ReadScalar(types[0], name, JsonObjectType.String, "key")!;
    }

    /// <summary>Each element at its place; those that are missing stay empty. An array of several ranks is a list of lists.</summary>
    static Array ReadArray(Type type, PropertyTree tree, StringNullTreatment nullTreatment)
    {
        var elementType = type.GetElementType()!;
        int[] lengths = new int[type.GetArrayRank()];
        var level = tree;
        for (int rank = 0; rank < lengths.Length && level is not null; rank++)
        {
            lengths[rank] = level.Properties.Count + level.PropertyTrees.Count;
            level = level.PropertyTrees.Values.FirstOrDefault();
        }
        var array = Array.CreateInstance(elementType, lengths);
        int[] place = new int[lengths.Length];
        Fill(tree, 0);
        return array;

        void Fill(PropertyTree from, int rank)
        {
            for (place[rank] = 0; place[rank] < lengths[rank]; place[rank]++)
            {
                string key = IndexNames.Of(place[rank]);
                bool isNested = from.PropertyTrees.TryGetValue(key, out var child);
                if (rank < lengths.Length - 1)
                {
                    if (isNested)
                        Fill(child!, rank + 1);
                }
                else if (isNested)
                    array.SetValue(DeserializeFromPropertyTree(elementType, child, nullTreatment), place);
                else if (from.Properties.TryGetValue(key, out var property))
                    array.SetValue(ReadScalar(elementType, property, ""), place);
            }
        }
    }

    static object? ReadScalar(Type type, SmartProperty<string> property, string where) =>
        ReadScalar(type, property.Value, (property as JsonProperty)?.ObjectType ?? JsonObjectType.String, where);

    static object? ReadScalar(Type type, string text, JsonObjectType kind, string where)
    {
        if (!JsonScalars.TryRead(type, text, kind, out object? value))
            Log.ErrorFormat("Can't parse and match type for field: {0} with value '{1}'", where, text);
        return value;
    }
}
