using System.Numerics;
using Tumble.Content.Shapes;
using Tumble.Drawing;
using Tumble.Physics;
using Tumble.Physics2D;

namespace Tumble.Content.Reading;

/// <summary>
/// Makes shapes once the whole tree is known: first their numbers, then what stands on them finds its place, then come the meshes with
/// their renderers and colliders.
/// </summary>
sealed class Modeller(Node top, Problems problems, ValueReader reader, References references)
{
    /// <summary>Things that look the same share their meshes, so that they can be drawn together.</summary>
    static readonly Dictionary<string, (Mesh[] Pieces, Mesh? Solid)> made = [];

    public void Work()
    {
        var nodes = top.All().ToList();
        foreach (var node in nodes)
            if (node.ShapeText is { } written)
                node.Shape = reader.Read(written, typeof(Shape))?.For(new Building([], [])) as Shape;
        new Placer(problems, references).Place(nodes);
        foreach (var node in nodes)
        {
            if (node.Shape is { } shape)
                Dress(node, shape);
            if (node.ModelParts.Length > 0)
                ShareLook(node);
            ColliderSizes.Fit(node);
        }
    }

    /// <summary>What is written for the renderer of a node with a model holds for all its parts, unless they have something of their own.</summary>
    static void ShareLook(Node node)
    {
        if (node.Components.Find(c => c.Type == typeof(MeshRenderer)) is not { } look)
            return;
        node.Components.Remove(look);
        foreach (var part in node.ModelParts)
            part.Components.Find(c => c.Type == typeof(MeshRenderer))?.Written.InsertRange(0, look.Written);
    }

    static void Dress(Node node, Shape shape)
    {
        bool standsStill = true;
        for (var holder = node; holder is not null && standsStill; holder = holder.Parent)
            standsStill = !holder.Components.Exists(c => c.Type == typeof(Body) || c.Type == typeof(Body2D));
        string key = node.ShapeText!.Value.Entry.Whole + standsStill;
        (Mesh[] Pieces, Mesh? Solid) meshes;
        lock (made)
            if (shape is Land || !made.TryGetValue(key, out meshes))
            {
                meshes = ([.. shape.Pieces(standsStill)], shape.solid ? shape.SolidMesh() : null);
                if (shape is not Land)
                    made[key] = meshes;
            }
        var first = node.Need(typeof(MeshRenderer));
        foreach (var piece in meshes.Pieces)
        {
            var renderer = piece == meshes.Pieces[0] ? first : node.AddComponent(typeof(MeshRenderer));
            if (renderer != first)
                renderer.Written.AddRange(first.Written);
            renderer.Set(nameof(MeshRenderer.Mesh), piece);
            if (shape is Land)
                renderer.Set(nameof(MeshRenderer.surface), Drawing.Surface.Ground);
        }
        if (shape.solid)
            shape.AddCollider(node, meshes.Solid);
    }
}
