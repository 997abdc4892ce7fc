/*
 * Gives a node's colliders their place and size from the box round the meshes that the node and
 * its model parts show. ShownBy measures that box in the node's own space, and Fit hands its
 * numbers to each collider by type. Nothing is set where the node has a shape, has no collider or
 * shows nothing.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Physics;
using Tumble.Physics2D;

namespace Tumble.Content.Reading;

/// <summary>Colliders take their numbers from what their node shows, unless they have their own.</summary>
static class ColliderSizes
{
    public static void Fit(Node node)
    {
        if (node.Shape is not null || !node.Components.Exists(c => c.Type.IsAssignableTo(typeof(Collider)) || c.Type.IsAssignableTo(typeof(Collider2D))))
            return;
        var bounds = ShownBy(node);
        if (bounds.IsEmpty)
            return;
        // The first chain of tests places a collider and the second sizes it, so a box gets both.
        // A mesh collider takes the node's own mesh and no centre.
        foreach (var collider in node.Components)
        {
            if (collider.Type == typeof(MeshCollider))
                collider.Set(nameof(MeshCollider.Mesh), node.Shown);
            else if (collider.Type.IsAssignableTo(typeof(Collider)))
                collider.Set("Centre", bounds.Centre);
            else if (collider.Type.IsAssignableTo(typeof(Collider2D)))
                collider.Set(nameof(Collider2D.Offset), bounds.Centre);
            if (collider.Type == typeof(BoxCollider))
                collider.Set(nameof(BoxCollider.Size), bounds.Size);
            else if (collider.Type == typeof(BoxCollider2D))
                collider.Set(nameof(BoxCollider2D.Size), bounds.Size);
            else if (collider.Type == typeof(CircleCollider2D))
                collider.Set(nameof(CircleCollider2D.Radius), MathF.Max(bounds.Size.X, MathF.Max(bounds.Size.Y, bounds.Size.Z)) / 2);
            else if (collider.Type == typeof(SphereCollider))
                collider.Set(nameof(SphereCollider.Radius), MathF.Max(bounds.Size.X, MathF.Max(bounds.Size.Y, bounds.Size.Z)) / 2);
            else if (collider.Type == typeof(CapsuleCollider))
            {
                // A box of 1 by 2 by 0.6 gives a radius of 0.5, from the wider of X and Z, and a
                // height of 2.
                collider.Set(nameof(CapsuleCollider.Radius), MathF.Max(bounds.Size.X, bounds.Size.Z) / 2);
                collider.Set(nameof(CapsuleCollider.Height), bounds.Size.Y);
            }
        }
    }

    /// <summary>The box round the node's model, as the node sees it.</summary>
    public static Bounds ShownBy(Node node)
    {
        var bounds = Bounds.Empty;
        // Boxes go from part to world and then into the node: with the node at x = 10 and a part
        // at x = 12, neither turned nor scaled, the part's box is moved by 2.
        Matrix4x4.Invert(node.World, out var toNode);
        foreach (var part in node.ModelParts.Append(node))
            if (part.Shown is { } mesh)
                bounds = bounds.With(mesh.Bounds.Through(part.World * toNode));
        return bounds;
    }
}
