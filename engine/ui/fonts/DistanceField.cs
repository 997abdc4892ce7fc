using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tumble.UI.Fonts;

/// <summary>
/// Draws a letter as the distance of each pixel to its edge: shown at any size it stays sharp, and outlines come free.
/// <see cref="OnEdge"/> is the edge; inside is more.
/// </summary>
static class DistanceField
{
    /// <summary>How many pixels outside the edge the distance still counts; this is the widest outline.</summary>
    public const int Reach = 16;

    public const int OnEdge = 200;

    /// <summary>What a pixel of distance adds to the value.</summary>
    public const float Step = OnEdge / (float)Reach;

    /// <param name="left">Column of the picture's left side, where the letter's pen stands at 0.</param>
    /// <param name="top">Rows between the line that letters stand on and the picture's upper side.</param>
    public static byte[] Draw(List<Segment> outline, out int width, out int height, out int left, out int top)
    {
        float minX = float.MaxValue, minY = float.MaxValue, maxX = float.MinValue, maxY = float.MinValue;
        foreach (var e in outline)
        {
            minX = MathF.Min(minX, e.X0);
            maxX = MathF.Max(maxX, e.X0);
            minY = MathF.Min(minY, e.Y0);
            maxY = MathF.Max(maxY, e.Y0);
        }
        left = (int)MathF.Floor(minX) - Reach;
        top = (int)MathF.Ceiling(maxY) + Reach;
        width = (int)MathF.Ceiling(maxX) + Reach - left;
        height = top - ((int)MathF.Floor(minY) - Reach);

        // Rows are padded to whole vectors, so that the inner loop needs no rest.
        int stride = (width + Vector<float>.Count - 1) / Vector<float>.Count * Vector<float>.Count;
        var squares = new float[stride * height];
        Array.Fill(squares, Reach * Reach);
        var windings = new sbyte[(width + 1) * height];
        foreach (var e in outline)
            CountCrossings(e, windings, width, height, left, top);
        foreach (var e in Overlaps(windings, width) ? OuterPieces(outline) : outline)
            Approach(e, squares, stride, width, height, left, top);

        var pixels = new byte[width * height];
        for (int y = 0; y < height; y++)
        {
            int winding = 0;
            for (int x = 0; x < width; x++)
            {
                winding += windings[y * (width + 1) + x];
                float distance = MathF.Sqrt(squares[y * stride + x]);
                pixels[y * width + x] = (byte)Math.Clamp(OnEdge + (winding != 0 ? distance : -distance) * Step + 0.5f, 0, 255);
            }
        }
        return pixels;
    }

    /// <summary>Notes in each row where the edge passes it, going up or down: the sum so far tells whether a pixel is inside.</summary>
    static void CountCrossings(Segment e, sbyte[] windings, int width, int height, int left, int top)
    {
        int direction = e.Y1 > e.Y0 ? 1 : -1;
        float low = MathF.Min(e.Y0, e.Y1), high = MathF.Max(e.Y0, e.Y1);
        for (int row = Math.Max(0, (int)MathF.Ceiling(top - high - 0.5f)); row < height; row++)
        {
            float y = top - row - 0.5f;
            if (y < low)
                return;
            if (y >= high)
                continue;
            float x = e.X0 + (y - e.Y0) / (e.Y1 - e.Y0) * (e.X1 - e.X0);
            windings[row * (width + 1) + Math.Clamp((int)MathF.Ceiling(x - left - 0.5f), 0, width)] += (sbyte)direction;
        }
    }

    /// <summary>Whether strokes lie on each other: there a pixel is inside twice.</summary>
    static bool Overlaps(sbyte[] windings, int width)
    {
        int winding = 0;
        for (int i = 0; i < windings.Length; i++)
        {
            winding = i % (width + 1) == 0 ? windings[i] : winding + windings[i];
            if (winding is > 1 or < -1)
                return true;
        }
        return false;
    }

    /// <summary>Lowers the squared distances of the pixels that the edge can reach.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // its first call should be fast too: a screen's letters are made while it opens
    static void Approach(Segment e, float[] squares, int stride, int width, int height, int left, int top)
    {
        int fromRow = Math.Max(0, (int)(top - MathF.Max(e.Y0, e.Y1)) - Reach), toRow = Math.Min(height - 1, (int)(top - MathF.Min(e.Y0, e.Y1)) + Reach);
        int fromColumn = Math.Max(0, (int)(MathF.Min(e.X0, e.X1) - left) - Reach), toColumn = Math.Min(width - 1, (int)(MathF.Max(e.X0, e.X1) - left) + Reach);
        int lanes = Vector<float>.Count;
        fromColumn = fromColumn / lanes * lanes;
        float alongX = e.X1 - e.X0, alongY = e.Y1 - e.Y0, perLength = 1 / (alongX * alongX + alongY * alongY);
        var steps = Vector.CreateSequence(0f, 1f);
        ref float first = ref MemoryMarshal.GetArrayDataReference(squares);
        for (int row = fromRow; row <= toRow; row++)
        {
            float py = top - row - 0.5f - e.Y0;
            for (int column = fromColumn; column <= toColumn; column += lanes)
            {
                var px = steps + new Vector<float>(column + left + 0.5f - e.X0);
                var t = Vector.Min(Vector.Max((px * alongX + new Vector<float>(py * alongY)) * perLength, Vector<float>.Zero), Vector<float>.One);
                var dx = px - t * alongX;
                var dy = new Vector<float>(py) - t * alongY;
                ref var square = ref Unsafe.As<float, Vector<float>>(ref Unsafe.Add(ref first, row * stride + column));
                square = Vector.Min(square, dx * dx + dy * dy);
            }
        }
    }

    /// <summary>
    /// The outline without what lies inside the letter: where two of its strokes overlap, their edges are none of the letter's. So edges
    /// are parted where they cross.
    /// </summary>
    internal static List<Segment> OuterPieces(List<Segment> outline)
    {
        var pieces = new List<Segment>();
        var cuts = new List<float>();
        foreach (var e in outline)
        {
            cuts.Clear();
            cuts.Add(0);
            foreach (var other in outline)
                if (Crossing(e, other) is > 0 and < 1 and var at)
                    cuts.Add(at);
            cuts.Add(1);
            cuts.Sort();
            for (int i = 1; i < cuts.Count; i++)
            {
                var piece = new Segment(
                    e.X0 + (e.X1 - e.X0) * cuts[i - 1], e.Y0 + (e.Y1 - e.Y0) * cuts[i - 1],
                    e.X0 + (e.X1 - e.X0) * cuts[i], e.Y0 + (e.Y1 - e.Y0) * cuts[i]);
                if (cuts[i] - cuts[i - 1] > 1e-5f && !IsInside(piece, outline))
                    pieces.Add(piece);
            }
        }
        return pieces;
    }

    /// <summary>How far along the first edge, 0 to 1, the second crosses it; not a number if it doesn't.</summary>
    static float Crossing(Segment e, Segment other)
    {
        float ex = e.X1 - e.X0, ey = e.Y1 - e.Y0, ox = other.X1 - other.X0, oy = other.Y1 - other.Y0;
        float cross = ex * oy - ey * ox;
        if (cross == 0)
            return float.NaN;
        float dx = other.X0 - e.X0, dy = other.Y0 - e.Y0;
        float onOther = (dx * ey - dy * ex) / cross;
        return onOther is >= 0 and <= 1 ? (dx * oy - dy * ox) / cross : float.NaN;
    }

    static bool IsInside(Segment e, List<Segment> outline)
    {
        float x = (e.X0 + e.X1) / 2, y = (e.Y0 + e.Y1) / 2;
        float aside = 0.02f / MathF.Sqrt((e.X1 - e.X0) * (e.X1 - e.X0) + (e.Y1 - e.Y0) * (e.Y1 - e.Y0));
        float nx = (e.Y1 - e.Y0) * aside, ny = (e.X0 - e.X1) * aside;
        return Winding(x + nx, y + ny, outline) != 0 && Winding(x - nx, y - ny, outline) != 0;
    }

    static int Winding(float x, float y, List<Segment> outline)
    {
        int winding = 0;
        foreach (var e in outline)
            if (e.Y0 <= y != e.Y1 <= y && x > e.X0 + (y - e.Y0) / (e.Y1 - e.Y0) * (e.X1 - e.X0))
                winding += e.Y1 > e.Y0 ? 1 : -1;
        return winding;
    }
}
