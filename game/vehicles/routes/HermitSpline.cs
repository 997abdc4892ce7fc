namespace Hurtle.Vehicles;

/// <summary>
/// A road as a smooth curve through its way points. Progress along it runs from 0 at the first to 1 at the last, evenly by metres. Before and
/// behind them it goes on straight.
/// </summary>
public sealed partial class HermitSpline
{
    /// <summary>Progress between the two points that give a direction.</summary>
    const float Near = 0.001f;

    /// <summary>The way points, with the first and the last one twice.</summary>
    public readonly List<Vector3> points = [];

    /// <summary>Metres; and progress for each of them.</summary>
    public readonly float length, delta;

    /// <summary>Into how many even pieces it is cut.</summary>
    public readonly float precision;

    /// <summary>How deep it leads, -20 at least, and how far to the side of its start.</summary>
    public float minY { get; private set; } = -20;
    public float maxXDeviation { get; private set; }

    public readonly UniformSpline? uniformSpline;

    /// <param name="wayPoints">Two at least; of just two the second counts twice, and is added to the list.</param>
    public HermitSpline(List<Vector3> wayPoints, float precision = 1000)
    {
        this.precision = precision;
        if (wayPoints.Count < 2)
            return;
        if (wayPoints.Count == 2)
            wayPoints.Add(wayPoints[1]);
        SetSplineParameters(wayPoints);
        points = [wayPoints[0], .. wayPoints, wayPoints[^1]];
        uniformSpline = new UniformSpline(this, precision);
        length = GetLength(1 / precision);
        delta = 1 / length;
    }

    public Vector3 FirstPoint => points[0];
    public Vector3 LastPoint => points[^1];
    public int ControlPointCount => points.Count;

    public void SetSplineParameters(IReadOnlyList<Vector3> wayPoints)
    {
        maxXDeviation = float.MinValue;
        foreach (var point in wayPoints)
        {
            minY = MathF.Min(minY, point.Y);
            maxXDeviation = MathF.Max(maxXDeviation, MathF.Abs(point.X - wayPoints[0].X));
        }
    }

    public HermitSpline GetReverse() => new([.. Enumerable.Reverse(points)], precision);

    public Vector3 GetControlPoint(int index) => points[index];

    /// <summary>A point by its number. Less than 0 counts from the end, and behind the end it begins anew.</summary>
    public Vector3 GetPointByIndex(int i) => points[(i % points.Count + points.Count) % points.Count];

    /// <summary>From the second point (t = 0) to the third (t = 1), in the direction of their neighbours.</summary>
    public static Vector3 Interpolate(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t) =>
        0.5f * (2 * p1 + (p2 - p0) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * (t * t) + (3 * p1 - p0 - 3 * p2 + p3) * (t * t * t));

    public static float CubicInterpolate(float y0, float y1, float y2, float y3, float mu)
    {
        float a0 = y3 - y2 - y0 + y1, a1 = y0 - y1 - a0, a2 = y2 - y0;
        return ((a0 * mu + a1) * mu + a2) * mu + y1;
    }

    /// <summary>The progress so many metres on.</summary>
    public float FollowDistance(float t, float distance) => t + delta * distance;

    // Evenly by metres

    /// <param name="step">Beyond the ends: the progress over which the direction there is taken.</param>
    public Vector3 GetPoint(float t, float step = Near)
    {
        if (t > 1)
            return At(1) + (t - 1) / step * (At(1) - At(1 - step));
        if (t < 0)
            return At(0) - t / step * (At(0) - At(step));
        return At(t);
    }

    /// <param name="distance">Metres from the start, not beyond the ends.</param>
    public Vector3 GetPointBy(float distance) => At(distance / length);

    Vector3 At(float t) => uniformSpline!.GetPoint(t);

    public List<Vector3> GetPoints(float t, float d, int counter)
    {
        var found = new List<Vector3>(counter);
        for (int i = 0; i < counter; i++)
            found.Add(GetPoint(t + i * d));
        return found;
    }

    public List<Vector3> GetLefts(float t, float d, int counter)
    {
        var found = new List<Vector3>(counter);
        for (int i = 0; i < counter; i++)
            found.Add(GetLeft(t + i * d));
        return found;
    }

    public Vector3 GetForward(float t, float step = Near)
    {
        float from = t - step < 0 ? t : t - step;
        return Vectors.Unit(GetPoint(from + 2 * step) - GetPoint(from));
    }

    public Vector3 GetBackward(float t) => -GetForward(t);

    /// <summary>Level, however steep the road is.</summary>
    public Vector3 GetRight(float t)
    {
        var forward = GetForward(t);
        return Vectors.Unit(new Vector3(forward.Z, 0, -forward.X));
    }

    public Vector3 GetLeft(float t) => -GetRight(t);
    public Vector3 GetUp(float t) => Vector3.Cross(Vectors.Unit(GetPoint(t + Near) - GetPoint(t - Near)), GetRight(t));
    public Vector3 GetDown(float t) => -GetUp(t);

    // Evenly by way points

    public Vector3 GetNonUniformPoint(float s)
    {
        if (points.Count > 3)
            return Hermite(s);
        EngineLog.Error("not enough points");
        return default;
    }

    /// <inheritdoc cref="GetNonUniformPoint"/>
    public Vector3 Hermite(float s)
    {
        float x = (points.Count - 3) * s;
        int k = Math.Min(Rounding.Floor(x), points.Count - 4);
        return Interpolate(GetPointByIndex(k), GetPointByIndex(k + 1), GetPointByIndex(k + 2), GetPointByIndex(k + 3), x - k);
    }

    /// <param name="step">How far apart the way is measured; each way point is 1 / (their number - 1) from the next.</param>
    public float GetLength(float step)
    {
        float sum = 0;
        var last = Hermite(0);
        for (int i = 1; i * step < 1; i++)
            sum += Walk(ref last, i * step);
        return sum;
    }

    /// <inheritdoc cref="GetLength(float)"/>
    public float GetLength(float start, float end, float step)
    {
        float sum = 0;
        var last = Hermite(start);
        for (int i = 1; start + i * step <= end; i++)
            sum += Walk(ref last, start + i * step);
        return sum;
    }

    float Walk(ref Vector3 last, float s)
    {
        var next = Hermite(s);
        float way = Vector3.Distance(last, next);
        last = next;
        return way;
    }
}
