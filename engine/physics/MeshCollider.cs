/*
 * Gives a mesh to the solver in one of two forms, which IsSurface chooses: single triangles for
 * still ground, else a convex hull. Shape and Frame supply the hull and its scale, while a surface
 * gets null from Shape. ClosestPoint makes the same choice, so its answers fit the form that is in
 * use.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;
using Tumble.Drawing;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>The form of a mesh: its very surface as still ground, solid from outside; its hull on a body, as a trigger, or where asked for.</summary>
public sealed class MeshCollider : Collider
{
    /// <summary>
    /// Without a placement the collider is off, and there is nothing to renew.
    /// </summary>
    [Stored] public Mesh? Mesh { get; set { field = value; Placement?.Renew(); } }

    /// <summary>Wraps the mesh tightly, without hollows.</summary>
    [Stored] public bool IsConvex { get; set { field = value; Placement?.Renew(); } }

    /// <inheritdoc cref="BoxCollider.IsWelded"/>
    [Stored] public bool IsWelded { get; set; }

    /// <summary>
    /// A hull never welds; Members.Settle also leaves out triggers and colliders with a body.
    /// </summary>
    internal override bool Welds => IsWelded && !IsConvex;

    /// <summary>Whether it is in the solver triangle by triangle.</summary>
    internal bool IsSurface => !IsConvex && !IsTrigger && Body is null;

    public override Vector3 ClosestPoint(Vector3 point)
    {
        if (Mesh is null)
            return Transform.Position;
        var scale = Transform.Scale;
        if (!IsSurface)
        {
            var shape = new TransformedShape(MeshShapes.Hull(Mesh), Transform.Position,
                JMatrix.CreateFromQuaternion(Transform.Rotation) * JMatrix.CreateScale(scale));
            // False means that the point touches or lies in the hull, so it is its own closest
            // point.
            return shape.Distance(SupportPrimitives.CreatePoint(), JQuaternion.Identity, point, out _, out var nearest, out _, out _) ? nearest : point;
        }
        // Turn and position are undone but not scale, which the surface already contains. At scale
        // 2, a point 3 metres away stays at 3, and distances remain true.
        var local = Vector3.Transform(point - Transform.Position, Quaternion.Inverse(Transform.Rotation));
        var surface = MeshShapes.Surface(Mesh, scale);
        Vector3 best = default;
        float least = float.PositiveInfinity;
        foreach (ref readonly var corners in surface.Indices)
        {
            var triangle = new JTriangle(surface.Vertices[corners.IndexA], surface.Vertices[corners.IndexB], surface.Vertices[corners.IndexC]);
            Vector3 candidate = triangle.ClosestPoint(local);
            float distance = Vector3.DistanceSquared(candidate, local);
            if (distance < least)
                (least, best) = (distance, candidate);
        }
        return Transform.Position + Transform.ToWorldDirection(best);
    }

    /// <summary>
    /// The earlier hull serves at any scale, as it is made without one and Frame passes the scale
    /// on.
    /// </summary>
    internal override RigidBodyShape? Shape(Vector3 scale, RigidBodyShape? earlier) =>
        Mesh is null || IsSurface ? null : earlier ?? MeshShapes.Hull(Mesh);

    internal override (Vector3, Quaternion, Vector3) Frame(Vector3 scale) => (default, Quaternion.Identity, scale);

    private protected override (Vector3, Quaternion, Vector3) Box()
    {
        var bounds = Mesh?.Bounds ?? default;
        // Abs keeps mirrored objects positive: size (2, 4, 2) at scale (-1, 1, 3) gives half sizes
        // (1, 2, 3).
        return (Transform.ToWorld(bounds.Centre), Transform.Rotation, Vector3.Abs(bounds.Size * Transform.Scale) / 2);
    }
}
