using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Drawing;

/// <summary>A band through points that turns its face to the camera.</summary>
public sealed class LineRenderer : Strip
{
    /// <summary>Metres at the beginning and at the end.</summary>
    public float startWidth = 0.2f, endWidth = 0.2f;

    public Colour startColour = Colour.White, endColour = Colour.White;

    /// <summary>Points are places in the world, not relative to the object.</summary>
    public bool usesWorld = true;

    [Stored] Vector3[] points = [];

    /// <summary>How many points it has. New ones begin at the origin.</summary>
    public int PointCount
    {
        get => points.Length;
        set => Array.Resize(ref points, value);
    }

    public Vector3 this[int point]
    {
        get => points[point];
        set => points[point] = value;
    }

    /// <summary>Moves the points, as many as there are: what is handed over beyond <see cref="PointCount"/> is left out.</summary>
    public void SetPoints(ReadOnlySpan<Vector3> places) => places[..Math.Min(places.Length, points.Length)].CopyTo(points);

    public override Bounds Bounds
    {
        get
        {
            var bounds = Bounds.Empty;
            for (int i = 0; i < points.Length; i++)
                bounds = bounds.With(InWorld(i));
            return bounds;
        }
    }

    Vector3 InWorld(int point) => usesWorld ? points[point] : Transform.ToWorld(points[point]);

    protected internal override void Write(StripWriter writer, Vector3 eye)
    {
        int count = points.Length;
        if (count < 2)
            return;
        writer.Begin();
        for (int i = 0; i < count; i++)
        {
            var (before, here, after) = (InWorld(Math.Max(i - 1, 0)), InWorld(i), InWorld(Math.Min(i + 1, count - 1)));
            float along = (float)i / (count - 1);
            var side = Vectors.Unit(Vector3.Cross(after - before, eye - here)) * float.Lerp(startWidth, endWidth, along) / 2;
            writer.Cut(here - side, here + side, Tinted(Colour.Mix(startColour, endColour, along)));
        }
    }
}
