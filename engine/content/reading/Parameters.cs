/*
 * Looks names up in the scope that a written value carries and leaves sums to Formula. Fill
 * handles a single entry, FillAll goes down through lists and tables too, and both rely on the
 * Find methods, which report a failure and return null. The failure then becomes a broken entry,
 * which callers can pass over without reporting it again.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Tumble.Content.Reading;

/// <summary>
/// Puts values in the place of "$name" and "$(name * 2)". A text that is nothing but that becomes the value itself, whatever that is.
/// </summary>
static partial class Parameters
{
    /// <summary>
    /// A formula reaches to the last closing bracket before the next "$", so brackets can nest:
    /// "$((a + 1) * 2)" gives "(a + 1) * 2".
    /// </summary>
    [GeneratedRegex(@"\$(?:(?<name>[A-Za-z_]\w*)|\((?<formula>[^$]*)\))")]
    private static partial Regex Places { get; }

    public static Written Fill(Written written, Problems problems)
    {
        var entry = written.Entry;
        if (entry.Kind != EntryKind.Text || !entry.Text.Contains('$'))
            return written;
        var match = Places.Match(entry.Text);
        // With n = 2, "$n" becomes the number 2, while "lane$n" goes on below and becomes the text
        // "lane2".
        if (match.Success && match.Length == entry.Text.Length)
            return Find(written, match, problems) ?? written.With(Entry.Broken(entry));
        bool isBroken = false;
        string text = Places.Replace(entry.Text, m =>
        {
            var value = Find(written, m, problems);
            isBroken |= value is null;
            return value is null ? "" : TextOf(value.Value.Entry);
        });
        return written.With(isBroken ? Entry.Broken(entry) : Entry.OfText(text, entry));
    }

    /// <summary>The entry with all parameters in it replaced: for values in which no paths of nodes can stand.</summary>
    public static Entry FillAll(Written written, Problems problems)
    {
        var filled = Fill(written, problems);
        var entry = filled.Entry;
        // Text must leave here, even with a "$" in it, because the copy below takes over only
        // items and fields.
        if (!HasAny(entry))
            return entry;
        var copy = new Entry(entry.Kind, entry.File, entry.Line);
        foreach (var item in entry.Items)
            copy.Items.Add(FillAll(filled.With(item), problems));
        foreach (var (key, value) in entry.Fields)
            copy.Fields.Add((key, FillAll(filled.With(value), problems)));
        // One broken value breaks the whole entry, so nobody reads a half-filled list or table.
        return copy.Items.Exists(static i => i.IsBroken) || copy.Fields.Exists(static f => f.Value.IsBroken) ? Entry.Broken(entry) : copy;
    }

    static bool HasAny(Entry entry) => entry.Kind switch
    {
        EntryKind.List => entry.Items.Exists(static i => i.Text.Contains('$') || HasAny(i)),
        EntryKind.Table => entry.Fields.Exists(static f => f.Value.Text.Contains('$') || HasAny(f.Value)),
        _ => false,
    };

    static Written? Find(Written at, Match place, Problems problems)
    {
        if (place.Groups["name"].Success)
            return Find(at, place.Groups["name"].Value, problems);
        string formula = place.Groups["formula"].Value;
        // Only parameters that are numbers count; a text "2" makes the formula fail.
        if (new Formula(formula, name => Find(at, name, problems)?.Entry is { Kind: EntryKind.Number } e ? e.Number : null).Solve() is { } result)
            return at.With(Entry.OfNumber(result, at.Entry));
        problems.Add(at.Entry, at.Node, $"expected a sum of numbers and parameters, not \"{formula}\"");
        return null;
    }

    static Written? Find(Written at, string name, Problems problems)
    {
        if (at.Scope.Find(name) is { } value)
            return value;
        problems.Add(at.Entry, at.Node, $"there is no parameter \"{name}\" here{Problems.Hint(name, at.Scope.Names)}");
        return null;
    }

    /// <summary>
    /// Text goes in without the quotes that ToString would put round it.
    /// </summary>
    static string TextOf(Entry value) => value.Kind switch
    {
        EntryKind.Text => value.Text,
        EntryKind.Number => value.Number.ToString(CultureInfo.InvariantCulture),
        _ => value.ToString(),
    };
}
