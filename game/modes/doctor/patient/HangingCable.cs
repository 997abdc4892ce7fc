using Tumble.Drawing;

namespace Hurtle.Modes.Doctor;

/// <summary>A cable that hangs between two things: up from the one, and into the other from below.</summary>
public sealed class HangingCable : Component
{
    public Transform from = null!, to = null!;

    /// <summary>Metres by which it rises at its beginning, and comes from below at its end.</summary>
    public float rise = 4.5f, drop = 3;

    LineRenderer line = null!;

    protected override void OnCreated() => line = Get<LineRenderer>()!;

    protected override void OnLateFrame()
    {
        Vector3 a = from.Position, d = to.Position, b = a + new Vector3(0, rise, 0), c = d - new Vector3(0, drop, 0);
        for (int i = 0; i < line.PointCount; i++)
        {
            float t = i / (line.PointCount - 1f), s = 1 - t;
            line[i] = a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
        }
    }
}
