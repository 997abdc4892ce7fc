using System.Runtime.CompilerServices;
using Tumble.Objects;
using Tumble.Time;

namespace Talvori.Firebase;

/// <summary>Holds the remote values for the whole program. Events come on the main thread.</summary>
public sealed class AndroidFirebaseRemoteConfig
{
    const long MinimumFetchInterval = 3600;   // s

    readonly Dictionary<string, string> values = [];

    /// <summary>Counts the starts: what an older one still answers doesn't matter.</summary>
    int start;

    public event Action? FirebaseRemoteConfigInitializedSuccessful;
    public event Action<IReadOnlyDictionary<string, string>>? RemoteConfigLoadingSucceeded;
    public event Action? RemoteConfigLoadingFailed;

    public bool IsRemoteConfigInitialized { get; private set; }
    public bool IsRemoteConfigLoaded => values.Count > 0;
    public IReadOnlyDictionary<string, string> RemoteConfig => values;

    /// <summary>Asks the plugin to start. Until it has answered, each call asks again.</summary>
    public void Initialize()
    {
        if (IsRemoteConfigInitialized)
            return;
        Trace();
        int mine = ++start;
        try
        {
            Outside.RemoteConfig.Initialize(MinimumFetchInterval, () => MainThread.Do(() =>
            {
                if (mine == start)
                    InitializeSucceeded();
            }));
        }
        catch (Exception e)
        {
            Log.WarningFormat("The remote values' provider doesn't start: {0}", e.Message);
            InitializeSucceeded();   // who waits for values hears at the next fetch that there are none
        }
    }

    public void Deinitialize()
    {
        IsRemoteConfigInitialized = false;
        start++;
    }

    /// <summary>One of the two events tells what comes of it.</summary>
    public void FetchRemoteConfig()
    {
        Trace();
        if (!IsRemoteConfigInitialized)
        {
            Log.Warning("The remote values are asked for before their service has started");
            FetchFailed();
            return;
        }
        try
        {
            Outside.RemoteConfig.Fetch(() => MainThread.Do(FetchSucceeded), () => MainThread.Do(FetchFailed));
        }
        catch (Exception e)
        {
            Log.WarningFormat("The remote values can't be asked for: {0}", e.Message);
            FetchFailed();
        }
    }

    void InitializeSucceeded()
    {
        IsRemoteConfigInitialized = true;
        Trace();
        Events.Raise(FirebaseRemoteConfigInitializedSuccessful);
    }

    void FetchSucceeded()
    {
        Trace();
        values.Clear();
        try
        {
            foreach (var (key, value) in Outside.RemoteConfig.GetConfigEntries())
                values[key] = value;
        }
        catch (Exception e)
        {
            Log.WarningFormat("Firebase Remote Config was reinitialized while fetching. Error: {0}", e);
            values.Clear();
            Events.Raise(RemoteConfigLoadingFailed);
            return;
        }
        Events.Raise(RemoteConfigLoadingSucceeded, values);
    }

    void FetchFailed()
    {
        Trace();
        Events.Raise(RemoteConfigLoadingFailed);
    }

    static void Trace([CallerMemberName] string operation = "") => Log.InfoFormat("{0} {1}.", nameof(AndroidFirebaseRemoteConfig), operation);
}
