/*
 * Runs one fetch of the remote values at the start and lays the patch found under the configured
 * key over the core configuration. Initialize picks the moment: as soon as the plugin is ready if
 * the start waits for the values, otherwise once the core is initialized. Fetch then subscribes to
 * the shared remote config, and OnLoaded or OnFailed unsubscribes and calls the callback given to
 * Initialize. That callback comes after a failure too, so it means finished, not patched.
 */
using Talvori.Config;
using Talvori.Initialization;

namespace Talvori.Firebase;

public sealed class FirebaseRemoteConfigConfigNode : ConfigNode
{
    public const string ConfigKey = "core_firebaseRemoteConfig";

    /// <summary>The remote value that holds a patch of the configuration.</summary>
    public string coreDiffKey = "CORE_CONFIG_DIFF";

    public override string Key => ConfigKey;
}

/// <summary>Fetches the remote values at the start, and lays the patch among them over the configuration, for good.</summary>
public sealed class FirebaseRemoteConfigHandler : IRemoteConfigHandler
{
    /// <summary>
    /// Taken once, when the handler is created; a later Reset of the wrapper doesn't reach it.
    /// </summary>
    readonly AndroidFirebaseRemoteConfig remoteConfig = FirebaseRemoteConfigWrapper.FirebaseRemoteConfig;
    string coreDiffKey = "";
    Action? configDownloadedCallback;

    public bool IsAwaitable => true;

    public void Initialize(Action? configDownloadedCallback)
    {
        this.configDownloadedCallback = configDownloadedCallback;
        coreDiffKey = Core.Config.GetDeserializedPropertyTree<FirebaseRemoteConfigConfigNode>(FirebaseRemoteConfigConfigNode.ConfigKey).coreDiffKey;
        bool isAwaited = Core.Config.GetDeserializedPropertyTree<ServicesFacadeConfigNode>(ServicesFacadeConfigNode.ConfigKey).waitForRemoteConfig;
        if (coreDiffKey.Length == 0)
        {
            const string problem = "Core remote config key is empty in Firebase Remote Config Config Node. Cannot download remote diff.";
            if (isAwaited)
                throw new InvalidOperationException(problem);
            Log.Warning(problem);
            configDownloadedCallback?.Invoke();
        }
        else if (isAwaited)
        {
            Log.Info("Waiting for config.");
            FirebaseWrapper.Firebase.Initialize();
            // The event may be raised inside Initialize, so the subscription has to come first.
            remoteConfig.FirebaseRemoteConfigInitializedSuccessful += Fetch;
            remoteConfig.Initialize();
        }
        else if (Core.IsInitialized)
            Fetch();
        else
            Core.InitializationSucceeded += Fetch;
    }

    public void Deinitialize(Action? callback)
    {
        // The remote config is shared and lives on, so a subscription left on it could still fetch
        // or patch later.
        StopWaiting();
        StopListening();
        callback?.Invoke();
    }

    public void ApplyPatchFromRemoteConfig(string diff)
    {
        // An empty value leaves the configuration as it is.
        if (diff.Length > 0)
            ConfigTools.ApplyPatch(diff, permanent: true);
    }

    void Fetch()
    {
        // Takes Fetch off both events that may have led here, so that neither starts it again;
        // removing what isn't subscribed does nothing.
        StopWaiting();
        if (!remoteConfig.IsRemoteConfigInitialized)   // its plugin may take longer than all services
        {
            remoteConfig.FirebaseRemoteConfigInitializedSuccessful += Fetch;
            return;
        }
        remoteConfig.RemoteConfigLoadingSucceeded += OnLoaded;
        remoteConfig.RemoteConfigLoadingFailed += OnFailed;
        Log.Info("Fetching remote config.");
        remoteConfig.FetchRemoteConfig();
    }

    void OnLoaded(IReadOnlyDictionary<string, string> values)
    {
        // Others can fetch through the same shared object; without this their answers would patch
        // the configuration and call the callback again.
        StopListening();
        if (values.TryGetValue(coreDiffKey, out string? diff))
        {
            ApplyPatchFromRemoteConfig(diff);
            Log.Info("Core Config patched with remote diff from Firebase Remote Config.");
        }
        else
            Log.Warning("Cannot apply remote diff from Firebase Remote Config. No Core Config diff with key: " + coreDiffKey);
        configDownloadedCallback?.Invoke();
    }

    void OnFailed()
    {
        StopListening();
        Log.Error("Downloading Firebase Remote Config failed.");
        configDownloadedCallback?.Invoke();
    }

    void StopWaiting()
    {
        Core.InitializationSucceeded -= Fetch;
        remoteConfig.FirebaseRemoteConfigInitializedSuccessful -= Fetch;
    }

    void StopListening()
    {
        remoteConfig.RemoteConfigLoadingSucceeded -= OnLoaded;
        remoteConfig.RemoteConfigLoadingFailed -= OnFailed;
    }
}
