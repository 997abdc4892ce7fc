/*
 * Makes a collider of one circle, built anew from the radius when the solver next looks after a
 * change.
 */
using System.Numerics;
using nkast.Aether.Physics2D.Collision.Shapes;
using Tumble.Objects;
using Tumble.Physics;

namespace Tumble.Physics2D;

public sealed class CircleCollider2D : Collider2D
{
    /// <summary>Metres, before the object's scale.</summary>
    [Stored] public float Radius { get; set { field = Finite.Or(value, field, this); Leave(); } } = 0.5f;

    /// <summary>
    /// Measured along the object's y axis once placed, so 0.5 under a y scale of 2 gives 1,
    /// whatever the x scale.
    /// </summary>
    private protected override void AddShapes(List<Shape> to, Func<Vector3, Vector2> place) =>
        to.Add(Circle(place(default), Vector2.Distance(place(default), place(new Vector3(0, Radius, 0)))));
}
