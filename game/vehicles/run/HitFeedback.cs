using Hurtle.Audio;
using Hurtle.Cameras;
using Hurtle.Levels;
using Tumble.Physics;
using static Hurtle.Audio.SfxManager;

namespace Hurtle.Vehicles;

/// <summary>How hits are heard, felt and seen.</summary>
sealed class HitFeedback(RearWheelDrive car)
{
    /// <summary>Seconds of game time between two sounds, and between two showers of sparks.</summary>
    const float SoundInterval = 0.15f, SparkInterval = 0.033f;

    /// <summary>Sparks for each m/s.</summary>
    const float SparksPerSpeed = 0.4f;

    /// <summary>Metres to the camera up to which a hit is heard fully, and what each metre takes away beyond.</summary>
    const float Near = 10, FadePerMetre = 0.033f;

    /// <summary>Kilograms: what can be felt a little, more, and heard as a horn.</summary>
    const float Light = 20, Medium = 100, Honks = 499;

    /// <summary>m/s against the ground from which on it dusts, and seconds of game time between two clouds.</summary>
    const float RaisesDust = 4, DustInterval = 0.2f;

    float allowNextHitSoundTime, lastParticleShow;

    /// <param name="mass">Of the other thing; 0 for still ground.</param>
    public void Feel(float mass)
    {
        Vibration.PlayMediumVibe();
        PlayHitSound(mass);
    }

    /// <summary>A hard hit shakes the picture, and raises dust from the ground.</summary>
    public static void Shock(in Contact contact)
    {
        if (contact.Points.Length == 0)
            return;
        var touch = contact.Points[0];
        float speed = MathF.Abs(Vector3.Dot(contact.RelativeVelocity, touch.Normal));
        CameraMove.Instance?.Jolt(speed);
        if (speed > RaisesDust && contact.OtherBody is null)
            ParticlesManager.Instance?.ShowHitGroundParticles(touch.Point + 0.1f * touch.Normal, Angles.Look(Vector3.UnitZ, touch.Normal), DustInterval / MathF.Max(Clock.Scale, 0.01f));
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
        if (Clock.Now < allowNextHitSoundTime || SfxManager.Instance is not { } sounds)
            return;
        allowNextHitSoundTime = Clock.Now + SoundInterval;
        if (GameRules.Now.OffRoad)
            sounds.PlayRagdollHit(1);
        else if (!GameRules.Now.HitsLikeCar)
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

    /// <summary>Wherever it touches the other.</summary>
    public void ThrowSparks(in Contact contact)
    {
        if (Clock.Now < lastParticleShow + SparkInterval)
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
}
