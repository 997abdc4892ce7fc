using System.Numerics;
using Tumble.Maths;

namespace Tumble.Drawing.Import;

/// <summary>
/// Takes triangles out of a mesh as long as its surfaces stay where they are, but for a given distance: it draws the ends of one edge
/// together after the other, the flattest place first.
/// </summary>
sealed class FewerTriangles
{
    /// <summary>A triangle may turn so far when a corner of it moves: the cosine of the angle.</summary>
    const float LeastTurned = 0.3f;

    /// <summary>How much less the edge of a colour may move: stripes and marks are thin, and seen at once if they go.</summary>
    const float Border = 4;

    readonly Mesh mesh;
    readonly float most;
    readonly List<Vector3> points = [];
    readonly List<Matrix4x4> planes = [];
    readonly List<HashSet<int>> around = [];

    /// <summary>For each corner of the triangles its point; a triangle that is gone has -1.</summary>
    readonly int[] corners;

    FewerTriangles(Mesh mesh, float most)
    {
        (this.mesh, this.most) = (mesh, most);
        var known = new Dictionary<Vector3, int>();
        corners = [.. mesh.Indices.Select(i => PointAt(mesh.Vertices[i].Position, known))];
        for (int i = 0; i < corners.Length; i++)
            around[corners[i]].Add(i / 3 * 3);
        for (int triangle = 0; triangle < corners.Length; triangle += 3)
            AddPlanes(triangle);
    }

    /// <param name="most">By how much surfaces may move, in metres.</param>
    public static Mesh Of(Mesh mesh, float most)
    {
        var work = new FewerTriangles(mesh, most);
        work.DropSpecks();
        work.DrawTogether();
        return work.Result();
    }

    int PointAt(Vector3 place, Dictionary<Vector3, int> known)
    {
        if (known.TryGetValue(place, out int point))
            return point;
        points.Add(place);
        planes.Add(default);
        around.Add([]);
        return known[place] = points.Count - 1;
    }

    /// <summary>The triangle's own plane, and upright on it one for each side at which its colour ends.</summary>
    void AddPlanes(int triangle)
    {
        if (Vectors.Unit(Across(triangle, -1, default)) is var normal && normal == default)
            return;
        for (int i = 0; i < 3; i++)
        {
            int from = corners[triangle + i], to = corners[triangle + (i + 1) % 3];
            planes[from] += PlaneOf(normal, points[from]);
            if (around[from].Any(t => t != triangle && around[to].Contains(t) && ColourOf(t) == ColourOf(triangle)))
                continue;
            var border = PlaneOf(Vectors.Unit(Vector3.Cross(points[to] - points[from], normal)), points[from]) * (Border * Border);
            planes[from] += border;
            planes[to] += border;
        }
    }

    (uint, int) ColourOf(int triangle)
    {
        var corner = mesh.Vertices[mesh.Indices[triangle]];
        return (corner.Colour, corner.Slot);
    }

    /// <summary>A triangle's normal, as long as twice its area, once a point of it has moved.</summary>
    Vector3 Across(int triangle, int moved, Vector3 to)
    {
        Vector3 a = At(triangle), b = At(triangle + 1), c = At(triangle + 2);
        return Vector3.Cross(b - a, c - a);

        Vector3 At(int corner) => corners[corner] == moved ? to : points[corners[corner]];
    }

    /// <summary>Takes away what hangs together with nothing and is smaller than what may move.</summary>
    void DropSpecks()
    {
        var seen = new bool[points.Count];
        for (int first = 0; first < points.Count; first++)
        {
            if (seen[first])
                continue;
            seen[first] = true;
            var piece = new List<int> { first };
            var bounds = Bounds.Empty;
            for (int i = 0; i < piece.Count; i++)
            {
                bounds = bounds.With(points[piece[i]]);
                foreach (int next in around[piece[i]].SelectMany(t => corners[t..(t + 3)]))
                    if (!seen[next])
                    {
                        seen[next] = true;
                        piece.Add(next);
                    }
            }
            if (bounds.Size.Length() < most * 2)
                foreach (int triangle in piece.SelectMany(p => around[p]).ToHashSet())
                    Drop(triangle);
        }
    }

    void Drop(int triangle)
    {
        for (int i = triangle; i < triangle + 3; i++)
        {
            around[corners[i]].Remove(triangle);
            corners[i] = -1;
        }
    }

    void DrawTogether()
    {
        var edges = new PriorityQueue<(int From, int To, float Error), float>();
        for (int point = 0; point < points.Count; point++)
            Propose(point, edges);
        while (edges.TryDequeue(out var edge, out _))
        {
            var (from, to, error) = edge;
            // What was proposed before its ends changed counts no more: they were proposed anew.
            if (around[from].Count == 0 || around[to].Count == 0 || error != ErrorOf(from, to) || !MayMove(from, to))
                continue;
            foreach (int triangle in around[from].ToArray())
            {
                if (corners.AsSpan(triangle, 3).Contains(to))
                {
                    Drop(triangle);
                    continue;
                }
                corners.AsSpan(triangle, 3).Replace(from, to);
                around[to].Add(triangle);
            }
            around[from].Clear();
            planes[to] += planes[from];
            Propose(to, edges);
        }
    }

    void Propose(int point, PriorityQueue<(int, int, float), float> edges)
    {
        foreach (int other in around[point].SelectMany(t => corners[t..(t + 3)]).ToHashSet())
            if (other != point)
                foreach (var (from, to) in ((int, int)[])[(point, other), (other, point)])
                    if (ErrorOf(from, to) is var error && error <= most)
                        edges.Enqueue((from, to, error), error);
    }

    /// <summary>How far the second point lies from all planes that met in either: the root of the squares' sum.</summary>
    float ErrorOf(int from, int to)
    {
        var place = new Vector4(points[to], 1);
        return MathF.Sqrt(MathF.Max(0, Vector4.Dot(Vector4.Transform(place, planes[from] + planes[to]), place)));
    }

    /// <summary>No triangle turns over, gets lost in a line, or comes to lie on another's back.</summary>
    bool MayMove(int from, int to)
    {
        foreach (int triangle in around[from])
        {
            if (corners.AsSpan(triangle, 3).Contains(to))
                continue;
            Vector3 before = Across(triangle, -1, default), after = Across(triangle, from, points[to]);
            if (Vector3.Dot(before, after) <= LeastTurned * before.Length() * after.Length())
                return false;
            foreach (int other in around[to])
                if (corners[other..(other + 3)].Count(c => corners.AsSpan(triangle, 3).Contains(c)) == 2 && !corners.AsSpan(other, 3).Contains(from))
                    return false;
        }
        return true;
    }

    Mesh Result()
    {
        var before = mesh.Vertices.ToLookup(static v => v.Position);
        var vertices = new List<Vertex>();
        var numbers = new Dictionary<Vertex, int>();
        var indices = new List<int>();
        for (int i = 0; i < corners.Length; i++)
        {
            if (corners[i] < 0)
                continue;
            var vertex = Moved(mesh.Vertices[mesh.Indices[i]], points[corners[i]], before[points[corners[i]]]);
            if (!numbers.TryGetValue(vertex, out int number))
            {
                numbers[vertex] = number = vertices.Count;
                vertices.Add(vertex);
            }
            indices.Add(number);
        }
        return new Mesh(mesh.Name, [.. vertices], [.. indices]) { Slots = mesh.Slots };
    }

    /// <summary>A corner at another place: lit as what was there before, if that looked the same way.</summary>
    static Vertex Moved(Vertex vertex, Vector3 place, IEnumerable<Vertex> there)
    {
        const float Alike = 0.7f;
        if (vertex.Position == place)
            return vertex;
        float best = Alike;
        var moved = vertex with { Position = place };
        foreach (var other in there)
            if (other.Colour == vertex.Colour && other.Slot == vertex.Slot && Vector3.Dot(other.NormalVector, vertex.NormalVector) is var like && like > best)
                (best, moved) = (like, other);
        return moved;
    }

    /// <summary>With a place before and behind it, the product is the squared distance from the plane; those of many planes add up.</summary>
    static Matrix4x4 PlaneOf(Vector3 normal, Vector3 point)
    {
        var p = new Vector4(normal, -Vector3.Dot(normal, point));
        return Matrix4x4.Create(p * p.X, p * p.Y, p * p.Z, p * p.W);
    }
}
