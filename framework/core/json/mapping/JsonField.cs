using System.Collections.Concurrent;
using System.Reflection;
using Talvori.Utility;
using Tumble.Objects;

namespace Talvori.Serialization.Json;

/// <summary>A field that JSON holds: the public ones, and others that are marked. Properties are never mapped.</summary>
sealed class JsonField
{
    static readonly ConcurrentDictionary<Type, (JsonField[] Fields, Dictionary<string, JsonField> ByName)> known = new();

    readonly FieldInfo info;

    JsonField(FieldInfo info)
    {
        this.info = info;
        MemberName = info.GetCustomAttribute<SerializeToJsonAsAttribute>(inherit: false)?.Alias ?? info.Name;
        IsWrittenAsText = info.IsDefined(typeof(SerializeToJsonAsStringAttribute));
        HoldsGenericData = info.IsDefined(typeof(GenericObjectAttribute));
        WritesTypeName = HoldsGenericData || info.FieldType.IsAbstract || info.IsDefined(typeof(EncodeInstanceTypeToJsonAttribute));
    }

    public string Name => info.Name;
    public string MemberName { get; }
    public Type Type => info.FieldType;
    public bool IsWrittenAsText { get; }
    public bool HoldsGenericData { get; }

    /// <summary>Whether the value could be of several types, so that its own must be written.</summary>
    public bool WritesTypeName { get; }

    /// <summary>Whether its declaration says so, with a question mark. Found out when asked, as few ask.</summary>
    public bool MayBeNull => new NullabilityInfoContext().Create(info).WriteState == NullabilityState.Nullable;

    public object? Get(object from) => info.GetValue(from);

    public void Set(object on, object? value)
    {
        try
        {
            info.SetValue(on, value);
        }
        catch (ArgumentException e)
        {
            throw new ArgumentException($"{info.DeclaringType!.Name}.{Name} holds a {Type}, not '{value}'", e);
        }
    }

    /// <summary>The type's own fields first, then its base's, each in the order of declaration.</summary>
    public static JsonField[] Of(Type type) => known.GetOrAdd(type, Read).Fields;

    /// <summary>By the field's name, else by the one that it has in JSON, else by one that it had.</summary>
    public static JsonField? Find(Type type, string memberName) => known.GetOrAdd(type, Read).ByName.GetValueOrDefault(memberName);

    public static bool IsMapped(FieldInfo field)
    {
        if (field.IsLiteral || field.FieldType.IsAssignableTo(typeof(Delegate)) || field.IsDefined(typeof(DontSerializeToJsonAttribute)))
            return false;
        if (field.IsDefined(typeof(SerializeToJsonAttribute)))
            return true;
        return field.IsPublic
            ? !field.IsDefined(typeof(NonSerializedAttribute)) && !field.IsDefined(typeof(NotStoredAttribute))
            : field.IsDefined(typeof(StoredAttribute));
    }

    static (JsonField[], Dictionary<string, JsonField>) Read(Type type)
    {
        JsonField[] fields = [.. ReflectionUtility.GetAllFieldsForType(type).Where(IsMapped).Select(field => new JsonField(field))];
        var byName = new Dictionary<string, JsonField>();
        foreach (var field in fields)
            byName.TryAdd(field.Name, field);
        foreach (var field in fields)
            byName.TryAdd(field.MemberName, field);
        foreach (var field in fields)
            foreach (var former in field.info.GetCustomAttributes<FormerNameAttribute>())
                byName.TryAdd(former.Name, field);
        return (fields, byName);
    }
}
