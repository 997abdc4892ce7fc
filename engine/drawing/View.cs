using System.Numerics;

namespace Tumble.Drawing;

/// <summary>What a camera or the sun sees: its matrices (row vectors, depth 0 to 1) and the six planes round it.</summary>
public readonly struct View
{
    readonly Vector4 left, right, bottom, top, near, far;

    /// <param name="world">Turns points of the world into points before the eye, z forward.</param>
    public View(Vector3 eye, in Matrix4x4 world, in Matrix4x4 projection)
    {
        Eye = eye;
        FromWorld = world;
        Projection = projection;
        Matrix = world * projection;
        var m = Matrix;
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42);
        Vector4 z = new(m.M13, m.M23, m.M33, m.M43), w = new(m.M14, m.M24, m.M34, m.M44);
        (left, right, bottom, top, near, far) = (Plane(w + x), Plane(w - x), Plane(w + y), Plane(w - y), Plane(z), Plane(w - z));

        static Vector4 Plane(Vector4 p) => p / new Vector3(p.X, p.Y, p.Z).Length();
    }

    public Vector3 Eye { get; }
    public Matrix4x4 FromWorld { get; }
    public Matrix4x4 Projection { get; }
    public Matrix4x4 Matrix { get; }

    public Vector3 Right => new(FromWorld.M11, FromWorld.M21, FromWorld.M31);
    public Vector3 Up => new(FromWorld.M12, FromWorld.M22, FromWorld.M32);
    public Vector3 Forward => new(FromWorld.M13, FromWorld.M23, FromWorld.M33);

    /// <summary>Left and right change places: triangles then run the other way round.</summary>
    public bool IsMirrored => Projection.M11 * Projection.M22 < 0;

    /// <summary>How much of half the picture's height a thing of radius 1 takes at a distance of 1.</summary>
    public float Zoom => MathF.Abs(Projection.M22);

    /// <summary>Shows more from left to right than from top to bottom.</summary>
    public bool IsWide => MathF.Abs(Projection.M22) > MathF.Abs(Projection.M11);

    public bool IsFlat => Projection.M44 == 1;

    /// <summary>Whether any part of a ball can be seen.</summary>
    public bool Sees(Vector3 centre, float radius)
    {
        var p = new Vector4(centre, 1);
        return Vector4.Dot(left, p) > -radius && Vector4.Dot(right, p) > -radius && Vector4.Dot(bottom, p) > -radius
            && Vector4.Dot(top, p) > -radius && Vector4.Dot(near, p) > -radius && Vector4.Dot(far, p) > -radius;
    }

    /// <summary>The six planes that hold what can be seen: left, right, bottom, top, near, far. What is inside lies on their positive side.</summary>
    public Plane[] GetPlanes() => [ToPlane(left), ToPlane(right), ToPlane(bottom), ToPlane(top), ToPlane(near), ToPlane(far)];

    static Plane ToPlane(Vector4 p) => new(p);
}
