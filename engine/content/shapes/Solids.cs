using System.Numerics;
using Tumble.Maths;

namespace Tumble.Content.Shapes;

/// <summary>Closed bodies with soft edges.</summary>
static class Solids
{
    /// <summary>Stretches an outline (x is z, y is up) to a body of that width along x, rounded all over.</summary>
    public static void AddPrism(this MeshBuilder mesh, Outline outline, float width, float step)
    {
        float round = MathF.Min(outline.Round, width / 2 * 0.95f), flat = width / 2 - round;
        // From the left cap over the rounded edge, along the body, and over the other edge.
        var rings = new List<(float X, float Out, float Side)>();
        int steps = round > 0.001f ? Outline.StepsFor(round) : 0;
        for (int k = 0; k <= steps; k++)
            rings.Add((-flat, MathF.Sin(k * MathF.PI / 2 / MathF.Max(1, steps)), -MathF.Cos(k * MathF.PI / 2 / MathF.Max(1, steps))));
        int pieces = (int)MathF.Ceiling(2 * flat / step);
        for (int k = 1; k < pieces; k++)
            rings.Add((-flat + 2 * flat * k / pieces, 1, 0));
        for (int k = steps; k >= 0; k--)
            rings.Add((flat, rings[k].Out, -rings[k].Side));
        if (steps == 0)
        {
            rings[0] = (-flat, 1, 0);
            rings[^1] = (flat, 1, 0);
        }

        int first = mesh.Count, columns = outline.Points.Count;
        foreach (var (x, outwards, side) in rings)
            foreach (var (core, normal) in outline.Points)
            {
                var direction = new Vector3(side, normal.Y * outwards, normal.X * outwards);
                var edge = steps == 0 ? normal * outline.Round : normal * (outline.Round - round);
                mesh.Add(new Vector3(x, core.Y + edge.Y, core.X + edge.X) + direction * round, direction);
            }
        mesh.Join(first, rings.Count, columns);
        mesh.AddCap(outline, round, -width / 2, -1);
        mesh.AddCap(outline, round, width / 2, 1);
    }

    static void AddCap(this MeshBuilder mesh, Outline outline, float bevel, float x, int side)
    {
        var normal = new Vector3(side, 0, 0);
        int centre = mesh.Add(new Vector3(x, outline.Centre.Y, outline.Centre.X), normal);
        foreach (var (core, direction) in outline.Points)
        {
            var point = core + direction * (outline.Round - bevel);
            mesh.Add(new Vector3(x, point.Y, point.X), normal);
        }
        for (int i = 1; i < outline.Points.Count; i++)
            if (side > 0)
                mesh.Triangle(centre, centre + i + 1, centre + i);
            else
                mesh.Triangle(centre, centre + i, centre + i + 1);
    }

    /// <summary>Turns a line of (radius, height), from the top down, about the y axis. Both ends lie on the axis.</summary>
    public static void AddTurned(this MeshBuilder mesh, IReadOnlyList<(Vector2 Point, Vector2 Normal)> line, int sides, Vector3 centre = default)
    {
        int first = mesh.Count;
        for (int side = 0; side <= sides; side++)
        {
            var (sin, cos) = MathF.SinCos(-side * MathF.Tau / sides);
            foreach (var (point, normal) in line)
                mesh.Add(centre + new Vector3(point.X * sin, point.Y, point.X * cos), new Vector3(normal.X * sin, normal.Y, normal.X * cos));
        }
        mesh.Join(first, sides + 1, line.Count);
    }

    /// <summary>An upright square post without ends.</summary>
    public static void AddPost(this MeshBuilder mesh, Vector3 foot, float height, float thickness)
    {
        float half = thickness / 2;
        Span<Vector3> corners = [new(-half, 0, -half), new(half, 0, -half), new(half, 0, half), new(-half, 0, half)];
        foreach (ref var corner in corners)
            corner += foot;
        var up = new Vector3(0, height, 0);
        for (int i = 0; i < 4; i++)
            mesh.Quad(corners[i], corners[i] + up, corners[(i + 1) % 4] + up, corners[(i + 1) % 4]);
    }

    /// <summary>How many sides make a circle look round.</summary>
    public static int SidesFor(float radius) => Math.Clamp((int)(12 + radius * 10), 12, 40);
}
