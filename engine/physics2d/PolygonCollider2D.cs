using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;
using Tumble.Objects;

namespace Tumble.Physics2D;

/// <summary>A body with straight sides and no dents.</summary>
public sealed class PolygonCollider2D : Collider2D
{
    /// <summary>Three to eight, in metres in the object. Those inside the outline don't count.</summary>
    [Stored] public Vector2[] Corners { get; set { field = value; Leave(); } } = [new(-0.5f, -0.5f), new(0.5f, -0.5f), new(0, 0.5f)];

    private protected override void AddShapes(List<Shape> to, Func<Vector3, Vector2> place)
    {
        if (Corners.Length is >= 3 and <= 8)
            AddHull(to, Array.ConvertAll(Corners, corner => place(new Vector3(corner, 0))));
    }
}
