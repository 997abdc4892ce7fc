using Tumble.Maths;
using Tumble.Objects;

namespace Talvori;

/// <summary>Small helpers for lists and sequences.</summary>
public static class ExtensionMethods
{
    /// <summary>The last element, or the type's default if there is none. No extension, since LINQ has one of that name that throws.</summary>
    public static T? Last<T>(IReadOnlyList<T>? list) => list is null or [] ? default : list[^1];

    /// <summary>Any element, or the type's default if there is none.</summary>
    public static T? PickRandom<T>(this IReadOnlyList<T>? list) => list is null or [] ? default : Dice.Pick(list);

    public static T? PickRandom<T>(this IReadOnlyList<T>? list, Random random) => list is null or [] ? default : list[random.Next(list.Count)];

    public static void Shuffle<T>(this IList<T> list) => Shuffle(list, static count => Dice.Whole(0, count));

    public static void Shuffle<T>(this IList<T> list, Random random) => Shuffle(list, random.Next);

    /// <summary>Does nothing if there is no such place.</summary>
    public static void Swap<T>(this IList<T> list, int a, int b)
    {
        if (a >= 0 && b >= 0 && a < list.Count && b < list.Count)
            (list[a], list[b]) = (list[b], list[a]);
    }

    /// <summary>A sequence of just that item.</summary>
    public static IEnumerable<T> Yield<T>(this T item)
    {
        yield return item;
    }

    /// <summary>The first element of each key. No extension, since LINQ has the same.</summary>
    public static IEnumerable<TSource> DistinctBy<TSource, TKey>(IEnumerable<TSource> source, Func<TSource, TKey> key) =>
        Enumerable.DistinctBy(source, key);

    /// <summary>
    /// Each item behind all that it depends on, otherwise in the order of the source. The dependencies are asked for once an item, when it is
    /// first reached.
    /// </summary>
    /// <param name="throwOnCycle">Otherwise a cycle is cut where it closes.</param>
    public static List<T> TopologicalSort<T>(this IEnumerable<T> source, Func<T, IEnumerable<T>> dependencies, bool throwOnCycle = false)
    {
        var sorted = new List<T>();
        var visited = new HashSet<T>();
        foreach (var item in source)
            Visit(item);
        return sorted;

        void Visit(T item)
        {
            if (!visited.Add(item))
            {
                if (throwOnCycle && !sorted.Contains(item))
                    throw new InvalidOperationException($"Cyclic dependency found on item '{item}'");
                return;
            }
            foreach (var dependency in dependencies(item))
                Visit(dependency);
            sorted.Add(item);
        }
    }

    /// <summary>Of each branch below the component's object the topmost components of the type.</summary>
    public static IEnumerable<T> GetFirstComponents<T>(this Component component) where T : class => FirstBelow<T>(component.Object);

    static IEnumerable<T> FirstBelow<T>(SceneObject parent) where T : class =>
        parent.Children.SelectMany(child => child.Get<T>() is { } own ? own.Yield() : FirstBelow<T>(child));

    static void Shuffle<T>(IList<T> list, Func<int, int> draw)
    {
        for (int n = list.Count; n > 1; n--)
            list.Swap(draw(n), n - 1);
    }
}
