namespace Hurtle;

public static class LineSmoother
{
    /// <summary>Keeps all points, and puts more between those that lie further apart than two segments, on a smooth line through all.</summary>
    /// <param name="segmentSize">About the distance between two points of the result, in metres.</param>
    public static Vector3[] SmoothLine(Vector3[] points, float segmentSize)
    {
        Curve x = new(), y = new(), z = new();
        for (int i = 0; i < points.Length; i++)
        {
            x.Add(new Key(i, points[i].X));
            y.Add(new Key(i, points[i].Y));
            z.Add(new Key(i, points[i].Z));
        }
        for (int i = 0; i < points.Length; i++)
        {
            x.Smooth(i);
            y.Smooth(i);
            z.Smooth(i);
        }
        var line = new List<Vector3>();
        for (int i = 0; i < points.Length; i++)
        {
            line.Add(points[i]);
            int pieces = i + 1 < points.Length ? (int)(Vector3.Distance(points[i], points[i + 1]) / segmentSize) : 0;
            for (int j = 1; j < pieces; j++)
            {
                float t = i + j / (float)pieces;
                line.Add(new Vector3(x.At(t), y.At(t), z.At(t)));
            }
        }
        return [.. line];
    }
}
