namespace Hurtle.Vehicles;

/// <summary>Where on the road is this? All of these look at one sample after the other: the more precise, the dearer.</summary>
public sealed partial class HermitSpline
{
    /// <summary>A place on a road, and how far along it that is.</summary>
    public readonly record struct Point(Vector3 point, float progress);

    /// <param name="precision">1024 samples for each.</param>
    public Point FindClosest(Vector3 point, float precision)
    {
        float samples = precision * 1024;
        var (best, least) = (default(Point), float.MaxValue);
        for (int k = 0; k <= samples; k++)
        {
            var sample = new Point(GetPoint(k / samples), k / samples);
            if (IsNearer(sample.point - point, ref least))
                best = sample;
        }
        return best;
    }

    /// <summary>From one road's length before the start to one behind the end.</summary>
    /// <param name="precision">Samples a metre.</param>
    public float FindProgress(Vector3 point, float precision)
    {
        float samples = 2 * length * precision, best = 0, least = float.MaxValue;
        for (float k = -samples; k <= samples; k++)
            if (IsNearer(GetPoint(2 * k / samples) - point, ref least))
                best = 2 * k / samples;
        return best;
    }

    /// <summary>Searches only near a known progress. Without a single sample it is 0.</summary>
    /// <param name="dist">How many metres ahead; backwards less than 0.</param>
    /// <param name="eachDimension">Heights count too.</param>
    /// <param name="precision">Samples a metre.</param>
    public float FindProgress(Vector3 point, float progress, float dist, bool eachDimension, float precision, bool forward)
    {
        float window = delta * dist, step = delta / precision * (forward ? 1 : -1), best = 0, least = float.MaxValue;
        for (float b = 0; forward ? b <= window : b >= window; b += step)
        {
            var way = GetPoint(progress + b) - point;
            if (IsNearer(eachDimension ? way : way.WithY(0), ref least))
                best = progress + b;
        }
        return best;
    }

    static bool IsNearer(Vector3 way, ref float least)
    {
        float distance = way.LengthSquared();
        if (distance >= least)
            return false;
        least = distance;
        return true;
    }
}
