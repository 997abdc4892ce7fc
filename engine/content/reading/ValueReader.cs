/*
 * Turns an authored entry and the .NET type of the member it is meant for into a Value, from which
 * the object for each build is made later. Read picks the way by type and by kind of entry; lists
 * and records call it again for their items and fields, so nesting can go to any depth. Mistakes
 * go to the shared problems while reading, and null tells the caller to leave that item or field
 * out. What builds must not share is made in delegates that run once per build.
 */
using System.Collections;
using System.Reflection;
using Tumble.Animation;
using Tumble.Objects;

namespace Tumble.Content.Reading;

/// <summary>Understands what authors write for a member, by the member's type.</summary>
sealed class ValueReader(Problems problems, PlainValues plain, References references)
{
    readonly EventReader events = new(problems, references);

    /// <summary>The value, or null after a report.</summary>
    public Value? Read(Written written, Type type)
    {
        // Comes first, since all the tests below look at the entry that this returns.
        written = Parameters.Fill(written, problems);
        var entry = written.Entry;
        if (entry.IsBroken)
            return null;
        var valueType = Nullable.GetUnderlyingType(type);
        // Null for an int is a fault, for an int? or a string it is null, and for a List<int> it
        // becomes a list without items.
        if (entry.Kind == EntryKind.Null)
            return type.IsValueType && valueType is null ? Fault(written, "a value")
                : ItemType(type) is { } item ? ReadList(written, type, item)   // an empty one
                : Value.Same(null);
        type = valueType ?? type;
        // What can't be shared is read now so that faults are reported, then again in each build
        // so that each gets its own object.
        if (PlainValues.Knows(type))
            return plain.Read(written, type) is not { } value ? null
                : PlainValues.IsShareable(type) ? Value.Same(value) : Value.New(_ => plain.Read(written, type));
        if (type.IsAssignableTo(typeof(AuthoredEvent)))
            return events.Read(written, type);
        if (entry.Kind == EntryKind.Text && References.Covers(type))
            return references.Read(written, type);
        if (entry.Kind == EntryKind.Text && type.IsAssignableTo(typeof(EngineAsset)))
            return ReadAsset(written, type);
        if (ItemType(type) is { } itemType)
            return entry.Kind == EntryKind.List ? ReadList(written, type, itemType) : Fault(written, $"a list of {itemType.Name}");
        if (entry.Kind != EntryKind.Table || References.NeedsPath(type) || IsOnlyLoaded(type))
            return Fault(written, Describe(type));
        // A clip's entry is expanded first, then goes through the same reading of fields as any
        // record.
        return ReadRecord(type == typeof(Clip) ? written.With(ClipText.Expand(written, problems)) : written, type);
    }

    Value? Fault(Written written, string expected)
    {
        problems.Add(written.Entry, written.Node, $"expected {expected}, not {written.Entry}");
        return null;
    }

    Value? ReadAsset(Written written, Type type)
    {
        // Loaded once, while reading: all builds from this value get the same asset.
        if (Resources.Load(type, written.Entry.Text, out string fault) is { } asset)
            return Value.Same(asset);
        problems.Add(written.Entry, written.Node, fault);
        return null;
    }

    /// <summary>Assets that no author can write down, such as sounds.</summary>
    static bool IsOnlyLoaded(Type type) =>
        type.IsAssignableTo(typeof(EngineAsset)) && type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes) is null;

    static string Describe(Type type) =>
        References.Covers(type) ? $"the path of a node with {type.Name}"
        : IsOnlyLoaded(type) ? $"the path of a file with {type.Name}"
        : $"{type.Name} in braces ({string.Join(", ", StoredMembers.Of(type).Select(m => m.Name))})";

    /// <summary>
    /// A type with two arguments, such as a dictionary, is no list here and gives null.
    /// </summary>
    static Type? ItemType(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.IsAssignableTo(typeof(IEnumerable)) && type.GetGenericArguments() is [var only] ? only
        : null;

    Value? ReadList(Written written, Type type, Type itemType)
    {
        var items = new List<Value>();
        bool mayBeEmpty = References.Covers(itemType) || itemType.IsAssignableTo(typeof(EngineObject)) || Nullable.GetUnderlyingType(itemType) is not null;
        // Read would take null for a class, so it is refused here. A faulty item is dropped and
        // later ones move up: three with a bad second give two.
        foreach (var item in written.Entry.Items)
            if (item.Kind == EntryKind.Null && !item.IsBroken && !mayBeEmpty)
                Fault(written.With(item), PlainValues.Knows(itemType) ? "a value" : Describe(itemType));
            else if (Read(written.With(item), itemType) is { } value)
                items.Add(value);
        return Value.New(building =>
        {
            var array = Array.CreateInstance(itemType, items.Count);
            for (int i = 0; i < items.Count; i++)
                array.SetValue(items[i].For(building), i);
            // An array also serves for IEnumerable<T>; a List<T> is constructed from it. Typed as
            // Array, it is passed as one argument, not spread into several.
            return type.IsInstanceOfType(array) ? array : Activator.CreateInstance(type, array);
        });
    }

    /// <summary>A plain class or struct by its fields; those that aren't named keep what the member had.</summary>
    Value? ReadRecord(Written written, Type type)
    {
        // On a concrete type with a stored member called "type", that key is an ordinary field and
        // chooses no kind.
        if (type.IsAbstract || written.Entry["type"] is not null && StoredMembers.Find(type, "type") is null)
        {
            if (FindKind(written, type) is not { } kind)
                return null;
            type = kind;
        }
        var fields = new List<(StoredMember Member, Value Value)>();
        foreach (var (key, value) in written.Entry.Fields)
        {
            if (StoredMembers.Find(type, key) is { } member)
            {
                if (Read(written.With(value), member.Type) is { } read)
                    fields.Add((member, read));
            }
            else if (key != "type")
                problems.Add(value, written.Node, Problems.NoField(type, key));
        }
        return Value.Altering((building, present) =>
        {
            // Only a present object of exactly this type is changed in place. List items are made
            // without a present one, so their unnamed fields keep the type's defaults.
            object record = present?.GetType() == type ? present : Activator.CreateInstance(type, nonPublic: true)!;
            // A struct is boxed in record, so the setters change that box, and the caller must
            // store what is returned.
            foreach (var (member, value) in fields)
                member.Set(record, value.For(building, value.AltersPresent ? member.Get(record) : null));
            return record;
        });
    }

    /// <summary>The type that "type" names, where a member takes several kinds.</summary>
    Type? FindKind(Written written, Type type)
    {
        var kinds = TypeRegistry.All.Where(t => !t.IsAbstract && t.IsAssignableTo(type)).ToList();
        string name = written.Entry["type"]?.Text ?? "";
        var found = kinds.Find(t => t.Name == name || t.FullName == name);
        if (found is null)
            problems.Add(written.Entry, written.Node, $"\"type\" names no kind of {type.Name}: \"{name}\"{Problems.Hint(name, kinds.Select(k => k.Name))}");
        return found;
    }
}
