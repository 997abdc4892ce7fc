using System.Numerics;

namespace Tumble.Content.Reading;

/// <summary>One of the copies that "repeat" makes of a node: what it adds to the node's place, and what "$i" and the like mean in it.</summary>
readonly record struct Copy(int Index, Scope Scope, Vector3 Offset, Vector3 Turn, float Scale, bool IsStrewn = false);

/// <summary>
/// Rows and grids ("count", "step", "turn"), things strewn over an area ("count", "within", "apart", "size", "seed"), and values that are
/// dealt out in turn ("each").
/// </summary>
static class Repetition
{
    static readonly string[] keys = ["count", "step", "turn", "within", "apart", "size", "seed", "each"];

    public static List<Copy> Read(Written repeat, PlainValues plain, Problems problems)
    {
        var copies = new List<Copy>();
        if (repeat.Entry.Kind != EntryKind.Table)
        {
            problems.Add(repeat.Entry, repeat.Node, $"expected {{\"count\": 5, \"step\": [2, 0, 0]}} or the like, not {repeat.Entry}");
            return copies;
        }
        foreach (var (key, value) in repeat.Entry.Fields)
            if (!keys.Contains(key))
                problems.Add(value, repeat.Node, $"there is no \"{key}\" for \"repeat\"{Problems.Hint(key, keys)}");

        bool isGrid = repeat.Entry["count"] is { Kind: EntryKind.List };
        var count = isGrid ? Get("count", Vector3.One) : new Vector3(Get("count", 1), 1, 1);
        var step = Get("step", Vector3.Zero);
        var turn = Get("turn", Vector3.Zero);
        int total = Total(repeat, count, problems);
        var strewn = repeat.Entry["within"] is null ? null
            : Strew(total, Get("within", Vector3.Zero), Get("apart", 0f), new Random(Get("seed", 1)), Get("size", Vector2.One));
        for (int i = 0; i < total; i++)
        {
            int column = i % (int)count.X, row = i / (int)count.X % (int)count.Y, layer = i / ((int)count.X * (int)count.Y);
            var scope = new Scope(repeat.Scope.Top, repeat.Scope);
            scope.Define("i", repeat.With(Entry.OfNumber(i, repeat.Entry)));
            Deal(repeat, i, scope, problems);
            if (strewn is null)
                copies.Add(new Copy(i, scope, step * (isGrid ? new Vector3(column, row, layer) : new Vector3(i)), turn * i, 1));
            else if (i < strewn.Count)
                copies.Add(new Copy(i, scope, strewn[i].Offset, new Vector3(0, strewn[i].Yaw, 0), strewn[i].Scale, IsStrewn: true));
        }
        return copies;

        T Get<T>(string key, T otherwise) => repeat.Entry[key] is { } value && plain.Read(repeat.With(value), typeof(T)) is T read ? read : otherwise;
    }

    static int Total(Written repeat, Vector3 count, Problems problems)
    {
        const int most = 20000;   // more is a slip of the finger, and would take all memory
        float total = MathF.Floor(count.X) * MathF.Floor(count.Y) * MathF.Floor(count.Z);
        if (total is >= 0 and <= most && MathF.Min(count.X, MathF.Min(count.Y, count.Z)) >= 0)
            return (int)total;
        problems.Add(repeat.Entry["count"]!, repeat.Node, $"expected 0 to {most} copies, not {repeat.Entry["count"]}");
        return 0;
    }

    /// <summary>Gives the copy its value of each list, from the start again when a list ends.</summary>
    static void Deal(Written repeat, int index, Scope scope, Problems problems)
    {
        if (repeat.Entry["each"] is not { } each)
            return;
        if (each.Kind != EntryKind.Table)
            problems.Add(each, repeat.Node, $"expected names with lists of values in braces, not {each}");
        foreach (var (name, values) in each.Fields)
            if (values.Kind == EntryKind.List && values.Items.Count > 0)
                scope.Define(name, Parameters.Fill(repeat.With(values.Items[index % values.Items.Count]), problems));
            else
                problems.Add(values, repeat.Node, $"\"each\" deals out lists of values, not {values}");
    }

    /// <summary>
    /// Scatters things over an area. One seed gives the same places each time; where the area is too small, fewer things come than were asked for.
    /// </summary>
    static List<(Vector3 Offset, float Yaw, float Scale)> Strew(int count, Vector3 area, float apart, Random random, Vector2 size)
    {
        var places = new List<(Vector3 Offset, float Yaw, float Scale)>();
        for (int tries = count * 20; places.Count < count && tries > 0; tries--)
        {
            var at = new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * area;
            if (!places.Exists(p => Vector3.DistanceSquared(p.Offset, at) < apart * apart))
                places.Add((at, random.NextSingle() * 360, size.X + (size.Y - size.X) * random.NextSingle()));
        }
        return places;
    }
}
