/*
 * Matches the assets of a bundle with the configured sounds and holds their clips by sound key.
 * Load and LoadAsync both find the sounds through SoundsOf, read them with ReadClips and enter
 * them with Keep; Find then serves them and Unload takes them out by the keys that loading
 * returned. Asynchronous loads form a chain, each waiting for the one before.
 */
using Talvori.Audio.Configuration;
using Tumble.Audio;
using Tumble.Content;
using Tumble.Time;

namespace Talvori.Audio;

/// <summary>Loads the sounds that the configuration expects in asset bundles, and keeps them until they are unloaded.</summary>
sealed class AssetBundleSoundLoader(AudioConfigNode config)
{
    /// <summary>
    /// By sound key. A value can be null: Load keeps an entry even where the bundle gave no clip.
    /// </summary>
    readonly Dictionary<string, AudioClip?> loadedAudioClips = [];
    Task lastLoad = Task.CompletedTask;

    public List<string>? Load(AssetBundle? bundle) =>
        SoundsOf(bundle) is { } sounds ? Keep(sounds, ReadClips(bundle!, sounds)) : null;

    public Task<List<string>?> LoadAsync(AssetBundle? bundle)
    {
        var load = LoadAfter(lastLoad, bundle);
        lastLoad = load;
        return load;
    }

    /// <summary>
    /// Count runs Remove on every key, so the counting itself unloads; the warning comes only if
    /// none of the keys was there.
    /// </summary>
    public void Unload(List<string>? keys)
    {
        if (keys is null)
            Log.Warning("List of keys of sounds assets to unload is empty.");
        else if (keys.Count(loadedAudioClips.Remove) == 0)
            Log.Warning("No sounds to unload!");
    }

    public AudioClip? Find(SoundData sound)
    {
        if (loadedAudioClips.TryGetValue(sound.key, out var clip))
            return clip;
        if (loadedAudioClips.Count == 0)
            Log.ErrorFormat("The asset bundle of the sound at the path '{0}' has to be loaded first", sound.pathToAudioFile);
        else
            Log.WarningFormat("There is no sound with a key '{0}' among those of the asset bundles", sound.key);
        return null;
    }

    async Task<List<string>?> LoadAfter(Task previous, AssetBundle? bundle)
    {
        // This comes before SoundsOf, whose check for duplicates needs the keys that the load
        // before enters only at its end.
        await previous;
        if (SoundsOf(bundle) is not { } sounds)
            return null;
        var read = new TaskCompletionSource<AudioClip?[]>();
        // ReadClips touches nothing of the loader, so it can run in the background; its failure
        // surfaces at the await below.
        Background.Run(() => ReadClips(bundle!, sounds), read.SetResult, read.SetException);
        var clips = await read.Task;
        // One missing clip gives up the whole bundle, and nothing of it is kept.
        return clips.Contains(null) ? null : Keep(sounds, clips);
    }

    /// <summary>In the bundle's order; null, with an error, if they can't be loaded.</summary>
    List<SoundData>? SoundsOf(AssetBundle? bundle)
    {
        if (bundle == null)
        {
            Log.Error("Can't load sounds assets from a given asset bundle: it is null");
            return null;
        }
        // Paths are compared in lower case: "Sfx/Click.wav" is looked up as
        // "assets/sfx/click.wav". Assets that no sound names yield nothing, and several sounds may
        // share one.
        var expected = config.soundsData.Where(sound => sound.soundSource == SoundSource.AssetBundle)
            .ToLookup(sound => PathInAssetBundle(sound).ToLowerInvariant());
        List<SoundData> sounds = [.. bundle.AssetNames.SelectMany(name => expected[name])];
        // A key counts as a duplicate if two sounds of this bundle have it or if it is loaded
        // already; a single one refuses the whole bundle.
        var twice = sounds.GroupBy(sound => sound.key).Where(same => same.Count() > 1 || loadedAudioClips.ContainsKey(same.Key)).Select(same => same.Key).ToList();
        if (twice.Count == 0)
            return sounds;
        Log.ErrorFormat("You are trying to load sound(s) that are already loaded. Please check your configuration. Duplicated keys: {0}.", string.Join(", ", twice));
        return null;
    }

    static AudioClip?[] ReadClips(AssetBundle bundle, List<SoundData> sounds) => [.. sounds.Select(sound => bundle.LoadClip(PathInAssetBundle(sound)))];

    List<string> Keep(List<SoundData> sounds, AudioClip?[] clips)
    {
        for (int i = 0; i < clips.Length; i++)
            loadedAudioClips[sounds[i].key] = clips[i];
        return [.. sounds.Select(sound => sound.key)];
    }

    static string PathInAssetBundle(SoundData sound) => "assets/" + sound.pathToAudioFile;
}
