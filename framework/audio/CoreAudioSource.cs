using Talvori.Audio.Configuration;
using Tumble.Audio;
using Tumble.Objects;
using Tumble.Time;

namespace Talvori.Audio;

/// <summary>Plays the clips of one request, one after another, on a source that it borrows from the service or that its caller owns.</summary>
public sealed partial class CoreAudioSource : ICoreAudioSource
{
    readonly AudioService service;
    readonly Queue<SoundData> clipsToPlay;
    readonly SceneObject? at;
    readonly Fade fade;

    SoundData soundData;
    AudioSource? audioSource;
    Action? startWhenLoaded;
    Action? playCallback;
    bool hasStarted;

    /// <param name="clips">At least one.</param>
    internal CoreAudioSource(AudioService service, List<SoundData> clips, SceneObject? at, MixerGroup? output, bool isManaged)
    {
        this.service = service;
        this.at = at;
        IsManagedByAudioService = isManaged;
        fade = new Fade(RefreshVolume);
        (audioMixerGroup, overwriteAudioMixerGroup) = (output, output is not null);
        clipsToPlay = new Queue<SoundData>(clips);
        soundData = clips[0];
        if (Core.IsReady)
            SetUpNext();
    }

    public event Action? SoundPlaybackStopped;
    public event Action? ClipLoaded;

    internal SoundType Type => soundData.type;

    /// <summary>Whether it ends for good, and the service takes its source back.</summary>
    internal bool IsManagedByAudioService { get; }

    /// <summary>The source has a clip, or will have one.</summary>
    internal bool IsReady => Clip is not null || loading is not null;

    /// <summary>The sound has come to its end, or its object is gone. While the program is in the background no clip ends.</summary>
    internal bool HasStopped =>
        !EngineObject.Alive(audioSource) || hasStarted && !audioSource.IsPlaying && !IsPaused && !App.IsPaused && App.IsFocused;

    public void Play(Action? playbackEnded = null, float startTime = 0)
    {
        if (loading is not null)
            startWhenLoaded = () => Play(playbackEnded, startTime);
        else if (audioSource.OrNull() is not { Clip: not null } source)
            Log.ErrorFormat("Error while trying to start playing sound with a key: '{0}'.", Key);
        else if (IsPaused)
            Resume();
        else if (!source.IsPlaying)
            Start(source, playbackEnded, startTime);
    }

    public void FadeIn(float fadeTime, Action? playbackEnded = null)
    {
        if (loading is not null)
        {
            startWhenLoaded = () => FadeIn(fadeTime, playbackEnded);
            return;
        }
        fade.JumpTo(0);
        Play(playbackEnded);
        fade.GlideTo(1, fadeTime);
    }

    public void FadeOut(float fadeTime) => fade.GlideTo(0, fadeTime, Stop);

    public void Pause()
    {
        if (!IsPlaying)
            return;
        IsPaused = true;
        audioSource!.Pause();
    }

    public void Resume()
    {
        if (!IsPaused)
            return;
        IsPaused = false;
        audioSource.OrNull()?.UnPause();
    }

    public void Stop()
    {
        IsPaused = false;
        audioSource.OrNull()?.Stop();
        fade.JumpTo(1);
        if (startWhenLoaded is not null)
            End();
    }

    /// <summary>Called when it <see cref="HasStopped"/>.</summary>
    internal void OnStopped()
    {
        if (hasStarted || startWhenLoaded is not null)
            End();
        else
            Leave();   // nothing sounded: it only lost its object
    }

    /// <summary>Goes on with the next clip; after the last one it is over.</summary>
    void End()
    {
        hasStarted = false;
        startWhenLoaded = null;
        if (EngineObject.Alive(audioSource) && SetUpNext())
        {
            Play();
            return;
        }
        if (IsManagedByAudioService || !EngineObject.Alive(audioSource))
            Leave();
        fade.JumpTo(1);   // one that was under way isn't meant for the next time
        var ended = playCallback;
        playCallback = null;
        Events.Raise(SoundPlaybackStopped);
        Events.Raise(ended);
    }

    /// <summary>The service stops, or the caller has no more use for it.</summary>
    internal void Destroy()
    {
        var source = audioSource.OrNull();
        Leave();
        if (!IsManagedByAudioService)
            EngineObject.Destroy(at is null ? source?.Object : source);
    }

    void Start(AudioSource source, Action? playbackEnded, float startTime)
    {
        if (Type == SoundType.Sfx && (service.IsMuted() || service.IsMuted(SoundType.Sfx)))
        {
            End();
            return;
        }
        playCallback = playbackEnded;
        if (startTime > 0)
            source.Time = startTime;
        source.Enabled = true;
        source.Play();
        hasStarted = true;
    }
}
