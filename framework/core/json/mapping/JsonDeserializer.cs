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
    public static object? DeserializeFromPropertyTree(Type? type, PropertyTree? tree, StringNullTreatment nullTreatment = StringNullTreatment.Default) =>
        Read(type, tree, new Manner(nullTreatment));

    /// <summary>For what people write: a word that an enumeration doesn't have is told, and costs itself alone.</summary>
    /// <param name="changeList">Changes the list that the constructor gave, where the tree isn't one itself but names single elements.</param>
    /// <exception cref="InvalidCastException">The tree names a type that can't stand where it is.</exception>
    internal static object? DeserializeWrittenByHand(Type type, PropertyTree tree, Action<IList, PropertyTree> changeList) =>
        Read(type, tree, new Manner(StringNullTreatment.Default, LeavesOutWrongWords: true, changeList));

    readonly record struct Manner(StringNullTreatment Nulls, bool LeavesOutWrongWords = false, Action<IList, PropertyTree>? ChangeList = null);

    static object? Read(Type? type, PropertyTree? tree, Manner manner)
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
            return ReadArray(type, tree, manner);

        object instance = ReflectionUtility.CreateInstance(Nullable.GetUnderlyingType(type) ?? type)!;
        switch (instance)
        {
            case ICustomJsonSerialization custom:
                custom.Deserialize(tree);
                return instance;
            case IDictionary dictionary when type.IsGenericType:
                ReadDictionary(dictionary, type.GetGenericArguments(), tree, manner);
                break;
            case IList list when type.IsGenericType:
                ReadList(list, type.GetGenericArguments()[0], tree, manner);
                break;
            default:
                ReadFields(instance, tree, manner);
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

    static void ReadFields(object instance, PropertyTree tree, Manner manner)
    {
        var type = instance.GetType();
        foreach (var (name, property) in tree.Properties)
        {
            if (JsonField.Find(type, name) is not { } field)
                continue;
            bool isNull = manner.Nulls == StringNullTreatment.Default && property.Value == "null";
            object? value = null;
            if (isNull || TryReadScalar(field.Type, property, field.Name, manner, out value))
                field.Set(instance, value);
        }
        foreach (var (name, child) in tree.PropertyTrees)
        {
            if (JsonField.Find(type, name) is not { } field)
                continue;
            if (manner.ChangeList is { } change && !child.HasSequentialLayout && field.Get(instance) is IList list)
                change(list, child);
            else
                field.Set(instance, Read(field.Type, child, manner));
        }
    }

    /// <summary>First the plain elements, then the nested ones, as trees hold them.</summary>
    static void ReadList(IList list, Type elementType, PropertyTree tree, Manner manner)
    {
        foreach (var (_, property) in tree.Properties)
            list.Add(TryReadScalar(elementType, property, $"array[{list.Count}]", manner, out object? value) ? value : ReflectionUtility.GetDefaultValue(elementType));
        foreach (var (_, child) in tree.PropertyTrees)
            list.Add(Read(elementType, child, manner));
    }

    static void ReadDictionary(IDictionary dictionary, Type[] types, PropertyTree tree, Manner manner)
    {
        foreach (var (name, property) in tree.Properties)
            if (TryReadKey(name, out object? key) && TryReadScalar(types[1], property, "value", manner, out object? value))
                dictionary.Add(key!, value);
        foreach (var (name, child) in tree.PropertyTrees)
            if (TryReadKey(name, out object? key))
                dictionary.Add(key!, Read(types[1], child, manner));

        bool TryReadKey(string name, out object? key) => TryReadScalar(types[0], name, JsonObjectType.String, "key", manner, out key);
    }

    /// <summary>Each element at its place; those that are missing stay empty. An array of several ranks is a list of lists.</summary>
    static Array ReadArray(Type type, PropertyTree tree, Manner manner)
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
                    array.SetValue(Read(elementType, child, manner), place);
                else if (from.Properties.TryGetValue(key, out var property) && TryReadScalar(elementType, property, "", manner, out object? value))
                    array.SetValue(value, place);
            }
        }
    }

    static bool TryReadScalar(Type type, SmartProperty<string> property, string where, Manner manner, out object? value) =>
        TryReadScalar(type, property.Value, (property as JsonProperty)?.ObjectType ?? JsonObjectType.String, where, manner, out value);

    /// <summary>False if nothing is to be put there.</summary>
    static bool TryReadScalar(Type type, string text, JsonObjectType kind, string where, Manner manner, out object? value)
    {
        if (JsonScalars.TryRead(type, text, kind, out value))
            return true;
        Log.ErrorFormat("Can't parse and match type for field: {0} with value '{1}'", where, text);
        bool isWrongWord = value is string;   // what is no number counts as zero
        return !(isWrongWord && manner.LeavesOutWrongWords);
    }
}
