/*
 * Turns contacts of the car's body into particles, sound and vibration. Show and Sound answer a
 * new contact, Scrape one that lasts. Only Sound keeps state: two times before which it stays
 * quiet or leaves out the horn.
 */
using Hurtle.Audio;
using Hurtle.Levels;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>How a hit of a 2D car is seen, heard and felt.</summary>
sealed class CarHits(Body2D body)
{
    const float FastEnoughForParticles = 25, HeavyEnoughForHorn = 10;

    /// <summary>Seconds of game time from one sound to the next, and from one horn.</summary>
    const float SoundPause = 1, PauseAfterHorn = 2, HornPause = 3;

    float nextHitSoundTime, nextHornSoundTime;

    public void Show(Contact2D contact)
    {
        if (contact.Other.Layer == SideLayers.CarPart)
            return;
        // Contact points may be empty, so the count is checked before the first is read; 0.7 lets
        // about seven in ten fast hits through.
        if (contact.Points.Length > 0 && contact.RelativeVelocity.Length() > FastEnoughForParticles && Dice.Real() <= 0.7f && contact.Other.Tag != "DontDestroyCar")
            ParticleController.Instance?.PlayParticles(InSpace(contact.Points[0]), ParticleController.Type.hitParticles, body.Transform);
    }

    public void Sound(Contact2D contact)
    {
        // Comes before the pause check, so a hit that stays silent is still felt.
        Vibration.PlayMediumVibe();
        if (Clock.Now <= nextHitSoundTime)
            return;
        // A horn at 10 s keeps every hit silent until 12 s and the next horn away until 13 s.
        if (contact.OtherBody is { Mass: >= HeavyEnoughForHorn } && Clock.Now > nextHornSoundTime && Dice.Real() <= 0.5f)
        {
            SfxManager.Instance?.PlaySound(SfxManager.ClipType.carHitHorn);
            nextHornSoundTime = Clock.Now + HornPause;
            nextHitSoundTime = Clock.Now + PauseAfterHorn;
            return;
        }
        nextHitSoundTime = Clock.Now + SoundPause;
        // Picks by adding to carHit1, so the order of the clips in ClipType matters.
        SfxManager.Instance?.PlaySound(SfxManager.ClipType.carHit1 + Dice.Whole(0, 3), 1, Dice.Real(0.85f, 1.15f));
    }

    /// <summary>Sparks wherever it scrapes along something, the more the faster.</summary>
    public void Scrape(Contact2D contact)
    {
        if (contact.Other.Layer == SideLayers.Car)
            return;
        // For each contact point: 20 m/s gives 6 sparks, 1 m/s rounds to none.
        int count = Rounding.ToInt(body.Velocity.Length() * 0.3f);
        foreach (var point in contact.Points)
            ParticleController.Instance?.ShowParticle(InSpace(point), ParticleController.Type.sparkles, count);
    }

    Vector3 InSpace(Vector2 point) => new(point, body.Transform.Position.Z);
}
