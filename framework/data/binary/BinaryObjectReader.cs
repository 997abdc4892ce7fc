/*
 * Rebuilds an object from tagged bytes by recursion: ReadAll checks the version, then Read takes a
 * tag and lets ReadList, ReadMap or ReadObject call it again for what they hold. The expected type
 * travels down and decides what is made; null means that the bytes are only consumed. The reading
 * methods share the stream's position, the names and the depth, so values must be read in exactly
 * the order in which BinaryObjectWriter wrote them. A failure throws and leaves that state
 * halfway, so an instance serves one ReadAll.
 */
using System.Collections;
using System.Globalization;
using Talvori.Utility;
using Tumble.Objects;

namespace Talvori.Serialization;

/// <summary>
/// Reads what <see cref="BinaryObjectWriter"/> wrote, now or years ago: fields that the program no longer has are passed over, new ones keep
/// what the constructor gave them. Data can only make registered types, and only where they fit.
/// </summary>
sealed class BinaryObjectReader(BinaryReader from)
{
    /// <summary>
    /// Type and field names in one list, by first appearance; the data refers to a name by its
    /// index plus 1.
    /// </summary>
    readonly List<string> names = [];
    int depth;

    public object? ReadAll(Type expected)
    {
        byte version = from.ReadByte();
        if (version != BinaryObjectWriter.Version)
            throw new InvalidDataException($"The data is of version {version}; known is {BinaryObjectWriter.Version}");
        return Read(expected);
    }

    /// <param name="expected">Null for a value that nobody wants.</param>
    object? Read(Type? expected)
    {
        // The outermost value is level 1, so level 100 passes and 101 throws.
        if (++depth > BinaryObjectWriter.MaximumDepth)
            throw new InvalidDataException("The data is nested too deep");
        var tag = (BinaryTag)from.ReadByte();
        object? value = tag switch
        {
            BinaryTag.Null => null,
            BinaryTag.False => false,
            BinaryTag.True => true,
            BinaryTag.Byte => (byte)Whole(),
            BinaryTag.SByte => (sbyte)Whole(),
            BinaryTag.Int16 => (short)Whole(),
            BinaryTag.UInt16 => (ushort)Whole(),
            BinaryTag.Int32 => (int)Whole(),
            BinaryTag.UInt32 => (uint)Whole(),
            BinaryTag.Int64 => Whole(),
            BinaryTag.UInt64 => (ulong)Whole(),
            BinaryTag.Char => (char)Whole(),
            BinaryTag.Single => from.ReadSingle(),
            BinaryTag.Double => from.ReadDouble(),
            BinaryTag.Decimal => from.ReadDecimal(),
            BinaryTag.Text => from.ReadString(),
            BinaryTag.Date => DateTime.FromBinary(Whole()),
            BinaryTag.Span => TimeSpan.FromTicks(Whole()),
            BinaryTag.List => ReadList(expected),
            BinaryTag.Map => ReadMap(expected),
            BinaryTag.Object => ReadObject(expected),
            _ => throw new InvalidDataException($"The data holds an unknown tag {(byte)tag}"),
        };
        depth--;
        return expected is null || value is null ? null : Fit(value, expected);
    }

    object? ReadList(Type? expected)
    {
        int count = Count();
        // The form holds no lengths in bytes to jump by, so unwanted elements are still read one
        // by one.
        if (expected is null)
        {
            while (count-- > 0)
                Read(null);
            return null;
        }
        if (expected.IsArray)
        {
            var array = Array.CreateInstance(expected.GetElementType()!, count);
            for (int i = 0; i < count; i++)
                array.SetValue(Read(expected.GetElementType()), i);
            return array;
        }
        // A stored array comes back as List<object> where just an object is expected, since the
        // data says only that it is a list.
        var list = Make<IList>(expected, typeof(List<object>), out var types);
        while (count-- > 0)
            list.Add(Read(types[0]));
        return list;
    }

    object? ReadMap(Type? expected)
    {
        int count = Count();
        if (expected is null)
        {
            while (count-- > 0)
            {
                Read(null);
                Read(null);
            }
            return null;
        }
        var map = Make<IDictionary>(expected, typeof(Dictionary<object, object>), out var types);
        // Arguments are evaluated from left to right, so the key is read before its value, as it
        // was written.
        while (count-- > 0)
            map.Add(Read(types[0]) ?? throw new InvalidDataException("A key is missing"), Read(types[1]));
        return map;
    }

    object? ReadObject(Type? expected)
    {
        string name = Name();
        int count = Count();
        if (expected is null)
        {
            while (count-- > 0)
            {
                // An unwanted name must still be read: if it is new it has to enter the list, or
                // later references would hit the wrong names.
                Name();
                Read(null);
            }
            return null;
        }
        // Looked up only for a wanted object, so one whose type is gone can still be passed over.
        var type = ReflectionUtility.GetTypeIncludingFormerNames(name) ?? throw new InvalidDataException($"There is no type \"{name}\"");
        if (!type.IsAssignableTo(expected))
            throw new InvalidCastException($"The data holds a {type} where a {expected} is expected");
        object value = ReflectionUtility.CreateInstance(type)!;
        while (count-- > 0)
        {
            // For a field that the type no longer has this is null: Read then consumes the value,
            // and Set is not called.
            var field = StoredMembers.Find(type, Name());
            object? read = Read(field?.Type);
            field?.Set(value, read);
        }
        return value;
    }

    /// <summary>A collection of the type that is expected, or of the general one where that will do.</summary>
    static T Make<T>(Type expected, Type general, out Type[] types) where T : class
    {
        // Where object is expected, List<object> is made; where List<int> is, that type itself,
        // and types is [int]. Callers index types, hence the check of its length.
        var type = general.IsAssignableTo(expected) ? general : expected;
        types = type.GetGenericArguments();
        return types.Length == general.GetGenericArguments().Length && ReflectionUtility.CreateInstance(type) is T made
            ? made
            : throw new InvalidCastException($"The data holds a collection where a {expected} is expected");
    }

    /// <summary>Lets a field change from one kind of number to another.</summary>
    static object Fit(object value, Type expected)
    {
        // Convert.ChangeType can't aim at a nullable type, so int? is treated as int. A stored 2.5
        // becomes 2 for an int; 300 for a byte throws an OverflowException.
        expected = Nullable.GetUnderlyingType(expected) ?? expected;
        return expected.IsInstanceOfType(value) ? value
            : expected.IsEnum ? Enum.ToObject(expected, value)
            : Convert.ChangeType(value, expected, CultureInfo.InvariantCulture);
    }

    /// <summary>Each counted thing takes a byte at least: a larger count is damage, and must not take the memory.</summary>
    int Count()
    {
        // With 5 bytes left, a count of 5 passes and 6 throws. The stream must know its length.
        int count = from.Read7BitEncodedInt();
        if (count < 0 || count > from.BaseStream.Length - from.BaseStream.Position)
            throw new InvalidDataException($"The data counts {count} things and ends before");
        return count;
    }

    long Whole()
    {
        // Undoes the writer's folding of the sign into the lowest bit: 3 gives 1 ^ -1 = -2, and 4
        // gives 2 ^ 0 = 2.
        long number = from.Read7BitEncodedInt64();
        return (long)((ulong)number >> 1) ^ -(number & 1);
    }

    string Name()
    {
        int place = from.Read7BitEncodedInt();
        if (place < 0 || place > names.Count)
            throw new InvalidDataException("The data refers to a name that it doesn't hold");
        if (place > 0)
            return names[place - 1];
        string name = from.ReadString();
        names.Add(name);
        return name;
    }
}
