/*
 * Rewrites a clip's "moves" table as a "tracks" list, in which one track holds one kind of change
 * to one object. Expand fills in the parameters, then walks the objects and their changes;
 * ReadTrack turns the rows of each change into one curve per number. Rows that can't be read are
 * reported and left out, and the other tracks are still made.
 */
namespace Tumble.Content.Reading;

/// <summary>
/// Clips as an author thinks of them: "moves" names objects, and for each what changes, in rows of a time and its numbers. It becomes the
/// tracks and curves that a clip is made of: <c>"moves": { "Arm": { "turn": [[0, 0, 0, 20], [0.4, 0, 0, 140]] } }</c>.
/// </summary>
static class ClipText
{
    /// <summary>The words of nodes, and what a track calls them.</summary>
    static readonly Dictionary<string, string> kinds = new()
    {
        ["at"] = "Position", ["turn"] = "Turn", ["scale"] = "Scale", ["active"] = "Active", ["colour"] = "Colour",
    };

    public static Entry Expand(Written written, Problems problems)
    {
        var clip = Parameters.FillAll(written, problems);
        if (clip["moves"] is not { } moves)
            return clip;
        var tracks = new Entry(EntryKind.List, moves.File, moves.Line);
        if (moves.Kind != EntryKind.Table || moves.Fields.Exists(static f => f.Value.Kind != EntryKind.Table))
            problems.Add(moves, written.Node, $"expected {{\"Arm\": {{\"turn\": rows}}}} or the like, not {moves}");
        foreach (var (path, changes) in moves.Fields)
            foreach (var (key, rows) in changes.Fields)
            {
                if (!kinds.TryGetValue(key, out string? kind))
                    problems.Add(rows, written.Node, $"a clip can't change \"{key}\"{Problems.Hint(key, kinds.Keys)}");
                else if (ReadTrack(path, kind, rows) is { } track)
                    tracks.Items.Add(track);
                else
                    problems.Add(rows, written.Node, $"expected rows of a time and the numbers of \"{key}\", not {rows}");
            }
        // The filled clip is left as it was: its other fields go into a new table in their order,
        // and "tracks" comes last.
        var expanded = new Entry(EntryKind.Table, clip.File, clip.Line);
        expanded.Fields.AddRange(clip.Fields.Where(f => f.Key != "moves"));
        expanded.Fields.Add(("tracks", tracks));
        return expanded;
    }

    /// <summary>
    /// Null unless the rows are all equally long, with two to five numbers: a time and one to four
    /// values. An empty list counts as zero columns and so gives null too.
    /// </summary>
    static Entry? ReadTrack(string path, string kind, Entry rows)
    {
        int columns = rows.Items.Count > 0 ? rows.Items[0].Items.Count : 0;
        if (columns is < 2 or > 5 || rows.Items.Exists(r => r.Items.Count != columns || r.Items.Exists(i => i.Kind != EntryKind.Number)))
            return null;
        var track = new Entry(EntryKind.Table, rows.File, rows.Line);
        track.Fields.Add(("path", Entry.OfText(path == "." ? "" : path, rows)));
        track.Fields.Add(("keyed", Entry.OfText(kind, rows)));
        // Columns become curves: [[0, 0, 0, 20], [0.4, 0, 0, 140]] gives zeros for x and y, and
        // [0, 20], [0.4, 140] for z. The limit of five columns keeps the index within "xyzw".
        for (int column = 1; column < columns; column++)
        {
            var curve = new Entry(EntryKind.List, rows.File, rows.Line);
            foreach (var row in rows.Items)
            {
                var key = new Entry(EntryKind.List, row.File, row.Line);
                key.Items.Add(row.Items[0]);
                key.Items.Add(row.Items[column]);
                curve.Items.Add(key);
            }
            track.Fields.Add(("xyzw"[column - 1].ToString(), curve));
        }
        return track;
    }
}
