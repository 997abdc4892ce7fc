using System.Numerics;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>A place where two colliders touch.</summary>
/// <param name="Normal">Away from the other one, towards the own.</param>
public readonly record struct ContactPoint(Vector3 Point, Vector3 Normal, Collider Own, Collider Other);

/// <summary>A touch of two bodies, as the one that hears of it sees it.</summary>
public readonly struct Contact
{
    readonly ContactPoint[] points;
    readonly int count;

    internal Contact(Collider own, Collider other, Body? otherBody, Vector3 relativeVelocity, ContactPoint[] points, int count)
    {
        OwnCollider = own;
        OtherCollider = other;
        OtherBody = otherBody;
        RelativeVelocity = relativeVelocity;
        this.points = points;
        this.count = count;
    }

    /// <summary>The first of the own colliders that touched.</summary>
    public Collider OwnCollider { get; }
    public Collider OtherCollider { get; }

    /// <summary>The other body; null for still ground.</summary>
    public Body? OtherBody { get; }

    /// <summary>The object of the other body, or of its collider if it has none.</summary>
    public SceneObject Other => OtherBody.OrNull()?.Object ?? OtherCollider.Object;

    /// <summary>How fast the other one came, seen from the own body, before the hit slowed either: metres a second.</summary>
    public Vector3 RelativeVelocity { get; }

    /// <summary>All places where the two touch; none when they part. Only good until the callback returns.</summary>
    public ReadOnlySpan<ContactPoint> Points => points.AsSpan(0, count);
}
