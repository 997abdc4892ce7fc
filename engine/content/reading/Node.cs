using System.Numerics;
using Tumble.Content.Shapes;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Content.Reading;

/// <summary>An object as the files describe it: the plan from which any number of scene objects can be built.</summary>
sealed class Node(Node? parent)
{
    /// <summary>The nameless node above a scene's roots.</summary>
    public bool IsScene { get; init; }

    public string Name = "";

    /// <summary>The file and line that wrote it first: of a template, if it uses one. Null for a model's parts.</summary>
    public string? Origin;

    public bool IsActive = true;
    public string Tag = "";
    public int? OwnLayer;
    public Vector3 At, Turn;
    public Vector3 Scale = Vector3.One;

    /// <summary>The node's rectangle on a canvas; null for things in the world.</summary>
    public RectPlace? Rect;

    /// <summary>The shape that is written on the node, and what became of that.</summary>
    public Written? ShapeText;
    public Shape? Shape;

    /// <summary>The path of the road or land on which it stands.</summary>
    public Written? On;

    /// <summary>Whether it was strewn about: then it vanishes where nothing can stand.</summary>
    public bool IsStrewn;

    /// <summary>The nodes that a model brought; its only part may be shown by the node itself.</summary>
    public Node[] ModelParts = [];

    /// <summary>A component of it is unknown, which was told. What is asked of the node may be that one's.</summary>
    public bool IsIncomplete;

    public readonly List<NodeComponent> Components = [];
    public readonly List<Node> Children = [];

    /// <summary>The number of this node in a build's list of objects.</summary>
    public int Number;

    public Node? Parent => parent;

    /// <summary>The node's own layer, else its parent's.</summary>
    public int Layer => OwnLayer ?? parent?.Layer ?? 0;

    public string Path => parent is null || parent.Path.Length == 0 ? Name : parent.Path + "/" + Name;

    public IReadOnlyList<Type> ComponentTypes => [.. Components.Select(c => c.Type)];

    /// <summary>Turns its own points into those of the scene, or of the template's surroundings.</summary>
    public Matrix4x4 World =>
        Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(Angles.ToTurn(Turn)) * Matrix4x4.CreateTranslation(At)
        * (parent?.World ?? Matrix4x4.Identity);

    public Node? Child(string name) => Children.Find(c => c.Name == name);

    /// <summary>The node at a path of names from here, in which ".." leads up.</summary>
    public Node? Below(string path)
    {
        var at = this;
        foreach (string name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            at = name == "." ? at : name == ".." ? at.Parent : at.Child(name);
            if (at is null)
                return null;
        }
        return at;
    }

    public IEnumerable<Node> All()
    {
        yield return this;
        foreach (var child in Children)
            foreach (var node in child.All())
                yield return node;
    }

    /// <summary>The component of that type, made if there is none.</summary>
    public NodeComponent Need(Type type) => Components.Find(c => c.Type == type) ?? AddComponent(type);

    /// <summary>The mesh that it shows itself.</summary>
    public Mesh? Shown { get; private set; }

    public void Show(Mesh mesh)
    {
        Shown = mesh;
        Need(typeof(MeshRenderer)).Set(nameof(MeshRenderer.Mesh), mesh);
    }

    public NodeComponent AddComponent(Type type)
    {
        var component = new NodeComponent(type);
        Components.Add(component);
        return component;
    }
}

/// <summary>A component with the values that its author gave it.</summary>
sealed class NodeComponent(Type type)
{
    public Type Type => type;

    /// <summary>The values as they stand in the files; later ones overrule earlier ones.</summary>
    public readonly List<(StoredMember Member, Written Value)> Written = [];

    /// <summary>The values of <see cref="Written"/>, understood and ready to be set.</summary>
    public readonly List<(StoredMember Member, Value Value)> Values = [];

    /// <summary>The number of this component in a build's list of components.</summary>
    public int Number;

    /// <summary>Gives a member a value that no file writes; what a file writes goes over it.</summary>
    public void Set(string member, object? value) => Values.Add((StoredMembers.Find(type, member)!, Value.Same(value)));

    /// <summary>Replaces what was written for the member before; of two records both hold, the later one's fields over the earlier one's.</summary>
    public void Set(StoredMember member, Written value)
    {
        if (value.Entry.Kind != EntryKind.Table)
            Written.RemoveAll(w => w.Member == member);
        Written.Add((member, value));
    }
}
