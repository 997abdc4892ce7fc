namespace Hurtle.Vehicles;

/// <summary>A curve as points at equal distances, so that even steps along it are even metres.</summary>
public sealed class UniformSpline
{
    /// <summary>Where a search for the next point gives up: the curve doesn't move on any more.</summary>
    const float Lost = 4;

    readonly HermitSpline spline;

    /// <summary>The first and the last one twice.</summary>
    public Vector3[] linearPoints = [];

    public UniformSpline(HermitSpline spline, float precision)
    {
        this.spline = spline;
        Initialze(precision);
    }

    public int ControlPointCount => spline.ControlPointCount;

    public void Initialze(float precision)
    {
        float step = 1 / (precision * 10), spacing = spline.GetLength(step) / precision;
        var last = spline.Hermite(0);
        var found = new List<Vector3>((int)precision + 4) { last, last };
        for (float s = 0; s <= 1;)
        {
            var next = spline.Hermite(s);
            while (Vector3.Distance(next, last) <= spacing && s <= Lost)
                next = spline.Hermite(s += step);
            found.Add(next);
            last = next;
        }
        found.Add(last);
        linearPoints = [.. found];
    }

    public Vector3 GetPoint(float t)
    {
        int count = linearPoints.Length, sections = count - 3, i = Math.Min(Rounding.Floor(sections * t), sections - 1);
        float u = sections * t - i;
        if (i < 0)
            i += count;
        return HermitSpline.Interpolate(linearPoints[i], linearPoints[(i + 1) % count], linearPoints[(i + 2) % count], linearPoints[(i + 3) % count], u);
    }
}
