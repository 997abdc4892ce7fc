using System.Numerics;
using Tumble.Objects;

namespace Tumble.Physics2D;

/// <summary>A touch of two colliders, as the one that hears of it sees it.</summary>
public readonly struct Contact2D
{
    readonly List<Vector2> points;

    internal Contact2D(Collider2D own, Collider2D other, Body2D? otherBody, Vector2 relativeVelocity, List<Vector2> points)
    {
        (OwnCollider, OtherCollider, OtherBody, RelativeVelocity) = (own, other, otherBody, relativeVelocity);
        this.points = points;
    }

    public Collider2D OwnCollider { get; }
    public Collider2D OtherCollider { get; }

    /// <summary>The other body; null for still ground.</summary>
    public Body2D? OtherBody { get; }

    /// <summary>The object of the other body, or of its collider if it has none.</summary>
    public SceneObject Other => OtherBody.OrNull()?.Object ?? OtherCollider.Object;

    /// <summary>How fast the other one came, seen from the own body, before the hit slowed either: metres a second.</summary>
    public Vector2 RelativeVelocity { get; }

    /// <summary>The places where the two touch; none when they part. Only good until the callback returns.</summary>
    public ReadOnlySpan<Vector2> Points => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(points);
}
