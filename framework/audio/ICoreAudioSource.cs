using Tumble.Audio;
using Tumble.Objects;

namespace Talvori.Audio;

/// <summary>
/// A sound that was asked for by key. One from <see cref="IAudioService.Play"/> is over for good when it ends: from then on it does nothing,
/// and its numbers read as 0.
/// </summary>
public interface ICoreAudioSource
{
    string Key { get; }

    /// <summary>Decides with which others it is muted and turned up and down.</summary>
    string Tag { get; set; }

    /// <summary>The object that it sounds from.</summary>
    SceneObject? SceneObject { get; }

    AudioClip? Clip { get; }

    /// <summary>Raised once the sound has ended; with several clips, after the last one.</summary>
    event Action? SoundPlaybackStopped;

    /// <summary>Raised when the clip is there: only for clips that are read in the background.</summary>
    event Action? ClipLoaded;

    bool IsPlaying { get; }
    bool IsPaused { get; }

    /// <summary>0 to 1, on top of all other volumes.</summary>
    float Volume { get; set; }

    /// <summary>-3 to 3; below 0 it runs backwards.</summary>
    float Pitch { get; set; }

    bool Loop { get; set; }

    /// <summary>Silences this source alone.</summary>
    bool Mute { get; set; }

    /// <summary>Where in the clip it is, in seconds.</summary>
    float Time { get; set; }

    int timeSamples { get; set; }

    /// <summary>0: as loud everywhere. 1: comes from its object.</summary>
    float SpatialBlend { get; set; }

    bool Spatialize { get; set; }
    bool IgnoreListenerPause { get; set; }

    /// <summary>Does nothing while it plays; a paused one goes on. A clip that is still being read starts as soon as it is there.</summary>
    /// <param name="playbackEnded">Not called for a sound of several clips, nor for an effect that doesn't start because sounds are muted.</param>
    /// <param name="startTime">Seconds into the clip.</param>
    void Play(Action? playbackEnded = null, float startTime = 0);

    /// <param name="fadeTime">Seconds of real time.</param>
    void FadeIn(float fadeTime, Action? playbackEnded = null);

    /// <summary>Stops it at the end.</summary>
    void FadeOut(float fadeTime);

    void Pause();
    void Resume();

    /// <summary>Ends the present clip. If there are more to play, the next one follows.</summary>
    void Stop();

    /// <summary>Keeps it in that group whatever the others are in.</summary>
    void SetAudioMixerGroup(MixerGroup? group);

    void ResetAudioMixerGroup();

    /// <inheritdoc cref="AudioSource.GetSpectrumData"/>
    void GetSpectrumData(float[] samples, int channel, SpectrumWindow window);
}
