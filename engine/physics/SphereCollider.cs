/*
 * Gives the solver a ball and answers nearest-point and box queries about it, all sized by
 * WorldRadius so that they agree; a new radius or centre reshapes the placement, if there is one.
 */
using System.Numerics;
using Jitter2.Collision.Shapes;
using Tumble.Objects;

namespace Tumble.Physics;

public sealed class SphereCollider : Collider
{
    /// <summary>Metres, before the object's scale. It stays round: the greatest scale counts.</summary>
    [Stored] public float Radius { get; set { field = Finite.Or(value, field, this); Placement?.Reshape(); } } = 0.5f;

    [Stored] public Vector3 Centre { get; set { field = Finite.Or(value, field, this); Placement?.Reshape(); } }

    /// <summary>
    /// A point within the radius comes back unchanged, so a distance of 0 never reaches the
    /// division; with radius 1 and distance 4 the way shrinks to a quarter.
    /// </summary>
    public override Vector3 ClosestPoint(Vector3 point)
    {
        var centre = Transform.ToWorld(Centre);
        var way = point - centre;
        float radius = WorldRadius(Transform.Scale), distance = way.Length();
        return distance <= radius ? point : centre + way * (radius / distance);
    }

    internal override RigidBodyShape Shape(Vector3 scale, RigidBodyShape? earlier)
    {
        // An earlier sphere is resized and handed back as the same object; null or another shape
        // gives a new one.
        if (earlier is not SphereShape sphere)
            return new SphereShape(WorldRadius(scale));
        sphere.Radius = WorldRadius(scale);
        return sphere;
    }

    internal override (Vector3, Quaternion, Vector3) Frame(Vector3 scale) => (Centre * scale, Quaternion.Identity, Vector3.One);

    private protected override (Vector3, Quaternion, Vector3) Box() =>
        (Transform.ToWorld(Centre), Quaternion.Identity, new Vector3(WorldRadius(Transform.Scale)));

    float WorldRadius(Vector3 scale)
    {
        // Mirroring doesn't shrink it: radius 0.5 at scale (-2, 1, 1) gives 1. The floor below
        // keeps a flattened ball above zero.
        scale = Vector3.Abs(scale);
        return MathF.Max(0.001f, Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
    }
}
