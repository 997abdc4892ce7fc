using System.Numerics;
using System.Runtime.CompilerServices;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;
using Tumble.Drawing;

namespace Tumble.Physics;

/// <summary>Hulls and surfaces of meshes, made once and kept as long as the mesh: every run reloads the level.</summary>
static class MeshShapes
{
    /// <summary>In how many sizes a surface is kept.</summary>
    const int MostSizes = 16;

    static readonly ConditionalWeakTable<Mesh, PointCloudShape> hulls = [];
    static readonly ConditionalWeakTable<Mesh, Dictionary<Vector3, TriangleMesh>> surfaces = [];

    /// <summary>A new shape of the mesh's hull, unscaled.</summary>
    public static RigidBodyShape Hull(Mesh mesh) => hulls.GetValue(mesh, MakeHull).Clone();

    public static TriangleMesh Surface(Mesh mesh, Vector3 scale)
    {
        var bySize = surfaces.GetOrCreateValue(mesh);
        return bySize.TryGetValue(scale, out var surface) ? surface : Keep(bySize, scale, MakeSurface(mesh, scale));
    }

    /// <summary>Makes the surfaces that are missing on all processors at once: a level brings many.</summary>
    public static void MakeSurfaces(IEnumerable<(Mesh Mesh, Vector3 Scale)> wanted)
    {
        var missing = wanted.Distinct().Where(static w => !surfaces.GetOrCreateValue(w.Mesh).ContainsKey(w.Scale)).ToArray();
        var made = new TriangleMesh[missing.Length];
        Parallel.For(0, missing.Length, i => made[i] = MakeSurface(missing[i].Mesh, missing[i].Scale));
        for (int i = 0; i < missing.Length; i++)
            Keep(surfaces.GetOrCreateValue(missing[i].Mesh), missing[i].Scale, made[i]);
    }

    static TriangleMesh MakeSurface(Mesh mesh, Vector3 scale) => new(Triangles(mesh, Matrix4x4.CreateScale(scale)), ignoreDegenerated: true);

    static TriangleMesh Keep(Dictionary<Vector3, TriangleMesh> bySize, Vector3 scale, TriangleMesh surface)
    {
        if (bySize.Count == MostSizes)
            bySize.Clear();   // it grows or shrinks all the time
        return bySize[scale] = surface;
    }

    /// <summary>The triangles in another space, still facing out where that mirrors them.</summary>
    public static JTriangle[] Triangles(Mesh mesh, Matrix4x4 to)
    {
        var triangles = new JTriangle[mesh.Indices.Length / 3];
        bool isMirrored = to.GetDeterminant() < 0;
        for (int i = 0; i < triangles.Length; i++)
        {
            var a = Corner(3 * i);
            var b = Corner(3 * i + 1);
            var c = Corner(3 * i + 2);
            triangles[i] = isMirrored ? new JTriangle(a, c, b) : new JTriangle(a, b, c);
        }
        return triangles;

        JVector Corner(int index) => Vector3.Transform(mesh.Vertices[mesh.Indices[index]].Position, to);
    }

    static PointCloudShape MakeHull(Mesh mesh)
    {
        const float thinnest = 0.01f;   // a flat sheet has no volume to wrap
        var size = mesh.Bounds.Size;
        if (MathF.Min(size.X, MathF.Min(size.Y, size.Z)) < thinnest)
            return Box(mesh.Bounds.Centre, Vector3.Max(size, new Vector3(thinnest)) / 2);
        var corners = new JVector[mesh.Vertices.Length];
        for (int i = 0; i < corners.Length; i++)
            corners[i] = mesh.Vertices[i].Position;
        try
        {
            return new PointCloudShape(ShapeHelper.SampleHull(corners));
        }
        catch (InvalidOperationException)   // a flat sheet that leans has no volume to wrap either
        {
            return Box(mesh.Bounds.Centre, size / 2);
        }
    }

    static PointCloudShape Box(Vector3 centre, Vector3 half)
    {
        Span<JVector> corners = stackalloc JVector[8];
        for (int i = 0; i < 8; i++)
            corners[i] = centre + half * new Vector3((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1);
        return new PointCloudShape(corners);
    }
}
