using Hurtle.Cameras;
using Hurtle.Levels;
using Tumble.Input;

namespace Hurtle.Vehicles;

/// <summary>
/// The boost in the air. A press starts it and throws the driver out; from then on it pushes him. It lasts while the screen is held and
/// there is some left, and nothing fills it up again.
/// </summary>
sealed class FlyingBoost(RearWheelDrive car)
{
    /// <summary>The part of it that a driver gets who flies by himself.</summary>
    const float RiderShare = 0.7f;

    /// <summary>m/s that it adds in a second.</summary>
    float targetFlyBoost;

    /// <summary>Seconds: a full tank, and what is left of it.</summary>
    float targetFlyingBoostTime, currentFlyingBoostTime;

    public bool IsOn { get; private set; }

    /// <summary>When the boost was last on with some of it left.</summary>
    public float boostUseLastTime { get; private set; }

    public bool HasTime => currentFlyingBoostTime > 0;
    public float TimeNormalized => targetFlyingBoostTime > 0 ? currentFlyingBoostTime / targetFlyingBoostTime : 1;

    static bool IsPressedInAir(RearWheelDrive car) => car.afterJump && Controls.PointerPressed;

    public void Fill(CarParameterManager.CarParameters parameters)
    {
        float level = (LevelSelectController.Instance?.CurrentSelectedLevel.BoostMultiplierPerLevel ?? 1) * car.performanceFlyBoostMultiplier;
        targetFlyBoost = level * parameters.flyingBoost * car.boostMultiplier;
        targetFlyingBoostTime = currentFlyingBoostTime = level * parameters.flyingBoostTime * car.boostTimeMultiplier * car.moreBoostFactor;
    }

    public void HearWhileHeld()
    {
        if (GameRules.Now.HoldsWithoutBoost)
            return;
        if (FinishTarget.IsDone)
            DisableBoost();
        else if (IsPressedInAir(car))
        {
            if (!GameRules.Now.KeepsRiderAtTap && !(GameTutorial.IsTutorialOnScene && GameTutorial.IsHandTutorialEnabled))
                ThrowRiderOut();
            if (HasTime || GameRules.Now.BoostsWhenEmpty)
                EnableBoost();
        }
    }

    /// <summary>Looks for a press while the vehicle stands on its brakes: a boost may set it moving again, but most need the air for it.</summary>
    public void HearWhileStopping()
    {
        bool canBoost = GameRules.Now.BoostsAfterStop || !FinishTarget.IsDone
            && (car.wheelSet.allWheelsInAir || !car.wheelSet.useWheelTrans || car.itsAirplane || car.itsHelicopter || car.canUseBoostOnGround);
        if (IsPressedInAir(car) && (GameRules.Now.BoostsWhenEmpty || canBoost && HasTime))
            EnableBoost();
        else if (!canBoost)
            DisableBoost();
        if (car.afterJump && Controls.PointerReleased && !Controls.PointerHeld)
            DisableBoost();
    }

    public void HearRelease()
    {
        if (!car.afterJump || !Controls.PointerReleased)
            return;
        if (Controls.PointerPressed)
            HearWhileHeld();   // a tap shorter than a frame, as touchpads send them, is one too
        DisableBoost();
        if (GameRules.Now.EndsBoostOnRelease && !HasTime)
            RunOut(throwsRiderOut: true);
    }

    public void EnableBoost()
    {
        if (GameRules.Now.HasNoBoost || !car.allowInputBoost || !GameManager.inGameplay)
            return;
        foreach (var flame in car.IsRiderOut ? car.boostParticles : car.boostParticlesOnVehicle)
            flame.IsEmitting = true;
        IsOn = true;
        if (!car.dontVibrateOnBoost)
            Vibration.PlayMediumVibe();
        if (CameraMove.Instance is { } rig)
            rig.Shake = true;
        if (HasTime || GameRules.Now.HearsEmptyBoost)
            car.sounds.StartBoost();
        car.OnBoostStateChanged.Invoke(true);
        Report.Write("Boost", ("on", true), ("left", TimeNormalized), ("distance", car.currentDistance));
    }

    public void DisableBoost()
    {
        if (!IsOn)
            return;
        IsOn = false;
        foreach (var flame in car.boostParticles)
            flame.IsEmitting = false;
        foreach (var flame in car.boostParticlesOnVehicle)
            flame.IsEmitting = false;
        if (CameraMove.Instance is { } rig)
            rig.Shake = false;
        car.sounds.EndBoost();
        car.OnBoostStateChanged.Invoke(false);
        Report.Write("Boost", ("on", false), ("left", TimeNormalized), ("distance", car.currentDistance));
    }

    public void Burn()
    {
        currentFlyingBoostTime -= Clock.Delta;
        if (HasTime)
            boostUseLastTime = Clock.Real;
        BoostBar.Instance?.BarFillAmount(TimeNormalized);
        float speed = targetFlyBoost * Clock.Delta;
        if (car.Hero is { ragdollEnabled: true } rider)
            rider.SetVelocity(speed * RiderShare);
        else
            car.rigid!.Velocity += car.trans.Forward * speed;
        if (!car.dontVibrateOnBoost)
            Vibration.PlayLightVibe();
        car.exhaust.SetBoostParticles(1);
        if (HasTime)
            return;
        DisableBoost();
        RunOut(throwsRiderOut: !GameRules.Now.CountsVehicle);
    }

    void RunOut(bool throwsRiderOut)
    {
        if (throwsRiderOut)
            ThrowRiderOut();
        car.ragdollController.OrNull()?.LoseHold();
        if (car.destroyOnBoostEnd)
            car.SoftResetGameplay(true);
        RearWheelDrive.RaiseBoostEnd();
    }

    void ThrowRiderOut()
    {
        if (car.ragdollController.OrNull() is { ragdollEnabled: false } rider)
            rider.EnableRagdoll(false);
    }
}
