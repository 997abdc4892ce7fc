using Talvori.Initialization;

namespace Talvori.Firebase;

/// <summary>Values that can be tuned without a new build: a text for each key. What a text means is its reader's business.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IFirebaseRemoteConfigService : ICoreService
{
    event Action? FirebaseRemoteConfigInitializedSuccessful;

    /// <summary>Sends <see cref="RemoteConfig"/>, filled anew.</summary>
    event Action<IReadOnlyDictionary<string, string>>? RemoteConfigLoadingSucceeded;

    /// <summary>The values of the last successful fetch stay.</summary>
    event Action? RemoteConfigLoadingFailed;

    bool IsRemoteConfigInitialized { get; }

    /// <summary>At least one remote value is there.</summary>
    bool IsRemoteConfigLoaded { get; }

    /// <summary>One object for the life of the process.</summary>
    IReadOnlyDictionary<string, string> RemoteConfig { get; }

    /// <summary>Asks for new values. It does something only after the service has started.</summary>
    void FetchRemoteConfig();
}
