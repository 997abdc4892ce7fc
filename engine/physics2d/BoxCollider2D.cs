using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;
using Tumble.Objects;

namespace Tumble.Physics2D;

public sealed class BoxCollider2D : Collider2D
{
    /// <summary>Metres along the object's axes, before its scale.</summary>
    [Stored] public Vector2 Size { get; set { field = value; Leave(); } } = Vector2.One;

    private protected override void AddShapes(List<Shape> to, Func<Vector3, Vector2> place)
    {
        var half = new Vector3(Vector2.Max(Vector2.Abs(Size), new Vector2(0.001f)) / 2, 0);
        var corner = half with { Y = -half.Y };
        to.Add(Polygon(place(-half), place(corner), place(half), place(-corner)));
    }
}
