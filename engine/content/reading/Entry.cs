using System.Text;
using System.Text.Json;

namespace Tumble.Content.Reading;

enum EntryKind { Null, Bool, Number, Text, List, Table }

/// <summary>A value in a content file that knows the line on which it stands.</summary>
sealed class Entry(EntryKind kind, string file, int line)
{
    public EntryKind Kind => kind;
    public string File => file;
    public int Line => line;

    public bool Bool { get; init; }
    public double Number { get; init; }
    public string Text { get; init; } = "";

    /// <summary>A fault in this entry was reported already.</summary>
    public bool IsBroken { get; init; }

    /// <summary>The values of a list.</summary>
    public List<Entry> Items { get; } = [];

    /// <summary>The keys and values of a table, in the order of the file.</summary>
    public List<(string Key, Entry Value)> Fields { get; } = [];

    public Entry? this[string key]
    {
        get
        {
            foreach (var (name, value) in Fields)
                if (name == key)
                    return value;
            return null;
        }
    }

    /// <summary>A table with the fields of both; where both have one, the other's counts.</summary>
    public Entry With(Entry other)
    {
        var both = new Entry(EntryKind.Table, other.File, other.Line);
        both.Fields.AddRange(Fields.Where(f => other[f.Key] is null));
        both.Fields.AddRange(other.Fields);
        return both;
    }

    /// <summary>
    /// A table with the fields of both, as <see cref="With"/> makes it; but where both have a table in a field, these are merged too.
    /// </summary>
    public Entry Merged(Entry other)
    {
        if (Kind != EntryKind.Table || other.Kind != EntryKind.Table)
            return other;
        var both = new Entry(EntryKind.Table, other.File, other.Line);
        both.Fields.AddRange(Fields.Where(f => other[f.Key] is null));
        both.Fields.AddRange(other.Fields.Select(f => (f.Key, this[f.Key]?.Merged(f.Value) ?? f.Value)));
        return both;
    }

    /// <summary>All of it in one line: the same for entries that say the same.</summary>
    public string Whole => Kind switch
    {
        EntryKind.List => "[" + string.Join(",", Items.Select(i => i.Whole)) + "]",
        EntryKind.Table => "{" + string.Join(",", Fields.Select(f => f.Key + ":" + f.Value.Whole)) + "}",
        _ => ToString(),
    };

    public bool IsWholeNumber => Kind == EntryKind.Number && Math.Floor(Number) == Number && Math.Abs(Number) <= int.MaxValue;

    public static Entry OfText(string text, Entry like) => new(EntryKind.Text, like.File, like.Line) { Text = text };
    public static Entry OfNumber(double number, Entry like) => new(EntryKind.Number, like.File, like.Line) { Number = number };

    public static Entry Broken(Entry like) => new(EntryKind.Null, like.File, like.Line) { IsBroken = true };

    /// <summary>The entry as an author would recognise it in a message.</summary>
    public override string ToString() => Kind switch
    {
        EntryKind.Null => "null",
        EntryKind.Bool => Bool ? "true" : "false",
        EntryKind.Number => Number.ToString(System.Globalization.CultureInfo.InvariantCulture),
        EntryKind.Text => $"\"{Text}\"",
        EntryKind.List => "[" + string.Join(", ", Items.Take(4)) + (Items.Count > 4 ? ", ..." : "") + "]",
        _ => "{" + string.Join(", ", Fields.Take(4).Select(f => f.Key)) + (Fields.Count > 4 ? ", ..." : "") + "}",
    };

    /// <summary>Reads JSON with comments and trailing commas. What can't be read is a <see cref="JsonException"/>.</summary>
    public static Entry Read(byte[] json, string file)
    {
        ReadOnlySpan<byte> text = json;
        if (text.StartsWith(Encoding.UTF8.Preamble))
            text = text[3..];
        var reader = new Utf8JsonReader(text, new JsonReaderOptions
        {
            CommentHandling = JsonCommentHandling.Skip,
            AllowTrailingCommas = true,
            MaxDepth = 256,
        });
        var lines = new LineCounter(text);
        reader.Read();
        var root = Read(ref reader, ref lines, file);
        reader.Read();   // what follows the end is an error
        return root;
    }

    static Entry Read(ref Utf8JsonReader reader, ref LineCounter lines, string file)
    {
        int line = lines.At((int)reader.TokenStartIndex);
        switch (reader.TokenType)
        {
            case JsonTokenType.Null:
                return new Entry(EntryKind.Null, file, line);
            case JsonTokenType.True or JsonTokenType.False:
                return new Entry(EntryKind.Bool, file, line) { Bool = reader.GetBoolean() };
            case JsonTokenType.Number:
                return new Entry(EntryKind.Number, file, line) { Number = reader.GetDouble() };
            case JsonTokenType.String:
                return new Entry(EntryKind.Text, file, line) { Text = TextOf(ref reader, line) };
            case JsonTokenType.StartArray:
                var list = new Entry(EntryKind.List, file, line);
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                    list.Items.Add(Read(ref reader, ref lines, file));
                return list;
            default:
                var table = new Entry(EntryKind.Table, file, line);
                while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                {
                    int keyLine = lines.At((int)reader.TokenStartIndex);
                    string key = TextOf(ref reader, keyLine);
                    if (table[key] is not null)
                        throw new JsonException($"\"{key}\" stands twice in the same braces", null, keyLine - 1, null);
                    reader.Read();
                    table.Fields.Add((key, Read(ref reader, ref lines, file)));
                }
                return table;
        }
    }

    static string TextOf(ref Utf8JsonReader reader, int line)
    {
        try
        {
            return reader.GetString()!;
        }
        catch (InvalidOperationException)
        {
            throw new JsonException("a text holds half a character", null, line - 1, null);
        }
    }

    /// <summary>Turns rising places in the text into line numbers.</summary>
    ref struct LineCounter(ReadOnlySpan<byte> text)
    {
        readonly ReadOnlySpan<byte> text = text;
        int place, line = 1;

        public int At(int index)
        {
            line += text[place..index].Count((byte)'\n');
            place = index;
            return line;
        }
    }
}
