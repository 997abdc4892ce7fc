using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>Where the vehicle's weight sits.</summary>
public sealed class VariableCenterOfMass : Component
{
    public Vector3 Center
    {
        get => Get<Body>()?.CentreOfMass ?? default;
        set
        {
            if (Get<Body>() is { } body && body.CentreOfMass != value)
                body.CentreOfMass = value;
        }
    }
}

/// <summary>Moves the weight back while the throttle is held for long, so that the vehicle rears up. Let go, it is back at once.</summary>
public sealed class VehicleDynamicCenterMass : Component
{
    /// <summary>Metres, and the part of the way in a second.</summary>
    const float Back = 3, Rate = 0.25f;

    /// <summary>Seconds of throttle before it begins, below 0.</summary>
    public float rearingUpTime = -3;

    VariableCenterOfMass? variableCenterOfMass;
    Vector3 centerOfMass, rearingUpCenterOfMass;
    float throttleTime;

    protected override void OnCreated()
    {
        variableCenterOfMass = Get<VariableCenterOfMass>();
        centerOfMass = variableCenterOfMass?.Center ?? default;
        rearingUpCenterOfMass = centerOfMass - new Vector3(0, 0, Back);
    }

    protected override void OnFrame()
    {
        throttleTime = VehicleInputProvider.Combined.Throttle > 0 ? throttleTime + Clock.Delta : rearingUpTime;
        variableCenterOfMass.OrNull()?.Center = Ease.Mix(centerOfMass, rearingUpCenterOfMass, throttleTime * Rate);
    }
}
