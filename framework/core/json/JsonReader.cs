using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;

namespace Talvori.Serialization.Json;

/// <summary>
/// Reads JSON into a tree and is patient with it: text behind the first object or list is not looked at, and of a text that breaks off
/// all that was finished is kept. Every value keeps the text it was written with.
/// </summary>
ref struct JsonReader(string text)
{
    /// <summary>A hostile text could otherwise nest until the process dies.</summary>
    const int MaximumDepth = 256;

    readonly ShortTexts texts = new();
    int at;

    /// <summary>Where the closing bracket of the tree stands that was read; past the end if the text broke off.</summary>
    public readonly int End => at;

    /// <summary>Reads the level whose bracket stands before the position; at 0 the first object or list of the text.</summary>
    public PropertyTree Read(int start)
    {
        at = start;
        try
        {
            return ReadLevel(isList: start > 0 && text[start - 1] == '[', depth: 1);
        }
        catch (ArgumentException e)   // the tree refuses a name that comes twice, unless such errors are only logged
        {
            throw Error(e.Message, e);
        }
    }

    // Compiled well at once: the configuration is read as the process starts, and to exchange the loop while it runs would take longer than the reading.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    PropertyTree ReadLevel(bool isList, int depth)
    {
        if (depth > MaximumDepth)
            throw Error($"There are more than {MaximumDepth} levels.");

        var tree = new PropertyTree { HasSequentialLayout = isList };
        int index = 0;
        string name = isList ? IndexNames.Of(0) : "";
        bool expectsValue = isList;
        bool isFirst = true;
        JsonProperty? value = null;

        for (; at < text.Length; at++)
        {
            char c = text[at];
            if (char.IsWhiteSpace(c))
                continue;

            if (expectsValue && c is ',' or '}' or ']' && !isFirst)
            {
                tree.AddProperty(name, value ?? throw Error($"Read a '{c}' character, but there is no value before it."));
                value = null;
                name = "";
                expectsValue = false;
            }
            isFirst = false;

            switch (c)
            {
                case '"' when !expectsValue:
                    name = ReadQuoted() ?? "";
                    break;

                case '"':
                    if (value is not null)
                        throw Error("Read a '\"' character, but currently parsing unenquoted value, this is not allowed!");
                    value = ReadQuoted() is { } quoted ? new JsonProperty(quoted) : null;
                    break;

                case ':':
                    if (name.Length == 0)
                        throw Error("Read a ':' character, but there is no key before it.");
                    expectsValue = true;
                    break;

                case ',':
                    if (isList)
                    {
                        name = IndexNames.Of(++index);
                        expectsValue = true;
                    }
                    break;

                case '{' or '[':
                    at++;
                    var nested = ReadLevel(isList: c == '[', depth + 1);
                    if (name.Length == 0)
                        return nested;
                    tree.AddPropertyTree(name, nested);
                    value = null;
                    name = "";
                    expectsValue = false;
                    break;

                case '}' or ']':
                    tree.HasSequentialLayout |= c == ']';
                    return tree;

                default:
                    if (!expectsValue || value is null && c == '\\')
                        throw Error($"Read a '{c}' character, but because currently not parsing neither key, nor value, this is not allowed.");
                    value ??= ReadBare();   // what follows a finished value is passed over
                    break;
            }
        }
        return tree;
    }

    /// <summary>From the opening quote to the closing one; null if the text ends before.</summary>
    string? ReadQuoted()
    {
        StringBuilder? decoded = null;
        int start = at + 1;
        while (true)
        {
            int length = text.AsSpan(start).IndexOfAny('"', '\\');
            if (length < 0)
            {
                at = text.Length;
                return null;
            }
            at = start + length;
            if (text[at] == '"')
                return decoded is null ? texts.Get(text.AsSpan(start, length)) : decoded.Append(text, start, length).ToString();
            (decoded ??= new StringBuilder()).Append(text, start, length).Append(ReadEscape());
            start = Math.Min(at + 1, text.Length);
        }
    }

    /// <summary>A value without quotes, up to the character before the one that ends it; null if the text ends before.</summary>
    JsonProperty? ReadBare()
    {
        StringBuilder? decoded = null;
        int start = at;
        for (; at < text.Length; at++)
        {
            char c = text[at];
            if (c is ',' or '}' or ']' or '"' or '{' or '[' || char.IsWhiteSpace(c))
                break;
            if (c != '\\')
                continue;
            (decoded ??= new StringBuilder()).Append(text, start, at - start).Append(ReadEscape());
            start = at + 1;
        }
        if (at >= text.Length)
            return null;

        var rest = text.AsSpan(start, at-- - start);
        return Classify(decoded is null ? rest : decoded.Append(rest).ToString());
    }

    readonly JsonProperty Classify(ReadOnlySpan<char> bare)
    {
        switch (bare)
        {
            case "true": return new JsonProperty("true", JsonObjectType.Boolean);
            case "false": return new JsonProperty("false", JsonObjectType.Boolean);
            case "null": return new JsonProperty("null", JsonObjectType.Null);
        }
        string value = texts.Get(bare);
        if (JsonUtility.IsValidJsonNumber(bare))
            return new JsonProperty(value, JsonObjectType.Number);
        Log.ErrorFormat("The value {0} is not a proper unescaped value in JSON. This will throw exceptions in future updates", value);
        return new JsonProperty(value);
    }

    /// <summary>From the backslash to the last character of the escape.</summary>
    char ReadEscape()
    {
        if (++at >= text.Length)
            return '\0';   // the text breaks off, and with it what was being read
        char c = text[at];
        switch (c)
        {
            case '"' or '\\' or '/': return c;
            case 'b': return '\b';
            case 'f': return '\f';
            case 'n': return '\n';
            case 'r': return '\r';
            case 't': return '\t';
            case 'u': return ReadCode();
            default: throw new InvalidJsonFormatException($"The incoming character '{c}' ({(int)c}) is not a valid escaped character!");
        }
    }

    char ReadCode()
    {
        var digits = text.AsSpan(at + 1, Math.Min(4, text.Length - at - 1));
        if (digits.Length < 4 || !ushort.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out ushort code))
            throw new InvalidJsonFormatException($"The incoming unicode sequence '0x{digits}' can not be parsed to an integer!");
        at += 4;
        return (char)code;
    }

    readonly InvalidJsonFormatException Error(string what, Exception? inner = null)
    {
        int from = Math.Max(0, at - 10);
        return new InvalidJsonFormatException($"JSON error at '{at}' '{text.AsSpan(from, Math.Min(30, text.Length - from))}': {what}", inner);
    }
}
