using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Drawing;

/// <summary>
/// Light from one direction that casts the shadows: it shines along its object's z. The one that was switched on last counts. Where there
/// is none at all, it is a fine day; where all are switched off, it is dark.
/// </summary>
public sealed class Sun : Component
{
    static readonly List<Sun> on = [];
    static readonly Vector3 usualWay = Vector3.Normalize(new(0.68f, -0.72f, 0.22f));

    public Colour colour = Colour.Parse("FFF7EA");

    /// <summary>1 is daylight; a flash of lightning may be 3.</summary>
    public float intensity = 1;

    /// <summary>Degrees down in which it shines at least as it is turned: a low one throws the shadows of rocks and houses a long way.</summary>
    const float Down = 46;

    static int created;

    static Sun() => Loop.WasReset += static () =>
    {
        on.Clear();
        created = 0;
    };

    /// <summary>The light's way, and its colour times its intensity (squared, as light adds up).</summary>
    public static (Vector3 Way, Vector3 Light) Current
    {
        get
        {
            for (int i = on.Count - 1; i >= 0; i--)
                if (!on[i].IsGone)
                    return (on[i].Transform.Forward, Light(on[i].colour, on[i].intensity));
            return (usualWay, created > 0 ? Vector3.Zero : Light(Colour.Parse("FFF7EA"), 1));
        }
    }

    /// <summary>
    /// Turns it, so that it shines that way. All shadows jump, so this is for the frame of a cut.
    /// </summary>
    /// <param name="heading">Degrees to the right of z.</param>
    public static void ShineAlong(float heading)
    {
        if (on.FindLast(static sun => !sun.IsGone) is { } present)
            present.Transform.Euler = new Vector3(MathF.Max(present.Transform.Euler.X, Down), heading, 0);
    }

    static Vector3 Light(Colour colour, float intensity) => new Vector3(colour.R * colour.R, colour.G * colour.G, colour.B * colour.B) * intensity * 1.3f;

    protected internal override void OnCreated() => created++;
    protected internal override void OnDestroyed() => created--;
    protected internal override void OnEnabled() => on.Add(this);
    protected internal override void OnDisabled() => on.Remove(this);
}
