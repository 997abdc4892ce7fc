using System.Reflection;
using System.Text;
using Talvori.Utility;

namespace Talvori.Serialization.Json;

public static class JsonUtility
{
    /// <summary>The fields that JSON holds, in its order; without those that carry one of the given marks.</summary>
    public static List<FieldInfo> GetSerializableFields(Type type, Type[]? excludingAttributes = null) =>
        [.. ReflectionUtility.GetAllFieldsForType(type).Where(field => JsonField.IsMapped(field) && excludingAttributes?.Any(mark => field.IsDefined(mark)) != true)];

    public static SerializationSupport GetSerializationSupportForField(FieldInfo field) => FieldSupport.Of(field);

    /// <summary>The fields that the engine's data or generic data can store.</summary>
    public static List<FieldInfo> GetCorePropertySourceFieldsForType(Type type) =>
        [.. GetSerializableFields(type).Where(field => FieldSupport.Of(field) != SerializationSupport.None)];

    /// <summary>Breaks compact JSON into lines, indented by tabs, for people to read.</summary>
    public static string PrettyPrintJson(string json)
    {
        var pretty = new StringBuilder(json.Length * 2);
        int depth = 0;
        bool isInText = false;
        for (int i = 0; i < json.Length; i++)
        {
            char c = json[i];
            if (isInText)
            {
                pretty.Append(c);
                if (c == '\\' && i + 1 < json.Length)
                    pretty.Append(json[++i]);
                isInText = c != '"';
                continue;
            }
            if (c is '}' or ']')
                BreakLine(pretty, --depth);
            pretty.Append(c);
            if (c is '{' or '[')
                BreakLine(pretty, ++depth);
            else if (c == ',')
                BreakLine(pretty, depth);
            else if (c == ':')
                pretty.Append(' ');
            isInText = c == '"';
        }
        return pretty.ToString();
    }

    /// <summary>Whether a text is a number as JSON writes it: no plus before it, no needless zero, nothing around it.</summary>
    public static bool IsValidJsonNumber(ReadOnlySpan<char> text)
    {
        int i = text is ['-', ..] ? 1 : 0;
        if (i < text.Length && text[i] == '0')
            i++;
        else if (!SkipDigits(text, ref i))
            return false;
        if (i < text.Length && text[i] == '.')
        {
            i++;
            if (!SkipDigits(text, ref i))
                return false;
        }
        if (i < text.Length && text[i] is 'e' or 'E')
        {
            i++;
            if (i < text.Length && text[i] is '+' or '-')
                i++;
            if (!SkipDigits(text, ref i))
                return false;
        }
        return i == text.Length;
    }

    /// <summary>False if there is no digit.</summary>
    static bool SkipDigits(ReadOnlySpan<char> text, ref int i)
    {
        int start = i;
        while (i < text.Length && char.IsAsciiDigit(text[i]))
            i++;
        return i > start;
    }

    static void BreakLine(StringBuilder text, int depth) => text.Append(Environment.NewLine).Append('\t', Math.Max(0, depth));
}
