using System.Buffers;
using System.Globalization;
using System.Text;

namespace Talvori.Serialization.Json;

/// <summary>Texts as they stand between the quotes of JSON.</summary>
static class JsonText
{
    /// <summary>First and last of what is written by its code: control characters, and those that a reader can't see or that change how others are read.</summary>
    static readonly (char First, char Last)[] hidden =
    [
        ('\u0000', '\u001F'), ('\u007F', '\u009F'), ('\u00AD', '\u00AD'), ('\u0600', '\u0604'), ('\u070F', '\u070F'), ('\u17B4', '\u17B5'),
        ('\u200C', '\u200F'), ('\u2028', '\u202F'), ('\u2060', '\u206F'), ('\uFEFF', '\uFEFF'), ('\uFFF0', '\uFFFF'),
    ];

    static readonly SearchValues<char> escaped = SearchValues.Create(
        [.. hidden.SelectMany(range => Enumerable.Range(range.First, range.Last - range.First + 1)).Select(code => (char)code), '"', '\\']);

    public static string Escape(string? text)
    {
        if (string.IsNullOrEmpty(text) || !text.AsSpan().ContainsAny(escaped))
            return text ?? "";
        var to = new StringBuilder(text.Length + 4);
        Escape(text, to);
        return to.ToString();
    }

    public static void Escape(ReadOnlySpan<char> text, StringBuilder to)
    {
        while (text.IndexOfAny(escaped) is >= 0 and var next)
        {
            to.Append(text[..next]);
            AppendEscaped(text[next], to);
            text = text[(next + 1)..];
        }
        to.Append(text);
    }

    public static void Enquote(ReadOnlySpan<char> text, StringBuilder to)
    {
        to.Append('"');
        Escape(text, to);
        to.Append('"');
    }

    /// <summary>Puts a comma before every member or element but the first.</summary>
    public static void Separate(StringBuilder text)
    {
        if (text[^1] is not ('{' or '['))
            text.Append(',');
    }

    /// <summary>Writes a member's name, as it is, and makes ready for its value.</summary>
    public static void BeginMember(string name, StringBuilder text)
    {
        Separate(text);
        text.Append('"').Append(name).Append("\":");
    }

    static void AppendEscaped(char c, StringBuilder to)
    {
        to.Append('\\');
        switch (c)
        {
            case '"' or '\\': to.Append(c); break;
            case '\b': to.Append('b'); break;
            case '\t': to.Append('t'); break;
            case '\n': to.Append('n'); break;
            case '\f': to.Append('f'); break;
            case '\r': to.Append('r'); break;
            default: to.Append('u').Append(((int)c).ToString("x4", CultureInfo.InvariantCulture)); break;
        }
    }
}
