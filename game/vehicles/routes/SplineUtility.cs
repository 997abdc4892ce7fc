namespace Hurtle.Vehicles;

public static class SplineUtility
{
    /// <summary>A soft line that only begins and ends in the given points; those between them draw it their way.</summary>
    /// <param name="smoothness">How many points of the line come from each given one.</param>
    public static Vector3[] MakeSmoothCurve(IReadOnlyList<Vector3> points, float smoothness)
    {
        var line = new Vector3[points.Count * Rounding.ToInt(MathF.Max(smoothness, 1))];
        var left = new Vector3[points.Count];
        for (int i = 0; i < line.Length; i++)
        {
            float t = line.Length > 1 ? i / (line.Length - 1f) : 0;
            for (int j = 0; j < left.Length; j++)
                left[j] = points[j];
            for (int count = left.Length - 1; count > 0; count--)
                for (int j = 0; j < count; j++)
                    left[j] = Vector3.Lerp(left[j], left[j + 1], t);
            line[i] = left[0];
        }
        return line;
    }
}
