using Tumble.Physics;

namespace Hurtle;

/// <summary>From the template to the start of the run, and what is left to do when it is over.</summary>
public sealed partial class RearWheelDrive
{
    /// <summary>The part of its speed and spin that it loses in a second while it waits on the pad.</summary>
    const float HoldingDrag = 10;

    /// <summary>m/s for each percent of a slingshot's power.</summary>
    const float SlingshotSpeed = 0.15f;

    /// <summary>m/s² upward: weaker gravity asks for less down-force.</summary>
    const float LowGravity = -9;

    float dragToRestore, angularDragToRestore;
    bool onCreatedDone;

    /// <summary>The chosen vehicle's record: what makes its boost stronger and longer, and how wide it is.</summary>
    internal float performanceFlyBoostMultiplier = 1, moreBoostFactor = 1;
    internal bool itsWideVehicle, canUseTurnOnInputForGameLoop;

    /// <summary>km/h; its engine's.</summary>
    internal float speedLimitValue;

    protected override void OnCreated() => Create();

    void Create()
    {
        if (onCreatedDone)
            return;
        onCreatedDone = true;
        instance = this;
        carStopped = firstHitDone = false;
        trans = Transform;
        rigid = Get<Body>();
        constForce = Get<ConstantForce>();
        wheelSteerScript ??= Get<CarWheelsSteering>();
        foreach (var o in destroyObjects)
            o.SetActive(false);
        if (rigid is null)
            return;
        (dragToRestore, angularDragToRestore) = (rigid.Drag, rigid.AngularDrag);
        if (!BuildRules.RollsOnPad.HasThis)
            rigid.Drag = rigid.AngularDrag = HoldingDrag;
    }

    /// <summary>Puts it on its pad; then it waits for <see cref="SelectCar"/>.</summary>
    public void Init(NewCarCounterManager.CarSettings car)
    {
        Create();
        Enabled = false;
        if (rigid is null)
        {
            EngineLog.Error($"The vehicle {car.name} has no Body: it can't drive", this);
            return;
        }
        RigidEventSender.AllowSendEvents = false;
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
        if (BuildRules.DrivesInLine.HasThis)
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
        rest = new RestWatch(this);
        BoostBar.Instance?.BarFillAmount(1);
    }

    /// <summary>It is the one for the next run.</summary>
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

    void GameplayStart()
    {
        if (!IsSelected || !Alive(rigid))
            return;
        SetBurningAnimation(false);
        if (NewCarCounterManager.Instance is { autoPlayAndBoost: true })
            forceInput = true;
        if (RampSlingshotController.Instance is { } slingshot && !Alive(slingshot.carOnSlingshot))
        {
            slingshot.carOnSlingshot = this;   // it starts the run with its shot
            return;
        }
        Clock.Scale = MathMultiplierController.IsInstanceNotNull ? 1 : CarParameterManager.Instance?.GetStartTimeScale() ?? 1;
        speedLimitValue = CarParameterManager.Instance?.currentParameters.speedLimit ?? -1;
        if (BuildRules.DrivesInLine.HasThis)
            rigid.Freeze = Freeze.RotationY | Freeze.RotationZ | (MathMultiplierController.IsInstanceNotNull ? Freeze.None : Freeze.PositionX);
        (rigid.Drag, rigid.AngularDrag) = (dragToRestore, angularDragToRestore);
        drag.Restart();
        if (BuildRules.BalancesOnOrigin.HasThis)
            rigid.CentreOfMass = default;
        sounds.StartEngine();
        Enabled = true;
        PressDown();
        if (!BuildRules.RiderWaitsForLaunch.HasThis)
        {
            if (Alive(ragdollController))
                ragdollController.StartDriving();
            else
                carDamageController.OrNull()?.DisableColliders();
        }
        gauge.FindGoal();
        if (BuildRules.StartsInAir.HasThis)
            takeOff.Jump();
        myOriginCenterOfMass = rigid.CentreOfMass;
        Balance(myCenterOfMassBeforeJump);
        brakeLightsObject.OrNull()?.SetActive(false);
        foreach (var anim in startAnimations)
            anim.Enable();
        OnCarStartEvent.Invoke();
        additionalEvents.OnStartGame(true);
        Report.Write(nameof(AdditionalEvents.OnStartGameEvent), ("timeScale", Clock.Scale));
    }

    /// <summary>Presses it on the track. A force that the template has keeps its own strength.</summary>
    void PressDown()
    {
        if (climbingGame || BuildRules.StartsInAir.HasThis)
            return;
        if (constForce is null)
        {
            constForce = Object.Add<ConstantForce>();
            var down = BuildRules.DownForces.Value;
            var force = new Vector3(0, -(PhysicsWorld.Gravity.Y > LowGravity ? down.Low : down.Normal), 0);
            if (down.AlongWorld)
                constForce.Force = force;
            else
                constForce.LocalForce = force;
        }
        constForce.Enabled = true;
    }

    /// <summary>A slingshot lets go of it.</summary>
    /// <param name="power">Percent.</param>
    public void SlingshotShoot(int power)
    {
        forceInput = true;
        GameplayStart();
        if (Alive(rigid))
            rigid.Velocity = new Vector3(0, 0, power * SlingshotSpeed);
    }

    /// <summary>The way down begins: the upgrades take over.</summary>
    internal void SetParameters(CarParameterManager.CarParameters parameters)
    {
        if (!BuildRules.Gliding.HasThis)
            ragdollController.OrNull()?.SetParametersAnim();
        wheelSet.SetGrip(parameters.frictionSlip, parameters.frictionValue);
        maxTorque = parameters.torque;
        push.Charge(parameters);
        boost.Fill(parameters);
        additionalEvents.OnParametersSet(true);
        Report.Write(nameof(AdditionalEvents.OnParametersSetEvent), ("speed", gauge.Kmh), ("timeScale", Clock.Scale));
    }

    void GameplayStop()
    {
        if (!IsSelected)
            return;
        sounds.StopEngine();
        Enabled = false;
        OnCarStopEvent.Invoke();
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

    // Its balance

    Vector3 myOriginCenterOfMass;
    bool myOriginCenterOfMassReverted;

    /// <summary>Moves its weight, if it is a vehicle that does.</summary>
    internal void Balance(Vector3 centre)
    {
        if (useCustomCenterOfMass || BuildRules.HasOwnBalance.HasThis)
            rigid!.CentreOfMass = centre;
    }

    internal void TryRevertCenterOfMass()
    {
        if (!useOriginCenterOfMassAfterCrash || myOriginCenterOfMassReverted)
            return;
        myOriginCenterOfMassReverted = true;
        rigid!.CentreOfMass = myOriginCenterOfMass;
    }
}
