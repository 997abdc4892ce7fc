/*
 * Reacts to the triggers a vehicle passes and carries out its jump. Enter sorts a trigger by its
 * component; a lip leads to Jump, which may also be called directly. Jump switches camera, sounds,
 * points, forces and gauge over to flight and sets afterJump, which keeps it from running twice.
 * What has to come later, such as taking the speed, giving back the frozen axes and letting damage
 * in, it leaves to coroutines.
 */
using Hurtle.Cameras;
using Hurtle.Levels;
using Hurtle.Results;
using Hurtle.Screens;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>The triggers on the way down, and the jump to which they lead.</summary>
sealed class TakeOff(RearWheelDrive car)
{
    /// <summary>Seconds after the jump at which its speed is taken.</summary>
    const float SpeedTakenAfter = 0.25f;

    /// <summary>The turn that raises the nose after a freeze, in newton metres for one physics step; where it varies, by so much either way.</summary>
    const float Rise = -12500, Variation = 500;

    /// <summary>
    /// The kinds are tried in order and a trigger acts as one of them only: particles first, then
    /// the lip, then the top of the hill.
    /// </summary>
    public void Enter(Collider other)
    {
        if (car.INACTIVE || !car.Enabled || !car.IsSelected || !other.Enabled || other.Object.Tag is RearWheelDrive.ignoreHitCarTag or RearWheelDrive.mainCameraTag)
            return;
        if (other.Get<ShowParticleTrigger>() is not null)
        {
            Tell("ShowParticleTrigger", other);
            if (!GameRules.Now.HeroAlone)
                CameraMove.Instance?.SetState(CameraMove.State.beforeJump);
            ParticlesManager.Instance?.PlayRampParticles();
        }
        else if (!car.afterJump && other.Get<JumpTrigger>() is { } lip)
        {
            Tell("JumpTrigger", other);
            lip.TriggerNow();
            Jump();
        }
        else if (other.Get<SetParametersTrigger>() is { } top)
        {
            Tell("SetParametersTrigger", other);
            // SpeedPush adds nothing until this is set, so the pull downhill begins here.
            car.allowBoost = true;
            CameraMove.Instance?.SetState(CameraMove.State.downhill);
            car.SetParameters(CarParameterManager.Instance?.currentParameters ?? new());
            top.TriggerNow();
            // Enter turns away disabled colliders, so the top works once.
            other.Enabled = false;
        }
        // Stands outside the chain, so it is also reached right after a lip has set afterJump.
        // Colliders without a body and those on the vehicle's and rider's own layers don't
        // vibrate.
        if (car.afterJump && GameManager.inGameplay && other.Body is { } body && !IsOwn(other.Object.Layer))
            HitFeedback.Vibrate(body.Mass);
    }

    static bool IsOwn(int layer) =>
        layer == RearWheelDrive.CarLayerValue || layer == RearWheelDrive.Ragdoll0LayerValue || layer == RearWheelDrive.Ragdoll1LayerValue;

    void Tell(string kind, Collider trigger)
    {
        if (car.SHOW_TRIGGER_DEBUG)
            EngineLog.Error($"[Car] {kind} {trigger.Name}");
    }

    public void Jump()
    {
        if (car.afterJump)
            return;
        GameManager.Instance?.SetTimescaleAfterJump();
        PointsManager.Instance?.StartCheckingPoints();
        EndDownForce();
        if (!GameRules.Now.KeepsHullAtJump)
            car.carDamageController.OrNull()?.EnableColliders();
        // Kick only stores its speed; SpeedPush.Add spends it frame by frame and does so only
        // while allowBoost is set.
        if (!GameRules.Now.HeroTumbles)
            car.allowBoost = true;
        car.push.Kick();
        car.pitch.Begin();
        CameraMove.Instance?.SetState(CameraMove.State.jump);
        car.flyParticles.OrNull()?.SetActive(true);
        // The rider's position where there is one, else the vehicle's. ShowFlight measures the
        // distance from this point, so it has to be set before flight is shown.
        car.startHopPos = car.ragdollController.OrNull()?.position ?? car.trans.Position;
        car.gauge.Begin(car.startHopPos);
        car.ragdollController.OrNull()?.HandleJump();
        car.easySuspension.OrNull()?.Restore();
        // EnableBraking in VehicleHits ends flying, but leaves afterJump as it is: one means in
        // the air, the other that the jump has been made.
        car.flying = car.afterJump = true;
        // In real time, as VehicleHits compares it with Clock.Real; a changed time scale doesn't
        // stretch the delay before hits count.
        car.jumpTime = Clock.Real;
        car.drag.Forget();
        car.capsuleHelper.OrNull()?.SetActive(false);
        car.Run(GetJumpSpeed());
        if (!GameRules.Now.MayStand)
            car.Run(new RestWatch(car).Watch());
        if (car.IsHeld)
            car.boost.EnableBoost();
        car.sounds.Jump();
        // Has to follow EndDownForce, which may change the frozen axes: FreezeNose notes them as
        // they are now and has them given back later.
        FreezeNose();
        if (EngineObject.Alive(car.carDamageController))
            car.Run(EnableDamageCollisions(car.carDamageController, GameRules.Now.DamageDelay));
        if (GameRules.Now.PaysAirTime)
            PointsManager.Instance?.StartAddAirTimePoints();
        car.Balance(car.myCenterOfMass);
        if (EngineObject.Alive(car.flyingAnimation))
            DropWheels(JumpTrigger.DelayDisableWheelForFlyingAnimation);
        car.additionalEvents.OnCarJump(true);
        Report.Write(nameof(RearWheelDrive.AdditionalEvents.OnCarJumpEvent), ("speed", car.gauge.Kmh), ("timeScale", Clock.Scale));
    }

    /// <summary>From here on the force only steers, if there is anything to steer.</summary>
    void EndDownForce()
    {
        if (!EngineObject.Alive(car.constForce))
            return;
        // A vehicle that can be steered keeps its force switched on, but at zero, and can turn
        // only about its X axis. CheckFirstHit switches that force off.
        if (car.CanUseTurnOnInput)
        {
            car.constForce.LocalForce = default;
            car.rigid!.Freeze = Freeze.RotationY | Freeze.RotationZ;
        }
        else
            car.constForce.Enabled = false;
    }

    void DropWheels(float delay)
    {
        if (delay > 0)
            car.Later(car.wheelSet.DisableAllWheels, delay);
        else
            car.wheelSet.DisableAllWheels();
    }

    IEnumerator GetJumpSpeed()
    {
        yield return Wait.Seconds(SpeedTakenAfter);
        if (Speedometer.Instance is not { } speedometer)
            yield break;
        // SetJumpSpeed comes first, since the points are reckoned from the speedometer's
        // currentSpeed. Without a speedometer there are no such points.
        speedometer.SetJumpSpeed(car.gauge.ForwardKmh);
        PointsManager.Instance?.AddJumpSpeedPoints(speedometer.currentSpeed);
    }

    /// <summary>
    /// With its front wheels over the lip and the rear ones still on it, a vehicle would drop its nose. So it keeps its angle for a while, and
    /// then lifts the nose a little.
    /// </summary>
    void FreezeNose()
    {
        var level = LevelSelectController.Instance;
        // In liveOps the nose is always frozen; otherwise only a level that asks for it gets this,
        // and no level at all counts as not asking.
        if (!GameManager.liveOps && level is not { FreezeRotationAtJump: true })
            return;
        var body = car.rigid!;
        // The present axes are read here, before they are overwritten below; read later, the full
        // freeze would be what is given back. The longer delay wins: 0.1 from the level and 0.3
        // from the rules make 0.3.
        car.Run(RestoreRigidbodyConstraints(body.Freeze, MathF.Max(level?.FreezeRotationDelay ?? 0, GameRules.Now.ShortestFreeze)));
        // Where the pitch is in use, only the spin about X is taken and the axes stay as they are.
        if (car.pitch.IsUsed)
            body.AngularVelocity = body.AngularVelocity with { X = 0 };
        else
            body.Freeze = Freeze.Rotation;
    }

    IEnumerator RestoreRigidbodyConstraints(Freeze constraints, float delay)
    {
        yield return Wait.Seconds(delay);
        // EnableBraking has freed all axes; giving back the old ones would lock some of them
        // again.
        if (car.hits.brakingCorEnabled)
            yield break;   // by then it tumbles freely
        car.rigid!.Freeze = constraints;
        if (GameManager.liveOps)
            yield break;
        // Without RisesEvenly the turn lies between -13000 and -12000, and then the level's factor
        // scales it, 1 without a level.
        float rise = GameRules.Now.RisesEvenly ? Rise : Dice.Real(Rise - Variation, Rise + Variation);
        car.rigid.AddTorque(new Vector3(rise * (LevelSelectController.Instance?.RotateAfterFreezeFactor ?? 1), 0, 0));
    }

    static IEnumerator EnableDamageCollisions(CarDamageController damage, float delay)
    {
        yield return Wait.Seconds(delay);
        // The vehicle may be gone after the wait. AllowSendEvents is static, so it is not bound to
        // this one vehicle.
        if (!EngineObject.Alive(damage))
            yield break;
        damage.EnableCollislions();
        RigidEventSender.AllowSendEvents = true;
    }
}
