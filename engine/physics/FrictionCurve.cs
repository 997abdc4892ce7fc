using Tumble.Objects;

namespace Tumble.Physics;

/// <summary>
/// How hard a tyre grips as it slips more: up to a peak, then less, down to three quarters of it at twice the slip.
/// </summary>
public sealed class FrictionCurve
{
    public FrictionCurve() { }
    public FrictionCurve(float peakSlip, float peak) => (PeakSlip, Peak) = (peakSlip, peak);

    /// <summary>The slip at which it grips best: the share of the wheel's speed that is lost, or moved sideways.</summary>
    [Stored] public float PeakSlip { get; set => field = Finite.Or(value, field); } = 0.4f;

    /// <summary>The grip there, as a share of the weight on the wheel.</summary>
    [Stored] public float Peak { get; set => field = Finite.Or(value, field); } = 1;

    public float Tail => Peak * 0.75f;
    public float TailSlip => PeakSlip * 2;

    public float At(float slip)
    {
        slip = MathF.Abs(slip);
        if (slip >= TailSlip)
            return Tail;
        if (slip > PeakSlip)
            return Peak + (Tail - Peak) * (slip - PeakSlip) / PeakSlip;
        float t = PeakSlip > 0 ? slip / PeakSlip : 1;
        return Peak * t * (2 - t);
    }

    /// <summary>The slip below the peak that gives this grip.</summary>
    public float SlipFor(float grip) => PeakSlip * (1 - MathF.Sqrt(1 - Math.Clamp(grip / MathF.Max(Peak, 1e-6f), 0, 1)));
}
