/*
 * Builds a node tree by filling nodes from files, key by key, with what is written later laid over
 * what came before. FillFrom reads a file, defines its parameters and calls Fill; Fill goes back
 * to FillFrom for "use" before it applies its own keys through Set, which fills children, model
 * parts and changed nodes with Fill again. The calls share the list of open files, the set of
 * files that took part and the problems found. Faults are reported and the rest goes on, so a
 * finished tree doesn't mean that the files were right.
 */
using System.Numerics;
using Tumble.Objects;

namespace Tumble.Content.Reading;

/// <summary>
/// Puts the tree of a scene or template together from files: what a node uses comes first, then what is written on it. Values of
/// components are only collected here; they are read once the whole tree is known.
/// </summary>
sealed class Composer(Problems problems, PlainValues plain)
{
    readonly ComponentText components = new(problems, plain);
    readonly LookText looks = new(problems, plain);

    /// <summary>The files that are being filled in, to notice one that uses itself.</summary>
    readonly List<string> open = [];

    /// <summary>The paths of all files that took part, as content names them.</summary>
    public HashSet<string> Files { get; } = [];

    /// <summary>Fills a node with what a file says: the top of a scene or template, or a node that uses another template.</summary>
    public void FillFrom(string file, Node node, Entry? askedBy = null, Written? with = null)
    {
        // Added before it is read, so that a missing or faulty file is among them too.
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
        // Without this, a template with a child that uses the same template would go round for
        // ever. Files are taken off once they are filled, so two children side by side may use the
        // same one.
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

    /// <summary>
    /// Defaults come first, and the caller's values are defined after them. Defaults are filled in
    /// the file's scope, given values in that of the node which uses the file. An undeclared name
    /// is reported but defined all the same.
    /// </summary>
    void DefineParameters(Written file, Written? with)
    {
        if (file.Entry["params"] is { } declared)
            foreach (var (name, value) in declared.Fields)
                file.Scope.Define(name, Parameters.Fill(file.With(value), problems));
        if (with is not { } given || !plain.IsKind(given, EntryKind.Table, "parameters in braces"))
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
            node.Name = plain.Read(written.With(name), node.Name);   // first, so that messages can tell it
        if (entry["use"] is { } use && plain.Read(written.With(use), "") is { Length: > 0 } file)
            FillFrom($"{(node.IsScene ? "scenes" : "templates")}/{file}.json", node, use, entry["with"] is { } with ? written.With(with) : null);
        // Comes after "use", so a node made from a template keeps its place in the innermost file,
        // not the line that uses it.
        node.Origin ??= $"{entry.File}:{entry.Line}";
        // Before the other keys, because "parts" needs the model's parts wherever it is written.
        if (entry["model"] is { } model)
            looks.AddModel(node, written.With(model));
        // Keys take effect in the order in which they are written: a "change" finds only children
        // that are there by then.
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
            // Set again although Fill began with it, because a used template may have put its own
            // name there in between.
            case "name":
                node.Name = plain.Read(value, node.Name);
                break;
            case "active":
                node.IsActive = plain.Read(value, node.IsActive);
                break;
            case "tag":
                node.Tag = plain.Read(value, node.Tag);
                break;
            case "layer":
                SetLayer(node, value);
                break;
            case "at":
                node.At = plain.Read(value, node.At);
                break;
            case "on":
                node.On = Parameters.Fill(value, problems);
                break;
            // A single number turns about Y: 90 becomes (0, 90, 0).
            case "turn":
                node.Turn = plain.NumberOr(value, degrees => new Vector3(0, degrees, 0), node.Turn);
                break;
            case "scale":
                node.Scale = plain.NumberOr(value, size => new Vector3(size), node.Scale);
                break;
            case "shape":
                looks.SetShape(node, value);
                break;
            // The first of these keys makes the place and later ones go into the same one, also
            // over a template's.
            case "box" or "size" or "fill" or "anchors" or "pivot" or "mirrors" or "aside":
                (node.Rect ??= new RectPlace()).Set(key, value, plain);
                break;
            case "children":
                AddChildren(node, value);
                break;
            case "parts":
                FillParts(node, value);
                break;
            case "change":
                Change(node, value);
                break;
            case "components":
                problems.Add(value.Entry, node, "each component is a key of its own, such as \"Spinner\": { \"speed\": [0, 90, 0] }");
                break;
            default:
                // A capital first letter or a dot, as in a full type name, tells a component from
                // a node's own keys.
                if (key.Length > 0 && char.IsUpper(key[0]) || key.Contains('.'))
                    components.Set(node, key, value);
                else
                    problems.Add(value.Entry, node, $"there is no \"{key}\" for a node{Problems.Hint(key, NodeKeys)}");
                break;
        }
    }

    /// <summary>
    /// Serves only for hints: a key works through its case in Set, so a new one needs both.
    /// </summary>
    static readonly string[] NodeKeys =
    [
        "name", "active", "tag", "layer", "at", "on", "turn", "scale", "use", "with", "params", "model", "parts", "shape", "repeat", "children", "change",
        "box", "size", "fill", "anchors", "pivot", "mirrors", "aside",
    ];

    /// <summary>
    /// The test itself as well as the hint: a scene's key that isn't here never reaches Set.
    /// </summary>
    static readonly string[] SceneKeys = ["use", "with", "params", "children", "change"];

    void SetLayer(Node node, Written value)
    {
        string name = plain.Read(value, "Default");
        int layer = Layers.Named(name);
        if (layer < 0)
            problems.Add(value.Entry, node, $"there is no layer \"{name}\"{Problems.Hint(name, Layers.Names)}");
        else
            node.OwnLayer = layer;
    }

    void AddChildren(Node node, Written list)
    {
        if (!plain.IsKind(list, EntryKind.List, "a list of nodes"))
            return;
        foreach (var item in list.Entry.Items)
        {
            var written = list.With(item);
            if (!plain.IsKind(written, EntryKind.Table, "a node in braces"))
                continue;
            if (item["repeat"] is { } repeat)
                Repeat(node, written, written.With(repeat));
            else
                AddChild(node, written);
        }
    }

    void Repeat(Node parent, Written written, Written repeat)
    {
        // A name with "$" is left as the copy's scope fills it; any other gets the copy's index,
        // so "Post" with index 2 becomes "Post2".
        bool isNumbered = written.Entry["name"]?.Text.Contains('$') == true;
        foreach (var copy in Repetition.Read(repeat, plain, problems))
        {
            var child = AddChild(parent, written with { Scope = copy.Scope });
            // Laid over the child's own values, so it must follow AddChild: at x = 1 with an
            // offset of 2, the copy stands at 3.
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
        // The last resort for a name, after the node's own and its template's, is the type of its
        // shape.
        if (child.Name.Length == 0)
            child.Name = child.ShapeText?.Entry["type"]?.Text ?? "";
        if (child.Name.Length == 0 && written.Entry["name"] is null)
            problems.Add(written.Entry, parent, "a node here has no name");
        return child;
    }

    /// <summary>Lays the same over each part that a model brought.</summary>
    void FillParts(Node node, Written written)
    {
        if (!plain.IsKind(written, EntryKind.Table, "a node in braces"))
            return;
        if (node.ModelParts.Length == 0)
            problems.Add(written.Entry, node, "\"parts\" needs a model of several parts");
        foreach (var part in node.ModelParts)
            Fill(part, written with { Node = part });
    }

    /// <summary>Alters nodes that came with a template; null takes one out.</summary>
    void Change(Node node, Written changes)
    {
        if (!plain.IsKind(changes, EntryKind.Table, "nodes by their path"))
            return;
        foreach (var (path, value) in changes.Entry.Fields)
        {
            var changed = node.Below(path) ?? OnlyOne(node, path);
            // Refuses the node itself and what lies outside its tree, so that what is taken out
            // below has a parent here.
            if (changed is null || changed == node || !node.All().Contains(changed))
                problems.Add(value, node, node.All().Any(n => n != node && n.Name == path)
                    ? $"several nodes are called \"{path}\": write the path of the one to change"
                    : $"there is no node \"{path}\" to change{Problems.Hint(path, node.All().Select(n => n.Name))}");
            else if (value.Kind == EntryKind.Null)
                changed.Parent!.Children.Remove(changed);
            else if (plain.IsKind(changes.With(value), EntryKind.Table, "a node in braces"))
                Fill(changed, changes.With(value) with { Node = changed });
        }
    }

    /// <summary>A single name will do where only one node below has it.</summary>
    static Node? OnlyOne(Node node, string name)
    {
        // Two are enough to know that a name isn't unique.
        var found = node.All().Where(n => n.Name == name).Take(2).ToList();
        return found.Count == 1 ? found[0] : null;
    }
}
