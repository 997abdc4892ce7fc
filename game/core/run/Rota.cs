namespace Hurtle;

/// <summary>Whose turn it is among several, in all that is only looked at: any of them at random, but none that came just before.</summary>
static class Rota
{
    /// <summary>The names of those who came, the latest last.</summary>
    static readonly List<string> seen = [];

    /// <param name="name">By which one is known again, also in another level.</param>
    /// <returns>Null, or as much as nothing, if none fits.</returns>
    public static T? Next<T>(IEnumerable<T> of, Func<T, string> name, Predicate<T>? fits = null)
    {
        var fitting = of.DistinctBy(name).Where(one => fits?.Invoke(one) != false).ToList();
        if (fitting.Count == 0)
            return default;
        int waiting = fitting.Count / 2;   // the half that was seen last
        for (int i = seen.Count - 1; i >= 0 && waiting > 0; i--)
            waiting -= fitting.RemoveAll(one => name(one) == seen[i]);
        var next = Dice.Looks.Pick(fitting);
        seen.Remove(name(next));
        seen.Add(name(next));
        return next;
    }

    internal static void Reset() => seen.Clear();
}
