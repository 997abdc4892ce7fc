/*
 * Turns a key into a playing sound and keeps account of the sounds that are set up. Play, FadeIn
 * and GetAudioSource go through Create, which asks the SoundLibrary for clips and wraps them in a
 * CoreAudioSource. That object calls back Add and TakeSource when it gets ready, Remove and
 * ReturnSource when it leaves. A frame handler looks for sounds that have stopped and lets them go
 * on or end. Initialize has to run first, since the library and both pools exist only from then
 * on.
 */
using Talvori.Audio.Configuration;
using Talvori.Data;
using Talvori.Engine;
using Talvori.Logging;
using Tumble.Audio;
using Tumble.Content;
using Tumble.Objects;

namespace Talvori.Audio;

[RequiredServices(typeof(IRuntimeHostService))]
[InitializeAfterServices(typeof(ILoggerConfiguratorService), typeof(IDataService))]
[FormerlyKnownAs("Talvori.Audio.CoreAudio")]
public sealed partial class AudioService : AsyncCoreService, IAudioService
{
    readonly List<CoreAudioSource> sounds = [];    // all that are set up, whether they play or not
    readonly List<CoreAudioSource> stopped = [];
    SoundLibrary? library;
    AssetBundleSoundLoader? assetBundleSoundLoader;
    AudioSourceObjectPool? sources;
    AudioSceneObjectPool? carriers;

    public IPredefinedSounds? PredefinedSounds { get; private set; }

    /// <summary>The group of all sounds that have none of their own.</summary>
    internal MixerGroup? AudioMixerGroup { get; private set; }

    protected override void Initialize(Action<bool> finished)
    {
        var config = Core.Config.GetDeserializedPropertyTree<AudioConfigNode>(AudioConfigNode.ConfigKey);
        LoadVolumes(config);
        library = new SoundLibrary(config);
        assetBundleSoundLoader = new AssetBundleSoundLoader(config);
        sources = new AudioSourceObjectPool(config.audioSourcePoolSize);
        carriers = new AudioSceneObjectPool(config.audio3DPoolSize);
        PredefinedSounds = config.predefinedSounds;
        // Without this handler a clip that plays out would never lead to its callback, its next
        // clip or the return of its source.
        Core.RuntimeHost!.FrameUpdate += EndStoppedSounds;
        Log.Info("Core Audio service initialized.");
        finished(true);
    }

    protected override void Deinitialize(Action finished)
    {
        Core.RuntimeHost!.FrameUpdate -= EndStoppedSounds;
        // Destroy takes the sound out of the list, which would break a loop over the list itself,
        // hence the copy. It also hands borrowed sources back, so it comes before the pools are
        // cleared.
        foreach (var sound in sounds.ToArray())
            sound.Destroy();
        sources!.Clear();
        carriers!.Clear();
        library = null;
        PredefinedSounds = null;
        finished();
    }

    public ICoreAudioSource? Play(string key, Action? playbackEnded = null, MixerGroup? output = null, float startTime = 0)
    {
        // A sound without a usable clip is still returned, but not started: its Play would only
        // log an error.
        var sound = Create(key, null, output, isManaged: true);
        if (sound is { IsReady: true })
            sound.Play(playbackEnded, startTime);
        return sound;
    }

    public ICoreAudioSource? Play(string key, SceneObject at, Action? playbackEnded = null, MixerGroup? output = null)
    {
        if (at == null)
        {
            Exceptions.Throw(new ArgumentNullException(nameof(at), "The scene object to play a sound at is null: give one, or use the form of Play without it"));
            return null;
        }
        var sound = Create(key, at, output, isManaged: true);
        if (sound is { IsReady: true })
            sound.Play(playbackEnded);
        return sound;
    }

    public ICoreAudioSource? FadeIn(string key, float fadeTime, SceneObject? at = null, Action? playbackEnded = null, MixerGroup? output = null)
    {
        var sound = Create(key, at.OrNull(), output, isManaged: true);
        if (sound is { IsReady: true })
            sound.FadeIn(fadeTime, playbackEnded);
        return sound;
    }

    public ICoreAudioSource? GetAudioSource(string key, SceneObject? at = null, MixerGroup? output = null) =>
        Create(key, at.OrNull(), output, isManaged: false);

    public void DeleteCoreAudioSource(ref ICoreAudioSource? source)
    {
        if (source is CoreAudioSource { IsManagedByAudioService: false } owned)
            owned.Destroy();
        source = null;
    }

    public void SetGlobalAudioMixerGroup(MixerGroup? group)
    {
        // Null counts as a failed lookup here and changes nothing; ResetOutputAudioMixerGroup is
        // the way to take the group away.
        if (group == null)
            Log.Warning("The mixer group for all sounds can't be found: they stay in the one that they are in");
        else
            MoveSoundsTo(group);
    }

    public void ResetOutputAudioMixerGroup() => MoveSoundsTo(null);

    public List<string>? LoadAssetBundleSounds(AssetBundle? bundle) => assetBundleSoundLoader?.Load(bundle);

    public Task<List<string>?> LoadAssetBundleSoundsAsync(AssetBundle? bundle) =>
        assetBundleSoundLoader?.LoadAsync(bundle) ?? Task.FromResult<List<string>?>(null);

    public void UnloadAssetBundleSounds(List<string>? keys) => assetBundleSoundLoader?.Unload(keys);

    internal AudioClip? FindInBundles(SoundData sound) => assetBundleSoundLoader?.Find(sound);

    internal void Add(CoreAudioSource sound) => sounds.Add(sound);
    internal void Remove(CoreAudioSource sound) => sounds.Remove(sound);

    internal AudioSource TakeSource(SceneObject? at)
    {
        if (at is null)
            return sources!.Get();
        // The carrier hangs below the object and so moves with it; the sound uses the carrier's
        // AudioSource, not one of the object.
        var carrier = carriers!.Get();
        carrier.SetParent(at, keepWorld: false);
        return carrier.Get<AudioSource>()!;
    }

    /// <param name="at">As it was taken.</param>
    internal void ReturnSource(AudioSource source, SceneObject? at)
    {
        source.Clip = null;
        source.Output = null;
        // The same null test as in TakeSource, so that a source goes back to the pool it came
        // from.
        if (at is null)
            sources!.Release(source);
        else
            carriers!.Release(source.Object);
    }

    /// <summary>
    /// An empty list gives null, because CoreAudioSource reads clips[0]; so does the missing
    /// library before Initialize and after Deinitialize.
    /// </summary>
    CoreAudioSource? Create(string key, SceneObject? at, MixerGroup? output, bool isManaged) =>
        library?.Choose(key) is { Count: > 0 } clips ? new CoreAudioSource(this, clips, at, output, isManaged) : null;

    /// <summary>
    /// Works in two passes because OnStopped changes the list of sounds: Leave removes one, and
    /// SetUp adds it again for its next clip. Within the first loop that would throw.
    /// </summary>
    void EndStoppedSounds()
    {
        foreach (var sound in sounds)
            if (sound.HasStopped)
                stopped.Add(sound);
        foreach (var sound in stopped)
            if (sounds.Contains(sound) && sound.HasStopped)   // who heard of another's end may have deleted it, or started it again
                sound.OnStopped();
        stopped.Clear();
    }

    void MoveSoundsTo(MixerGroup? group)
    {
        // Stored before the loop, since RefreshMixerGroup reads it back; sounds that are set up
        // later take it from here too.
        AudioMixerGroup = group;
        foreach (var sound in sounds)
            sound.RefreshMixerGroup();
    }
}
