using Talvori.Audio.Configuration;
using Talvori.Utility;
using Tumble.Audio;
using Tumble.Content;
using Tumble.Objects;
using Tumble.Storage;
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
    object? loading;             // the read that the sound waits for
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
        if (Core.IsInitialized && !Core.IsDeinitializing)
            SetUpNext();
    }

    public event Action? SoundPlaybackStopped;
    public event Action? ClipLoaded;

    internal SoundType Type => soundData.type;
    
    /// <summary>Whether it ends for good, and the service takes its source back.</summary>
    internal bool IsManagedByAudioService { get; }

    /// <summary>It has a clip, or will have one.</summary>
    internal bool IsReady => Clip is not null || loading is not null;

    /// <summary>It sounded, and has come to an end. While the program is in the background nothing ends.</summary>
    internal bool HasStopped =>
        hasStarted && (!EngineObject.Alive(audioSource) || !audioSource.IsPlaying && !IsPaused && !App.IsPaused && App.IsFocused);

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
        fade.JumpTo(0);
        Play(playbackEnded);
        fade.GlideTo(1, fadeTime);
    }

    public void FadeOut(float fadeTime) => fade.GlideTo(0, fadeTime, () =>
    {
        Stop();
        fade.JumpTo(1);
    });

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
        if (startWhenLoaded is not null)
            End();
    }

    /// <summary>Goes on with the next clip; after the last one it is over.</summary>
    internal void End()
    {
        hasStarted = false;
        startWhenLoaded = null;
        if (EngineObject.Alive(audioSource) && SetUpNext())
        {
            Play();
            return;
        }
        if (IsManagedByAudioService)
            Leave();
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

    /// <summary>Gets ready for the next clip that can be had; false if there is none.</summary>
    bool SetUpNext()
    {
        while (clipsToPlay.TryDequeue(out var next))
        {
            Leave();
            SetUp(next);
            if (IsReady)
                return true;
            if (IsManagedByAudioService)
                Leave();
        }
        return false;
    }

    void SetUp(SoundData next)
    {
        soundData = next;
        Tag = next.tag;
        volume = Math.Clamp(next.soundPlaybackData.defaultVolume, 0, 1);
        audioSource = IsManagedByAudioService ? service.TakeSource(at) : audioSource.OrNull() ?? OwnSource();
        next.soundPlaybackData.ApplyTo(audioSource);
        audioSource.Output = MixerGroup;
        service.Add(this);
        RefreshVolume();
        LoadClip();
    }

    AudioSource OwnSource()
    {
        var carrier = at ?? new SceneObject(soundData.key);
        return carrier.Get<AudioSource>() ?? carrier.Add<AudioSource>();
    }

    /// <summary>The service knows it no more, and has back what it lent.</summary>
    void Leave()
    {
        loading = null;
        service.Remove(this);
        if (!IsManagedByAudioService || audioSource is null)
            return;
        service.ReturnSource(audioSource, at);
        audioSource = null;
    }

    void LoadClip()
    {
        switch (soundData.soundSource)
        {
            case SoundSource.StreamingAssets:
                ReadFile();
                break;
            case SoundSource.AssetBundle:
                TakeClip(service.FindInBundles(soundData));
                break;
            default:
                TakeClip(soundData.soundSource == SoundSource.Resources ? Resources.Load<AudioClip>(soundData.pathToAudioFile) : null);
                break;
        }
    }

    void ReadFile()
    {
        var sound = soundData;
        object request = loading = new();
        Background.Run(Read, Arrive, e =>
        {
            Log.Error(e.Message);
            Arrive(null);
        });

        AudioClip? Read() =>
            AudioClips.Read(sound.key, File.ReadAllBytes(FileUtility.GetGlobalPathToFile(sound.pathToAudioFile, TargetDirectory.StreamingAssets)));

        void Arrive(AudioClip? clip)
        {
            if (request != loading)
                return;   // it was stopped meanwhile
            loading = null;
            TakeClip(clip);
            Events.Raise(ClipLoaded);
            if (startWhenLoaded is not { } start)
                return;
            startWhenLoaded = null;
            if (clip is null)
                End();
            else
                start();
        }
    }

    void TakeClip(AudioClip? clip)
    {
        audioSource!.Clip = clip;
        if (clip is null)
            Log.WarningFormat("There is no sound with a key: '{0}' and a source: '{1}' at a path: '{2}'.", soundData.key, soundData.soundSource, soundData.pathToAudioFile);
    }
}
