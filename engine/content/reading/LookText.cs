using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Storage;

namespace Tumble.Content.Reading;

/// <summary>What a node looks like: the parts of a model, or a shape that is made later.</summary>
sealed class LookText(Problems problems, PlainValues plain)
{
    /// <summary>A shape that a template brought keeps the numbers that aren't written anew.</summary>
    public void SetShape(Node node, Written value)
    {
        if (!plain.IsKind(value, EntryKind.Table, "a shape such as {\"type\": \"Box\", \"size\": [1, 1, 1]}"))
            return;
        var shape = Parameters.FillAll(value, problems);
        if (node.ShapeText is { } before && (shape["type"] is null || shape["type"]!.Text == before.Entry["type"]?.Text))
            shape = before.Entry.With(shape);
        node.ShapeText = value.With(shape);
    }

    /// <summary>
    /// A node for each part of the model. A model of a single part needs none: the node itself shows it. "small_car:WheelFL" is one part alone.
    /// </summary>
    public void AddModel(Node node, Written value)
    {
        string[] words = plain.Read(value, "").Split(':', 2);
        string name = words[0];
        if (ContentFiles.Find($"models/{name}.glb") is null)
        {
            problems.Add(value.Entry, node, $"there is no model \"{name}\"{Problems.Hint(name, Models.Names)}");
            return;
        }
        if (Models.Load(name) is not { } model)
        {
            problems.Add(value.Entry, node, $"the model \"{name}\" can't be read");
            return;
        }
        if (node.Name.Length == 0)
            node.Name = words[^1];
        if (words is [_, var wanted])
        {
            if (model.Parts.FirstOrDefault(p => p.Name == wanted)?.Mesh is { } alone)
                node.Show(alone);
            else
                problems.Add(value.Entry, node, $"the model \"{name}\" has no part \"{wanted}\"{Problems.Hint(wanted, model.Parts.Select(p => p.Name))}");
            return;
        }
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
}
