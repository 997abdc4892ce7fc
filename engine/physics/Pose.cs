using System.Numerics;
using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>Where an object is and how it is turned in the world.</summary>
readonly record struct Pose(Vector3 Position, Quaternion Turn)
{
    public static readonly Pose Origin = new(default, Quaternion.Identity);

    public static Pose Of(Transform transform) => new(transform.Position, transform.Rotation);

    public Vector3 ToWorld(Vector3 local) => Position + Vector3.Transform(local, Turn);

    /// <summary>The world's pose of what is placed so in this one, and the other way round.</summary>
    public Pose ToWorld(in Pose local) => new(ToWorld(local.Position), Quaternion.Normalize(Turn * local.Turn));
    public Pose ToLocal(in Pose world) =>
        new(Vector3.Transform(world.Position - Position, Quaternion.Inverse(Turn)), Quaternion.Normalize(Quaternion.Inverse(Turn) * world.Turn));

    public static Pose Between(in Pose a, in Pose b, float share) =>
        new(Vector3.Lerp(a.Position, b.Position, share), Quaternion.Slerp(a.Turn, b.Turn, share));

    /// <summary>The two are the same but for rounding, as changing the parent and back leaves them.</summary>
    public bool IsNear(in Pose other) => IsAt(other) && IsTurnedLike(other);
    public bool IsAt(in Pose other) => Vector3.DistanceSquared(Position, other.Position) < 1e-7f;
    public bool IsTurnedLike(in Pose other) =>   // the dot product would round away what a slow body turns in a frame
        MathF.Min((Turn - other.Turn).LengthSquared(), (Turn + other.Turn).LengthSquared()) < 1e-10f;

    /// <summary>The spin, in radians a second, that leads from this turn to the other in the given time.</summary>
    public Vector3 SpinTo(in Pose other, float seconds)
    {
        var way = other.Turn * Quaternion.Inverse(Turn);
        if (way.W < 0)
            way = -way;
        var axis = new Vector3(way.X, way.Y, way.Z);
        float sine = axis.Length();
        return sine < 1e-6f ? default : axis / sine * (2 * MathF.Atan2(sine, way.W) / seconds);
    }
}
