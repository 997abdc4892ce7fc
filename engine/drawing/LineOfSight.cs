using System.Numerics;

namespace Tumble.Drawing;

/// <summary>What lies before something as one sees it. Colliders may be simpler than what is drawn, or missing. For now and then: it looks at each triangle.</summary>
public static class LineOfSight
{
    /// <summary>Whether its surface lies between two points, however thin it is.</summary>
    public static bool Covers(this MeshRenderer seen, Vector3 from, Vector3 to)
    {
        if (seen.Mesh is not { } mesh || !seen.Bounds.Meets(new Bounds(Vector3.Min(from, to), Vector3.Max(from, to))) || !Matrix4x4.Invert(seen.Transform.World, out var inverse))
            return false;
        (from, to) = (Vector3.Transform(from, inverse), Vector3.Transform(to, inverse));
        var way = to - from;
        var (vertices, indices) = (mesh.Vertices, mesh.Indices);
        for (int i = 0; i < indices.Length; i += 3)
            if (Crosses(from, way, vertices[indices[i]].Position, vertices[indices[i + 1]].Position, vertices[indices[i + 2]].Position))
                return true;
        return false;
    }

    /// <summary>The point where the line meets the triangle's plane lies within its sides, and on the way.</summary>
    static bool Crosses(Vector3 from, Vector3 way, Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 ab = b - a, ac = c - a, across = Vector3.Cross(way, ac);
        float volume = Vector3.Dot(ab, across);
        if (volume == 0)
            return false;
        var begins = from - a;
        float u = Vector3.Dot(begins, across) / volume;
        if (u is < 0 or > 1)
            return false;
        var over = Vector3.Cross(begins, ab);
        float v = Vector3.Dot(way, over) / volume;
        return v >= 0 && u + v <= 1 && Vector3.Dot(ac, over) / volume is >= 0 and <= 1;
    }
}
