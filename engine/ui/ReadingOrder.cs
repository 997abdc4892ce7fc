namespace Tumble.UI;

/// <summary>
/// What can be pressed now, in the order in which one reads it: in rows from the top down, each in the language's direction. A list is read as a
/// whole, with what is out of its sight.
/// </summary>
public sealed class ReadingOrder
{
    readonly List<List<Pressable>> rows = [];

    public ReadingOrder()
    {
        var all = new List<Pressable>();
        Pressable.FindAll(all);
        foreach (var row in InRows(all, AsWhole))
            foreach (var part in row.GroupBy(static p => p.List).OrderByDescending(static part => part.Max(static p => AsWhole(p).Max.Y)))
                rows.AddRange(InRows(part, static p => p.Shape.Area));
    }

    static Rect AsWhole(Pressable one) => one.List?.Area ?? one.Shape.Area;

    public IEnumerable<Pressable> All => rows.SelectMany(static row => row);

    /// <summary>
    /// The key that comes next in the order of reading. After the last one comes the first, and the other way round; without a key to start from,
    /// the first or the last.
    /// </summary>
    public Pressable? Next(Pressable? from, bool back)
    {
        var all = All.ToList();
        int at = from is { } known ? all.IndexOf(known) : -1;
        return all.Count == 0 ? null : at < 0 ? all[back ? ^1 : 0] : all[(at + (back ? all.Count - 1 : 1)) % all.Count];
    }

    /// <summary>The nearest one in the next row, or in the one above; after the last row comes the first.</summary>
    public Pressable? Below(Pressable? from, bool back)
    {
        int at = from is { } known ? rows.FindIndex(row => row.Contains(known)) : -1;
        if (at < 0)
            return Next(null, back);
        float x = from!.Value.Shape.Area.Centre.X;
        return rows[(at + (back ? rows.Count - 1 : 1)) % rows.Count].MinBy(p => MathF.Abs(p.Shape.Area.Centre.X - x));
    }

    /// <summary>Two stand in a row if the middle of one is beside the other.</summary>
    static IEnumerable<List<Pressable>> InRows(IEnumerable<Pressable> things, Func<Pressable, Rect> areaOf)
    {
        var left = things.OrderByDescending(thing => areaOf(thing).Centre.Y).ToList();
        while (left.Count > 0)
        {
            var first = areaOf(left[0]);
            var row = left.FindAll(thing => areaOf(thing).Centre.Y >= first.Y || areaOf(thing).Max.Y >= first.Centre.Y);
            left.RemoveAll(row.Contains);
            yield return [.. Canvas.RightToLeft ? row.OrderByDescending(thing => areaOf(thing).Centre.X) : row.OrderBy(thing => areaOf(thing).Centre.X)];
        }
    }
}
