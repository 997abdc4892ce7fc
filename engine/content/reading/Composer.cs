using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Content.Reading;

/// <summary>
/// Puts the tree of a scene or template together from files: what a node uses comes first, then what is written on it. Values of
/// components are only collected here; they are read once the whole tree is known.
/// </summary>
sealed class Composer(Problems problems, PlainValues plain)
{
    /// <summary>The files that are being filled in, to notice one that uses itself.</summary>
    readonly List<string> open = [];

    /// <summary>The paths of all files that took part, as content names them.</summary>
    public HashSet<string> Files { get; } = [];

    /// <summary>Fills a node with what a file says: the top of a scene or template, or a node that uses another template.</summary>
    public void FillFrom(string file, Node node, Entry? askedBy = null, Written? with = null)
    {
        Files.Add(file);
        if (SourceFiles.Read(file, askedBy?.File, out string fault) is not { } root)
        {
            if (askedBy is null || fault.StartsWith("content/", StringComparison.Ordinal))
                problems.Add(fault);
            else
                problems.Add(askedBy, node, fault);
            return;
        }
        if (root.Kind != EntryKind.Table)
        {
            problems.Add(root, null, $"a file holds one object in braces, not {root}");
            return;
        }
        if (open.Contains(root.File))
        {
            problems.Add(askedBy ?? root, node, $"{file} uses itself");
            return;
        }
        open.Add(root.File);
        var scope = new Scope(node);
        DefineParameters(new Written(root, node, scope), with);
        Fill(node, new Written(root, node, scope));
        open.RemoveAt(open.Count - 1);
        if (node.Name.Length == 0 && !node.IsScene)
            node.Name = Path.GetFileNameWithoutExtension(file);
    }

    void DefineParameters(Written file, Written? with)
    {
        if (file.Entry["params"] is { } declared)
            foreach (var (name, value) in declared.Fields)
                file.Scope.Define(name, Parameters.Fill(file.With(value), problems));
        if (with is not { } given)
            return;
        foreach (var (name, value) in given.Entry.Fields)
        {
            if (file.Scope.Find(name) is null)
                problems.Add(value, given.Node, $"{file.Entry.File} has no parameter \"{name}\"{Problems.Hint(name, file.Scope.Names)}");
            file.Scope.Define(name, Parameters.Fill(given.With(value), problems));
        }
    }

    void Fill(Node node, Written written)
    {
        var entry = written.Entry;
        if (entry["name"] is { } name)
            node.Name = Read(written.With(name), node.Name);   // first, so that messages can tell it
        if (entry["use"] is { } use && Read(written.With(use), "") is { Length: > 0 } file)
            FillFrom($"{(node.IsScene ? "scenes" : "templates")}/{file}.json", node, use, entry["with"] is { } with ? written.With(with) : null);
        if (entry["model"] is { } model)
            AddModel(node, written.With(model));
        foreach (var (key, value) in entry.Fields)
            if (node.IsScene && !SceneKeys.Contains(key))
                problems.Add(value, node, $"a scene has no \"{key}\"{Problems.Hint(key, SceneKeys)}");
            else
                Set(node, key, written.With(value));
    }

    void Set(Node node, string key, Written value)
    {
        switch (key)
        {
            case "use" or "with" or "params" or "repeat" or "model":
                break;   // these have had their turn
            case "name":
                node.Name = Read(value, node.Name);
                break;
            case "active":
                node.IsActive = Read(value, node.IsActive);
                break;
            case "tag":
                node.Tag = Read(value, node.Tag);
                break;
            case "layer":
                SetLayer(node, value);
                break;
            case "at":
                node.At = Read(value, node.At);
                break;
            case "on":
                node.On = Parameters.Fill(value, problems);
                break;
            case "turn":
                node.Turn = NumberOr(value, degrees => new Vector3(0, degrees, 0));
                break;
            case "scale":
                node.Scale = NumberOr(value, size => new Vector3(size));
                break;
            case "shape":
                SetShape(node, value);
                break;
            case "box" or "size" or "fill" or "anchors" or "pivot" or "mirrors":
                SetRect(node.Rect ??= new RectPlace(), key, value);
                break;
            case "children":
                AddChildren(node, value);
                break;
            case "change":
                Change(node, value);
                break;
            default:
                if (char.IsUpper(key[0]) || key.Contains('.'))
                    SetComponents(node, key, value);
                else
                    problems.Add(value.Entry, node, $"there is no \"{key}\" for a node{Problems.Hint(key, NodeKeys)}");
                break;
        }
    }

    static readonly string[] NodeKeys =
    [
        "name", "active", "tag", "layer", "at", "on", "turn", "scale", "use", "with", "params", "model", "shape", "repeat", "children", "change",
        "box", "size", "fill", "anchors", "pivot", "mirrors",
    ];

    static readonly string[] SceneKeys = ["use", "with", "params", "children", "change"];

    void SetRect(RectPlace rect, string key, Written value)
    {
        switch (key)
        {
            case "box":
                (rect.Box, rect.Size, rect.Fill) = (Read(value, Vector4.Zero), null, null);
                break;
            case "size":
                (rect.Box, rect.Size, rect.Fill) = (null, Read(value, Vector2.Zero), null);
                break;
            case "fill":
                (rect.Box, rect.Size, rect.Fill) = (null, null, Read(value, Vector4.Zero));
                break;
            case "anchors":
                rect.Anchors = Read(value, Vector4.Zero);
                break;
            case "pivot":
                rect.Pivot = Read(value, Vector2.Zero);
                break;
            case "mirrors":
                rect.Mirrors = Read(value, false);
                break;
        }
    }

    /// <summary>A shape that a template brought keeps the numbers that aren't written anew.</summary>
    void SetShape(Node node, Written value)
    {
        if (!IsKind(value, EntryKind.Table, "a shape such as {\"type\": \"Box\", \"size\": [1, 1, 1]}"))
            return;
        var shape = Parameters.FillAll(value, problems);
        if (node.ShapeText is { } before && (shape["type"] is null || shape["type"]!.Text == before.Entry["type"]?.Text))
            shape = before.Entry.With(shape);
        node.ShapeText = value.With(shape);
    }

    /// <summary>A node for each part of the model. A model of a single part needs none: the node itself shows it.</summary>
    void AddModel(Node node, Written value)
    {
        string name = Read(value, "");
        if (ContentFiles.Find($"models/{name}.glb") is null || Models.Load(name) is not { } model)
        {
            problems.Add(value.Entry, node, $"there is no model \"{name}\"{Problems.Hint(name, Models.Names)}");
            return;
        }
        if (node.Name.Length == 0)
            node.Name = name;
        if (model.Parts is [{ Mesh: { } only } part] && part.Position == Vector3.Zero && part.Turn.IsIdentity)
        {
            node.Show(only);
            return;
        }
        var nodes = new Node[model.Parts.Count];
        for (int i = 0; i < nodes.Length; i++)
        {
            var from = model.Parts[i];
            var parent = from.Parent < 0 ? node : nodes[from.Parent];
            nodes[i] = new Node(parent) { Name = from.Name, At = from.Position, Turn = Angles.FromTurn(from.Turn), Scale = from.Scale };
            parent.Children.Add(nodes[i]);
            if (from.Mesh is { } mesh)
                nodes[i].Show(mesh);
        }
        node.ModelParts = nodes;
    }

    void SetLayer(Node node, Written value)
    {
        string name = Read(value, "Default");
        int layer = Layers.Named(name);
        if (layer < 0)
            problems.Add(value.Entry, node, $"there is no layer \"{name}\"{Problems.Hint(name, Layers.Names)}");
        else
            node.OwnLayer = layer;
    }

    void AddChildren(Node node, Written list)
    {
        if (!IsKind(list, EntryKind.List, "a list of nodes"))
            return;
        foreach (var item in list.Entry.Items)
        {
            var written = list.With(item);
            if (!IsKind(written, EntryKind.Table, "a node in braces"))
                continue;
            if (item["repeat"] is { } repeat)
                Repeat(node, written, written.With(repeat));
            else
                AddChild(node, written);
        }
    }

    void Repeat(Node parent, Written written, Written repeat)
    {
        bool isNumbered = written.Entry["name"]?.Text.Contains("$i") == true;
        foreach (var copy in Repetition.Read(repeat, plain, problems))
        {
            var child = AddChild(parent, written with { Scope = copy.Scope });
            child.At += copy.Offset;
            child.Turn += copy.Turn;
            child.Scale *= copy.Scale;
            child.IsStrewn = copy.IsStrewn;
            if (!isNumbered)
                child.Name += copy.Index;
        }
    }

    Node AddChild(Node parent, Written written)
    {
        var child = new Node(parent);
        parent.Children.Add(child);
        Fill(child, written with { Node = child });
        if (child.Name.Length == 0)
            problems.Add(written.Entry, parent, "a node here has no name");
        return child;
    }

    /// <summary>Alters nodes that came with a template; null takes one out.</summary>
    void Change(Node node, Written changes)
    {
        if (!IsKind(changes, EntryKind.Table, "nodes by their path"))
            return;
        foreach (var (path, value) in changes.Entry.Fields)
        {
            var changed = node.Below(path) ?? OnlyOne(node, path);
            if (changed is null || changed == node)
                problems.Add(value, node, $"there is no node \"{path}\" to change{Problems.Hint(path, node.All().Select(n => n.Name))}");
            else if (value.Kind == EntryKind.Null)
                changed.Parent!.Children.Remove(changed);
            else if (IsKind(changes.With(value), EntryKind.Table, "a node in braces"))
                Fill(changed, changes.With(value) with { Node = changed });
        }
    }

    /// <summary>A single name will do where only one node below has it.</summary>
    static Node? OnlyOne(Node node, string name)
    {
        var found = node.All().Where(n => n.Name == name).Take(2).ToList();
        return found.Count == 1 ? found[0] : null;
    }

    void SetComponents(Node node, string typeName, Written value)
    {
        if (TypeRegistry.FindComponent(typeName) is not { } type)
        {
            var known = TypeRegistry.All.Where(t => t.IsAssignableTo(typeof(Component)) && !t.IsAbstract).Select(t => t.Name);
            problems.Add(value.Entry, node, $"there is no component \"{typeName}\"{Problems.Hint(typeName, known)}");
            return;
        }
        var present = node.Components.FindAll(c => c.Type == type);
        switch (value.Entry.Kind)
        {
            case EntryKind.Null:
                node.Components.RemoveAll(c => c.Type == type);
                break;
            case EntryKind.Table:
                SetFields(node, present.FirstOrDefault() ?? node.AddComponent(type), value);
                break;
            case EntryKind.List:
                for (int i = 0; i < value.Entry.Items.Count; i++)
                    if (IsKind(value.With(value.Entry.Items[i]), EntryKind.Table, "a component's fields in braces"))
                        SetFields(node, i < present.Count ? present[i] : node.AddComponent(type), value.With(value.Entry.Items[i]));
                break;
            default:
                problems.Add(value.Entry, node, $"{typeName} takes its fields in braces, or a list of them for several, not {value.Entry}");
                break;
        }
    }

    void SetFields(Node node, NodeComponent component, Written fields)
    {
        foreach (var (key, value) in fields.Entry.Fields)
        {
            if (StoredMembers.Find(component.Type, key) is { } member)
                component.Set(member, fields.With(value));
            else
                problems.Add(value, node, $"{component.Type.Name} has no field \"{key}\"{Problems.Hint(key, StoredMembers.Of(component.Type).Select(m => m.Name))}");
        }
    }

    bool IsKind(Written written, EntryKind kind, string expected)
    {
        if (written.Entry.Kind == kind)
            return true;
        problems.Add(written.Entry, written.Node, $"expected {expected}, not {written.Entry}");
        return false;
    }

    T Read<T>(Written written, T fallback) => plain.Read(written, typeof(T)) is T read ? read : fallback;

    Vector3 NumberOr(Written written, Func<float, Vector3> ofNumber)
    {
        var entry = Parameters.Fill(written, problems).Entry;
        return entry.Kind == EntryKind.Number ? ofNumber((float)entry.Number) : Read(written, Vector3.Zero);
    }
}
