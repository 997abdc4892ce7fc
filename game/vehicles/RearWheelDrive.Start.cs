using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>The run starts, the way down begins, the run is over.</summary>
public sealed partial class RearWheelDrive
{
    /// <summary>m/s for each percent of a slingshot's power.</summary>
    const float SlingshotSpeed = 0.15f;

    /// <summary>m/s² upward: weaker gravity asks for less down-force.</summary>
    const float LowGravity = -9;

    /// <summary>The run has begun, but the vehicle is still in its slingshot.</summary>
    bool waitsForShot;

    void GameplayStart()
    {
        if (!IsSelected || !Alive(rigid))
            return;
        waitsForShot = Find.First<ILauncher>() is { } launcher && launcher.Take(this);
        if (waitsForShot)
            return;
        SetBurningAnimation(false);
        if (NewCarCounterManager.Instance is { autoPlayAndBoost: true })
            forceInput = true;
        Clock.Scale = CarParameterManager.Instance?.GetStartTimeScale() ?? 1;
        speedLimitValue = CarParameterManager.Instance?.currentParameters.speedLimit ?? -1;
        if (GameRules.Now.DrivesInLine)
            rigid.Freeze = Freeze.PositionX | Freeze.RotationY | Freeze.RotationZ;
        (rigid.Drag, rigid.AngularDrag) = (dragToRestore, angularDragToRestore);
        drag.Restart();
        if (GameRules.Now.BalancesOnOrigin)
            rigid.CentreOfMass = default;
        sounds.StartEngine();
        Enabled = true;
        PressDown();
        if (!GameRules.Now.RiderWaitsForLaunch)
        {
            if (Alive(ragdollController))
                ragdollController.StartDriving();
            else
                carDamageController.OrNull()?.DisableColliders();
        }
        gauge.FindGoal();
        if (GameRules.Now.StartsInAir)
            takeOff.Jump();
        myOriginCenterOfMass = rigid.CentreOfMass;
        Balance(myCenterOfMassBeforeJump);
        brakeLightsObject.OrNull()?.SetActive(false);
        foreach (var anim in startAnimations)
            anim.Enable();
        if (startKick > 0 && !wheelSet.allWheelsInAir)
            rigid.Velocity += Transform.Forward * MathF.Min(startKick + startKickPerLevel * (CarParameterManager.Instance?.engineUpgradeIndex ?? 0), mostStartKick);
        OnCarStartEvent.Invoke();
        additionalEvents.OnStartGame(true);
        Report.Write(nameof(AdditionalEvents.OnStartGameEvent), ("timeScale", Clock.Scale));
    }

    /// <summary>Presses it on the track. A force that the template has keeps its own strength.</summary>
    void PressDown()
    {
        if (climbingGame || GameRules.Now.StartsInAir)
            return;
        if (constForce is null)
        {
            constForce = Object.Add<ConstantForce>();
            var down = GameRules.Now.DownForces;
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
        if (!GameRules.Now.HeroGlides)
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
        boost.DisableBoost();   // a long one may outlast a win: its flames and its tremble would stay with the result
        exhaust.SetExhoustParticles(0);
        sounds.StopEngine();
        Enabled = false;
        OnCarStopEvent.Invoke();
    }

    // Its balance

    Vector3 myOriginCenterOfMass;
    bool myOriginCenterOfMassReverted;

    /// <summary>Moves the vehicle's weight, if it is a vehicle that does.</summary>
    internal void Balance(Vector3 centre)
    {
        if (useCustomCenterOfMass || GameRules.Now.HasOwnBalance)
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
