/*
 * Checks that FewerTriangles.Of takes away triangles without tearing, shrinking or recolouring a
 * mesh. Sheet bends a grid into a floor or a closed body, and the helpers At, Areas and Volume
 * measure the mesh before and after. Sheet shares no vertices between triangles, so corners are
 * compared by place and not by index.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Drawing.Import;
using Tumble.Maths;

namespace Tumble.Tests.Drawing;

public sealed class FewerTrianglesTests
{
    [Fact]
    public void A_flat_floor_needs_two_triangles_for_each_colour_and_keeps_its_edges()
    {
        var floor = Sheet(12, 12, static (x, z) => new(x * 12, 0, z * 12), static x => x < 0.5f ? Colour.White : new Colour(1, 0, 0));

        var plain = FewerTriangles.Of(floor, 0.1f);

        // 288 triangles become 4: the six white and the six red columns each form one rectangle of
        // 72 square metres, which two triangles can fill.
        Assert.Equal(4, plain.Indices.Length / 3);
        foreach (var colour in Areas(floor))
            Assert.Equal(colour.Value, Areas(plain)[colour.Key], 0.01f);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(0.02f, 3)]   // a mast, thinner than surfaces may move
    public void A_closed_body_stays_closed_and_nearly_as_large(float radius, float height)
    {
        var body = Sheet(24, 16, (x, z) => new(radius * MathF.Sin(z * MathF.PI) * MathF.Cos(x * MathF.Tau), height * MathF.Cos(z * MathF.PI), radius * MathF.Sin(z * MathF.PI) * MathF.Sin(x * MathF.Tau)));

        var plain = FewerTriangles.Of(body, 0.1f);

        // Four triangles are the fewest that can enclose a space.
        Assert.InRange(plain.Indices.Length, 4 * 3, body.Indices.Length * 2 / 3);
        var edges = Enumerable.Range(0, plain.Indices.Length).Select(i => (From: At(plain, i), To: At(plain, i % 3 == 2 ? i - 2 : i + 1))).ToList();
        // In a closed surface, neighbours run along their common edge in opposite directions. An
        // edge without as many partners the other way lies at a hole.
        Assert.All(edges, edge => Assert.Equal(edges.Count(e => e == edge), edges.Count(e => e == (edge.To, edge.From))));
        Assert.InRange(plain.Bounds.Size.Y, height * 1.8f, height * 2);
        // The mast's radius of 0.02 is below the 0.1 given to Of, so it may lose far more of its
        // volume than the ball.
        Assert.InRange(Volume(plain) / Volume(body), radius < 0.1f ? 0.1f : 0.75f, 1.05f);
    }

    static Vector3 At(Mesh mesh, int corner) => Vector3.Round(mesh.Vertices[mesh.Indices[corner]].Position * 1e4f);

    /// <summary>
    /// Sums the signed volumes between each triangle and the origin, which is the volume of the
    /// body if the mesh is closed.
    /// </summary>
    static float Volume(Mesh mesh) => mesh.Indices.Chunk(3).Select(t => t.Select(i => mesh.Vertices[i].Position).ToArray()).Sum(static t => Vector3.Dot(t[0], Vector3.Cross(t[1], t[2])) / 6);

    static Dictionary<uint, float> Areas(Mesh mesh) => mesh.Indices.Chunk(3).GroupBy(t => mesh.Vertices[t[0]].Colour).ToDictionary(static g => g.Key, g =>
        g.Sum(t => Vector3.Cross(mesh.Vertices[t[1]].Position - mesh.Vertices[t[0]].Position, mesh.Vertices[t[2]].Position - mesh.Vertices[t[0]].Position).Length() / 2));

    /// <summary>A sheet of squares, bent by a function of two numbers from 0 to 1. Where its edges meet, they share their places.</summary>
    static Mesh Sheet(int columns, int rows, Func<float, float, Vector3> place, Func<float, Colour>? colour = null)
    {
        // Places are rounded because the sine of a full turn isn't quite 0, and the seam would
        // stay open. The colour is taken at the middle of a square, so its six corners agree.
        var vertices = new List<Vertex>();
        for (int x = 0; x < columns; x++)
            for (int z = 0; z < rows; z++)
                foreach (var (right, far) in ((int, int)[])[(0, 0), (0, 1), (1, 1), (0, 0), (1, 1), (1, 0)])
                    vertices.Add(new(Vector3.Round(place((x + right) / (float)columns, (z + far) / (float)rows) * 1e4f) / 1e4f, Vector3.UnitY, colour?.Invoke((x + 0.5f) / columns) ?? Colour.White));
        return new Mesh("Sheet", [.. vertices], [.. Enumerable.Range(0, vertices.Count)]);
    }
}
