using Hurtle.Audio;
using Hurtle.Screens;
using Tumble.Drawing;
using Tumble.Input;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// The player's car in levels that are seen from the side. Who holds the screen drives it down the slope; from the lip on it flies, and
/// turns as he holds and lets go. It comes with its level.
/// </summary>
public sealed partial class CarController : Component, ISlungOrDriven, ITriggerEntered2D, IContactEntered2D, IContactStayed2D
{
    static readonly PerRun<CarController?> instance = new(null);

    /// <summary>The springs of the driven wheels, by the flags below.</summary>
    public WheelJoint2D? frontwheel, backwheel;

    /// <summary>The first drives the wheel in <see cref="frontwheel"/>, the second the one in <see cref="backwheel"/>.</summary>
    public bool powerOnRearWheels = true, powerOnFrontWheels;

    /// <summary>How fast the motor comes to its speed, per second.</summary>
    public float motorSpeedLerpSpeed = 2;

    public Body2D carRigid = null!;

    /// <summary>The flame of the boost.</summary>
    public SceneObject? boostObject;

    /// <summary>On what it lies once its wheels have come off.</summary>
    public SceneObject? belly;

    /// <summary>What kind of engine is heard.</summary>
    public bool itsElectricCar, itsAirplane;

    /// <summary>The player can turn the car as soon as the boost is over, not only after his next touch.</summary>
    public bool steerInAirAfterJump = true;

    /// <summary>The engine's pitch on the slope, at rest and at most.</summary>
    public Vector2 enginePitchMinMax = new(0.6f, 2.5f);

    /// <summary>Metres from the car to the ground below which nothing pulls it down.</summary>
    public float expectedRampDistance = 2;

    /// <summary>Metres above its roof in which there must be ground for it to lie on its roof.</summary>
    public float rolloverDistance = 3;

    public ParticleSystem[] exhoustParticles = [];

    Chassis? chassis;
    CarHits hits = null!;
    ConstantForce2D? cf2d;
    CapsuleCollider2D? capsule;
    Part2D[] allParts = [];
    bool[] partColliderEnabledOnStart = [];

    /// <summary>The end of the boost.</summary>
    public event Action? OnJumpDelay;
    public event Action? OnJump;

    /// <summary>The level's car, if it has one.</summary>
    public static CarController? Instance => instance.OrFound();

    /// <summary>Without a search: for the frame path.</summary>
    public static CarController? Known => instance.Value.OrNull();

    public static int CarLayerValue => SideLayers.Car;

    public static Vector3 Position
    {
        get => Instance?.MyPosition ?? default;
        set { if (Instance is { } car) car.MyPosition = value; }
    }

    public static Vector2 Velocity
    {
        get => Instance?.MyVelocity ?? default;
        set { if (Instance is { } car) car.MyVelocity = value; }
    }

    /// <summary>How fast the car turns, in degrees a second.</summary>
    public static float AngularVelocity
    {
        get => Instance?.carRigid.AngularVelocity ?? 0;
        set { if (Instance is { } car) car.carRigid.AngularVelocity = value; }
    }

    public static void AddForce(Vector2 force, Tumble.Physics.ForceMode mode) => Instance?.Chassis.AddForce(force, mode);

    Chassis ISlungOrDriven.Chassis => Chassis;
    bool ISlungOrDriven.CanLoseParts => AfterJumpDelay;
    internal Chassis Chassis => chassis ??= new Chassis(Object, carRigid, frontwheel, backwheel);

    public Transform Trans => Transform;

    public Vector3 MyPosition
    {
        get => carRigid.Transform.Position with { Z = 0 };
        set => Chassis.MoveTo(value.Flat());
    }

    /// <summary>The speed of the car's body. Who sets it takes the wheels and the loose pieces along.</summary>
    public Vector2 MyVelocity { get => Chassis.Velocity; set => Chassis.Velocity = value; }

    public bool AfterJump { get; private set; }

    /// <summary>The boost is over: from now on hits count.</summary>
    public bool AfterJumpDelay { get; private set; }

    /// <summary>The car has touched something since its last flight began.</summary>
    public bool IsOnGround { get; private set; }

    public bool FrontWheelTouchingSomething => Chassis.FrontTouches;
    public bool BackWheelTouchingSomething => Chassis.BackTouches;
    public bool AnyWheelsTouchingSomething => FrontWheelTouchingSomething || BackWheelTouchingSomething;
    public bool AllWheelsTouchingSomething => FrontWheelTouchingSomething && BackWheelTouchingSomething;

    SfxManager.ClipType EngineClip =>
        itsElectricCar ? SfxManager.ClipType.engineElectricLoop : itsAirplane ? SfxManager.ClipType.enginePlaneLoop : SfxManager.ClipType.engineLoop;

    protected override void OnCreated()
    {
        instance.Value = this;
        IgnoreGameOverVelocity = IgnoreGameOverUpsideDown = false;
        SideLayers.Separate();
        hits = new CarHits(carRigid);
        allParts = [.. Object.AllInChildren<Part2D>()];
        (cf2d, capsule) = (carRigid.Get<ConstantForce2D>(), carRigid.Get<CapsuleCollider2D>());
        cf2d?.Enabled = true;
        SetExhaust(false);
        Played.Come(this);
    }

    protected override void OnFirstFrame()
    {
        Enabled = false;
        GameManager.Instance?.OnGameplayStart.Add(HandleGameplayStart);
        GameManager.Instance?.OnGameplayStop.Add(HandleGameplayStop);
        partColliderEnabledOnStart = Array.ConvertAll(allParts, static part => part.IsColliderEnabled);
        boostObject.OrNull()?.SetActive(false);
    }

    protected override void OnDestroyed()
    {
        GameManager.Instance?.OnGameplayStart.Remove(HandleGameplayStart);
        GameManager.Instance?.OnGameplayStop.Remove(HandleGameplayStop);
    }

    void HandleGameplayStart()
    {
        var upgrades = Car2DParameters.Instance;
        Clock.Scale = upgrades?.GetStartTimeScale(-1) ?? 1;
        if (!itsElectricCar)
            SfxManager.Instance?.PlaySound(SfxManager.ClipType.engineStart);
        var levels = LevelSelectController.Instance;
        int engine = (upgrades?.engineUpgradeIndexPerLevel ?? 0) + (levels?.PredefinedEngineLevel ?? 0);
        int boost = GameRules.Now.UpgradesBoostAlone ? (upgrades?.boostUpgradeIndexPerLevel ?? 0) + (levels?.PredefinedBoostLevel ?? 0) : engine;
        SetVehicleParameters(engine, boost);
        SetPartColliders(false);
        Enabled = true;
        SfxManager.Instance?.PlaySoundLoop(EngineClip);
    }

    void HandleGameplayStop()
    {
        SfxManager.Instance?.StopSound(EngineClip);
        SfxManager.Instance?.StopSound(SfxManager.ClipType.engineLoopMedium);
        Enabled = false;
    }

    /// <summary>On the slope nothing of the car but its hull meets the ground.</summary>
    void SetPartColliders(bool state)
    {
        for (int i = 0; i < allParts.Length; i++)
            if (partColliderEnabledOnStart[i] && Alive(allParts[i]))
                allParts[i].EnableCollider(state);
    }

    void SetExhaust(bool state)
    {
        foreach (var exhaust in exhoustParticles)
            if (exhaust.IsEmitting != state)
                exhaust.IsEmitting = state;
    }

    protected override void OnFrame() => Drive();

    protected override void OnLateFrame()
    {
        if (Controls.PointerPressed)
            SetExhaust(true);
        else if (Controls.PointerReleased)
            SetExhaust(false);
        if (!AfterJumpDelay)
            KeepForwardSpeed();
        if (Speedometer.IsInstanceNotNull)
            Speedometer.Instance!.SetSpeed(carRigid.Velocity.Length() * 3.6f);
        if (!AfterJump)
        {
            SoundOnSlope();
            PullToRamp();
            return;
        }
        TurnInAir();
        SoundInAir();
        CheckGameOver();
    }

    internal static void Reset()
    {
        IgnoreGameOverVelocity = IgnoreGameOverUpsideDown = false;
        TriggeredGameOverVelocityEvent = TriggeredGameOverUpsideDownEvent = null;
    }
}
