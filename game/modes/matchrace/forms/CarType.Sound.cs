/*
 * Runs the engine loop through a form's drive: it starts silent at the lower pitch, then
 * SoundEngine, called from OnFrame after the speed has changed, bends pitch and volume to
 * Velocity. While the form rolls out, both ease back from wherever they stood.
 */
using Hurtle.Audio;

namespace Hurtle.Modes.MatchRace;

/// <summary>The engine; only the player's is heard.</summary>
public sealed partial class CarType
{
    const float engineClipMaxVolume = 0.55f, switchVolume = 0.35f;

    /// <summary>
    /// The volume last set from here; rolling out fades on from it, and an unchanged volume is not
    /// set again.
    /// </summary>
    float engineClipVolume;

    void StartEngine()
    {
        if (SfxManager.Instance is not { } sounds)
            return;
        sounds.PlaySound(SfxManager.ClipType.upgrade, switchVolume, Dice.Real(0.95f, 1.125f));
        sounds.PlaySound(engineClip, 0, startEndEnginePitch.X, loop: true);
    }

    void StopEngine()
    {
        if (SfxManager.Instance is not { } sounds)
            return;
        if (GameManager.inGameplay)
            sounds.StopSound(SfxManager.ClipType.upgrade);
        sounds.StopSound(engineClip);
    }

    void SoundEngine()
    {
        if (!SfxManager.IsInstanceNotNull)
            return;
        var sounds = SfxManager.Instance!;
        var (start, end) = (startEndEnginePitch.X, startEndEnginePitch.Y);
        if (isStopping)
        {
            float part = Clock.Delta * stopLerpFactor;
            sounds.SetSoundPitch(engineClip, Ease.Mix(sounds.GetSoundPitch(engineClip), start, part));
            engineClipVolume = Ease.Mix(engineClipVolume, 0, part);
            sounds.SetSoundVolume(engineClip, engineClipVolume);
            return;
        }
        sounds.SetSoundPitch(engineClip, Ease.Mix(start, end, Velocity / targetVelocity * speedMultiplier));
        // Full from half the target speed on: with a target of 20, a Velocity of 5 gives 0.275,
        // and 10 or more gives 0.55.
        float volume = engineClipMaxVolume * Math.Clamp(Velocity / (0.5f * targetVelocity), 0, 1);
        if (volume == engineClipVolume)
            return;
        engineClipVolume = volume;
        sounds.SetSoundVolume(engineClip, volume);
    }
}
