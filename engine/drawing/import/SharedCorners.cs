using System.Numerics;

namespace Tumble.Drawing.Import;

/// <summary>
/// Lets the triangles of plain twins share their corners, where the file has one for each of them. Without a graphics card, each corner
/// costs time.
/// </summary>
static class SharedCorners
{
    /// <summary>Normals that pass for one from afar: the cosine of the angle between them.</summary>
    const float Alike = 0.94f;

    public static Mesh Of(Mesh mesh)
    {
        // Neighbours follow each other: the driver remembers only the corners that it placed last.
        var along = mesh.Bounds.Size is var size && size.X >= MathF.Max(size.Y, size.Z) ? Vector3.UnitX : size.Y >= size.Z ? Vector3.UnitY : Vector3.UnitZ;
        var triangles = mesh.Indices.Chunk(3).OrderBy(t => t.Sum(corner => Vector3.Dot(mesh.Vertices[corner].Position, along)));
        var shared = new List<Vertex>();
        var known = new Dictionary<Vertex, List<int>>();
        int[] indices = [.. triangles.SelectMany(static t => t).Select(corner => Share(mesh.Vertices[corner], shared, known))];
        return new Mesh(mesh.Name, [.. shared], indices) { Slots = mesh.Slots };
    }

    /// <summary>The number of a corner that looks the same, or of a new one.</summary>
    static int Share(Vertex vertex, List<Vertex> shared, Dictionary<Vertex, List<int>> known)
    {
        var place = vertex;
        place.SetNormal(Vector3.Zero);
        if (!known.TryGetValue(place, out var here))
            known[place] = here = [];
        foreach (int corner in here)
            if (Vector3.Dot(shared[corner].NormalVector, vertex.NormalVector) > Alike)
                return corner;
        here.Add(shared.Count);
        shared.Add(vertex);
        return shared.Count - 1;
    }
}
