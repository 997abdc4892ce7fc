using Tumble.Maths;

namespace Tumble.Content.Reading;

/// <summary>
/// Curves as rows: [time, value] rests at the key, [time, value, slope] runs through it, [time, value, in, out] may bend there.
/// {"line": rows} draws straight lines, {"soft": rows} a line without bends, {"keys": rows, "after": "pingPong"} tells what comes outside.
/// </summary>
static class CurveText
{
    public static object? Read(Entry entry) => entry.Kind switch
    {
        EntryKind.Number => new Curve(new Key(0, (float)entry.Number)),
        EntryKind.List => OfRows(entry),
        EntryKind.Table => OfTable(entry),
        _ => null,
    };

    static Curve? OfRows(Entry rows)
    {
        var curve = new Curve();
        foreach (var row in rows.Items)
        {
            if (row.Kind != EntryKind.List || row.Items.Count is < 2 or > 4 || row.Items.Exists(i => i.Kind != EntryKind.Number))
                return null;
            float[] n = [.. row.Items.Select(i => (float)i.Number)];
            curve.Add(new Key(n[0], n[1], n.Length > 2 ? n[2] : 0, n.Length > 3 ? n[3] : n.Length > 2 ? n[2] : 0));
        }
        return curve;
    }

    static Curve? OfTable(Entry table)
    {
        Curve? curve = null;
        Wrap before = Wrap.Hold, after = Wrap.Hold;
        foreach (var (key, value) in table.Fields)
        {
            bool isKnown = key switch
            {
                "keys" or "line" or "soft" => curve is null && (curve = OfRows(value)) is not null,
                "before" => Enum.TryParse(value.Text, ignoreCase: true, out before),
                "after" => Enum.TryParse(value.Text, ignoreCase: true, out after),
                _ => false,
            };
            if (!isKnown)
                return null;
        }
        if (curve is null)
            return null;
        if (table["line"] is not null)
            curve = Curve.Through([.. curve.Keys.Select(k => (k.Time, k.Value))]);
        for (int i = 0; i < curve.Keys.Count && table["soft"] is not null; i++)
            curve.Smooth(i);
        curve.before = before;
        curve.after = after;
        return curve;
    }
}

/// <summary>Gradients: one colour, colours at even distances, or rows of [where from 0 to 1, colour].</summary>
static class GradientText
{
    public static object? Read(Entry entry)
    {
        if (entry.Kind == EntryKind.Text)
            return Colour.TryParse(entry.Text, out var only) ? new Gradient((0, only)) : null;
        if (entry.Kind != EntryKind.List || entry.Items.Count == 0)
            return null;
        var stops = new (float, Colour)[entry.Items.Count];
        for (int i = 0; i < stops.Length; i++)
        {
            var item = entry.Items[i];
            bool isRow = item.Kind == EntryKind.List && item.Items is [{ Kind: EntryKind.Number }, _];
            if (!Colour.TryParse((isRow ? item.Items[1] : item).Text, out var colour))
                return null;
            stops[i] = (isRow ? (float)item.Items[0].Number : i / MathF.Max(1, stops.Length - 1), colour);
        }
        return new Gradient(stops);
    }
}
