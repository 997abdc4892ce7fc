using Tumble.Storage;
using Tumble.Time;

namespace Tumble.Objects;

/// <summary>The way of a load or unload: a routine can wait for it.</summary>
public sealed class SceneOperation : WaitObject
{
    public Scene? Scene { get; internal set; }
    public bool IsDone { get; internal set; }
    public float Progress => IsDone ? 1 : 0;

    /// <summary>False if no such scene exists, or its file is damaged; the scene then is empty.</summary>
    public bool Succeeded { get; internal set; }
    public override bool KeepWaiting => !IsDone;

    internal bool IsCancelled { get; private set; }

    /// <summary>Takes it back, if it hasn't been carried out yet: it ends without a scene.</summary>
    public void Cancel() => IsCancelled = true;
}

/// <summary>
/// The open scenes. Loads and unloads are carried out at the end of the frame that asks for them. A load that isn't additive replaces
/// every open scene: all their "destroyed" callbacks run before the first new object is built. Persistent objects survive.
/// </summary>
public static class Scenes
{
    readonly record struct Wish(SceneOperation Operation, string Name, bool Additive, Scene? Unload);

    /// <summary>A scene that asks for itself grows frame by frame, instead of hanging the first one.</summary>
    const int MostWishesAFrame = 32;

    static readonly List<Scene> open = [];
    static readonly Queue<Wish> wishes = new();

    /// <summary>Builds the objects of a named scene into it; false if there is none that can be read. The content room fills this in.</summary>
    public static Func<Scene, bool> Builder { get; set; } = _ => false;

    public static IReadOnlyList<Scene> Open => open;

    /// <summary>All scenes but the persistent one are gone, and the next is about to be built.</summary>
    public static event Action? WasReplaced;

    /// <summary>Where new objects go, and whose sky, light and fog apply.</summary>
    public static Scene Active { get; set; } = new("Untitled") { IsLoaded = true };

    /// <summary>Home of the objects that outlive their scene.</summary>
    public static Scene Persistent { get; private set; } = new("Persistent") { IsLoaded = true };

    static Scenes() => open.AddRange([Persistent, Active]);

    public static Scene Create(string name)
    {
        var scene = new Scene(name) { IsLoaded = true };
        open.Add(scene);
        return scene;
    }

    /// <summary>The newest open scene of that name; one that is about to be unloaded only if there is no other.</summary>
    public static Scene? Find(string name) => open.FindLast(s => s.Name == name && !IsLeaving(s)) ?? open.FindLast(s => s.Name == name);

    public static SceneOperation Load(string name, bool additive = false)
    {
        var operation = new SceneOperation();
        wishes.Enqueue(new Wish(operation, name, additive, null));
        return operation;
    }

    /// <summary>Unloads the newest scene of that name that is open now; without one, nothing happens.</summary>
    public static SceneOperation Unload(string name)
    {
        if (Find(name) is { } scene)
            return Unload(scene);
        return new SceneOperation { IsDone = true };
    }

    public static SceneOperation Unload(Scene scene)
    {
        var operation = new SceneOperation { Scene = scene };
        wishes.Enqueue(new Wish(operation, scene.Name, true, scene));
        return operation;
    }

    static bool IsLeaving(Scene scene) => wishes.Any(w => ReferenceEquals(w.Unload, scene) && !w.Operation.IsCancelled);

    internal static void CarryOutWishes()
    {
        // Scenes may ask for more while they are built: a level beside "Main", say. That comes in the same go.
        bool hasReplaced = false;
        for (int left = MostWishesAFrame; left > 0 && wishes.TryPeek(out var wish); left--)
        {
            bool isWanted = !wish.Operation.IsCancelled;
            if (isWanted && wish.Unload is null && !wish.Additive)
            {
                if (hasReplaced)
                    return;   // a scene that replaces itself at once must leave the frame a chance to end
                hasReplaced = true;
            }
            wishes.Dequeue();
            if (isWanted && wish.Unload is { } old)
                Close(old);
            else if (isWanted)
                CarryOut(wish);
            wish.Operation.IsDone = true;
        }
    }

    static void CarryOut(Wish wish)
    {
        if (!wish.Additive)
            foreach (var old in open.FindAll(s => !ReferenceEquals(s, Persistent)))
                Close(old);
        var scene = Create(wish.Name);
        wish.Operation.Scene = scene;
        if (!wish.Additive)
        {
            Active = scene;
            Clock.RestartSinceLoad();
            WasReplaced?.Invoke();
        }
        wish.Operation.Succeeded = Build(scene);
    }

    static bool Build(Scene scene)
    {
        bool isKnown = false;
        Birth.Hold();
        Birth.Scene = scene;
        try
        {
            isKnown = Builder(scene);
            if (!isKnown)
                EngineLog.Error($"There is no readable scene \"{scene.Name}\"");
        }
        catch (Exception e)
        {
            EngineLog.Error($"Scene \"{scene.Name}\" can't be built: {e}");
        }
        finally
        {
            Birth.Scene = null;
            Birth.Release(null);
        }
        var roots = scene.roots.ToArray();
        foreach (var root in roots)
            Birth.MarkBorn(root);
        foreach (var root in roots)
            Lifecycle.Refresh(root);
        return isKnown;
    }

    static void Close(Scene scene)
    {
        if (!open.Remove(scene))
            return;
        scene.IsLoaded = false;
        // What is made while the old objects say goodbye goes too.
        for (int round = 0; scene.roots.Count > 0 && round < 10; round++)
        {
            foreach (var root in scene.roots.ToArray())
                EngineObject.Destroy(root);
            Graveyard.Empty();
        }
        if (ReferenceEquals(Active, scene))
            Active = open.FindLast(s => !ReferenceEquals(s, Persistent)) ?? Persistent;
    }

    internal static void Reset()
    {
        // What statics still hold of the old objects reads as absent.
        foreach (var scene in open)
            foreach (var root in scene.roots)
                root.Doom();
        wishes.Clear();
        open.Clear();
        Persistent = new("Persistent") { IsLoaded = true };
        Active = new("Untitled") { IsLoaded = true };
        open.AddRange([Persistent, Active]);
    }
}
