/*
 * The constructor puts the triangles of all meshes, moved by their poses, into one array, and
 * Split sorts that array into ever smaller runs, with a box round each. The public Hit walks the
 * boxes from the first one, and the private Hit shortens the reach at each nearer triangle.
 * Nothing is written after the constructor, so several threads can ask one tree at once, as
 * Openness does.
 */
using System.Numerics;

namespace Tumble.Drawing.Import;

/// <summary>Finds the nearest triangle on a ray's way quickly: boxes in boxes, a few triangles in the smallest.</summary>
sealed class TriangleTree
{
    const int FewTriangles = 4;

    readonly record struct Triangle(Vector3 Corner, Vector3 Edge1, Vector3 Edge2)
    {
        public Vector3 Centre => Corner + (Edge1 + Edge2) / 3;
    }

    /// <summary>With triangles if Count isn't 0; else the next box and the one at Other lie in it.</summary>
    readonly record struct Box(Vector3 Min, Vector3 Max, int First, int Count, int Other);

    readonly Triangle[] triangles;
    readonly List<Box> boxes = [];

    public TriangleTree(IEnumerable<(Mesh Mesh, Matrix4x4 Pose)> parts)
    {
        triangles = [.. parts.SelectMany(p => p.Mesh.Indices.Chunk(3).Select(t => Make(t, p.Mesh, p.Pose)))];
        Split(0, triangles.Length);
    }

    static Triangle Make(int[] corners, Mesh mesh, Matrix4x4 pose)
    {
        var a = Vector3.Transform(mesh.Vertices[corners[0]].Position, pose);
        return new Triangle(a, Vector3.Transform(mesh.Vertices[corners[1]].Position, pose) - a, Vector3.Transform(mesh.Vertices[corners[2]].Position, pose) - a);
    }

    /// <summary>
    /// A box is added before its halves, so the first half's box is always at own + 1, while the
    /// second's place is known only once the first is done. Ten triangles give seven boxes: 0 holds
    /// 1 and 4, 1 holds 2 and 3, 4 holds 5 and 6.
    /// </summary>
    void Split(int first, int count)
    {
        Bounds bounds = Bounds.Empty, centres = Bounds.Empty;
        foreach (ref readonly var t in triangles.AsSpan(first, count))
        {
            bounds = bounds.With(t.Corner).With(t.Corner + t.Edge1).With(t.Corner + t.Edge2);
            centres = centres.With(t.Centre);
        }
        int own = boxes.Count;
        boxes.Add(new Box(bounds.Min, bounds.Max, first, count, 0));
        if (count <= FewTriangles)
            return;
        var size = centres.Size;
        // Cuts across the axis on which the centres spread most, so that the halves overlap less.
        int axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        // Sorts only this box's own run, so the runs of boxes further up keep their triangles.
        triangles.AsSpan(first, count).Sort((a, b) => a.Centre[axis].CompareTo(b.Centre[axis]));
        Split(first, count / 2);
        int other = boxes.Count;
        Split(first + count / 2, count - count / 2);
        boxes[own] = boxes[own] with { Count = 0, Other = other };
    }

    /// <summary>How far the ray gets, at most <paramref name="reach"/>.</summary>
    public float Hit(Vector3 from, Vector3 way, float reach)
    {
        // A zero in the way gives an infinity: that axis then sets no limit while the start lies
        // between the box's two faces.
        var inverse = Vector3.One / way;
        // Each box with halves takes one place and fills two, so the stack grows by one a level;
        // halving an int count keeps the levels far below 64.
        Span<int> waiting = stackalloc int[64];
        int count = 0;
        waiting[count++] = 0;
        while (count > 0)
        {
            int at = waiting[--count];
            var box = boxes[at];
            var t0 = (box.Min - from) * inverse;
            var t1 = (box.Max - from) * inverse;
            var low = Vector3.Min(t0, t1);
            var high = Vector3.Max(t0, t1);
            // Misses if the ray enters the last pair of faces after it has left another: in at 3
            // on y but out at 2 on x. As reach shrinks, boxes behind the nearest hit drop out too.
            if (MathF.Max(MathF.Max(low.X, low.Y), MathF.Max(low.Z, 0)) > MathF.Min(MathF.Min(high.X, high.Y), MathF.Min(high.Z, reach)))
                continue;
            if (box.Count == 0)
            {
                waiting[count++] = at + 1;
                waiting[count++] = box.Other;
                continue;
            }
            for (int i = box.First; i < box.First + box.Count; i++)
                reach = Hit(triangles[i], from, way, reach);
        }
        return reach;
    }

    /// <summary>
    /// Solves for the point where the ray meets the triangle's plane: u and v are its shares along
    /// Edge1 and Edge2. Both faces count, as the determinant may have either sign.
    /// </summary>
    static float Hit(in Triangle triangle, Vector3 from, Vector3 way, float reach)
    {
        var p = Vector3.Cross(way, triangle.Edge2);
        float determinant = Vector3.Dot(triangle.Edge1, p);
        // The ray runs along the plane, or the triangle has no area: dividing would give nothing
        // useful.
        if (MathF.Abs(determinant) < 1e-9f)
            return reach;
        var s = from - triangle.Corner;
        float u = Vector3.Dot(s, p) / determinant;
        if (u is < 0 or > 1)
            return reach;
        var q = Vector3.Cross(s, triangle.Edge1);
        float v = Vector3.Dot(way, q) / determinant;
        // u = 0.7 and v = 0.5 are each within 1, but their sum of 1.2 lies beyond the third edge.
        if (v < 0 || u + v > 1)
            return reach;
        // Measured in lengths of way, so it is a true distance only if way has length 1.
        float distance = Vector3.Dot(triangle.Edge2, q) / determinant;
        return distance > 0 && distance < reach ? distance : reach;
    }
}
