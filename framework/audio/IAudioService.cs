using Talvori.Initialization;
using Tumble.Audio;
using Tumble.Content;
using Tumble.Objects;

namespace Talvori.Audio;

/// <summary>Plays sounds by their keys in the configuration, and keeps the player's volumes and mutes over restarts.</summary>
/// <remarks>Before the framework has started nothing is heard: see <see cref="Core.WhenReady"/>.</remarks>
[ServiceIdentifyingType]
[ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/audioServiceType", DefaultType = "Talvori.Audio.AudioService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IAudioService : IAsyncCoreService
{
    /// <summary>Null while the service doesn't run.</summary>
    IPredefinedSounds? PredefinedSounds { get; }

    /// <summary>Null for a key that names no sound.</summary>
    /// <param name="playbackEnded">Not called for a sound of several clips, nor for an effect that doesn't start because sounds are muted.</param>
    /// <param name="output">A group of its own; otherwise it is in that of all sounds.</param>
    /// <param name="startTime">Seconds into the clip.</param>
    ICoreAudioSource? Play(string key, Action? playbackEnded = null, MixerGroup? output = null, float startTime = 0);

    /// <summary>The sound follows the object. How much it comes from there is up to its "spatialBlend" in the configuration.</summary>
    ICoreAudioSource? Play(string key, SceneObject at, Action? playbackEnded = null, MixerGroup? output = null);

    /// <param name="fadeTime">Seconds of real time up to its full volume.</param>
    ICoreAudioSource? FadeIn(string key, float fadeTime, SceneObject? at = null, Action? playbackEnded = null, MixerGroup? output = null);

    /// <summary>A sound that the caller starts, as often as he likes, and gives back to <see cref="DeleteCoreAudioSource"/>.</summary>
    /// <param name="at">Gets the source; otherwise there will be an object for it.</param>
    ICoreAudioSource? GetAudioSource(string key, SceneObject? at = null, MixerGroup? output = null);

    /// <summary>Destroys a sound of <see cref="GetAudioSource"/>. Others end by themselves: only the reference is cleared.</summary>
    void DeleteCoreAudioSource(ref ICoreAudioSource? source);

    event Action<bool>? MutedAllAudio;
    event Action<SoundType, bool>? MutedAudioType;
    event Action<string, bool>? MutedAudioWithTag;

    /// <summary>Silences all sounds, and remembers it over restarts. Effects that are asked for meanwhile don't start; music and voices do, unheard.</summary>
    /// <param name="fadeTime">Seconds of real time.</param>
    void SetMute(bool muted, float fadeTime = 0);

    /// <summary>In a fade, sounds without a tag keep their volume up to its end.</summary>
    void SetMute(bool muted, SoundType type, float fadeTime = 0);

    void SetMute(bool muted, string tag, float fadeTime = 0);

    /// <summary>Silence while something else wants to be heard, such as a film. Sound returns once all who asked for it have taken it back.</summary>
    /// <param name="fadeTime">Seconds of real time in which sound returns.</param>
    void SetMuteTemporary(bool mute, float fadeTime = 0);

    bool IsMuted();
    bool IsMuted(SoundType type);
    bool IsMuted(string tag);

    /// <summary>0 to 1, remembered over restarts.</summary>
    void SetVolume(float volume);
    void SetVolume(float volume, SoundType type);

    /// <summary>Sets the volume of all sounds with a tag, also of those that exist already.</summary>
    void SetVolume(float volume, string tag);

    float GetVolume();
    float GetVolume(SoundType type);
    float GetVolume(string tag);

    /// <summary>Puts all sounds into the group, except those that have one of their own.</summary>
    void SetGlobalAudioMixerGroup(MixerGroup? group);

    void ResetOutputAudioMixerGroup();

    /// <summary>Loads those of the configuration's sounds that the bundle has. Null, with an error, if one of them is loaded already.</summary>
    /// <returns>Their keys.</returns>
    List<string>? LoadAssetBundleSounds(AssetBundle? bundle);

    /// <summary>Loads the sounds of all bundles in the background, one after another.</summary>
    Task<List<string>?> LoadAssetBundleSoundsAsync(AssetBundle? bundle);

    void UnloadAssetBundleSounds(List<string>? keys);
}
