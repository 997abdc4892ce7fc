/*
 * Looks through scenes, one per call of Ask, for components of the same singleton kind, and yields
 * a message for each clash. What the managers' scene and the levels hold is remembered between
 * calls, so one instance has to see them all, in whichever order. Ask is an iterator: it checks
 * and remembers only as far as its result is enumerated.
 */
using Tumble.Content;

namespace Hurtle;

/// <summary>Of each <see cref="SceneSingleton{T}"/> a level and the managers beside it have one together: nobody would hear of a second.</summary>
sealed class OneOfItsKind : ISceneRule
{
    const string Managers = "main/base", Levels = "levels/";

    readonly HashSet<Type> alwaysThere = [];
    readonly List<(Type Kind, string Place)> inLevels = [];

    public IEnumerable<string> Ask(string scene, IReadOnlyList<SceneObject> roots)
    {
        var found = roots.SelectMany(static root => root.AllInChildren<Component>(inactiveToo: true))
            .Select(static c => (Kind: KindOf(c.GetType()), Place: c.Object.Path[1..]))
            .Where(static c => c.Kind is not null).ToLookup(static c => c.Kind!, static c => c.Place);
        foreach (var kind in found.Where(static kind => kind.Count() > 1))
            yield return $"only one {kind.Key.Name} counts, and here are {string.Join(", ", kind)}";
        if (scene == Managers)
            alwaysThere.UnionWith(found.Select(static kind => kind.Key));
        else if (scene.StartsWith(Levels, StringComparison.Ordinal))
            inLevels.AddRange(found.Select(kind => (kind.Key, $"{scene}: {kind.First()}")));
        foreach (var (kind, place) in inLevels.Where(level => alwaysThere.Contains(level.Kind)))
            yield return $"{place} has a second {kind.Name}: {Managers} has the one that counts";
        // Drops what was just reported, so that the next scene doesn't repeat it. Removing inside
        // the loop would break its enumeration.
        inLevels.RemoveAll(level => alwaysThere.Contains(level.Kind));
    }

    /// <summary>
    /// Climbs the base types to SceneSingleton's type argument, so a singleton and a class derived
    /// from it count as one kind. Null for other components.
    /// </summary>
    static Type? KindOf(Type? type)
    {
        for (; type is not null; type = type.BaseType)
            if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(SceneSingleton<>))
                return type.GetGenericArguments()[0];
        return null;
    }
}
