using System.Numerics;
using Jitter2.Collision.Shapes;
using Tumble.Objects;

namespace Tumble.Physics;

public sealed class BoxCollider : Collider
{
    /// <summary>Metres along the object's axes, before its scale.</summary>
    [Stored] public Vector3 Size { get; set { field = Finite.Or(value, field, this); Placement?.Reshape(); } } = Vector3.One;

    [Stored] public Vector3 Centre { get; set { field = Finite.Or(value, field, this); Placement?.Reshape(); } }

    /// <summary>Joins still ground with its neighbours into one surface when the level comes, so that nothing that slides over it catches on the seams.</summary>
    [Stored] public bool IsWelded { get; set; }

    internal override bool Welds => IsWelded;

    public override Vector3 ClosestPoint(Vector3 point)
    {
        var (centre, turn, half) = Box();
        var local = Vector3.Transform(point - centre, Quaternion.Inverse(turn));
        return centre + Vector3.Transform(Vector3.Clamp(local, -half, half), turn);
    }

    internal override RigidBodyShape Shape(Vector3 scale, RigidBodyShape? earlier)
    {
        var size = Vector3.Max(Vector3.Abs(Size * scale), new Vector3(0.001f));
        if (earlier is not BoxShape box)
            return new BoxShape(size);
        box.Size = size;
        return box;
    }

    internal override (Vector3, Quaternion, Vector3) Frame(Vector3 scale) => (Centre * scale, Quaternion.Identity, Vector3.One);

    private protected override (Vector3, Quaternion, Vector3) Box() =>
        (Transform.ToWorld(Centre), Transform.Rotation, Vector3.Abs(Size * Transform.Scale) / 2);
}
