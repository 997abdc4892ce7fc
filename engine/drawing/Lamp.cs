using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Drawing;

/// <summary>
/// A light beside the sun: a lantern that shines all round, or a headlight that shines along its object's z. It throws no shadows. The few
/// that are nearest to the camera count.
/// </summary>
public sealed class Lamp : Component
{
    /// <summary>So many lamps are drawn at once.</summary>
    public const int Most = 4;

    static readonly List<Lamp> on = [];
    static readonly Comparison<Lamp> byDistance = static (a, b) => a.distance.CompareTo(b.distance);

    public Colour colour = Colour.Parse("FFE2A8");

    /// <summary>1 lights what is close as daylight does.</summary>
    public float intensity = 1;

    /// <summary>Metres after which nothing is left of it.</summary>
    public float range = 12;

    /// <summary>Degrees from one side of its cone to the other; 360 shines all round.</summary>
    public float angle = 360;

    float distance;

    static Lamp() => Loop.WasReset += on.Clear;

    public Lamp() => MayComeOn = true;

    /// <summary>There has been a lamp since the start, shining or not.</summary>
    public static bool MayComeOn { get; private set; }

    protected internal override void OnEnabled() => on.Add(this);
    protected internal override void OnDisabled() => on.Remove(this);

    /// <summary>Writes the nearest lamps into these lists, and says how many there are.</summary>
    /// <param name="places">Where each stands; w: 1 / range.</param>
    /// <param name="ways">Where its cone looks; w: the cosine at its edge.</param>
    /// <param name="lights">Colours times intensity, squared as light adds up.</param>
    public static int Nearest(Vector3 eye, Span<Vector4> places, Span<Vector4> ways, Span<Vector4> lights)
    {
        foreach (var lamp in on)
            lamp.distance = lamp.IsGone ? float.MaxValue : Vector3.Distance(lamp.Transform.Position, eye) - lamp.range;
        on.Sort(byDistance);
        int count = 0;
        foreach (var lamp in on)
        {
            if (count == Most || lamp.IsGone)
                break;
            var c = lamp.colour;
            places[count] = new(lamp.Transform.Position, 1 / MathF.Max(lamp.range, 0.01f));
            ways[count] = new(lamp.Transform.Forward, lamp.angle >= 360 ? -2 : MathF.Cos(lamp.angle * (MathF.PI / 360)));
            lights[count++] = new Vector4(c.R * c.R, c.G * c.G, c.B * c.B, 0) * lamp.intensity * 1.3f;
        }
        return count;
    }
}
