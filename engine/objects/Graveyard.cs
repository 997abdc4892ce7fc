namespace Tumble.Objects;

/// <summary>What was destroyed in this frame, until the frame's end.</summary>
static class Graveyard
{
    static readonly List<EngineObject> doomed = [];

    public static void Add(EngineObject thing) => doomed.Add(thing);

    public static void Empty()
    {
        // By index: a "destroyed" callback may destroy more.
        for (int i = 0; i < doomed.Count; i++)
        {
            if (doomed[i] is SceneObject o)
            {
                Lifecycle.Bury(o);
                o.Unlink();
            }
            else if (doomed[i] is Component component)
            {
                Lifecycle.Bury(component);
                component.Object.components.Remove(component);
            }
        }
        doomed.Clear();
    }

    internal static void Reset() => doomed.Clear();
}
