using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;

namespace Tumble.Content.Shapes;

/// <summary>Gathers the triangles of a mesh. New vertices get the paint that is set at the moment.</summary>
/// <param name="size">How many vertices are expected.</param>
public sealed class MeshBuilder(int size = 0)
{
    readonly List<Vertex> vertices = new(size);
    readonly List<int> indices = new(size * 6);

    public Colour colour = Colour.White;
    public float gloss = 0.35f;

    public int Count => vertices.Count;

    public int Add(Vector3 position, Vector3 normal, float open = 1)
    {
        vertices.Add(new Vertex(position, normal, colour, gloss, open: open));
        return vertices.Count - 1;
    }

    /// <summary>Corners clockwise as seen from outside.</summary>
    public void Triangle(int a, int b, int c)
    {
        indices.Add(a);
        indices.Add(b);
        indices.Add(c);
    }

    /// <summary>A flat piece, its corners clockwise as seen from outside.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float open = 1)
    {
        var normal = Vectors.Unit(Vector3.Cross(b - a, c - a));
        int first = Add(a, normal, open);
        Add(b, normal, open);
        Add(c, normal, open);
        Add(d, normal, open);
        Triangle(first, first + 1, first + 2);
        Triangle(first, first + 2, first + 3);
    }

    /// <summary>
    /// Joins rows of vertices that were added one row after the other. Seen from outside, a row runs from left to right and the next one
    /// lies above it.
    /// </summary>
    public void Join(int first, int rows, int columns)
    {
        for (int row = 0; row < rows - 1; row++)
            for (int column = 0; column < columns - 1; column++)
            {
                int a = first + row * columns + column, above = a + columns;
                AddIfWide(a, above, above + 1);
                AddIfWide(a, above + 1, a + 1);
            }
    }

    /// <summary>Leaves out what has no width: there is such a triangle at each sharp edge, and wherever lines meet in a point.</summary>
    void AddIfWide(int a, int b, int c)
    {
        Vector3 first = vertices[a].Position, second = vertices[b].Position, third = vertices[c].Position;
        if (first != second && second != third && third != first)
            Triangle(a, b, c);
    }

    public Mesh Build(string name) => new(name, [.. vertices], [.. indices]);
}
