using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using Tumble.Objects;
using Vector2 = System.Numerics.Vector2;
using Vector3 = System.Numerics.Vector3;

namespace Tumble.Physics2D;

/// <summary>One line through many points, such as the ground: what rolls over it doesn't catch on the corners.</summary>
public sealed class EdgeCollider2D : Collider2D
{
    /// <summary>Metres in the object. Those that fall together in the plane of the world count once.</summary>
    [Stored] public Vector3[] Points { get; set { field = value; Leave(); } } = [new(-0.5f, 0, 0), new(0.5f, 0, 0)];

    private protected override void AddShapes(List<Shape> to, Func<Vector3, Vector2> place)
    {
        var line = new Vertices(Points.Length);
        foreach (var point in Points)
        {
            var at = place(point).ForSolver();
            if (line.Count == 0 || (at - line[^1]).LengthSquared() > 1e-4f)
                line.Add(at);
        }
        if (line.Count >= 2)
            to.Add(new ChainShape(line));
    }
}
