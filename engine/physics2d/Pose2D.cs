using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using SolverVector = nkast.Aether.Physics2D.Common.Vector2;

namespace Tumble.Physics2D;

/// <summary>Where an object is in the plane, and how it is turned there.</summary>
/// <param name="Turn">Radians from x towards y.</param>
readonly record struct Pose2D(Vector2 At, float Turn)
{
    /// <summary>
    /// The pose of an object in the plane. Its turn is read from an axis that doesn't point into the picture: a turn about z changes that one
    /// alone.
    /// </summary>
    public static Pose2D Of(Transform transform)
    {
        var up = transform.Up;
        var seen = MathF.Abs(up.Z) < 0.8f ? new Vector2(up.Y, -up.X) : transform.Right.Flat();
        return new Pose2D(transform.Position.Flat(), MathF.Atan2(seen.Y, seen.X));
    }

    public Vector2 ToWorld(Vector2 local) => At + Vector2.Transform(local, Matrix3x2.CreateRotation(Turn));
    public Vector2 ToLocal(Vector2 world) => Vector2.Transform(world - At, Matrix3x2.CreateRotation(-Turn));

    public static Pose2D Between(in Pose2D a, in Pose2D b, float share) =>
        new(Vector2.Lerp(a.At, b.At, share), a.Turn + (b.Turn - a.Turn) * share);

    /// <summary>The two are in the same place but for rounding.</summary>
    public bool IsAt(in Pose2D other) => Vector2.DistanceSquared(At, other.At) < 1e-7f;
    public bool IsTurnedLike(in Pose2D other) => MathF.Abs(MathF.IEEERemainder(Turn - other.Turn, MathF.Tau)) < 1e-3f;
}

/// <summary>From the engine's vectors to the solver's and back.</summary>
static class SolverVectors
{
    public static SolverVector ForSolver(this Vector2 v) => new(v.X, v.Y);
    public static Vector2 FromSolver(this SolverVector v) => new(v.X, v.Y);
}
