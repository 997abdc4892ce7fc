using System.Numerics;
using Tumble.Time;

namespace Tumble.UI.Fonts;

/// <summary>
/// A letter as solid pieces, for texts that stand in the world: cut at every height at which its outline turns, it falls into pieces with
/// level lower and upper sides. Lengths are parts of the font size.
/// </summary>
static class LetterShape
{
    /// <summary>The size at which outlines are read: large enough for round letters, small enough for few triangles.</summary>
    const float Size = 20;

    static readonly Dictionary<(Font, int, FontStyle), Vector2[]> known = [];

    static LetterShape() => Loop.WasReset += known.Clear;

    /// <summary>Four corners a piece: lower left, upper left, upper right, lower right.</summary>
    public static Vector2[] Of(Font font, int code, FontStyle style)
    {
        if (!known.TryGetValue((font, code, style), out var corners))
            known[(font, code, style)] = corners = Cut(DistanceField.OuterPieces(font.OutlineOf(code, style, Size)));
        return corners;
    }

    static Vector2[] Cut(List<Segment> outline)
    {
        const float Thin = 1e-3f;
        var corners = new List<Vector2>();
        float[] heights = [.. outline.SelectMany(e => new[] { e.Y0, e.Y1 }).Distinct().Order()];
        var sides = new List<(float Low, float High)>();
        for (int i = 1; i < heights.Length; i++)
        {
            float low = heights[i - 1], high = heights[i];
            if (high - low < Thin)
                continue;
            sides.Clear();
            foreach (var e in outline)
                if (MathF.Min(e.Y0, e.Y1) <= low && MathF.Max(e.Y0, e.Y1) >= high)
                    sides.Add((At(e, low), At(e, high)));
            sides.Sort(static (a, b) => (a.Low + a.High).CompareTo(b.Low + b.High));
            for (int k = 1; k < sides.Count; k += 2)
                corners.AddRange([new(sides[k - 1].Low, low), new(sides[k - 1].High, high), new(sides[k].High, high), new(sides[k].Low, low)]);
        }
        return [.. corners.Select(corner => corner / Size)];
    }

    static float At(Segment e, float height) => e.X0 + (height - e.Y0) / (e.Y1 - e.Y0) * (e.X1 - e.X0);
}
