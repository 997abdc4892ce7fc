using Talvori.Audio;

namespace Hurtle.Audio;

/// <summary>Plays one of the configured sounds from its object: all the time, or when it is told to.</summary>
public sealed class AudioCoroWrapper : Component
{
    /// <summary>Keys of sounds. Only the first one is played.</summary>
    [SoundKey] public List<string> clipnames = [];

    public bool usePlayOnStart, useLoop;
    public float useVolume = 1;

    ICoreAudioSource? playing;

    protected override void OnFirstFrame()
    {
        if (usePlayOnStart)
            Core.WhenReady(PlayIfThere);
    }

    void PlayIfThere()
    {
        if (Alive(this))
            PlayAudio();
    }

    /// <summary>With effects switched off nothing plays, also not later.</summary>
    public void PlayAudio()
    {
        if (clipnames.Count == 0 || !SfxManager.AudioEnabled || Core.Audio?.Play(clipnames[0], Object) is not { } sound)
            return;
        sound.Loop = useLoop;
        sound.Volume = useVolume;
        playing = sound;
    }

    public void StopAudio() => playing?.Stop();
}
