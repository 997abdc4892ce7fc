using Tumble.Drawing;
using Tumble.Input;
using Tumble.UI;

namespace Hurtle.Modes.Sideview;

/// <summary>The band: it follows the finger as far as it reaches, and snaps back.</summary>
public sealed partial class SlingshotController
{
    /// <summary>Metres behind its rest at which the band begins to pull.</summary>
    const float LeastPull = 5;

    /// <summary>The band that one sees, pulled at its middle point; and its twin, which follows it in the plane.</summary>
    public LineRenderer line = null!;
    public LineRenderer? twin;

    /// <summary>What the finger holds: it goes with the pulled point, and looks towards the band's rest.</summary>
    public Transform slingshotHandle = null!;

    /// <summary>Metres from the rest to the furthest pull.</summary>
    public float maxSlingshotLength = 22;

    /// <summary>How fast the band flies ahead, and comes back to rest; per second, by the force once the curve is used.</summary>
    public float phase0Speed = 3, phase1Speed = 4;

    Vector3 linePos0, currentLinePos, phase0Pos;
    bool phase0;

    /// <summary>0 at the least pull, 1 at the furthest.</summary>
    public float Stretch =>
        Math.Clamp(Vector3.Distance(linePos0 - new Vector3(LeastPull, 0, 0), currentLinePos) / (maxSlingshotLength - LeastPull), 0, 1);

    /// <summary>Where the finger's line of sight meets the plane of the game.</summary>
    Vector3 FingerInWorld()
    {
        if (Camera.Main is not { } eye)
            return currentLinePos;
        var (from, direction) = eye.RayThrough(Controls.PointerPosition / Canvas.Size);
        return MathF.Abs(direction.Z) < 1e-4f ? currentLinePos : from + direction * ((linePos0.Z - from.Z) / direction.Z);
    }

    void Pull(Vector3 to)
    {
        to = to with { X = MathF.Min(to.X, linePos0.X - LeastPull), Z = linePos0.Z };
        var way = to - linePos0;
        if (way.Length() > maxSlingshotLength)
            to = linePos0 + way * (maxSlingshotLength / way.Length());
        SetBand(to);
    }

    /// <summary>Ahead of its rest first, then back to it.</summary>
    void SnapBack()
    {
        const float Near = 0.66f;
        var goal = phase0 ? phase0Pos : linePos0;
        SetBand(Ease.Mix(currentLinePos, goal, Clock.Delta * (phase0 ? phase0Speed : phase1Speed)));
        if (Vector3.Distance(currentLinePos, goal) >= Near)
            return;
        if (!phase0)
        {
            SetBand(linePos0);
            Enabled = false;
        }
        phase0 = false;
    }

    void SetBand(Vector3 point)
    {
        currentLinePos = point;
        line[1] = OnBand(line, point);
        if (Alive(twin))
            twin[1] = OnBand(twin, point);
        slingshotHandle.Position = point;
        var way = pointerDown ? linePos0 - point : Vector3.UnitX;
        slingshotHandle.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(way.Y, way.X));
    }

    /// <summary>The bands' ends lie at the sides of the car: their depth stays.</summary>
    static Vector3 OnBand(LineRenderer band, Vector3 point) => band.Transform.ToLocal(point) with { Z = band[1].Z };
    Vector3 Point(Vector3 onBand) => line.Transform.ToWorld(onBand with { Z = 0 });
}
