/*
 * Chooses and steers the loops and single sounds of a vehicle through a run. Before the jump,
 * Follow sets the engine's pitch by speed; Jump stops the engine or lets it calm down and brings
 * in the wind, which Follow may then fade. A boost silences the wind and EndBoost can bring it
 * back. The clip for the engine is worked out anew at each use, so starting, tuning and stopping
 * hit the same loop only while the car's settings stay the same.
 */
using Hurtle.Audio;
using Tumble.Audio;
using static Hurtle.Audio.SfxManager;

namespace Hurtle.Vehicles;

/// <summary>The engine on the track, the wind in the air, and the boost.</summary>
sealed class VehicleSounds(RearWheelDrive car)
{
    /// <summary>Seconds in which an engine of its own calms down after the jump.</summary>
    const float CalmDown = 2;

    /// <summary>
    /// The first is the lowest pitch Rev allows at the moment. The second is the wind's volume; at
    /// 0 or less Follow leaves the wind alone.
    /// </summary>
    float enginePitchMin = 0.01f, flyLoopVolume = 1;

    /// <summary>
    /// A vehicle with a flying animation has no motor to hear, though its own pitch values still
    /// give it a loop.
    /// </summary>
    bool HasEngine => !EngineObject.Alive(car.flyingAnimation);

    float EngineVolume => car.useCustomPitchValues ? car.customEngineSoundVolume : 1;

    /// <summary>
    /// The first that fits wins: an electric car with custom values gets the custom clip, and an
    /// electric airplane sounds electric.
    /// </summary>
    ClipType engineClipType =>
        car.useCustomPitchValues ? car.customPitchEngineSound
        : car.itsElectricCar ? ClipType.engineElectricLoop
        : car.itsAirplane ? ClipType.enginePlaneLoop
        : car.itsSkateboard ? ClipType.skateboardLoop
        : car.itsHelicopter ? ClipType.planeHelicopter
        : GameRules.Now.TwoWheeler ? ClipType.bikeEngineLoop : ClipType.engineLoop;

    /// <summary>
    /// Rolls the dice at each reading, so two readings may differ; read it once for each sound.
    /// </summary>
    ClipType boostStartClip =>
        !GameRules.Now.HeroAlone ? ClipType.boostStart
        : car.customJumpSound != 0 && SoundDice.Chance(car.customSoundChance) ? car.customJumpSound : ClipType.boostStartEskavel;

    public ClipType flyLoopClip => GameRules.Now.HeroAlone ? ClipType.flyLoopEskavel : ClipType.flyLoop;

    /// <summary>Plays the engine's sound before the run.</summary>
    public void Idle()
    {
        // A factor of 0.5 and a lowest pitch of 0.8 idle at 0.4, below what SetOwnPitch allows
        // during the run.
        if (car.useCustomPitchValues && car.playCustomPitchEngineAtStart)
            SfxManager.Instance?.PlaySoundLoop(engineClipType, car.customPitchEngineAtStartFactor * car.customMinPitch, EngineVolume);
    }

    public void StopIdling()
    {
        if (car.useCustomPitchValues && car.playCustomPitchEngineAtStart)
            SfxManager.Instance?.StopSound(engineClipType);
    }

    public void StartEngine()
    {
        if (SfxManager.Instance is not { } sounds)
            return;
        if (GameRules.Now.DrivesInLine && !car.itsElectricCar && HasEngine)
            sounds.PlaySound(ClipType.engineStart);
        // A loop that already runs, such as the one from Idle, is left alone instead of being
        // started a second time.
        if (sounds.IsPlaying(engineClipType))
            return;
        if (car.useCustomPitchValues || HasEngine)
            sounds.PlaySoundLoop(engineClipType, car.useCustomPitchValues ? car.customMinPitch : 1, EngineVolume);
    }

    public void StopEngine() => SfxManager.Instance?.StopSound(engineClipType);

    /// <summary>Brings the sounds up to date. To be called in each frame.</summary>
    public void Follow()
    {
        if (!car.afterJump)
            Rev(car.gauge.currentRigidbodyForwardSpeedMagnitudeMS);
        else if (GameRules.Now.SpeedIsRiders && flyLoopVolume > 0)
            FadeWind();
        if (car.afterJump && GameRules.Now.HearsEngineWhileProtected && car.useCustomPitchValues && car.undestroyableSemafor > 0)
            SetOwnPitch(car.gauge.currentRigidbodyForwardSpeedMagnitudeMS);
    }

    void Rev(float forward)
    {
        // At 25 m/s the plain engine plays at 2.0 and the floor rises to 0.9. Slowing to 5 m/s
        // while held would give 0.4, but the floor keeps it at 0.9. A skateboard ignores the floor
        // and stays between 0.75 and 1.2.
        if (car.useCustomPitchValues)
            SetOwnPitch(forward);
        else if (HasEngine)
            SfxManager.Instance?.SetSoundPitch(engineClipType, car.itsSkateboard ? Math.Clamp(forward * 0.04f, 0.75f, 1.2f) : MathF.Max(forward * 0.08f, enginePitchMin));
        // Held, the engine never sounds slower again; let go, it drops at once.
        enginePitchMin = car.IsHeld ? MathF.Max(enginePitchMin, forward * 0.036f) : 0.01f;
    }

    /// <summary>
    /// Standing still or rolling back gives the lowest pitch. The lowest must not lie above the
    /// highest, or Math.Clamp throws.
    /// </summary>
    void SetOwnPitch(float forward) =>
        SfxManager.Instance?.SetSoundPitch(engineClipType, Math.Clamp(forward * car.customSpeedFactorPitch, car.customMinPitch, car.customMaxPitch));

    void FadeWind()
    {
        flyLoopVolume = Ease.Mix(flyLoopVolume, GameRules.Now.WindInFlight, Clock.Delta * GameRules.Now.WindFade);
        // Once the volume has come down to 0 or below, the clip is stopped, and Follow doesn't
        // call this again.
        if (flyLoopVolume > 0)
            SfxManager.Instance?.SetSoundVolume(flyLoopClip, flyLoopVolume);
        else
            StopWind();
    }

    public void StopWind()
    {
        // Lifts a volume that faded past zero back to 0; one above zero is kept.
        flyLoopVolume = MathF.Max(flyLoopVolume, 0);
        SfxManager.Instance?.StopSound(flyLoopClip);
    }

    public void Jump()
    {
        // Without stopEngineSoundOnEndGame the engine falls silent at the jump. With it the loop
        // goes on, and an unprotected vehicle with its own pitch values slides down to its lowest.
        if (!car.stopEngineSoundOnEndGame)
            StopEngine();
        else if (car.useCustomPitchValues && car.undestroyableSemafor == 0)
            car.Run(CalmEngine());
        // A soft beginning needs a little more than 0, or the loop would not start and Follow
        // would never fade it. Otherwise the wind is at full volume with boost time left and
        // absent without.
        flyLoopVolume = GameRules.Now.WindBeginsSoftly ? 0.01f : car.boost.HasTime ? 1 : 0;
        if (flyLoopVolume > 0)
            SfxManager.Instance?.PlaySoundLoop(flyLoopClip);
        if (!GameRules.Now.HeroGlides && car.customJumpSound != 0 && SoundDice.Chance(car.customSoundChance))
            SfxManager.Instance?.PlaySound(car.customJumpSound);
    }

    /// <summary>The first hit is the loudest moment of a run: metal on top of what each hit sounds like, and a car that crumples.</summary>
    public void Crash()
    {
        if (GameRules.Now.HeroAlone || SfxManager.Instance is not { } sounds)
            return;
        sounds.PlaySound(ClipType.hitmetal);
        // Adds a random number to carHit1, so the clips for car hits have to follow one another in
        // ClipType.
        if (GameRules.Now.HitsLikeCar)
            sounds.PlaySound(ClipType.carHit1 + Dice.Whole(0, 3), 1, 0.75f);
    }

    IEnumerator CalmEngine()
    {
        if (SfxManager.Instance is not { } sounds)
            yield break;
        float from = sounds.GetSoundPitch(engineClipType), end = Clock.Now + CalmDown;
        while (Clock.Now < end)
        {
            yield return Wait.EndOfFrame;
            // The share of the two seconds that has passed: after 0.5 s it is 0.25, so from 1.2
            // towards 0.8 the pitch is 1.1.
            sounds.SetSoundPitch(engineClipType, Ease.Mix(from, car.customMinPitch, 1 - (end - Clock.Now) / CalmDown), force: true);
        }
    }

    public void StartBoost()
    {
        if (SfxManager.Instance is not { } sounds)
            return;
        bool bangs = GameRules.Now.BoostsWithBang;
        // With a bang there is just the one sound, even for a vehicle without an engine; otherwise
        // an engine gets the start and then a loop, which EndBoost stops.
        if (bangs || HasEngine)
            sounds.PlaySound(boostStartClip, 1, Dice.Real(car.boostStartSoundPitch.X, car.boostStartSoundPitch.Y));
        if (!bangs && HasEngine)
            sounds.PlaySoundLoop(ClipType.boostLoop);
        sounds.StopSound(flyLoopClip);
    }

    /// <summary>The wind is heard again, unless the run ends as well.</summary>
    public void EndBoost()
    {
        SfxManager.Instance?.StopSound(ClipType.boostLoop);
        // After the first hit the wind has been stopped for good, so a boost that ends later must
        // not start it again.
        if (GameManager.inGameplay && car.allowInputBoost && !car.afterFirstHit && !GameRules.Now.HeroAlone)
            SfxManager.Instance?.PlaySoundLoop(flyLoopClip);
    }
}
