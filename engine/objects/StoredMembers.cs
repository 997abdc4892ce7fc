/*
 * Finds by reflection which fields and properties of a type are stored, and reads and writes them
 * through one kind of handle. StoredMembers filters a type's own members, puts them behind its
 * base's and keeps the array, so later requests skip the search. Get and Set then go straight to
 * the wrapped field or property.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Tumble.Objects;

/// <summary>A field or property that scene files write and clones copy.</summary>
public sealed class StoredMember
{
    readonly MemberInfo member;

    internal StoredMember(MemberInfo member)
    {
        this.member = member;
        Type = member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;
        FormerNames = [.. member.GetCustomAttributes<FormerNameAttribute>().Select(a => a.Name)];
    }

    public string Name => member.Name;
    public Type Type { get; }
    public IReadOnlyList<string> FormerNames { get; }
    public bool IsProperty => member is PropertyInfo;

    public object? Get(object from) => member is FieldInfo field ? field.GetValue(from) : ((PropertyInfo)member).GetValue(from);

    /// <summary>
    /// A struct must come boxed: the write lands in that box, not in the variable it was copied
    /// from.
    /// </summary>
    public void Set(object on, object? value)
    {
        if (member is FieldInfo field)
            field.SetValue(on, value);
        else
            ((PropertyInfo)member).SetValue(on, value);
    }
}

/// <summary>The stored members of each type: its base's first, in the order of their declaration.</summary>
public static class StoredMembers
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, StoredMember[]> known = new();

    public static IReadOnlyList<StoredMember> Of(Type type) => known.GetOrAdd(type, Read);

    public static StoredMember? Find(Type type, string name)
    {
        var members = known.GetOrAdd(type, Read);
        foreach (var member in members)
            if (member.Name == name)
                return member;
        // Only after no exact name fitted: a new member called Speed wins over one that was
        // formerly Speed.
        foreach (var member in members)
            if (member.FormerNames.Contains(name) || string.Equals(member.Name, name, StringComparison.OrdinalIgnoreCase))
                return member;
        return null;
    }

    static StoredMember[] Read(Type type)
    {
        var members = new List<StoredMember>();
        // Reflection on a derived type leaves out its base's private fields, so each base is read
        // by itself.
        if (type.BaseType is { } parent && parent != typeof(object) && parent != typeof(EngineObject))
            members.AddRange(Of(parent));
        // Field tokens start with 0x04 and property tokens with 0x17, so a type's fields precede
        // its properties.
        members.AddRange(type.GetMembers(Own).Where(IsStored).OrderBy(m => m.MetadataToken).Select(m => new StoredMember(m)));
        return [.. members];
    }

    /// <summary>
    /// An auto-property's backing field is private and unmarked, so a stored property isn't listed
    /// twice.
    /// </summary>
    static bool IsStored(MemberInfo member) => member switch
    {
        FieldInfo f => !f.IsInitOnly && !f.IsLiteral && !typeof(Delegate).IsAssignableFrom(f.FieldType)
            && (f.IsPublic ? !f.IsDefined(typeof(NotStoredAttribute)) : f.IsDefined(typeof(StoredAttribute))),
        PropertyInfo p => p.CanRead && p.CanWrite && p.IsDefined(typeof(StoredAttribute)),
        _ => false,
    };
}
