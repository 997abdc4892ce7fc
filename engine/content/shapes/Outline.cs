using System.Numerics;
using Tumble.Maths;

namespace Tumble.Content.Shapes;

/// <summary>A convex polygon whose corners are rounded, as points with the directions in which they look out.</summary>
/// <remarks>The corners run anticlockwise where x goes right and y up.</remarks>
sealed class Outline
{
    readonly Vector2[] core;

    /// <param name="corners">Of the sharp polygon that it fills.</param>
    /// <param name="round">Radius of its corners, made smaller where there is no room.</param>
    /// <param name="step">No side is longer than this without a point in between.</param>
    public Outline(ReadOnlySpan<Vector2> corners, float round, float step = float.PositiveInfinity)
    {
        Round = MathF.Min(round, WidestInset(corners) * 0.95f);
        core = Inset(corners, Round);
        int steps = StepsFor(Round);
        for (int i = 0; i < core.Length; i++)
        {
            var before = Normal(core, i - 1);
            var after = Normal(core, i);
            for (int k = 0; k <= steps; k++)
                Points.Add((core[i], Vectors.Unit(Vector2.Lerp(before, after, k / (float)steps))));
            var next = core[(i + 1) % core.Length];
            int pieces = (int)MathF.Ceiling(Vector2.Distance(core[i], next) / step);
            for (int k = 1; k < pieces; k++)
                Points.Add((Vector2.Lerp(core[i], next, k / (float)pieces), after));
        }
        Points.Add(Points[0]);
    }

    public float Round { get; }

    /// <summary>
    /// Points of the inner polygon, each with the direction in which the outline lies, at the distance <see cref="Round"/>. The last is the
    /// first again.
    /// </summary>
    public List<(Vector2 Core, Vector2 Normal)> Points { get; } = [];

    public Vector2 Centre => core.Aggregate((a, b) => a + b) / core.Length;

    /// <summary>How many pieces a quarter turn takes to look round.</summary>
    public static int StepsFor(float radius) => radius < 0.06f ? 1 : radius < 0.2f ? 2 : radius < 0.6f ? 3 : 5;

    static Vector2 Normal(ReadOnlySpan<Vector2> polygon, int side)
    {
        int count = polygon.Length;
        var along = polygon[(side + 1 + count) % count] - polygon[(side + count) % count];
        return Vectors.Unit(new Vector2(along.Y, -along.X));
    }

    /// <summary>The polygon with all its sides moved in.</summary>
    static Vector2[] Inset(ReadOnlySpan<Vector2> corners, float by)
    {
        var inner = new Vector2[corners.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            var a = Normal(corners, i - 1);
            var b = Normal(corners, i);
            inner[i] = corners[i] - (a + b) * (by / (1 + Vector2.Dot(a, b)));
        }
        return inner;
    }

    /// <summary>How far the sides can move in before the polygon is gone.</summary>
    static float WidestInset(ReadOnlySpan<Vector2> corners)
    {
        float area = 0, length = 0;
        for (int i = 0; i < corners.Length; i++)
        {
            var a = corners[i];
            var b = corners[(i + 1) % corners.Length];
            area += (a.X * b.Y - b.X * a.Y) / 2;
            length += Vector2.Distance(a, b);
        }
        // Exact for triangles; a long rectangle has more room than this says.
        float narrowest = float.PositiveInfinity;
        for (int i = 0; i < corners.Length; i++)
            narrowest = MathF.Min(narrowest, Vector2.Distance(corners[i], corners[(i + 1) % corners.Length]));
        return corners.Length == 3 ? 2 * area / length : narrowest / 2;
    }
}
