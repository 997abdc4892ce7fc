using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Tumble.Physics;

/// <summary>One mesh made of many pieces that lie side by side. Its triangles stand in the pieces' order.</summary>
sealed class WeldedSurface
{
    /// <summary>Metres within which two corners are the same.</summary>
    const float Gap = 0.002f;

    readonly List<JVector> corners = [];
    readonly Dictionary<(int, int, int), int> byPlace = [];
    readonly List<(int A, int B, int C, int Piece)> triangles = [];

    public WeldedSurface(Piece[] pieces)
    {
        for (int i = 0; i < pieces.Length; i++)
            Add(pieces[i], i);
        DropHiddenFaces();

        Counts = new int[pieces.Length];
        var indices = new int[triangles.Count * 3];
        for (int i = 0; i < triangles.Count; i++)
        {
            (indices[3 * i], indices[3 * i + 1], indices[3 * i + 2], int piece) = triangles[i];
            Counts[piece]++;
        }
        Mesh = new TriangleMesh(corners.ToArray(), indices);
        corners.Clear();
        byPlace.Clear();
        triangles.Clear();
    }

    public TriangleMesh Mesh { get; }

    /// <summary>How many triangles each piece has.</summary>
    public int[] Counts { get; }

    void Add(Piece piece, int number)
    {
        if (piece.Mesh is null)
            AddBox(piece, number);
        else
            foreach (var triangle in MeshShapes.Triangles(piece.Mesh, piece.ToWorld))
                Add(Corner(triangle.V0), Corner(triangle.V1), Corner(triangle.V2), number);
    }

    void AddBox(Piece box, int number)
    {
        Span<int> c = stackalloc int[8];
        for (int i = 0; i < 8; i++)
            c[i] = Corner(Vector3.Transform(box.Centre + box.Size / 2 * new Vector3((i & 1) * 2 - 1, (i & 2) - 1, (i & 4) / 2 - 1), box.ToWorld));
        AddQuad(c[0], c[4], c[6], c[2], number);
        AddQuad(c[1], c[3], c[7], c[5], number);
        AddQuad(c[0], c[1], c[5], c[4], number);
        AddQuad(c[2], c[6], c[7], c[3], number);
        AddQuad(c[0], c[2], c[3], c[1], number);
        AddQuad(c[4], c[5], c[7], c[6], number);
    }

    /// <summary>Cut through its smallest corner, so that two boxes cut a face that they share alike.</summary>
    void AddQuad(int a, int b, int c, int d, int piece)
    {
        if (Math.Min(a, c) > Math.Min(b, d))
            (a, b, c, d) = (b, c, d, a);
        Add(a, b, c, piece);
        Add(a, c, d, piece);
    }

    void Add(int a, int b, int c, int piece)
    {
        var area = (corners[b] - corners[a]) % (corners[c] - corners[a]);
        if (area.LengthSquared() > 1e-10f)
            triangles.Add((a, b, c, piece));
    }

    int Corner(JVector at)
    {
        // A corner near the edge of its cell may have a twin in the next one.
        var low = CellOf(at - new JVector(Gap / 2));
        var high = CellOf(at + new JVector(Gap / 2));
        for (int x = low.X; x <= high.X; x++)
            for (int y = low.Y; y <= high.Y; y++)
                for (int z = low.Z; z <= high.Z; z++)
                    if (byPlace.TryGetValue((x, y, z), out int known) && (corners[known] - at).LengthSquared() < Gap * Gap)
                        return known;
        corners.Add(at);
        byPlace[CellOf(at)] = corners.Count - 1;
        return corners.Count - 1;
    }

    static (int X, int Y, int Z) CellOf(JVector at) =>
        ((int)MathF.Floor(at.X / Gap), (int)MathF.Floor(at.Y / Gap), (int)MathF.Floor(at.Z / Gap));

    /// <summary>Where two pieces lie flush, their faces look at each other: nobody gets there.</summary>
    void DropHiddenFaces()
    {
        var faces = new HashSet<(int, int, int)>();
        foreach (var (a, b, c, _) in triangles)
            faces.Add(FromSmallest(a, b, c));
        triangles.RemoveAll(t => faces.Contains(FromSmallest(t.A, t.C, t.B)));
    }

    static (int, int, int) FromSmallest(int a, int b, int c) => a < b && a < c ? (a, b, c) : b < c ? (b, c, a) : (c, a, b);
}
