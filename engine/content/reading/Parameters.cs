using System.Globalization;
using System.Text.RegularExpressions;

namespace Tumble.Content.Reading;

/// <summary>Puts values in the place of "$name". A text that is nothing but "$name" becomes the parameter's value, whatever that is.</summary>
static partial class Parameters
{
    [GeneratedRegex(@"\$([A-Za-z_][A-Za-z_0-9]*)")]
    private static partial Regex Names { get; }

    public static Written Fill(Written written, Problems problems)
    {
        var entry = written.Entry;
        if (entry.Kind != EntryKind.Text || !entry.Text.Contains('$'))
            return written;
        var match = Names.Match(entry.Text);
        if (match.Success && match.Length == entry.Text.Length)
            return Find(written, match.Groups[1].Value, problems) ?? written;
        string text = Names.Replace(entry.Text, m => Find(written, m.Groups[1].Value, problems) is { } value ? TextOf(value.Entry) : m.Value);
        return written.With(Entry.OfText(text, entry));
    }

    /// <summary>The entry with all parameters in it replaced: for values in which no paths of nodes can stand.</summary>
    public static Entry FillAll(Written written, Problems problems)
    {
        var filled = Fill(written, problems);
        var entry = filled.Entry;
        if (!HasAny(entry))
            return entry;
        var copy = new Entry(entry.Kind, entry.File, entry.Line);
        foreach (var item in entry.Items)
            copy.Items.Add(FillAll(filled.With(item), problems));
        foreach (var (key, value) in entry.Fields)
            copy.Fields.Add((key, FillAll(filled.With(value), problems)));
        return copy;
    }

    static bool HasAny(Entry entry) => entry.Kind switch
    {
        EntryKind.List => entry.Items.Exists(static i => i.Text.Contains('$') || HasAny(i)),
        EntryKind.Table => entry.Fields.Exists(static f => f.Value.Text.Contains('$') || HasAny(f.Value)),
        _ => false,
    };

    static Written? Find(Written at, string name, Problems problems)
    {
        if (at.Scope.Find(name) is { } value)
            return value;
        problems.Add(at.Entry, at.Node, $"there is no parameter \"${name}\" here{Problems.Hint(name, at.Scope.Names)}");
        return null;
    }

    static string TextOf(Entry value) => value.Kind switch
    {
        EntryKind.Text => value.Text,
        EntryKind.Number => value.Number.ToString(CultureInfo.InvariantCulture),
        _ => value.ToString(),
    };
}
