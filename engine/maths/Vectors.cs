using System.Numerics;

namespace Tumble.Maths;

public static class Vectors
{
    /// <summary>Length 1 in the same direction; zero for what is shorter than 0.00001.</summary>
    public static Vector3 Unit(Vector3 v)
    {
        float length = v.Length();
        return length < 1e-5f ? Vector3.Zero : v / length;
    }

    public static Vector2 Unit(Vector2 v)
    {
        float length = v.Length();
        return length < 1e-5f ? Vector2.Zero : v / length;
    }

    /// <summary>Goes straight to the goal, by at most <paramref name="step"/>.</summary>
    public static Vector3 Towards(Vector3 from, Vector3 to, float step)
    {
        var way = to - from;
        float length = way.Length();
        return length <= step || length == 0 ? to : from + way / length * step;
    }

    /// <summary>Each number as a share of the whole's; where the whole is 0, as it is.</summary>
    public static Vector3 Share(Vector3 part, Vector3 whole) =>
        new(whole.X == 0 ? part.X : part.X / whole.X, whole.Y == 0 ? part.Y : part.Y / whole.Y, whole.Z == 0 ? part.Z : part.Z / whole.Z);

    public static Vector3 WithX(this Vector3 v, float x) => new(x, v.Y, v.Z);
    public static Vector3 WithY(this Vector3 v, float y) => new(v.X, y, v.Z);
    public static Vector3 WithZ(this Vector3 v, float z) => new(v.X, v.Y, z);

    public static bool IsFinite(Vector3 v) => float.IsFinite(v.X) && float.IsFinite(v.Y) && float.IsFinite(v.Z);

    /// <summary>Where it is in the plane of what is seen from the side: x and y.</summary>
    public static Vector2 Flat(this Vector3 v) => new(v.X, v.Y);
}
