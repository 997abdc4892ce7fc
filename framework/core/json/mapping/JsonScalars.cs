/*
 * Converts between plain values and their texts, in both directions with the invariant culture.
 * Write picks the format by the value's runtime type; TryRead picks a reader by the wanted type
 * from a table, after handling enumerations itself. The readers report a misfit by returning false
 * and still hand out a default value, so callers can choose whether to use it.
 */
using System.Globalization;
using System.Numerics;

namespace Talvori.Serialization.Json;

/// <summary>Plain values as JSON texts. Floats keep 7 digits and doubles 15, whatever the machine's language.</summary>
static class JsonScalars
{
    delegate bool Reader(string text, out object value);

    static readonly CultureInfo invariant = CultureInfo.InvariantCulture;

    static readonly Dictionary<Type, Reader> readers = new()
    {
        [typeof(bool)] = ReadFlag,
        [typeof(char)] = ReadCharacter,
        [typeof(byte)] = ReadWhole<byte>,
        [typeof(sbyte)] = ReadWhole<sbyte>,
        [typeof(short)] = ReadWhole<short>,
        [typeof(ushort)] = ReadWhole<ushort>,
        [typeof(int)] = ReadWhole<int>,
        [typeof(uint)] = ReadWhole<uint>,
        [typeof(long)] = ReadWhole<long>,
        [typeof(ulong)] = ReadWhole<ulong>,
        [typeof(float)] = ReadReal<float>,
        [typeof(double)] = ReadReal<double>,
        [typeof(decimal)] = ReadReal<decimal>,
        [typeof(DateTime)] = ReadTime<DateTime>,
        [typeof(TimeSpan)] = ReadTime<TimeSpan>,
    };

    public static bool IsScalar(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(decimal) || type == typeof(DateTime) || type == typeof(TimeSpan);

    /// <summary>
    /// A character is written as its code, 'A' as 65. The format "s" of dates ends at whole
    /// seconds, while "c" keeps the fractions of a time span. Enumerations fall to the last arm and
    /// come out by name.
    /// </summary>
    public static string Write(object? value) => value switch
    {
        null => "null",
        bool flag => flag ? "true" : "false",
        char c => ((int)c).ToString(invariant),
        float number => number.ToString("G7", invariant),
        double number => number.ToString("G15", invariant),
        byte or sbyte or short or ushort or int or uint or long or ulong or decimal => ((IFormattable)value).ToString(null, invariant),
        DateTime date => date.ToString("s", invariant),
        TimeSpan span => span.ToString("c", invariant),
        _ => JsonText.Escape(value.ToString()),
    };

    /// <summary>
    /// Converts a text as it stood in JSON. If it doesn't fit, the value is zero or false, and for an enumeration the text itself, which then
    /// can't be put into its field.
    /// </summary>
    public static bool TryRead(Type type, string text, JsonObjectType kind, out object? value)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        // Set beforehand, as strings and enumeration texts that don't fit leave with it unchanged.
        value = text;
        // Numbers are accepted beside names, so "2" fits even if no member has that value. The
        // assignment runs only after a successful parse.
        if (type.IsEnum)
            return Enum.TryParse(type, text, out object? member) && (value = member) is not null;
        if (readers.TryGetValue(type, out var read))
            return read(text, out value);
        // For types without a reader, a JSON null, object or array yields null and counts as read.
        // A string field keeps the text instead.
        if (kind is JsonObjectType.Object or JsonObjectType.Array or JsonObjectType.Null && type != typeof(string))
            value = null;
        return true;
    }

    static bool ReadFlag(string text, out object value)
    {
        bool fits = bool.TryParse(text, out bool flag);
        value = flag;
        return fits;
    }

    /// <summary>A character, or its code as it is written.</summary>
    static bool ReadCharacter(string text, out object value)
    {
        ushort code = 0;
        // A text of one character is taken as it is; a longer one must be a code from 0 to 65535,
        // so "65" gives 'A'.
        bool fits = text.Length == 1 || ushort.TryParse(text, invariant, out code);
        value = text.Length == 1 ? text[0] : (char)code;
        return fits;
    }

    static bool ReadWhole<T>(string text, out object value) where T : struct, INumberBase<T>
    {
        // Takes a sign and surrounding blanks, but no fraction or exponent. A number out of range
        // doesn't fit either: "300" as a byte gives false and 0.
        bool fits = T.TryParse(text, NumberStyles.Integer, invariant, out var number);
        value = number;
        return fits;
    }

    static bool ReadReal<T>(string text, out object value) where T : struct, INumberBase<T>
    {
        // Any also allows exponents and thousands separators: "1e3" and "1,000" both give 1000.
        bool fits = T.TryParse(text, NumberStyles.Any, invariant, out var number);
        value = number;
        return fits;
    }

    static bool ReadTime<T>(string text, out object value) where T : struct, IParsable<T>
    {
        // A text that doesn't fit leaves the type's default, which is DateTime.MinValue or a span
        // of zero.
        bool fits = T.TryParse(text, invariant, out var time);
        value = time;
        return fits;
    }
}
