/*
 * Offers the remote values as a core service, while the work is done by one
 * AndroidFirebaseRemoteConfig in a static wrapper, which FirebaseRemoteConfigHandler uses as well.
 * Calls, properties and event subscriptions go to that object, so they belong to it and not to the
 * service.
 */
namespace Talvori.Firebase;

/// <summary>The values that the service and the start share, as they outlive a restart of the services.</summary>
public static class FirebaseRemoteConfigWrapper
{
    public static AndroidFirebaseRemoteConfig FirebaseRemoteConfig { get; private set; } = new();

    internal static void Reset() => FirebaseRemoteConfig = new();
}

[RequiredServices(typeof(IFirebaseService))]
public sealed class FirebaseRemoteConfigService : CoreService, IFirebaseRemoteConfigService
{
    /// <summary>
    /// Looked up at each use, so after a Reset the next call reaches the new object; subscriptions
    /// made before stay on the old one.
    /// </summary>
    static AndroidFirebaseRemoteConfig Shared => FirebaseRemoteConfigWrapper.FirebaseRemoteConfig;

    public event Action? FirebaseRemoteConfigInitializedSuccessful
    {
        add => Shared.FirebaseRemoteConfigInitializedSuccessful += value;
        remove => Shared.FirebaseRemoteConfigInitializedSuccessful -= value;
    }

    public event Action<IReadOnlyDictionary<string, string>>? RemoteConfigLoadingSucceeded
    {
        add => Shared.RemoteConfigLoadingSucceeded += value;
        remove => Shared.RemoteConfigLoadingSucceeded -= value;
    }

    public event Action? RemoteConfigLoadingFailed
    {
        add => Shared.RemoteConfigLoadingFailed += value;
        remove => Shared.RemoteConfigLoadingFailed -= value;
    }

    public bool IsRemoteConfigInitialized => Shared.IsRemoteConfigInitialized;
    public bool IsRemoteConfigLoaded => Shared.IsRemoteConfigLoaded;
    public IReadOnlyDictionary<string, string> RemoteConfig => Shared.RemoteConfig;

    public void FetchRemoteConfig() => Shared.FetchRemoteConfig();

    /// <summary>
    /// When the start waits for the remote values, the handler calls this on the same object too.
    /// </summary>
    protected override void Initialize() => Shared.Initialize();
    protected override void Deinitialize() => Shared.Deinitialize();
}
