/*
 * Carries the car from the lip through its flight: Jump notes where the hop begins and starts two
 * routines side by side, one for the boost and one for the coins. TurnInAir and SoundInAir do one
 * step of spin and of motor volume per call. They share IsOnGround with the coin routine, which
 * clears it after each touch. Strengths and limits come from SetVehicleParameters, which has to
 * run before Jump, and GameOver stops both routines through the handles kept here.
 */
using Hurtle.Audio;
using Hurtle.Levels;
using Tumble.Input;

namespace Hurtle.Modes.Sideview;

/// <summary>From the lip on: the boost, turning in the air, and the coins that the air pays.</summary>
public sealed partial class CarController
{
    const float AirTimeStartDelay = 1, AirTimeCoinsInterval = 0.2f, AirTimeCoinsIncrease = 6, MostAirTimeCoins = 100, AirTimeCoinsGrowth = 33;

    /// <summary>Of the boost, from the upgrades: its strength, and its seconds.</summary>
    float boostFactor, boostTime;

    /// <summary>Degrees a second by which the car turns faster in each frame, and those at which it turns no faster.</summary>
    float angularVelocitySpeed = 1, angularVelocityLimit = 10;

    /// <summary>
    /// While this holds before the first hit, the spin is kept at zero; a press ends it, or the end
    /// of the boost if steerInAirAfterJump is set.
    /// </summary>
    bool waitForTouchDown = true;
    Routine? jumpDelay, airTimeCor;

    public void Jump()
    {
        if (!GameRules.Now.ShootsCars && !GameManager.liveOps)
            GameManager.Instance?.SetTimescaleAfterJump();
        // MeasureDistance counts the run's metres from here, so this has to be set at the lip.
        startHopPos = MyPosition;
        endHopPos = FinishTrigger.FinishWorldPos;
        maxDistance = Rounding.ToInt(endHopPos.X - startHopPos.X);
        CameraMove2D.Instance?.VehicleWasJumped();
        AfterJump = true;
        IsOnGround = false;
        cf2d?.Enabled = false;
        capsule?.Enabled = false;
        Report.Write("Jump", ("speed", carRigid.Velocity.Length()), ("timeScale", Clock.Scale));
        jumpDelay = Run(JumpDelay());
        airTimeCor = Run(AirTimeCor());
        Events.Raise(OnJump);
    }

    IEnumerator JumpDelay()
    {
        var sounds = SfxManager.Instance;
        sounds?.StopSound(EngineClip);
        sounds?.PlaySound(SfxManager.ClipType.boostStart);
        sounds?.PlaySoundLoop(SfxManager.ClipType.boostLoop);
        sounds?.PlaySoundLoop(SfxManager.ClipType.flyLoop);
        sounds?.PlaySoundLoop(EngineClip, 1, 0.5f);
        sounds?.PlaySoundLoop(SfxManager.ClipType.engineLoopMedium, 1, 0);
        boostObject.OrNull()?.SetActive(true);
        for (float end = Clock.Now + boostTime; Clock.Now < end;)
        {
            var velocity = carRigid.Velocity;
            // Normalising a velocity of almost zero would give no valid direction, so a car at
            // rest gets no push.
            if (velocity.Length() > 1e-5f)
                carRigid.Velocity = velocity + Vector2.Normalize(velocity) * (boostFactor * (1 - 2 * (end - Clock.Now)));
            Vibration.PlayLightVibe();
            yield return Wait.Step;
        }
        boostObject.OrNull()?.SetActive(false);
        AfterJumpDelay = true;
        // Read before it is cleared below: the exhaust goes out only if the player has not pressed
        // yet.
        if (waitForTouchDown)
            SetExhaust(false);
        sounds?.StopSound(SfxManager.ClipType.boostLoop);
        SetPartColliders(true);
        if (steerInAirAfterJump)
            waitForTouchDown = false;
        Report.Write("BoostEnd", ("speed", carRigid.Velocity.Length()), ("distance", MyPosition.X - startHopPos.X));
        Events.Raise(OnJumpDelay);
    }

    /// <summary>Holding lifts the nose, letting go lowers it. The step is one a frame, whatever the time scale.</summary>
    void TurnInAir()
    {
        if (Controls.PointerPressed)
            waitForTouchDown = false;
        if (itsFirstHit && waitForTouchDown)
            carRigid.AngularVelocity = 0;
        else if (itsFirstHit || !IsOnGround && !AnyWheelsTouchingSomething)
            Turn();
    }

    /// <summary>
    /// The limit is tested before the step, so at 9.5 with a step of 1 and a limit of 10 the spin
    /// ends at 10.5.
    /// </summary>
    void Turn()
    {
        float spin = carRigid.AngularVelocity;
        if (Controls.PointerHeld && spin < angularVelocityLimit)
            carRigid.AngularVelocity = spin + angularVelocitySpeed;
        else if (!Controls.PointerHeld && spin > -angularVelocityLimit)
            carRigid.AngularVelocity = spin - angularVelocitySpeed;
    }

    float engineSoundVolume;

    /// <summary>The motor is heard while it drives the wheels on something.</summary>
    void SoundInAir()
    {
        float most = itsElectricCar ? 0.66f : 0.85f;
        if (Controls.PointerHeld && AnyWheelsTouchingSomething)
            engineSoundVolume = MathF.Min(engineSoundVolume + Clock.Delta * 3, most);
        else
            engineSoundVolume = MathF.Max(engineSoundVolume - Clock.Delta * 1.5f, 0);
        SfxManager.Instance?.SetSoundVolume(SfxManager.ClipType.engineLoopMedium, engineSoundVolume);
    }

    /// <summary>Each flight pays, faster and faster; a long one may cost the foremost piece. Each touch ends one.</summary>
    IEnumerator AirTimeCor()
    {
        CoinsManager.Instance?.ShowAirCoins();
        while (true)
        {
            yield return Wait.RealSeconds(AirTimeStartDelay);
            float seconds = 0, increase = AirTimeCoinsIncrease;
            // One flight in four gets a moment, 2.5 to 5 seconds into its paid time, at which it
            // loses a piece.
            float? loses = Dice.Real() <= 0.25f ? Dice.Real(2.5f, 5) : null;
            while (!IsOnGround)
            {
                int coins = Rounding.ToInt(increase);
                GameRun.Now.Earn(coins);
                CoinsManager.Instance?.AddAirCoins(coins);
                yield return Wait.RealSeconds(AirTimeCoinsInterval);
                seconds += AirTimeCoinsInterval;
                // Grows by one frame's time per payment, not by the whole interval: a frame of
                // 0.02 seconds adds 0.66.
                if (increase < MostAirTimeCoins)
                    increase += AirTimeCoinsGrowth * Clock.Delta;
                if (loses > seconds || loses is null || IsOnGround)
                    continue;
                loses = null;
                LoseForemostPiece();
            }
            // Rearms the flag, so the next flight waits out the delay and starts again from the
            // lowest pay.
            IsOnGround = false;
        }
    }

    void LoseForemostPiece()
    {
        // Only pieces ahead of the car's own position count; if none can come off there, nothing
        // happens.
        Part2D_CPI? foremost = null;
        foreach (var piece in Chassis.Pieces)
            if (Alive(piece) && piece.CanDetach && piece.Position.X > (foremost?.Position.X ?? MyPosition.X))
                foremost = piece;
        foremost?.EnableRigid(addForce: true, inverseForceX: true);
    }
}
