using Tumble.Storage;

namespace Tumble.Objects;

/// <summary>Brings components to life and tells them when they start and stop being on.</summary>
static class Lifecycle
{
    static readonly Stack<List<SceneObject>> spareLists = new();
    static readonly List<Component> awaitingFirstFrame = [];

    /// <summary>Works out anew which objects below are active, then wakes or silences them in tree order.</summary>
    public static void Refresh(SceneObject root)
    {
        var changed = spareLists.Count > 0 ? spareLists.Pop() : [];
        Collect(root, root.Parent is null || root.Parent.activeInTree, changed);
        // A callback may switch objects again: each is told of its state as it is when its turn comes.
        foreach (var o in changed)
        {
            if (o.activeInTree)
                WakeAll(o);
            else
                SilenceAll(o);
        }
        changed.Clear();
        spareLists.Push(changed);
    }

    static void Collect(SceneObject o, bool parentIsActive, List<SceneObject> changed)
    {
        bool active = parentIsActive && o.ActiveSelf && o.isBorn;
        if (active == o.activeInTree)
            return;
        o.activeInTree = active;
        changed.Add(o);
        foreach (var child in o.children)
            Collect(child, active, changed);
    }

    static void WakeAll(SceneObject o)
    {
        // By index: a callback may add components.
        for (int i = 0; i < o.components.Count; i++)
            Create(o.components[i]);
        for (int i = 0; i < o.components.Count; i++)
            Sync(o.components[i]);
    }

    static void SilenceAll(SceneObject o)
    {
        for (int i = 0; i < o.components.Count; i++)
        {
            var component = o.components[i];
            if (component.routines > 0)
                component.StopAll();
            Sync(component);
        }
    }

    public static void Wake(Component component)
    {
        Create(component);
        Sync(component);
    }

    static void Create(Component component)
    {
        if (component.isCreated || component.IsGone)
            return;
        component.isCreated = component.isBeingCreated = true;
        Guard.Call(component, static c => c.OnCreated());
        component.isBeingCreated = false;
    }

    /// <summary>Tells the component if it is on or off by now, and lists it for the steps that it wants.</summary>
    public static void Sync(Component component)
    {
        if (component.isBeingCreated)
            return;   // it switches itself; its turn comes when it is done
        bool on = component.isCreated && component.IsOn;
        if (on == component.isOn)
            return;
        component.isOn = on;
        if (!on)
        {
            Guard.Call(component, static c => c.OnDisabled());
            return;
        }
        StepLists.Add(component);
        if (!component.hasHadFirstFrame)
            awaitingFirstFrame.Add(component);
        Guard.Call(component, static c => c.OnEnabled());
    }

    /// <summary>Gives all that are on and new their first frame, those too that come up meanwhile.</summary>
    public static void RunFirstFrames()
    {
        for (int i = 0; i < awaitingFirstFrame.Count; i++)
        {
            var component = awaitingFirstFrame[i];
            if (!component.isOn || component.hasHadFirstFrame || component.IsGone)
                continue;
            component.hasHadFirstFrame = true;
            Guard.Call(component, static c => c.OnFirstFrame());
        }
        awaitingFirstFrame.Clear();
    }

    /// <summary>Says goodbye to the components of a tree: first all are switched off, then all are destroyed.</summary>
    public static void Bury(SceneObject root)
    {
        Visit(root, SilenceAll);
        Visit(root, static o =>
        {
            for (int i = 0; i < o.components.Count; i++)
                Bury(o.components[i]);
        });
    }

    public static void Bury(Component component)
    {
        if (component.routines > 0)
            component.StopAll();
        Sync(component);
        component.CancelAllLater();
        if (!component.isCreated)
            return;
        component.isCreated = false;
        Guard.Call(component, static c => c.OnDestroyed());
    }

    static void Visit(SceneObject o, Action<SceneObject> visit)
    {
        visit(o);
        for (int i = 0; i < o.children.Count; i++)
            Visit(o.children[i], visit);
    }

    internal static void Reset() => awaitingFirstFrame.Clear();
}
