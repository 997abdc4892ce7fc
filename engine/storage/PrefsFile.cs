using System.Globalization;
using System.Text;

namespace Tumble.Storage;

/// <summary>
/// The text form of the preferences: a heading, a line for each value (kind, key, value, parted by tabs), and a last line with their number
/// and a checksum, so that no damage goes unnoticed. A person can read and change it, and then takes the checksum out: older files have none.
/// </summary>
static class PrefsFile
{
    const string Heading = "preferences 1";

    public static byte[] Write(IReadOnlyDictionary<string, object> values)
    {
        var text = new StringBuilder(Heading).Append('\n');
        foreach (var (key, value) in values)
        {
            text.Append(value switch { int => 'i', float => 'f', _ => 's' }).Append('\t');
            Escape(text, key);
            text.Append('\t');
            if (value is string s)
                Escape(text, s);
            else
                text.Append(((IFormattable)value).ToString(null, CultureInfo.InvariantCulture));
            text.Append('\n');
        }
        byte[] lines = Encoding.UTF8.GetBytes(text.ToString());
        return [.. lines, .. Encoding.UTF8.GetBytes($"{End(values.Count)} {Checksum.Of(lines):x8}\n")];
    }

    /// <summary>Reads all values that make sense: one damaged line must not cost the player the others.</summary>
    /// <param name="damage">Says what is wrong with the file first; null if it is whole.</param>
    public static Dictionary<string, object> Read(byte[] bytes, out string? damage)
    {
        damage = null;
        bytes = WithoutTraces(bytes);
        string[] lines = Encoding.UTF8.GetString(bytes).Split('\n');
        if (lines[0] != Heading)
            damage = $"the first line should be \"{Heading}\"";
        var values = new Dictionary<string, object>();
        int end = Array.FindLastIndex(lines, line => line.StartsWith("end ", StringComparison.Ordinal));
        for (int i = 1; i < (end < 0 ? lines.Length - 1 : end); i++)   // a line that was cut has no end: its value may be too short
        {
            try
            {
                ReadLine(lines[i], values);
            }
            catch (Exception e) when (e is FormatException or OverflowException)
            {
                damage ??= $"line {i + 1}: {e.Message}";
            }
        }
        if (end < 0 || !lines[end].StartsWith(End(values.Count), StringComparison.Ordinal))
            damage ??= "its end is missing";
        else if (lines[end][End(values.Count).Length..] is { Length: > 0 } sum && sum != $" {Checksum.Of(bytes.AsSpan(0, bytes.AsSpan().LastIndexOf("\nend "u8) + 1)):x8}")
            damage ??= "its checksum is that of another file";
        return values;
    }

    /// <summary>The values of a file without any damage; null if it isn't one.</summary>
    public static Dictionary<string, object>? ReadWhole(string path)
    {
        try
        {
            var values = Read(File.ReadAllBytes(path), out string? damage);
            return damage is null ? values : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Some editors put a mark at the start, and Windows' line ends. Neither says anything: within a value a line end is escaped.</summary>
    static byte[] WithoutTraces(byte[] file) => file.AsSpan().StartsWith("\uFEFF"u8) || file.Contains((byte)'\r')
        ? [.. file.Skip(file.AsSpan().StartsWith("\uFEFF"u8) ? 3 : 0).Where(static b => b != '\r')] : file;

    static string End(int values) => "end " + values.ToString(CultureInfo.InvariantCulture);

    static void ReadLine(string line, Dictionary<string, object> values)
    {
        string[] cells = line.Split('\t');
        if (cells.Length != 3)
            throw new FormatException("there should be three cells");
        values[Unescape(cells[1])] = cells[0] switch
        {
            "i" => int.Parse(cells[2], CultureInfo.InvariantCulture),
            "f" => float.Parse(cells[2], CultureInfo.InvariantCulture),
            "s" => Unescape(cells[2]),
            _ => throw new FormatException("it is of no known kind"),
        };
    }

    static void Escape(StringBuilder to, string text)
    {
        for (int i = 0; i < text.Length; i++)
        {
            char c = text[i];
            if (char.IsHighSurrogate(c) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]))
                to.Append(c).Append(text[++i]);
            else if (c is '\\' or < ' ' || char.IsSurrogate(c))   // half a pair has no UTF-8 form
                to.Append('\\').Append(((int)c).ToString("x4", CultureInfo.InvariantCulture));
            else
                to.Append(c);
        }
    }

    static string Unescape(string text)
    {
        if (!text.Contains('\\'))
            return text;
        var plain = new StringBuilder(text.Length);
        for (int i = 0; i < text.Length; i++)
        {
            if (text[i] != '\\')
            {
                plain.Append(text[i]);
                continue;
            }
            if (i + 4 >= text.Length || !ushort.TryParse(text.AsSpan(i + 1, 4), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out ushort code))
                throw new FormatException("a '\\' should be followed by four hexadecimal digits");
            plain.Append((char)code);
            i += 4;
        }
        return plain.ToString();
    }
}
