using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;
using Tumble.Objects;

namespace Tumble.Physics2D;

/// <summary>A box whose two shorter sides are round. Turned about its long axis it stays as wide.</summary>
public sealed class CapsuleCollider2D : Collider2D
{
    /// <summary>Metres along the object's axes, round ends included, before its scale.</summary>
    [Stored] public Vector2 Size { get; set { field = value; Leave(); } } = new(2, 1);

    private protected override void AddShapes(List<Shape> to, Func<Vector3, Vector2> place)
    {
        var half = Vector2.Max(Vector2.Abs(Size), new Vector2(0.001f)) / 2;
        float radius = MathF.Min(half.X, half.Y);
        var end = new Vector3(half - new Vector2(radius), 0);
        Vector2 middle = place(default), first = place(-end), last = place(end);
        var across = place(half.X > half.Y ? new Vector3(0, radius, 0) : new Vector3(radius, 0, 0)) - middle;
        float placedRadius = MathF.Sqrt(across.LengthSquared() + Vector2.DistanceSquared(middle, place(new Vector3(0, 0, radius))));
        if (Vector2.Distance(first, last) is > 1e-3f and var length)
        {
            var side = new Vector2(first.Y - last.Y, last.X - first.X) * (placedRadius / length);
            AddHull(to, first - side, last - side, last + side, first + side);
        }
        to.Add(Circle(last, placedRadius));
        to.Add(Circle(first, placedRadius));
    }
}
