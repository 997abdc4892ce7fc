using Talvori.Initialization;
using Tumble.Objects;

namespace Talvori.Audio;

/// <summary>Plays sounds by their keys in the configuration.</summary>
[ServiceIdentifyingType]
[ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/audioServiceType", DefaultType = "Talvori.Audio.AudioService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IAudioService : IAsyncCoreService
{
    /// <summary>Null for a key that names no sound.</summary>
    ICoreAudioSource? Play(string key);

    /// <summary>Plays it where the object is.</summary>
    ICoreAudioSource? Play(string key, SceneObject at);

    /// <summary>Silences all sounds, and remembers it over restarts.</summary>
    void SetMute(bool muted);
}

/// <summary>A sound that plays.</summary>
public interface ICoreAudioSource
{
    /// <summary>0 to 1, on top of all other volumes.</summary>
    float Volume { get; set; }

    bool Loop { get; set; }
    void Stop();
}
