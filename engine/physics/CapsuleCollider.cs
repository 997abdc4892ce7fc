using System.Numerics;
using Jitter2.Collision.Shapes;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>An axis of an object.</summary>
public enum Axis { X, Y, Z }

public sealed class CapsuleCollider : Collider
{
    /// <summary>Metres, before the object's scale.</summary>
    [Stored] public float Radius { get; set { field = Finite.Or(value, field, this); Placement?.Reshape(); } } = 0.5f;

    /// <summary>Metres from end to end, both round caps included.</summary>
    [Stored] public float Height { get; set { field = Finite.Or(value, field, this); Placement?.Reshape(); } } = 2;

    /// <summary>Along which axis of the object it stands.</summary>
    [Stored] public Axis Axis { get; set { field = value; Placement?.Reshape(); } } = Axis.Y;

    [Stored] public Vector3 Centre { get; set { field = Finite.Or(value, field, this); Placement?.Reshape(); } }

    static readonly Quaternion AlongX = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.PI / 2);
    static readonly Quaternion AlongZ = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2);

    Quaternion Turn => Axis switch { Axis.X => AlongX, Axis.Z => AlongZ, _ => Quaternion.Identity };

    public override Vector3 ClosestPoint(Vector3 point)
    {
        var (radius, length) = Measure(Transform.Scale);
        var centre = Transform.ToWorld(Centre);
        var along = Vector3.Transform(Vector3.UnitY, Transform.Rotation * Turn);
        var onAxis = centre + along * Math.Clamp(Vector3.Dot(point - centre, along), -length / 2, length / 2);
        float distance = Vector3.Distance(point, onAxis);
        return distance <= radius ? point : onAxis + (point - onAxis) * (radius / distance);
    }

    internal override RigidBodyShape Shape(Vector3 scale, RigidBodyShape? earlier)
    {
        var (radius, length) = Measure(scale);
        if (earlier is not CapsuleShape capsule)
            return new CapsuleShape(radius, length);
        capsule.Radius = radius;
        capsule.Length = length;
        return capsule;
    }

    internal override (Vector3, Quaternion, Vector3) Frame(Vector3 scale) => (Centre * scale, Turn, Vector3.One);

    private protected override (Vector3, Quaternion, Vector3) Box()
    {
        var (radius, length) = Measure(Transform.Scale);
        return (Transform.ToWorld(Centre), Transform.Rotation * Turn, new Vector3(radius, radius + length / 2, radius));
    }

    /// <summary>Radius and length between the caps in the world.</summary>
    (float Radius, float Length) Measure(Vector3 scale)
    {
        scale = Vector3.Abs(scale);
        var (along, across) = Axis switch
        {
            Axis.X => (scale.X, MathF.Max(scale.Y, scale.Z)),
            Axis.Y => (scale.Y, MathF.Max(scale.X, scale.Z)),
            _ => (scale.Z, MathF.Max(scale.X, scale.Y)),
        };
        float radius = MathF.Max(0.001f, Radius * across);
        return (radius, MathF.Max(0, Height * along - 2 * radius));
    }
}
