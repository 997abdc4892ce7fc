using System.Numerics;
using Tumble.Maths;

namespace Tumble.Content.Shapes;

/// <summary>A stretch of a track. What it doesn't name stays as the stretch before left it.</summary>
public sealed class Section
{
    /// <summary>Metres along the track.</summary>
    public float length = 10;

    /// <summary>Degrees downhill at its end; below 0 the track climbs. In between it bends evenly.</summary>
    public float? slope;

    /// <summary>Degrees by which it turns to the right on its way.</summary>
    public float turn;

    /// <summary>Degrees by which it leans to the right at its end.</summary>
    public float? bank;

    /// <summary>Metres from side to side at its end.</summary>
    public float? width;
}

/// <summary>A place that a track runs through.</summary>
public sealed class TrackPoint
{
    /// <summary>In metres, from the shape's origin.</summary>
    public Vector3 at;

    /// <summary>Degrees by which the track leans to the right here.</summary>
    public float? bank;

    /// <summary>Metres from side to side here.</summary>
    public float? width;
}

/// <summary>A cut across a track: where its middle is and which way it faces.</summary>
public readonly record struct Cut(Vector3 Middle, Quaternion Turn, float Width, float Distance)
{
    /// <summary>A point beside the middle, over the surface.</summary>
    public Vector3 Point(float sideways, float up) => Middle + Vector3.Transform(new Vector3(sideways, up, 0), Turn);

    public Vector3 Direction(Vector2 acrossAndUp) => Vector3.Transform(new Vector3(acrossAndUp, 0), Turn);

    public static Cut Between(Cut a, Cut b, float k) => new(
        Vector3.Lerp(a.Middle, b.Middle, k), Quaternion.Slerp(a.Turn, b.Turn, k),
        float.Lerp(a.Width, b.Width, k), float.Lerp(a.Distance, b.Distance, k));
}

/// <summary>The line of a road, wall or tunnel as cuts in close order: a metre or two apart where it bends, more where it is straight.</summary>
public sealed class Track
{
    const float StraightStep = 4, BentStep = 1.5f;

    readonly List<Cut> cuts = [];

    public IReadOnlyList<Cut> Cuts => cuts;
    public float Length => cuts[^1].Distance;

    /// <summary>Where the track is after so many metres, also a little before its start or after its end.</summary>
    public Cut At(float distance)
    {
        int i = 1;
        while (i < cuts.Count - 1 && cuts[i].Distance < distance)
            i++;
        float length = cuts[i].Distance - cuts[i - 1].Distance;   // none where the track only widens or leans
        return length > 0 ? Cut.Between(cuts[i - 1], cuts[i], (distance - cuts[i - 1].Distance) / length) : cuts[i];
    }

    /// <summary>Starts at the origin, level, and looks along z.</summary>
    public static Track Of(IReadOnlyList<Section> sections, float width)
    {
        var track = new Track();
        var middle = Vector3.Zero;
        float distance = 0, slope = 0, heading = 0, bank = 0;
        track.cuts.Add(new Cut(middle, Quaternion.Identity, width, 0));
        foreach (var section in sections)
        {
            float slopeBy = (section.slope ?? slope) - slope, bankBy = (section.bank ?? bank) - bank, widthBy = (section.width ?? width) - width;
            bool isBent = slopeBy != 0 || section.turn != 0 || bankBy != 0;
            int pieces = Math.Max(1, (int)MathF.Ceiling(section.length / (isBent ? BentStep : StraightStep)));
            // A piece of an even bend is a chord, a little shorter than its arc, in the direction of the arc's middle.
            float arc = new Vector2(slopeBy, section.turn).Length() * MathF.PI / 180 / pieces;
            float chord = section.length / pieces * (arc > 0.0001f ? MathF.Sin(arc / 2) / (arc / 2) : 1);
            for (int k = 1; k <= pieces; k++)
            {
                float half = (k - 0.5f) / pieces, whole = k / (float)pieces;
                middle += Vector3.Transform(Vector3.UnitZ, Angles.ToTurn(slope + slopeBy * half, heading + section.turn * half, 0)) * chord;
                distance += section.length / pieces;
                var turn = Angles.ToTurn(slope + slopeBy * whole, heading + section.turn * whole, -(bank + bankBy * whole));
                track.cuts.Add(new Cut(middle, turn, width + widthBy * whole, distance));
            }
            slope += slopeBy;
            heading += section.turn;
            bank += bankBy;
            width += widthBy;
        }
        return track;
    }

    /// <summary>A track that runs softly through the points.</summary>
    public static Track Through(IReadOnlyList<TrackPoint> points, float width)
    {
        var track = new Track();
        float distance = 0, bank = 0;
        for (int i = 0; i < points.Count - 1; i++)
        {
            Vector3 a = points[i].at, b = points[i + 1].at;
            var before = i > 0 ? points[i - 1].at : a * 2 - b;
            var after = i + 2 < points.Count ? points[i + 2].at : b * 2 - a;
            float length = Vector3.Distance(a, b), nextBank = points[i + 1].bank ?? bank, nextWidth = points[i + 1].width ?? width;
            var outOfA = (b - before) * (length / (length + Vector3.Distance(before, a)));
            var intoB = (after - a) * (length / (length + Vector3.Distance(b, after)));
            int pieces = Math.Max(1, (int)MathF.Ceiling(length / BentStep));
            for (int k = i == 0 ? 0 : 1; k <= pieces; k++)
            {
                float t = k / (float)pieces, t2 = t * t, t3 = t2 * t;
                var middle = (2 * t3 - 3 * t2 + 1) * a + (t3 - 2 * t2 + t) * outOfA + (3 * t2 - 2 * t3) * b + (t3 - t2) * intoB;
                var ahead = (6 * t2 - 6 * t) * a + (3 * t2 - 4 * t + 1) * outOfA + (6 * t - 6 * t2) * b + (3 * t2 - 2 * t) * intoB;
                if (track.cuts.Count > 0)
                    distance += Vector3.Distance(track.cuts[^1].Middle, middle);
                var turn = Angles.Look(ahead) * Angles.ToTurn(0, 0, -Ease.Mix(bank, nextBank, t));
                track.cuts.Add(new Cut(middle, turn, Ease.Mix(width, nextWidth, t), distance));
            }
            bank = nextBank;
            width = nextWidth;
        }
        return track;
    }
}
