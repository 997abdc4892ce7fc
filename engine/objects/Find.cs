/*
 * Walks the trees of the open scenes root by root, depth first, leaving searches by type to the
 * objects' own InChildren and AllInChildren. Searches by name or tag share a private walk that
 * takes a predicate. Nothing is cached: a search for one stops at its first match, while a miss
 * costs a walk over every root.
 */
namespace Tumble.Objects;

/// <summary>Searches over all open scenes, in tree order. They also find components whose "created" hasn't run yet. Not for the frame path.</summary>
public static class Find
{
    public static T? First<T>(bool inactiveToo = false) where T : class
    {
        foreach (var scene in Scenes.Open)
            foreach (var root in scene.roots)
                if (root.InChildren<T>(inactiveToo) is { } found)
                    return found;
        return null;
    }

    public static List<T> All<T>(bool inactiveToo = false) where T : class
    {
        // One list is filled by all roots in turn; an object with two fitting components adds
        // both.
        var found = new List<T>();
        foreach (var scene in Scenes.Open)
            foreach (var root in scene.roots)
                root.AllInChildren(found, inactiveToo);
        return found;
    }

    /// <summary>The first active object of that name.</summary>
    public static SceneObject? ActiveByName(string name) => First(o => o.Name == name);

    public static SceneObject? ActiveByTag(string tag) => First(o => o.Tag == tag);

    static SceneObject? First(Predicate<SceneObject> fits)
    {
        foreach (var scene in Scenes.Open)
            foreach (var root in scene.roots)
                if (Below(root, fits) is { } found)
                    return found;
        return null;

        static SceneObject? Below(SceneObject o, Predicate<SceneObject> fits)
        {
            // This ends the whole branch, since what hangs below is inactive or doomed along with
            // it.
            if (!o.activeInTree || o.IsGone)
                return null;
            if (fits(o))
                return o;
            foreach (var child in o.children)
                if (Below(child, fits) is { } found)
                    return found;
            return null;
        }
    }
}
