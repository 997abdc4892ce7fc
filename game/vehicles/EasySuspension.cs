using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>Says how the wheels of a vehicle spring in the way one feels it; springs and dampers follow from the vehicle's weight.</summary>
public sealed class EasySuspension : Component
{
    /// <summary>Swings a second: 1 floats, 5 is a plank.</summary>
    public float naturalFrequency = 3;

    /// <summary>0 goes on swinging, 1 comes to rest at once, more creeps there.</summary>
    public float dampingRatio = 0.8f;

    List<WheelCollider> wheels = [];
    float defaultNaturalFrequency, defaultDampingRatio, shownFrequency, shownDamping;

    protected override void OnCreated() => (defaultNaturalFrequency, defaultDampingRatio) = (naturalFrequency, dampingRatio);

    protected override void OnFirstFrame() => wheels = Object.AllInChildren<WheelCollider>();

    /// <summary>Takes back the values that the author gave.</summary>
    public void Restore() => (naturalFrequency, dampingRatio) = (defaultNaturalFrequency, defaultDampingRatio);

    protected override void OnFrame()
    {
        if (shownFrequency == naturalFrequency && shownDamping == dampingRatio || wheels.Count == 0 || Get<Body>() is not { } body)
            return;
        (shownFrequency, shownDamping) = (naturalFrequency, dampingRatio);
        float share = body.Mass / wheels.Count, pace = MathF.Tau * naturalFrequency;
        foreach (var wheel in wheels)
        {
            wheel.Spring = share * pace * pace;
            wheel.Damper = 2 * dampingRatio * share * pace;
        }
    }
}
