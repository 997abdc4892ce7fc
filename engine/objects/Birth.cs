namespace Tumble.Objects;

/// <summary>
/// Holds back life while a scene or a template is built, so that all objects, components, values and references exist before the first
/// callback runs. Nested builds wake up with the outermost one.
/// </summary>
public static class Birth
{
    static int holds;

    internal static bool IsHeld => holds > 0;

    /// <summary>The scene that new objects go to while one is being built.</summary>
    internal static Scene? Scene { get; set; }

    /// <summary>Objects made until <see cref="Release"/> stay lifeless.</summary>
    public static void Hold() => holds++;

    /// <summary>Ends the hold. The outermost one brings the object, with all below it, to life.</summary>
    public static void Release(SceneObject? root)
    {
        holds--;
        if (holds > 0 || root is null)
            return;
        MarkBorn(root);
        Lifecycle.Refresh(root);
    }

    internal static void MarkBorn(SceneObject o)
    {
        o.isBorn = true;
        foreach (var child in o.children)
            MarkBorn(child);
    }

    internal static void Reset()
    {
        holds = 0;
        Scene = null;
    }
}
