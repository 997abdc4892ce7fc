using Tumble.Audio;

namespace Hurtle.Audio;

/// <summary>A clip with a source of its own, made at its first play. Silent while the player has the sounds switched off.</summary>
public sealed class AudioEntity
{
    public AudioClip? clip;

    /// <summary>Seconds before the line begins.</summary>
    public float delay;

    public bool loop;

    /// <summary>The voice comes from its object, and can't be heard from 40 m on.</summary>
    public bool sfx3d;

    [NotStored] public AudioSource? audioSource;

    public bool IsPlaying => audioSource.OrNull() is { IsPlaying: true };

    /// <summary>Plays the sound from an object of its own.</summary>
    public void Play()
    {
        if (SfxManager.AudioEnabled)
            Play(audioSource.OrNull()?.Object ?? new SceneObject("audio tmp"));
    }

    /// <param name="parent">Gets the source at the first play; later ones sound from there too.</param>
    /// <param name="pitch">-1 leaves it as it is.</param>
    /// <param name="volume">-1 leaves it as it is.</param>
    public void Play(SceneObject parent, float pitch = -1, float volume = -1)
    {
        if (!SfxManager.AudioEnabled)
            return;
        audioSource = audioSource.OrNull() ?? AddSource(parent);
        if (pitch > 0)
            audioSource.Pitch = pitch;
        if (volume >= 0)
            audioSource.Volume = volume;
        audioSource.PlayDelayed(delay);
    }

    public void Stop() => audioSource.OrNull()?.Stop();

    AudioSource AddSource(SceneObject parent)
    {
        var source = parent.Add<AudioSource>();
        source.Clip = clip;
        source.Loop = loop;
        if (!sfx3d)
            return source;
        source.SpatialBlend = 1;
        source.Rolloff = RolloffMode.Linear;
        source.MinDistance = 1;
        source.MaxDistance = 40;
        source.DopplerLevel = 0;
        return source;
    }
}
