/*
 * Decides what a contact after the jump does to the vehicle, its rider and the points. Touch
 * handles each contact: TakeHit dents and unseats, Meet pays, CheckFirstHit does what happens
 * once, and then EnableBraking ends the flight. CheckWheels is a second way to the brakes, for
 * landings on wheels. The steps share flags on the car: afterJumpWithDelay is set in Touch and
 * read further down, landing asks for brakes, and braking says they have been put on.
 */
using Hurtle.Cameras;
using Hurtle.Results;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>
/// What the vehicle touches after the jump: the first time counts most, each thing pays once, and then it brakes. Wheels on the ground are no
/// hit; only its hull counts.
/// </summary>
sealed class VehicleHits(RearWheelDrive car)
{
    /// <summary>m/s below which a protected vehicle brakes.</summary>
    const float SlowestProtected = 5;

    /// <summary>Real seconds after which brakes hold it for good.</summary>
    const float HoldsAfter = 0.5f;

    readonly HitFeedback feedback = new(car);
    float nextWheelCheck;

    /// <summary>When the vehicle had its first hit after the jump, in real time.</summary>
    public float firstHitTime { get; private set; } = float.NegativeInfinity;

    /// <summary>The vehicle brakes, and nothing keeps it from tumbling.</summary>
    public bool brakingCorEnabled { get; private set; }

    static bool IsRunning => GameManager.inGameplay;

    public void Touch(in Contact contact)
    {
        if (car.INACTIVE || contact.Other.Tag is RearWheelDrive.ignoreHitCarTag or RearWheelDrive.mainCameraTag)
            return;
        // Worked out before Meet can change the other object's tag, and used by the protected and
        // the ordinary path alike.
        bool counts = Counts(contact);
        // While the semaphore is above 0 a contact neither dents nor counts as first hit. It may
        // vibrate, and it puts the brakes on once the vehicle is slower than 5 m/s.
        if (car.undestroyableSemafor > 0)
        {
            if (car.afterJump && IsRunning && counts && contact.OtherBody is { } mover)
                HitFeedback.Vibrate(mover.Mass);
            if (!car.braking && car.rigid!.Velocity.Length() < SlowestProtected)
                EnableBraking();
            return;
        }
        // With a HitDelay of 0.2, a jump at 10.0 and a contact at 10.1, this is false; at 10.3 it
        // is true. So touching the lip on the way off is no hit.
        car.afterJumpWithDelay = car.afterJump && Clock.Real > car.jumpTime + GameRules.Now.HitDelay;
        // Goes first, because it sets landing, on which the brakes at the end of Touch depend.
        if (car.afterJumpWithDelay)
            TakeHit(contact);
        if (car.afterJump)
        {
            car.TryDisableInputConstantForce();
            if (contact.OtherBody is { } body)
                Meet(body, contact, counts);
            if (car.afterJumpWithDelay && IsRunning && counts)
            {
                // Also felt for things without a body, which Meet never sees; one with a body has
                // been felt there already with its mass.
                feedback.Feel(0);
                HitFeedback.Shock(contact);
            }
            CheckFirstHit(contact);
            car.additionalEvents.OnCollision(true);
        }
        // A kinematic body isn't braked; landing stays set, so a later contact can still do it.
        if (car.landing && !car.braking && !car.rigid!.IsKinematic)
            EnableBraking();
    }

    /// <summary>
    /// The vehicle's own layers and both layers of the rider don't count, so parts that touch each
    /// other earn nothing.
    /// </summary>
    bool Counts(in Contact contact)
    {
        int layer = contact.Other.Layer;
        return !car.vehicleLayerMask.Contains(layer) && layer != RearWheelDrive.Ragdoll0LayerValue && layer != RearWheelDrive.Ragdoll1LayerValue;
    }

    /// <summary>It dents, and throws its driver out.</summary>
    void TakeHit(in Contact contact)
    {
        car.TryDisableInputConstantForce();
        if (!RearWheelDrive.firstHitDone)
        {
            // Static, so shared by all vehicles. If the rider is already out it stays false, and
            // the next hit comes through here again.
            RearWheelDrive.firstHitDone = !car.IsRiderOut;
            car.SetFlyingAnimation(false);
            if (RearWheelDrive.firstHitDone && GameRules.Now.CalmsAtFirstHit)
                car.Run(CalmDown());
        }
        // Only a braking vehicle under DentsUntilItBrakes is left out: EnableBraking has cleared
        // landing, so it isn't set again and no more dents are added.
        car.landing |= !(car.braking && GameRules.Now.DentsUntilItBrakes);
        if (car.landing)
            car.carDamageController.OrNull()?.AddCollisionVector(contact.RelativeVelocity);
        if (car.ragdollController.OrNull() is not { } rider)
        {
            if (GameRules.Now.TwoWheeler || GameRules.Now.CountsVehicle)
                PointsManager.Instance?.StopAirTimePoints();
        }
        else if (!rider.ragdollEnabled)
        {
            // Done only while the rider isn't a ragdoll yet, so later hits don't throw him again.
            rider.LoseHold();
            rider.EnableRagdoll(GameRules.Now.CountsVehicle || contact.OtherBody is not null);
        }
    }

    void Meet(Body other, in Contact contact, bool counts)
    {
        car.rigid!.Interpolation = Interpolation.Interpolate;
        // The tag is the memory of what has been paid: once changed, the same object brings no
        // second notification. Without contact points it is shown at the vehicle.
        if (counts && contact.Other.Tag != PointsAddScript.hitPointAdded)
        {
            contact.Other.Tag = PointsAddScript.hitPointAdded;
            PointsManager.Instance?.ShowHitNotification(contact.Points.Length > 0 ? contact.Points[0].Point : car.trans.Position);
        }
        if (car.afterJumpWithDelay && IsRunning && counts)
            feedback.Feel(other.Mass);
    }

    void CheckFirstHit(in Contact contact)
    {
        // Needs afterJumpWithDelay from this same contact. Since afterFirstHit is set below, the
        // rest runs once; contacts within the delay don't use it up.
        if (car.afterFirstHit || !car.afterJumpWithDelay)
            return;
        if (car.disableAllWheelOnFirstHit)
            car.wheelSet.DisableAllWheels();
        car.drag.Forget();
        if (car.CanUseTurnOnInput && EngineObject.Alive(car.constForce))
            car.constForce.Enabled = false;
        car.afterFirstHit = true;
        firstHitTime = Clock.Real;
        car.sounds.StopWind();
        car.sounds.Crash();
        car.SetFlyingAnimation(false);
        car.TryRevertCenterOfMass();
        car.additionalEvents.OnFirstCollision(true);
        if (EngineObject.Alive(car.carDamageController))
            CameraMove.Instance?.ShowCrash(car.trans);
        CameraMove.Instance?.FollowThrown();
        Report.Write(nameof(RearWheelDrive.AdditionalEvents.OnFirstCollisionEvent),
            ("distance", car.currentDistance), ("speed", contact.RelativeVelocity.Length() * 3.6f), ("with", contact.Other.Name), ("timeScale", Clock.Scale));
    }

    /// <summary>Makes the sparks and sounds of a vehicle that scrapes along something.</summary>
    public void Scrape(in Contact contact)
    {
        if (car.afterJump && car.undestroyableSemafor == 0 && Counts(contact))
            feedback.ThrowSparks(contact);
    }

    /// <summary>Where wheels on the ground are a landing, nobody tells of them: so they are asked now and then.</summary>
    public void CheckWheels()
    {
        if (!GameRules.Now.LandsOnWheels || !car.afterJump || car.landing || car.braking || Clock.Real <= nextWheelCheck)
            return;
        // Sets the pace at one look in 0.3 real seconds, whether or not the wheels are down.
        nextWheelCheck = Clock.Real + 0.3f;
        // For half a second after the jump, wheels on the ground may still be those on the lip, so
        // they are no landing.
        if (Clock.Real <= car.jumpTime + 0.5f || !car.IsGrounded())
            return;
        feedback.Feel(1000);
        car.sounds.StopWind();
        EnableBraking();
    }

    /// <summary>
    /// Reached from Touch and CheckWheels, but works once, as braking is set at the start. It
    /// clears landing, which has then done its work, and frees all axes so that the vehicle can
    /// tumble.
    /// </summary>
    public void EnableBraking()
    {
        if (brakingCorEnabled || car.braking)
            return;
        car.braking = true;
        if (!GameRules.Now.KeepsFlightCamera)
            CameraMove.Instance?.SetState(CameraMove.State.landing);
        car.landing = false;
        car.rigid!.Freeze = Freeze.None;
        car.Run(Brake());
        car.flyParticles.OrNull()?.SetActive(false);
        car.end.MarkLanding();
        car.flying = false;
    }

    IEnumerator Brake()
    {
        brakingCorEnabled = true;
        car.allowBoost = false;
        yield return Wait.RealSeconds(HoldsAfter);
        // From here on Throttle goes to Stop instead of listening to the player, unless a constant
        // input force is in use.
        car.forceBraking = true;
        RearWheelDrive.carStopped = true;
    }

    /// <summary>The first hit takes its spin, which then may come back.</summary>
    IEnumerator CalmDown()
    {
        const float Much = 50, Rate = 2, Near = 0.1f;
        var body = car.rigid!;
        float usual = body.AngularDrag;
        body.AngularDrag = usual * Much;
        // A usual drag of 0.05 starts at 2.5 and eases back until it is within 0.1, at 0.15; the
        // last line then sets it exactly. With a usual drag of 0 there is nothing to multiply and
        // the loop is skipped.
        while (body.AngularDrag > usual + Near)
        {
            yield return null;
            body.AngularDrag = Ease.Towards(body.AngularDrag, usual, Rate * Clock.Delta);
        }
        body.AngularDrag = usual;
    }
}
