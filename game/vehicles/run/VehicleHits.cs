using Tumble.Physics;
using static Hurtle.SfxManager;

namespace Hurtle;

/// <summary>
/// What the vehicle touches after the jump: the first time counts most, each thing pays once, and then it brakes. Wheels on the ground are no
/// hit; only its hull counts.
/// </summary>
sealed class VehicleHits(RearWheelDrive car)
{
    /// <summary>Seconds of game time between two sounds, and between two showers of sparks.</summary>
    const float SoundInterval = 0.15f, SparkInterval = 0.033f;

    /// <summary>Sparks for each m/s.</summary>
    const float SparksPerSpeed = 0.4f;

    /// <summary>m/s below which a protected vehicle brakes.</summary>
    const float SlowestProtected = 5;

    /// <summary>Real seconds after which brakes hold it for good.</summary>
    const float HoldsAfter = 0.5f;

    /// <summary>Metres to the camera up to which a hit is heard fully, and what each metre takes away beyond.</summary>
    const float Near = 10, FadePerMetre = 0.033f;

    /// <summary>Kilograms: what can be felt a little, more, and heard as a horn.</summary>
    const float Light = 20, Medium = 100, Honks = 499;

    float allowNextHitSoundTime, lastParticleShow, nextWheelCheck;
    bool brakingCorEnabled;

    static bool IsRunning => GameManager.inGameplay;

    public void Touch(in Contact contact)
    {
        if (car.INACTIVE || contact.Other.Tag is RearWheelDrive.ignoreHitCarTag or RearWheelDrive.mainCameraTag)
            return;
        bool counts = Counts(contact);
        if (car.undestroyableSemafor > 0)
        {
            if (car.afterJump && IsRunning && counts && contact.OtherBody is { } mover)
                Vibrate(mover.Mass);
            if (!car.braking && car.rigid!.Velocity.Length() < SlowestProtected)
                EnableBraking();
            return;
        }
        car.afterJumpWithDelay = car.afterJump && Clock.Real > car.jumpTime + BuildRules.HitDelay.Value;
        if (car.afterJumpWithDelay)
            TakeHit(contact);
        if (car.afterJump)
        {
            car.TryDisableInputConstantForce();
            if (contact.OtherBody is { } body)
                Meet(body, contact, counts);
            if (car.afterJumpWithDelay && IsRunning && counts)
                Feel(0);
            CheckFirstHit(contact);
            car.additionalEvents.OnCollision(true);
        }
        if (car.landing && !car.braking && !car.rigid!.IsKinematic)
            EnableBraking();
    }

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
            RearWheelDrive.firstHitDone = !car.IsRiderOut;
            car.SetFlyingAnimation(false);
            if (RearWheelDrive.firstHitDone && BuildRules.CalmsAtFirstHit.HasThis)
                car.Run(CalmDown());
        }
        if (!car.landing && !(car.braking && BuildRules.DentsUntilItBrakes.HasThis))
        {
            car.landing = true;
            car.carDamageController.OrNull()?.AddCollisionVector(contact.RelativeVelocity);
        }
        if (car.ragdollController.OrNull() is not { } rider)
        {
            if (BuildRules.TwoWheeler.HasThis || BuildRules.CountsVehicle.HasThis)
                PointsManager.Instance?.StopAirTimePoints();
        }
        else if (!rider.ragdollEnabled)
            rider.EnableRagdoll(BuildRules.CountsVehicle.HasThis || contact.OtherBody is not null);
    }

    void Meet(Body other, in Contact contact, bool counts)
    {
        car.rigid!.Interpolation = Interpolation.Interpolate;
        if (counts && contact.Other.Tag != PointsAddScript.hitPointAdded)
        {
            contact.Other.Tag = PointsAddScript.hitPointAdded;
            PointsManager.Instance?.ShowHitNotification(contact.Points.Length > 0 ? contact.Points[0].Point : car.trans.Position);
        }
        if (car.afterJumpWithDelay && IsRunning && counts)
            Feel(other.Mass);
    }

    void Feel(float mass)
    {
        Vibration.PlayMediumVibe();
        PlayHitSound(mass);
    }

    void CheckFirstHit(in Contact contact)
    {
        if (car.afterFirstHit || !car.afterJumpWithDelay)
            return;
        if (car.disableAllWheelOnFirstHit)
            car.wheelSet.DisableAllWheels();
        car.drag.Forget();
        if (car.CanUseTurnOnInput && EngineObject.Alive(car.constForce))
            car.constForce.Enabled = false;
        car.afterFirstHit = true;
        car.sounds.StopWind();
        car.SetFlyingAnimation(false);
        car.TryRevertCenterOfMass();
        car.additionalEvents.OnFirstCollision(true);
        Report.Write(nameof(RearWheelDrive.AdditionalEvents.OnFirstCollisionEvent),
            ("distance", car.currentDistance), ("speed", contact.RelativeVelocity.Length() * 3.6f), ("with", contact.Other.Name), ("timeScale", Clock.Scale));
    }

    /// <summary>Far heavier things are felt more.</summary>
    public static void Vibrate(float mass)
    {
        if (mass <= Light)
            Vibration.PlayLightVibe();
        else if (mass <= Medium)
            Vibration.PlayMediumVibe();
        else
            Vibration.PlayHeavyVibe();
    }

    void PlayHitSound(float mass)
    {
        if (Clock.Now < allowNextHitSoundTime || Instance is not { } sounds)
            return;
        allowNextHitSoundTime = Clock.Now + SoundInterval;
        if (BuildRules.OffRoad.HasThis)
            sounds.PlayRagdollHit(1);
        else if (!BuildRules.HitsLikeCar.HasThis)
            sounds.PlaySound(ClipType.ragdollHit4 + Dice.Whole(0, 4), Loudness, Dice.Real(0.95f, 1.1f));
        else if (mass > Honks)
            sounds.PlaySound(ClipType.carHitHorn);
        else
            sounds.PlaySound(ClipType.carHit1 + Dice.Whole(0, 3), Loudness, Dice.Real(0.95f, 1.1f));
    }

    float Loudness
    {
        get
        {
            float distance = GameManager.Instance?.cam.OrNull() is { } eye ? Vector3.Distance(eye.Transform.Position, car.trans.Position) : 0;
            return distance < Near ? 1 : Math.Clamp(1 - FadePerMetre * distance, 0, 1);
        }
    }

    /// <summary>As long as it scrapes along something.</summary>
    public void Scrape(in Contact contact)
    {
        if (!car.afterJump || car.undestroyableSemafor > 0 || !Counts(contact) || Clock.Now < lastParticleShow + SparkInterval)
            return;
        lastParticleShow = Clock.Now;
        int count = Rounding.ToInt(car.rigid!.Velocity.Length() * SparksPerSpeed);
        foreach (ref readonly var point in contact.Points)
        {
            ParticleController.Instance?.ShowParticle(point.Point, ParticleController.Type.sparkles, count);
            if (car.DEBUG)
                EngineLog.Error($"{point.Other.Name} touches {point.Own.Name} on layer {contact.Other.Layer}", car);
        }
    }

    /// <summary>Where wheels on the ground are a landing, nobody tells of them: so they are asked now and then.</summary>
    public void CheckWheels()
    {
        if (!BuildRules.LandsOnWheels.HasThis || !car.afterJump || car.landing || car.braking || Clock.Real <= nextWheelCheck)
            return;
        nextWheelCheck = Clock.Real + 0.3f;
        if (Clock.Real <= car.jumpTime + 0.5f || !car.IsGrounded())
            return;
        Feel(1000);
        car.sounds.StopWind();
        EnableBraking();
    }

    public void EnableBraking()
    {
        if (brakingCorEnabled || car.braking)
            return;
        car.braking = true;
        if (!BuildRules.KeepsFlightCamera.HasThis)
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
        while (body.AngularDrag > usual + Near)
        {
            yield return null;
            body.AngularDrag = Ease.Towards(body.AngularDrag, usual, Rate * Clock.Delta);
        }
        body.AngularDrag = usual;
    }
}
