using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>Mud, deep snow, shallow water: slows what is inside, and may let it go again.</summary>
public sealed class TriggerChangeDrag : Component, ITriggerStayed, ITriggerLeft
{
    /// <summary>To what drag and turning drag come, and how fast, a second; below 0 they stay as they are.</summary>
    public float targetDrag = -1, changeDragSpeed = 1, angularTargetDrag = -1, changeAngularDragSpeed = 1;

    /// <summary>What has left the zone gets other values: these.</summary>
    public bool changeOnExit;
    public float dragOnExit, angularDragOnExit;

    public void OnTriggerStayed(Collider other)
    {
        if (other.Body is not { } body)
            return;
        if (targetDrag >= 0)
            body.Drag = Ease.Mix(body.Drag, targetDrag, Clock.FixedStep * changeDragSpeed);
        if (angularTargetDrag >= 0)
            body.AngularDrag = Ease.Mix(body.AngularDrag, angularTargetDrag, Clock.FixedStep * changeAngularDragSpeed);
    }

    public void OnTriggerLeft(Collider other)
    {
        if (changeOnExit && other.Body is { } body)
            (body.Drag, body.AngularDrag) = (dragOnExit, angularDragOnExit);
    }
}

/// <summary>Ice, and where it ends: from here on the vehicle's wheels hold sideways as it says.</summary>
public sealed class TriggerChangeVehicleParameters : Component, ITriggerEntered
{
    public bool changeWheelsLateralGrip;
    public float newWheelsLateralGrip = 1;

    public void OnTriggerEntered(Collider other)
    {
        if (!changeWheelsLateralGrip || other.Object.Tag != "Vehicle" && !Player.IsOnVehicleLayer(other) || other.Object.InParents<VehicleController>() is not { } vehicle)
            return;
        foreach (var wheel in vehicle.Wheels)
            wheel.SidewaysGrip = newWheelsLateralGrip;
    }
}

/// <summary>From here on the vehicle has another engine, another speed limit, or somebody who puts it back on its wheels.</summary>
public sealed class TriggerVehicle : Component, ITriggerEntered
{
    /// <summary>Layers of what the zone changes.</summary>
    public LayerMask layerMask;

    public bool enableFlipOverModule;

    /// <summary>The engine gets another power, in kilowatts.</summary>
    public bool changeMaxPower;
    public float newMaxPower = 600;

    /// <summary>The vehicle may go at most so fast, in km/h.</summary>
    public bool changeMaxVehicleSpeed;
    public float newMaxVehicleSpeed = 30;

    /// <summary>Seconds after which the engine and the limit are as they were; 0: never.</summary>
    public float lastsFor;

    Routine? back;

    public void OnTriggerEntered(Collider other)
    {
        if (!layerMask.Contains(other.Object.Layer) || back is { IsDone: false })
            return;
        if (lastsFor > 0)
            back = Run(TakeBack(other.Object.InParents<VehicleController>(), other.Object.InParents<VehicleSpeedController>()));
        if (enableFlipOverModule && other.Object.InParents<FlipOver>() is { } flipOver)
            flipOver.Enabled = true;
        if (changeMaxPower && other.Object.InParents<VehicleController>() is { } vehicle)
            vehicle.maxPower = newMaxPower;
        if (changeMaxVehicleSpeed && other.Object.InParents<VehicleSpeedController>() is { } limit)
            limit.velocityLimit = newMaxVehicleSpeed;
    }

    IEnumerator TakeBack(VehicleController? vehicle, VehicleSpeedController? limit)
    {
        float power = vehicle?.maxPower ?? 0, speed = limit?.velocityLimit ?? 0;
        yield return Wait.Seconds(lastsFor);
        if (changeMaxPower && Alive(vehicle))
            vehicle.maxPower = power;
        if (changeMaxVehicleSpeed && Alive(limit))
            limit.velocityLimit = speed;
    }
}
