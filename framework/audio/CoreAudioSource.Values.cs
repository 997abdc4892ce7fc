/*
 * Holds the settings that can be read and changed while a sound exists, and passes them on to its
 * source. Pitch, Loop and the like go straight to the AudioSource; without one, reads give 0 or
 * false and writes are lost. Volume and mixer group are kept here instead, and RefreshVolume and
 * RefreshMixerGroup work out from them what the source gets.
 */
using Tumble.Audio;
using Tumble.Objects;

namespace Talvori.Audio;

public sealed partial class CoreAudioSource
{
    /// <summary>
    /// SetUp replaces it with the default of each clip, so a volume set by the caller lasts until
    /// the next clip.
    /// </summary>
    float volume = 1;
    MixerGroup? audioMixerGroup;
    bool overwriteAudioMixerGroup;

    public string Key => soundData.key;
    public SceneObject? SceneObject => audioSource.OrNull()?.Object;
    public AudioClip? Clip => audioSource.OrNull()?.Clip;
    public bool IsPlaying => audioSource.OrNull() is { IsPlaying: true };
    /// <summary>
    /// Kept apart from the source, whose IsPlaying alone doesn't tell a pause from an end;
    /// HasStopped needs the difference.
    /// </summary>
    public bool IsPaused { get; private set; }

    public string Tag
    {
        get;
        set
        {
            field = value;
            RefreshVolume();
        }
    } = "";

    public float Volume
    {
        get => volume;
        set
        {
            volume = Math.Clamp(value, 0, 1);
            RefreshVolume();
        }
    }

    public float Pitch
    {
        get => audioSource.OrNull()?.Pitch ?? 0;
        set => audioSource.OrNull()?.Pitch = value;
    }

    public bool Loop
    {
        get => audioSource.OrNull() is { Loop: true };
        set => audioSource.OrNull()?.Loop = value;
    }

    public bool Mute
    {
        get => audioSource.OrNull() is { Mute: true };
        set => audioSource.OrNull()?.Mute = value;
    }

    public float Time
    {
        get => audioSource.OrNull()?.Time ?? 0;
        set
        {
            // With a clip of 3 seconds, 3 is refused as well, and the position stays as it was.
            if (Clip is { } clip && value >= clip.Length)
                Log.WarningFormat("Playback position you are trying to set ({0}) is greater than the Audio Clip's length ({1}).", value, clip.Length);
            else
                audioSource.OrNull()?.Time = value;
        }
    }

    public int timeSamples
    {
        get => audioSource.OrNull()?.TimeSamples ?? 0;
        set => audioSource.OrNull()?.TimeSamples = value;
    }

    public float SpatialBlend
    {
        get => audioSource.OrNull()?.SpatialBlend ?? 0;
        set => audioSource.OrNull()?.SpatialBlend = value;
    }

    public bool Spatialize
    {
        get => audioSource.OrNull() is { Spatialize: true };
        set => audioSource.OrNull()?.Spatialize = value;
    }

    public bool IgnoreListenerPause
    {
        get => audioSource.OrNull() is { IgnoreListenerPause: true };
        set => audioSource.OrNull()?.IgnoreListenerPause = value;
    }

    /// <summary>
    /// The flag, not null, tells whether the sound has a group of its own: SetAudioMixerGroup(null)
    /// keeps it out of the service's group.
    /// </summary>
    MixerGroup? MixerGroup => overwriteAudioMixerGroup ? audioMixerGroup : service.AudioMixerGroup;

    public void SetAudioMixerGroup(MixerGroup? group)
    {
        (audioMixerGroup, overwriteAudioMixerGroup) = (group, true);
        RefreshMixerGroup();
    }

    public void ResetAudioMixerGroup()
    {
        (audioMixerGroup, overwriteAudioMixerGroup) = (null, false);
        RefreshMixerGroup();
    }

    public void GetSpectrumData(float[] samples, int channel, SpectrumWindow window) =>
        audioSource.OrNull()?.GetSpectrumData(samples, channel, window);

    /// <summary>
    /// Multiplied afresh each time: a volume of 0.5, a fade at 0.5 and a loudness of 0.8 give 0.2.
    /// </summary>
    internal void RefreshVolume() => audioSource.OrNull()?.Volume = volume * fade.Volume * service.LoudnessOf(Type, Tag);

    internal void RefreshMixerGroup() => audioSource.OrNull()?.Output = MixerGroup;
}
