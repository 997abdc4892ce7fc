using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Drawing;

/// <summary>A band that follows its object and fades. It stays in the world: move the object elsewhere, and the old way remains.</summary>
public sealed class Trail : Strip
{
    /// <summary>Seconds until a piece is gone.</summary>
    public float time = 0.6f;

    /// <summary>The trail's width in metres where it is new, and where it is old.</summary>
    public float startWidth = 0.3f, endWidth;

    public Colour startColour = Colour.White.WithAlpha(0.6f), endColour = Colour.Clear;

    /// <summary>Metres between two points of it.</summary>
    public float step = 0.25f;

    /// <summary>Whether it grows. What there is fades in any case.</summary>
    [Stored] public bool IsEmitting { get; set; } = true;

    readonly List<(Vector3 Place, double Born)> points = [];
    bool isInterrupted = true;

    public override Bounds Bounds
    {
        get
        {
            var bounds = new Bounds(Transform.Position, Transform.Position);
            foreach (var (place, _) in points)
                bounds = bounds.With(place);
            return bounds;
        }
    }

    public void Clear()
    {
        points.Clear();
        isInterrupted = true;
    }

    protected internal override void OnLateFrame()
    {
        int gone = 0;
        while (gone < points.Count && Clock.GameTime - points[gone].Born > time)
            gone++;
        points.RemoveRange(0, gone);
        if (!IsEmitting)
        {
            isInterrupted = true;
            return;
        }
        var here = Transform.Position;
        if (isInterrupted && points.Count > 0)
            points.Add((new(float.NaN), Clock.GameTime));   // a gap
        if (isInterrupted || points.Count == 0 || Vector3.DistanceSquared(points[^1].Place, here) > step * step)
            points.Add((here, Clock.GameTime));
        isInterrupted = false;
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
    }

    protected internal override void Write(StripWriter writer, Vector3 eye)
    {
        writer.Begin();
        for (int i = 0; i < points.Count; i++)
        {
            var (place, born) = points[i];
            if (float.IsNaN(place.X))
                writer.Begin();
            else
                Cut(writer, eye, place, i, (float)(Clock.GameTime - born) / time);
        }
        if (points.Count > 0 && IsEmitting && !isInterrupted)
            Cut(writer, eye, Transform.Position, points.Count, 0);
    }

    void Cut(StripWriter writer, Vector3 eye, Vector3 place, int index, float age)
    {
        var before = index > 0 && !float.IsNaN(points[index - 1].Place.X) ? points[index - 1].Place : place;
        var after = index + 1 < points.Count && !float.IsNaN(points[index + 1].Place.X) ? points[index + 1].Place : index < points.Count ? Transform.Position : place;
        var side = Vectors.Unit(Vector3.Cross(after - before, eye - place)) * float.Lerp(startWidth, endWidth, Math.Clamp(age, 0, 1)) / 2;
        writer.Cut(place - side, place + side, Tinted(Colour.Mix(startColour, endColour, age)));
    }
}
