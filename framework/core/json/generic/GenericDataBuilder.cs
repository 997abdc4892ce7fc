using System.Collections;
using Talvori.Utility;

namespace Talvori.Serialization.Json;

/// <summary>Puts objects into generic data, in the form that <see cref="GenericDataWriter"/> reads.</summary>
static class GenericDataBuilder
{
    /// <summary>A subtree for each field of the object; those whose type is open, and all below them, with their values.</summary>
    public static void Fill(object from, PropertyTree parent)
    {
        foreach (var info in JsonUtility.GetCorePropertySourceFieldsForType(from.GetType()))
        {
            var node = new PropertyTree();
            parent.AddPropertyTree(info.Name, node);
            object? value = info.GetValue(from);
            var type = ReflectionUtility.IsListOrArray(info.FieldType) ? ReflectionUtility.GetArrayTypeElementType(info.FieldType) : info.FieldType;
            if (type.IsAbstract || info.IsDefined(typeof(GenericObjectAttribute), inherit: true))
                Store(value, node);
            else if (value is IList list && !JsonScalars.IsScalar(type))
                ForEach(list, node, Fill);
            else if (value is not null && !JsonScalars.IsScalar(value.GetType()))
                Fill(value, node);
        }
    }

    /// <summary>The object with its type's name and the values of all its fields.</summary>
    public static void Store(object? value, PropertyTree parent)
    {
        switch (value)
        {
            case null:
                Log.Warning("Array is null");
                break;
            case IList list:
                ForEach(list, parent, Store);
                break;
            case not null when JsonScalars.IsScalar(value.GetType()):
                parent.AddProperty(JsonSerializer.EncodedValueKey, value as string ?? JsonScalars.Write(value));
                break;
            default:
                parent.AddOrUpdateProperty(JsonSerializer.EncodedTypeKey, ReflectionUtility.GetTypeName(value.GetType()));
                foreach (var field in JsonField.Of(value.GetType()))
                {
                    if (field.Get(value) is not { } member)
                        continue;
                    var node = new PropertyTree();
                    parent.AddPropertyTree(field.Name, node);
                    Store(member, node);
                }
                break;
        }
    }

    static void ForEach(IList list, PropertyTree parent, Action<object, PropertyTree> put)
    {
        for (int i = 0; i < list.Count; i++)
        {
            var node = new PropertyTree();
            parent.AddPropertyTree(IndexNames.Of(i), node);
            if (list[i] is { } element)
                put(element, node);
            else
                Log.Warning("Array element is null");
        }
    }
}
