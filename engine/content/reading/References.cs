using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Content.Reading;

/// <summary>A path into another open scene, and what must be there.</summary>
readonly record struct OutsidePath(Written Written, Target Target, Predicate<IReadOnlyList<Type>> Fits);

/// <summary>Turns paths into the objects and components that each build makes of the nodes.</summary>
sealed class References(Node top, Problems problems)
{
    /// <summary>Paths from the top of the scene that lead out of this tree, into another open scene.</summary>
    public List<OutsidePath> Outside { get; } = [];

    /// <summary>Whether members of the type point to something in a scene.</summary>
    public static bool Covers(Type type) => NeedsPath(type) || type.IsInterface && !type.IsGenericType;

    /// <summary>Whether only a path can say what is meant.</summary>
    public static bool NeedsPath(Type type) => IsPlace(type) || type.IsAssignableTo(typeof(Component));

    static bool IsPlace(Type type) => type == typeof(SceneObject) || type.IsAssignableTo(typeof(Transform));

    public Value? Read(Written written, Type type)
    {
        if (!Target.IsPath(written.Entry.Text))
            return OfTemplate(written, type);
        var target = Target.Parse(written.Entry.Text);
        if (Find(written, target.Path) is not { } node)
            return LeadsOut(written, target, types => IsPlace(type) || target.Choose(types, t => t.IsAssignableTo(type)) >= 0)
                ? Value.New(b => Pick(FindOutside(written, target, b), target, type, written)) : null;
        if (type == typeof(SceneObject))
            return Value.New(b => b.Objects[node.Number]);
        if (type.IsAssignableTo(typeof(Transform)))
            return Value.New(b => b.Objects[node.Number].Transform);
        var types = node.ComponentTypes;
        int chosen = target.Choose(types, t => t.IsAssignableTo(type));
        if (chosen >= 0)
            return Value.New(b => b.Components[node.Components[chosen].Number]);
        if (!node.IsIncomplete)
            problems.Add(written.Entry, written.Node, $"\"{target}\" has no {type.Name}; it has {string.Join(", ", types.Select(t => t.Name))}");
        return null;
    }

    /// <summary>The node at a path, if it is in this tree.</summary>
    public Node? Find(Written from, string path)
    {
        var found = path.Length == 0 ? from.Node
            : path[0] == '/' ? (top.IsScene ? top.Below(path) : null)
            : path[0] == '~' ? from.Scope.Top.Below(path[1..])
            : from.Node.Below(path);
        return found is { IsScene: true } ? null : found;   // the scene itself is no object
    }

    /// <summary>Whether a path that leads to no node here may lead into another scene; if not, that is reported.</summary>
    /// <param name="fits">Whether an object with these components is what is meant.</param>
    public bool LeadsOut(Written written, Target target, Predicate<IReadOnlyList<Type>> fits)
    {
        if (target.Path.StartsWith('/') && target.Path.Trim('/').Length > 0)
        {
            Outside.Add(new OutsidePath(written, target, fits));
            return true;
        }
        if (LeavesTemplate(written.Node, target.Path))
            return true;   // what it is made below decides
        string name = target.Path[(target.Path.LastIndexOf('/') + 1)..];
        problems.Add(written.Entry, written.Node, $"there is no node \"{target.Path}\"{Problems.Hint(name, top.All().Select(n => n.Name))}");
        return false;
    }

    /// <summary>Whether a path of a template goes up to where its instances hang.</summary>
    bool LeavesTemplate(Node from, string path)
    {
        int depth = 0;
        for (Node? at = from; at?.Parent is not null; at = at.Parent)
            depth++;
        return !top.IsScene && path.Split('/').TakeWhile(n => n == "..").Count() > depth;
    }

    /// <summary>The object at a path from the top of any open scene, or from a template's object to what that was made below.</summary>
    public static SceneObject? FindOutside(Written written, Target target, Building building)
    {
        if (building.IsAlone)
            return null;
        if (!target.Path.StartsWith('/'))
            return building.Objects[written.Node.Number].Below(target.Path);
        string[] names = target.Path.Split('/', 2, StringSplitOptions.RemoveEmptyEntries);
        foreach (var scene in Scenes.Open)
            foreach (var root in scene.Roots)
                if (root.Name == names[0] && (names.Length == 1 ? root : root.Below(names[1])) is { } found)
                    return found;
        EngineLog.Error($"{written.Entry.File}:{written.Entry.Line}: {written.Node.Path}: no open scene has \"{target.Path}\"");
        return null;
    }

    /// <summary>What isn't a path names a template: its lifeless original, to be cloned.</summary>
    Value? OfTemplate(Written written, Type type)
    {
        string path = written.Entry.Text;
        if (ContentFiles.Find($"templates/{path}.json") is not null)
            return Value.New(_ => Pick(Resources.Template(path), default, type, written));
        problems.Add(written.Entry, written.Node,
            $"expected the path of a node with {type.Name}, such as \"./Child\", or a template; there is no template \"{path}\"");
        return null;
    }

    static object? Pick(SceneObject? found, Target target, Type type, Written written)
    {
        if (found is null || type == typeof(SceneObject))
            return found;
        if (type.IsAssignableTo(typeof(Transform)))
            return found.Transform;
        int chosen = target.Choose([.. found.Components.Select(c => c.GetType())], t => t.IsAssignableTo(type));
        if (chosen >= 0)
            return found.Components[chosen];
        EngineLog.Error($"{written.Entry.File}:{written.Entry.Line}: {written.Node.Path}: {found} has no {type.Name}");
        return null;
    }
}
