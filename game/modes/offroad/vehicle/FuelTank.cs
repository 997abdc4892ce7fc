using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>The glass tank on the vehicle's back: what is in it sinks as it is burnt, and slops as the vehicle speeds up and brakes.</summary>
public sealed class FuelTank : Component
{
    /// <summary>Degrees for each m/s², the most, and how fast it follows, a second.</summary>
    const float Tilt = 0.8f, MostTilt = 6, Rate = 6;

    /// <summary>What is in the tank; it is as high as a full one.</summary>
    public Transform? fuel;

    Body? body;
    float lastSpeed, tilt;

    protected override void OnFirstFrame() => body = Object.InParents<Body>();

    protected override void OnFrame()
    {
        if (!Alive(fuel) || !Alive(body) || Clock.Delta == 0)
            return;
        float left = GameVehicleController.currentFuelNormalize;
        fuel.Object.SetActive(left > 0);
        float speed = Vector3.Dot(body.Velocity, Transform.Forward);
        tilt = Ease.Mix(tilt, Math.Clamp((speed - lastSpeed) / Clock.Delta * Tilt, -MostTilt, MostTilt), Rate * Clock.Delta);
        lastSpeed = speed;
        fuel.LocalScale = new Vector3(1, Math.Clamp(left, 0.001f, 1), 1);
        fuel.LocalEuler = new Vector3(-tilt * left, 0, 0);
    }
}
