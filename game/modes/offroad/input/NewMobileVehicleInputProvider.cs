using Tumble.Input;
using Key = Tumble.Input.Key;

namespace Hurtle.Modes.OffRoad;

/// <summary>Makes throttle, brakes and steering of the player's touches: with the pedal alone, with a joystick, or with a steering wheel.</summary>
public sealed partial class NewMobileVehicleInputProvider : VehicleInputProvider
{
    public enum SteeringType
    {
        /// <summary>The vehicle keeps to its road by itself.</summary>
        AutomaticSteering = 0,
        Joystick = 1,
        SteeringWheel = 2,
    }

    /// <summary>Throttle of the reverse gear, as the brakes have it.</summary>
    const float Reverse = 0.6f;

    /// <summary>The part of its way that a wheel or stick is turned by who steers hard.</summary>
    const float Hard = 0.5f;

    /// <summary>How far the joystick turns the wheels, and the steering wheel where its vehicle is used to keep to the road by itself.</summary>
    const float JoystickShare = 0.7f, GentleWheelShare = 0.8f;

    /// <summary>Raised after each choice of how to steer.</summary>
    public static event Action<SteeringType>? OnSteeringTypeChanged;

    public static NewMobileVehicleInputProvider? Instance { get => field.OrNull(); private set; }

    /// <summary>This game can be steered by the wheel alone.</summary>
    public static bool OnlySteeringWheel { get; private set; }

    public static SteeringType currentSteering { get; private set; }

    /// <summary>What is shown for each way to steer.</summary>
    public SceneObject? throttlePedal;
    public Joystick? joystick;
    public SteeringWheelControl? steeringWheel;

    float throttleValue, anyKeyTime;

    protected override void OnFirstFrame()
    {
        Instance = this;
        OnlySteeringWheel = GameRules.Now.Runner;
        GameManager.Instance?.OnGameplayStart.Add(ConfigureSteeringMode);
        LevelSelectController.LevelLoadedEvent += OnLevelLoaded;
        ConfigureSteeringMode();
    }

    protected override void OnDestroyed()
    {
        GameManager.Instance?.OnGameplayStart.Remove(ConfigureSteeringMode);
        LevelSelectController.LevelLoadedEvent -= OnLevelLoaded;
    }

    void OnLevelLoaded(string name, bool success, IReadOnlyList<SceneObject> roots) => ConfigureSteeringMode();

    /// <summary>Chooses how one steers on this level.</summary>
    public void ConfigureSteeringMode()
    {
        ChangeSteering(GameManager.liveOps || OnlySteeringWheel ? SteeringType.SteeringWheel : SteeringOfMode());
        Events.Raise(OnSteeringTypeChanged, currentSteering);
    }

    static SteeringType SteeringOfMode()
    {
        if (LevelModesManager.useLevelModes)
            LevelModesManager.Ins?.UpdateCurrentLevelMode();
        return LevelModesManager.CurrentLevelMode switch
        {
            "" => LevelSelectController.Instance is { IsGameLoop: true } ? SteeringType.SteeringWheel : SteeringType.AutomaticSteering,
            LevelModesManager.Auto => SteeringType.AutomaticSteering,
            LevelModesManager.Manual => SteeringType.SteeringWheel,
            LevelModesManager.Stick => SteeringType.Joystick,
            _ => currentSteering,
        };
    }

    public void ChangeSteering(SteeringType steering)
    {
        currentSteering = steering;
        UpdateSteeringUI();
    }

    public void UpdateSteeringUI()
    {
        joystick.OrNull()?.Object.SetActive(currentSteering == SteeringType.Joystick);
        steeringWheel.OrNull()?.Object.SetActive(currentSteering == SteeringType.SteeringWheel);
        throttlePedal.OrNull()?.SetActive(currentSteering == SteeringType.AutomaticSteering);
    }

    protected override void OnFrame()
    {
        anyKeyTime = Controls.AnyHeld ? anyKeyTime + Clock.Delta : 0;
        throttleValue = Math.Clamp(anyKeyTime, 0, 1);
    }

    static bool HasFuel => GameVehicleController.currentFuelNormalize > 0;

    /// <summary>The wheel is held, in this gear.</summary>
    bool IsWheelHeld(int gear) => Controls.PointerHeld && HasFuel && steeringWheel.OrNull() is { IsHeld: true } wheel && wheel.Gear == gear;

    public override float Throttle()
    {
        if (GameVehicleController.Instance is not { } car)
            return 0;
        bool drives = GameManager.inGameplay && !car.wonGame;
        if (!drives && !car.winFinalRide)
            return 0;
        if (Controls.Held(Key.W))
            return 1;
        if (!GameRules.Now.Runner)
            throttleValue = 1;
        if (currentSteering == SteeringType.Joystick && !car.winFinalRide)
            throttleValue = joystick.OrNull()?.Vertical ?? 0;
        bool isWanted = currentSteering switch
        {
            SteeringType.Joystick => throttleValue >= 0 && HasFuel,
            SteeringType.SteeringWheel => IsWheelHeld(SteeringWheelControl.Forward),
            _ => Controls.PointerHeld && HasFuel,
        };
        return isWanted || car.winFinalRide ? throttleValue : 0;
    }

    public override float Brakes() =>
        Controls.Held(Key.S) ? 1
        : currentSteering == SteeringType.Joystick ? joystick.OrNull() is { Vertical: < 0 } ? 1 : 0
        : currentSteering == SteeringType.SteeringWheel && IsWheelHeld(SteeringWheelControl.Reverse) ? Reverse : 0;

    /// <summary>The player doesn't only hold his wheel or stick, but means to steer.</summary>
    internal bool TurnsHard => Controls.Held(Key.A) || Controls.Held(Key.D)
        || currentSteering == SteeringType.SteeringWheel && steeringWheel.OrNull() is { IsHeld: true } wheel && MathF.Abs(wheel.Turn) > Hard
        || currentSteering == SteeringType.Joystick && MathF.Abs(joystick.OrNull()?.Horizontal ?? 0) > Hard;

    public override float Steering()
    {
        if (Controls.Held(Key.A) || Controls.Held(Key.D))
            return Controls.Held(Key.A) ? -CameraMirrorController.RightIs : CameraMirrorController.RightIs;
        if (LooksAtDriver && currentSteering != SteeringType.AutomaticSteering)
            return WayToRoad(LooksFarAhead);
        switch (currentSteering)
        {
            case SteeringType.SteeringWheel when GameVehicleController.Instance is { winFinalRide: true } && steeringWheel.OrNull() is not { IsHeld: true }:
                return KeepToRoad();   // who has won may let go
            case SteeringType.SteeringWheel:
                return CameraMirrorController.RightIs * (steeringWheel.OrNull()?.Turn ?? 0) * (GameRules.Now.Runner ? 1 : GentleWheelShare);
            case SteeringType.Joystick:
                GameVehicleController.Instance?.Vehicle?.RawSteering = true;
                return CameraMirrorController.RightIs * (joystick.OrNull()?.Horizontal ?? 0) * JoystickShare;
            default:
                return KeepToRoad();
        }
    }

    internal static new void Reset()
    {
        OnSteeringTypeChanged = null;
        Instance = null;
        OnlySteeringWheel = false;
        currentSteering = default;
    }
}
