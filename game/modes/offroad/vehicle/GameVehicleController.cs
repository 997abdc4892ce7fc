using Hurtle.Audio;
using Hurtle.Levels;
using Hurtle.Results;
using Hurtle.Screens;

namespace Hurtle.Modes.OffRoad;

/// <summary>The game's hand on the off-road vehicle: its fuel, what upgrades make of it, and who brakes it when the run is over.</summary>
public sealed class GameVehicleController : Component, IFuelTank
{
    /// <summary>Newton metres that lock every wheel; those of a hand that has let go of the steering wheel, and the part of that a second.</summary>
    const float Locked = 1_000_000, ReleaseBrake = 15000, ReleaseRate = 0.5f;

    /// <summary>Seconds that it may go on behind the goal.</summary>
    const float FinalRide = 3;

    const float MostGrip = 2, WheelsWakeAfter = 0.2f;

    public static GameVehicleController? Instance { get => field.OrNull(); private set; }

    /// <summary>
    /// The vehicle burns fuel: a unit is a second at full throttle, forwards or backwards. Before the first run the template's own fuel counts;
    /// without any the vehicle stands on its brakes.
    /// </summary>
    public bool useFuel;
    public float maxFuel = 30, currentFuel = 30;

    /// <summary>Factors on what the level gives, and the least grip.</summary>
    public float moreFuelFactor = 1, moreGripFactor = 1, minGrip;

    VehicleController? vehicleController;
    VehicleSpeedController? vehicleSpeedController;
    float brakeTime;

    /// <summary>How far the throttle is open in this frame, from 0 to 1.</summary>
    public float Throttle { get; private set; }

    /// <summary>The goal was reached; and the vehicle is still on its ride behind it.</summary>
    public bool wonGame { get; private set; }
    public bool winFinalRide { get; private set; }

    public VehicleController? Vehicle => vehicleController.OrNull();
    public VehicleSpeedController? Speed => vehicleSpeedController.OrNull();

    /// <summary>What is left of the tank, 0 to 1, and what was burnt.</summary>
    public static float currentFuelNormalize => Instance is { maxFuel: > 0 } car ? car.currentFuel / car.maxFuel : 0;
    public static float usedFuel => Instance is { } car ? car.maxFuel - car.currentFuel : 0;

    float IFuelTank.FuelLeft => currentFuelNormalize;
    float IFuelTank.FuelUsed => usedFuel;

    protected override void OnCreated()
    {
        Instance = this;
        vehicleController = Object.InParents<VehicleController>();
        vehicleSpeedController = Object.InChildren<VehicleSpeedController>();
        SceneTarget.sceneWinEventStaticEvent += Win;
        SfxManager.SwitchAudioStateEvent += FollowSwitch;
    }

    protected override void OnDestroyed()
    {
        SceneTarget.sceneWinEventStaticEvent -= Win;
        SfxManager.SwitchAudioStateEvent -= FollowSwitch;
    }

    internal static void Reset() => Instance = null;

    protected override void OnFirstFrame() => Run(StartUp());

    IEnumerator StartUp()
    {
        FollowSwitch();
        yield return Wait.Seconds(WheelsWakeAfter);
        foreach (var wheel in Object.AllInChildren<WheelController>())
            wheel.TriggerObject.Add<KinematicRigidbodyActivator>();
        Vehicle?.StartEngine();
    }

    void FollowSwitch()
    {
        if (Vehicle is { } vehicle)
            vehicle.MasterVolume = SfxManager.AudioEnabled ? 1 : 0;
    }

    protected override void OnFrame()
    {
        Throttle = VehicleInputProvider.Combined.Throttle;
        if (Speed is { } limit && Speedometer.IsInstanceNotNull)
            Speedometer.Instance!.limit = limit.velocityLimit;
        if (useFuel && !GameManager.liveOps)
            currentFuel = MathF.Max(0, currentFuel - (Vehicle is { GoesBack: true } ? VehicleInputProvider.Combined.Brakes : Throttle) * Clock.Delta);
        if (!winFinalRide && (currentFuel <= 0 || wonGame))
            Vehicle?.AddBrakeTorque(Locked);
        if (NewMobileVehicleInputProvider.currentSteering != NewMobileVehicleInputProvider.SteeringType.SteeringWheel)
            return;
        brakeTime = Tumble.Input.Controls.AnyHeld ? 0 : brakeTime + Clock.Delta;
        Vehicle?.AddBrakeTorque(ReleaseBrake * Math.Clamp(brakeTime * ReleaseRate, 0, 1));
    }

    void Win(SceneObject by)
    {
        if (!wonGame)
            Run(RideOn());
    }

    IEnumerator RideOn()
    {
        wonGame = winFinalRide = true;
        yield return Wait.Seconds(FinalRide);
        winFinalRide = false;
    }

    // What the level makes of it

    public void SetFuelParameters(float maxFuel)
    {
        useFuel = true;
        currentFuel = this.maxFuel = maxFuel * moreFuelFactor;
    }

    public void SetWheelForwardGripParameters(float grip)
    {
        foreach (var wheel in Object.AllInChildren<WheelController>())
            wheel.ForwardGrip = Bounded(grip);
    }

    public void SetWheelSidewaysGripParameters(float grip)
    {
        foreach (var wheel in Object.AllInChildren<WheelController>())
            wheel.SidewaysGrip = Bounded(grip);
    }

    float Bounded(float grip) => MathF.Max(minGrip, Math.Clamp(moreGripFactor * grip, 0, MostGrip));

    /// <param name="maxSpeed">km/h.</param>
    /// <param name="checkMax">Only if that is more.</param>
    public void SetMaxSpeed(float maxSpeed, bool checkMax)
    {
        if (Get<VehicleSpeedController>() is { } limit)
            limit.velocityLimit = checkMax ? MathF.Max(limit.velocityLimit, maxSpeed) : maxSpeed;
    }

    /// <param name="maxPower">Kilowatts.</param>
    /// <param name="checkMax">Only if that is more.</param>
    public void SetMaxPower(float maxPower, bool checkMax)
    {
        if (Vehicle is { } vehicle)
            vehicle.maxPower = checkMax ? MathF.Max(vehicle.maxPower, maxPower) : maxPower;
    }
}
