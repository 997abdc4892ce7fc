using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>From the template to the pad, and what is left to do when the scene goes.</summary>
public sealed partial class RearWheelDrive
{
    /// <summary>The part of its speed and spin that it loses in a second while it waits on the pad.</summary>
    const float HoldingDrag = 10;

    float dragToRestore, angularDragToRestore;
    bool onCreatedDone;

    /// <summary>What the chosen vehicle's record says: what makes its boost stronger and longer, and how wide it is.</summary>
    internal float performanceFlyBoostMultiplier = 1, moreBoostFactor = 1;
    internal bool itsWideVehicle, canUseTurnOnInputForGameLoop;

    /// <summary>The engine's highest speed, in km/h.</summary>
    internal float speedLimitValue;

    protected override void OnCreated() => Create();

    void Create()
    {
        if (onCreatedDone)
            return;
        onCreatedDone = true;
        instance.Value = this;
        trans = Transform;
        riders = Object.InChildren<BetweenTwo>();
        rigid = Get<Body>();
        constForce = Get<ConstantForce>();
        destroyObjects.SetActive(false);
        if (rigid is null)
            return;
        (dragToRestore, angularDragToRestore) = (rigid.Drag, rigid.AngularDrag);
    }

    /// <summary>Puts it on its pad; then it waits for <see cref="SelectCar"/>.</summary>
    public void Init(NewCarCounterManager.CarSettings car)
    {
        Create();
        Enabled = false;
        RigidEventSender.AllowSendEvents = false;
        if (rigid is null)
        {
            EngineLog.Error($"The vehicle {car.name} has no Body: it can't drive", this);
            return;
        }
        if (!GameRules.Now.RollsOnPad)
            rigid.Drag = rigid.AngularDrag = HoldingDrag;   // not earlier: its parts remember the usual one as they are created
        canUseTurnOnInputForGameLoop = LevelSelectController.Instance is { TotalLoopCount: > 0 };
        itsWideVehicle = car.itsWideVehicle;
        performanceFlyBoostMultiplier = car.speedMultiplier;
        moreBoostFactor = car.CanAddMoreBoost ? car.addMoreBoostFactor : 1;
        if (Alive(ragdollController))
            ragdollController.performanceFlyBoostMultiplier = car.speedMultiplier;
        carDamageController.OrNull()?.Object.SetActive(true);
        flyParticles.OrNull()?.SetActive(false);
        if (GameManager.Instance is { } game)
        {
            game.OnGameplayStart.Add(GameplayStart);
            game.OnGameplayStop.Add(GameplayStop);
        }
        MakeParts();
        if (GameRules.Now.DrivesInLine)
            rigid.Freeze = Freeze.PositionX | Freeze.PositionZ | Freeze.RotationY | Freeze.RotationZ;
        FindColliders();
        // Whatever hangs on it is to turn with it, not a moment later.
        if (CanUseRotateOnInput)
            foreach (var part in Object.AllInChildren<Body>())
                if (part != rigid)
                    part.Interpolation = Interpolation.None;
        SetFlyingAnimation(true);
        SetBurningAnimation(true);
        StartingPlayerLocation.Instance?.SetPlayerTransform(trans);
    }

    void MakeParts()
    {
        exhaust = new Exhaust(this);
        brakeLights = new BrakeLights(this);
        wheelSet = new VehicleWheels(this);
        skids = new SkidTrails(this);
        gauge = new SpeedGauge(this);
        throttle = new Throttle(this);
        drag = new DragInput(this);
        boost = new FlyingBoost(this);
        push = new SpeedPush(this);
        pitch = new PitchHold(this);
        sounds = new VehicleSounds(this);
        takeOff = new TakeOff(this);
        hits = new VehicleHits(this);
        end = new RunEnd(this);
        megaRamp = new MegaRampDrive(this);
        BoostBar.Instance?.BarFillAmount(1);
    }

    /// <summary>Takes this vehicle for the next run.</summary>
    public void SelectCar()
    {
        if (IsSelected || rigid is null)
            return;
        IsSelected = true;
        Object.SetActive(true);
        if (Skidmarks.Instance is { } marks)
            marks.markWidth = skidmarkWidth;
        rigid.Velocity = rigid.AngularVelocity = default;
        end.PutEndSceneAside();
        drag.MakePivot();
        sounds.Idle();
    }

    protected override void OnDestroyed()
    {
        if (IsSelected)
            sounds.StopIdling();
        IsSelected = false;
        if (GameManager.Instance is { } game)
        {
            game.OnGameplayStart.Remove(GameplayStart);
            game.OnGameplayStop.Remove(GameplayStop);
        }
        foreach (var o in destroyWithVehicle)
            Destroy(o);
    }
}
