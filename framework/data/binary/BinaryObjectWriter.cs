/*
 * Turns an object into tagged bytes by recursion: WriteAll puts the version, then Write picks a
 * tag by the value's runtime type and comes back through WriteList, WriteMap and WriteObject for
 * what lies inside. Names and depth last for the whole run, so an instance is for one WriteAll.
 * BinaryObjectReader takes everything in the same order, so a change of form here needs its match
 * there. An object referred to from two places is written twice and comes back as two.
 */
using System.Collections;
using Talvori.Utility;
using Tumble.Objects;

namespace Talvori.Serialization;

/// <summary>
/// Writes an object, with all it holds, in the binary form: a version, then tagged values. Only types of the program carry names. Whole
/// numbers are as short as their value, and each name is written once and then referred to.
/// </summary>
sealed class BinaryObjectWriter(BinaryWriter to)
{
    public const byte Version = 1;

    /// <summary>Deeper than any sound object; one that refers back to itself would never end.</summary>
    public const int MaximumDepth = 100;

    readonly Dictionary<string, int> names = [];
    int depth;

    public void WriteAll(object value)
    {
        to.Write(Version);
        Write(value);
    }

    void Write(object? value)
    {
        if (++depth > MaximumDepth)
            throw new InvalidOperationException($"{value} lies more than {MaximumDepth} levels deep: does it refer back to itself?");
        switch (value)
        {
            case null: Tag(BinaryTag.Null); break;
            case bool flag: Tag(flag ? BinaryTag.True : BinaryTag.False); break;
            // Stored as the underlying number without the enum's name: members may be renamed, but
            // not renumbered.
            case Enum member: Write(Convert.ChangeType(member, member.GetTypeCode())); break;
            case byte n: Whole(BinaryTag.Byte, n); break;
            case sbyte n: Whole(BinaryTag.SByte, n); break;
            case short n: Whole(BinaryTag.Int16, n); break;
            case ushort n: Whole(BinaryTag.UInt16, n); break;
            case int n: Whole(BinaryTag.Int32, n); break;
            case uint n: Whole(BinaryTag.UInt32, n); break;
            case long n: Whole(BinaryTag.Int64, n); break;
            case ulong n: Whole(BinaryTag.UInt64, (long)n); break;
            case char c: Whole(BinaryTag.Char, c); break;
            case float n: Tag(BinaryTag.Single); to.Write(n); break;
            case double n: Tag(BinaryTag.Double); to.Write(n); break;
            case decimal n: Tag(BinaryTag.Decimal); to.Write(n); break;
            case string s: Tag(BinaryTag.Text); to.Write(s); break;
            case DateTime date: Whole(BinaryTag.Date, date.ToBinary()); break;
            case TimeSpan span: Whole(BinaryTag.Span, span.Ticks); break;
            // A class that implements IDictionary or IList is stored by its elements alone,
            // without its type name or its own fields.
            case IDictionary map: WriteMap(map); break;
            case IList list: WriteList(list); break;
            default: WriteObject(value); break;
        }
        depth--;
    }

    void WriteList(IList list)
    {
        Tag(BinaryTag.List);
        to.Write7BitEncodedInt(list.Count);
        foreach (object? element in list)
            Write(element);
    }

    void WriteMap(IDictionary map)
    {
        Tag(BinaryTag.Map);
        to.Write7BitEncodedInt(map.Count);
        foreach (DictionaryEntry entry in map)
        {
            Write(entry.Key);
            Write(entry.Value);
        }
    }

    void WriteObject(object value)
    {
        var type = value.GetType();
        string name = ReflectionUtility.GetTypeName(type);
        // Fails while writing, before any of this object goes out, instead of when the data is
        // needed again. A name already listed isn't checked again.
        if (!names.ContainsKey(name) && !CanBeRead(type, name))
            throw new InvalidOperationException(
                $"A {type} can't be stored, since it couldn't be read: it must be in the type registry and have a constructor without parameters");
        Tag(BinaryTag.Object);
        Name(name);
        // Made into a list because the count must precede the fields and match what follows.
        var fields = StoredMembers.Of(type).Where(member => !member.IsProperty).ToList();
        to.Write7BitEncodedInt(fields.Count);
        foreach (var field in fields)
        {
            Name(field.Name);
            Write(field.Get(value));
        }
    }

    /// <summary>
    /// Uses the reader's own lookup of names. GetConstructor finds public constructors only; a
    /// struct needs none.
    /// </summary>
    static bool CanBeRead(Type type, string name) =>
        ReflectionUtility.GetTypeIncludingFormerNames(name) is not null && (type.IsValueType || type.GetConstructor(Type.EmptyTypes) is not null);

    void Tag(BinaryTag tag) => to.Write((byte)tag);

    /// <summary>Small numbers of either sign take a byte.</summary>
    void Whole(BinaryTag tag, long number)
    {
        Tag(tag);
        // Folds the sign into the lowest bit: 1 becomes 2, -2 becomes 3. So -64 to 63 fit one byte
        // after the tag, where a plain negative would take ten.
        to.Write7BitEncodedInt64(number << 1 ^ number >> 63);
    }

    /// <summary>The place of a name that was written before, or 0 and the name.</summary>
    void Name(string name)
    {
        if (names.TryGetValue(name, out int place))
        {
            to.Write7BitEncodedInt(place);
            return;
        }
        // The count is taken before the entry is added: the first name gets 1, which leaves 0 to
        // announce a new name.
        names[name] = names.Count + 1;
        to.Write7BitEncodedInt(0);
        to.Write(name);
    }
}
