using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Tumble.Physics;

/// <summary>
/// For what flies fast, the solver looks at all things and triangles round it as far as it gets in a step, behind it too, and takes some
/// microseconds for each. This finds most of those that it flies past, in a thirtieth of the time.
/// </summary>
static class Ahead
{
    /// <summary>Metres for what the solver counts as touching, and for rounding.</summary>
    const float Margin = 0.01f;

    /// <summary>Whether a plane stays between a fast shape and another one for so many seconds.</summary>
    public static bool FliesPast(RigidBodyShape fast, float reach, RigidBodyShape other, float othersReach, float seconds)
    {
        ref var body = ref fast.RigidBody!.Data;
        ref var second = ref other.RigidBody!.Data;
        var from = body.Position - second.Position;
        var way = (body.Velocity - second.Velocity) * seconds;
        float room = Margin + Turn(body.AngularVelocity) * reach + Turn(second.AngularVelocity) * othersReach;
        var (turned, othersTurned) = (body.Orientation, second.Orientation);

        var apart = Middle(fast) - Middle(other);
        float length = way.LengthSquared(), nearest = length > 0 ? Math.Clamp(-JVector.Dot(apart, way) / length, 0, 1) : 0;
        if (IsBetween(apart + way * nearest))
            return true;
        if (other is not TriangleShape triangle)
            return false;
        triangle.GetWorldVertices(out var a, out var b, out var c);
        var face = (b - a) % (c - a);
        return IsBetween(JVector.Dot(face, apart) < 0 ? -face : face);

        float Turn(JVector spin) => MathF.Min(spin.Length() * seconds, 2);

        bool IsBetween(JVector up)
        {
            float size = up.Length();
            if (size < 1e-6f)
                return false;
            up *= 1 / size;
            JVector down = JVector.ConjugatedTransform(-up, turned), othersUp = JVector.ConjugatedTransform(up, othersTurned);
            fast.SupportMap(down, out var lowest);
            other.SupportMap(othersUp, out var highest);
            return JVector.Dot(up, from) - JVector.Dot(down, lowest) + MathF.Min(JVector.Dot(up, way), 0) - room > JVector.Dot(othersUp, highest);
        }
    }

    static JVector Middle(RigidBodyShape shape) => (shape.WorldBoundingBox.Min + shape.WorldBoundingBox.Max) * 0.5f;
}
