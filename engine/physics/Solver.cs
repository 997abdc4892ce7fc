using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Tumble.Physics;

/// <summary>Tests between single shapes, wherever they are: in a body, or by themselves in the world.</summary>
static class Solver
{
    public static bool Overlap(RigidBodyShape a, RigidBodyShape b)
    {
        var (turnA, placeA) = PoseOf(a);
        var (turnB, placeB) = PoseOf(b);
        return NarrowPhase.Overlap(a, b, turnA, turnB, placeA, placeB);
    }

    public static bool Overlap<T>(T support, Vector3 at, RigidBodyShape shape) where T : ISupportMappable
    {
        var (turn, place) = PoseOf(shape);
        return NarrowPhase.Overlap(support, shape, JQuaternion.Identity, turn, at, place);
    }

    /// <summary>Metres between the two; 0 where they overlap.</summary>
    public static float Distance(RigidBodyShape a, RigidBodyShape b)
    {
        var (turnA, placeA) = PoseOf(a);
        var (turnB, placeB) = PoseOf(b);
        return NarrowPhase.Distance(a, b, turnA, turnB, placeA, placeB, out _, out _, out _, out float distance) ? distance : 0;
    }

    /// <summary>How deep the first is in the second, and the way out of it.</summary>
    public static bool Depth(RigidBodyShape a, RigidBodyShape b, out Vector3 wayOut, out float depth)
    {
        var (turnA, placeA) = PoseOf(a);
        var (turnB, placeB) = PoseOf(b);
        bool isIn = NarrowPhase.MprEpa(a, b, turnA, turnB, placeA, placeB, out _, out _, out var normal, out depth);
        wayOut = -normal;
        return isIn;
    }

    static (JQuaternion Turn, JVector Place) PoseOf(RigidBodyShape shape) =>
        shape.RigidBody is { } body ? (body.Data.Orientation, body.Data.Position) : (JQuaternion.Identity, JVector.Zero);
}
