using Tumble.Storage;

namespace Tumble.Objects;

/// <summary>
/// A thing in a scene: a name, one tag, one layer, a place in the tree, a transform, and components that give it behaviour.
/// Made by scene files and templates, or by hand: then it is alive at once, in the active scene.
/// </summary>
public sealed partial class SceneObject : EngineObject
{
    internal readonly List<SceneObject> children = [];
    internal readonly List<Component> components = [];
    internal bool isBorn;
    internal bool activeInTree;
    bool activeSelf = true;
    int layer;

    public SceneObject(string name = "", Transform? transform = null)
    {
        Name = name;
        Transform = transform ?? new Transform();
        Transform.Object = this;
        Scene = Birth.Scene ?? Scenes.Active;
        Scene.roots.Add(this);
        isBorn = !Birth.IsHeld;
        activeInTree = isBorn;
    }

    public Transform Transform { get; }
    public Scene Scene { get; internal set; }
    public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Component> Components => components;

    public string Tag { get; set; } = "";

    /// <summary>0 to 31, see <see cref="Layers"/>.</summary>
    public int Layer
    {
        get => layer;
        set => layer = value is >= 0 and < 32 ? value : throw new ArgumentOutOfRangeException(nameof(value), value, "A layer is 0 to 31");
    }

    /// <summary>The object's own switch.</summary>
    public bool ActiveSelf => activeSelf;

    /// <summary>Active, as are all its parents.</summary>
    public bool ActiveInTree => activeInTree;

    public void SetActive(bool active)
    {
        if (activeSelf == active || IsGone)
            return;
        activeSelf = active;
        if (isBorn)
            Lifecycle.Refresh(this);
    }

    /// <summary>Its place among its siblings: the order in which they are visited and, on a canvas, drawn.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Transform.TreeChanged();
        }
    }

    List<SceneObject> Siblings => Parent is null ? Scene.roots : Parent.children;

    /// <summary>Hangs the object below another, or at the root of its scene. It stays where it is in the world, or keeps its place relative to the parent.</summary>
    public void SetParent(SceneObject? parent, bool keepWorld = true)
    {
        if (IsGone || ReferenceEquals(parent, Parent))
            return;
        if (parent is not null && (parent.IsGone || parent.IsBelow(this)))
        {
            EngineLog.Error($"{this} can't become a child of {parent}: that is {(parent.IsGone ? "destroyed" : "itself or below it")}");
            return;
        }
        bool isFree = Transform.IsFree;
        if (!keepWorld)
            Transform.IsFree = false;
        var world = Transform.World;
        var turn = Transform.Rotation;
        Siblings.Remove(this);
        Parent = parent;
        if (parent is not null && !ReferenceEquals(parent.Scene, Scene))
            MoveTo(parent.Scene);
        Siblings.Add(this);
        if (keepWorld)
            Transform.Restore(world, turn);
        Transform.ParentChanged(isRestored: keepWorld);
        Transform.IsFree = isFree;
        if (isBorn)
            Lifecycle.Refresh(this);
    }

    /// <summary>Whether it is that object or hangs somewhere below it.</summary>
    public bool IsBelow(SceneObject other)
    {
        for (SceneObject? o = this; o is not null; o = o.Parent)
            if (ReferenceEquals(o, other))
                return true;
        return false;
    }

    public SceneObject Root
    {
        get
        {
            var o = this;
            while (o.Parent is not null)
                o = o.Parent;
            return o;
        }
    }

    /// <summary>Lets the object, with all below it, outlive its scene.</summary>
    public void Persist()
    {
        SetParent(null);
        if (IsGone || Parent is not null || ReferenceEquals(Scene, Scenes.Persistent))
            return;   // a callback may have hung it elsewhere meanwhile
        Scene.roots.Remove(this);
        MoveTo(Scenes.Persistent);
        Scene.roots.Add(this);
    }

    void MoveTo(Scene scene)
    {
        Scene = scene;
        foreach (var child in children)
            child.MoveTo(scene);
    }

    /// <summary>The names from the root of the scene down to the object.</summary>
    public string Path => Parent is null ? "/" + Name : Parent.Path + "/" + Name;

    /// <summary>A deep copy of the object and all below it, in which inner references point into the copy.</summary>
    public SceneObject Clone(SceneObject? parent = null) => Cloning.Copy(this, parent);

    internal override void Doom()
    {
        MarkTree(this);
        Graveyard.Add(this);

        static void MarkTree(SceneObject o)
        {
            o.MarkDoomed();
            foreach (var child in o.children)
                MarkTree(child);
        }
    }

    internal void Unlink()
    {
        Siblings.Remove(this);
        Parent = null;
    }

    public override string ToString() => $"\"{Path}\"";
}
