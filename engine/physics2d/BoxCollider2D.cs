using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;
using Tumble.Objects;

namespace Tumble.Physics2D;

public sealed class BoxCollider2D : Collider2D
{
    /// <summary>Metres along the object's axes, before its scale. Its depth counts only where the object is turned.</summary>
    [Stored] public Vector3 Size { get; set { field = value; Leave(); } } = Vector3.One;

    private protected override void AddShapes(List<Shape> to, Func<Vector3, Vector2> place)
    {
        var corners = new Vector2[8];
        for (int i = 0; i < corners.Length; i++)
            corners[i] = place(Size / 2 * new Vector3((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1));
        AddHull(to, corners);
    }
}
