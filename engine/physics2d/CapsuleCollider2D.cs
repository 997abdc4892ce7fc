using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;
using Tumble.Objects;

namespace Tumble.Physics2D;

/// <summary>A box whose two shorter sides are round.</summary>
public sealed class CapsuleCollider2D : Collider2D
{
    /// <summary>Metres along the object's axes, round ends included, before its scale.</summary>
    [Stored] public Vector2 Size { get; set { field = value; Leave(); } } = new(2, 1);

    private protected override void AddShapes(List<Shape> to, Func<Vector3, Vector2> place)
    {
        var half = Vector2.Max(Vector2.Abs(Size), new Vector2(0.001f)) / 2;
        float radius = MathF.Min(half.X, half.Y);
        var end = new Vector3(half - new Vector2(radius), 0);
        var side = half.X > half.Y ? new Vector3(0, radius, 0) : new Vector3(radius, 0, 0);
        float placedRadius = Vector2.Distance(place(default), place(side));
        if (end.LengthSquared() > 1e-6f)
            AddHull(to, place(-end - side), place(end - side), place(end + side), place(side - end));
        to.Add(Circle(place(end), placedRadius));
        to.Add(Circle(place(-end), placedRadius));
    }
}
