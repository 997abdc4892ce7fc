using Talvori;
using Talvori.Advertisements;
using Talvori.Assets;
using Talvori.Audio;
using Talvori.Config;
using Talvori.Data;
using Talvori.Engine;
using Talvori.Initialization;
using Talvori.Input;
using Talvori.Localization;
using Talvori.Logging;
using Talvori.Plugins;
using Talvori.States;
using Talvori.UI;
using Talvori.Utility;
using Tumble.Objects;
using Tumble.Time;

/// <summary>
/// The way to the framework: its configuration and its services. It starts by itself when the main thread first uses it.
/// </summary>
/// <remarks>
/// A service may be there before it has started: ask <see cref="IsInitialized"/>, or hand your work to <see cref="WhenReady"/>. A change of
/// the player's profile restarts everything, and all services are new then: don't keep one beyond <see cref="Deinitialized"/>.
/// </remarks>
public static class Core
{
    static CoreInitializer initializer = null!;   // set by Reset
    static bool hasBegun;
    static Scene? scene;

    static Core() => Reset();

    public static event Action? WillInitialize;
    public static event Action? InitializationSucceeded;
    public static event Action? InitializationFailed;
    public static event Action? WillDeinitialize;
    public static event Action? Deinitialized;

    public static Config Config { get { Begin(); return field; } private set; } = new();

    public static IDataService? Data { get { Begin(); return field; } private set; }
    public static IRuntimeHostService? RuntimeHost { get { Begin(); return field; } private set; }
    public static IActivityService? Activity { get { Begin(); return field; } private set; }
    public static IInputService? Input { get { Begin(); return field; } private set; }
    public static IAssetsService? Assets { get { Begin(); return field; } private set; }
    public static IAudioService? Audio { get { Begin(); return field; } private set; }
    public static ILocalizationService? Localization { get { Begin(); return field; } private set; }

    // No build has these so far.
    public static IStateService? States { get { Begin(); return field; } private set; }
    public static IAdvertsService? Adverts { get { Begin(); return field; } private set; }
    public static IPluginsService? Plugins { get { Begin(); return field; } private set; }
    public static IUIService? UI { get { Begin(); return field; } private set; }

    internal static ILoggerConfiguratorService? LoggerConfigurator { get { Begin(); return field; } private set; }
    internal static IRemoteConfigHandler? RemoteConfigHandler { get { Begin(); return field; } private set; }

    public static bool IsInitialized { get { Begin(); return initializer.IsInitialized; } }
    public static bool IsInitializing { get { Begin(); return initializer.IsInitializing; } }
    public static bool IsDeinitializing { get; set; }
    public static bool IsShuttingDown { get; private set; }

    /// <summary>Whether the services run, and aren't about to stop.</summary>
    internal static bool IsReady => IsInitialized && !IsDeinitializing;

    /// <summary>A scene for objects that end with the services.</summary>
    public static Scene Scene => scene is { IsLoaded: true } ? scene : scene = Scenes.Create("Core");

    /// <summary>The first service whose class is a <typeparamref name="T"/>; null if the build has none.</summary>
    public static T? GetService<T>() where T : class
    {
        Begin();
        return initializer.GetService<T>();
    }

    /// <summary>Does it now if the services run, else once when they do; while they stop, that is after a restart.</summary>
    public static void WhenReady(Action action)
    {
        if (IsReady)
        {
            action();
            return;
        }
        bool isWaiting = true;
        InitializationSucceeded += Once;

        void Once()
        {
            // Another one who was told before may have restarted the framework: then there is a next start, or was one already.
            if (!isWaiting || !IsReady)
                return;
            isWaiting = false;
            InitializationSucceeded -= Once;
            Events.Raise(action);
        }
    }

    /// <summary>Starts the services. Does nothing, and doesn't call back, if they run or start already.</summary>
    public static async void Initialize(Action<bool>? callback = null)
    {
        hasBegun = true;
        if (initializer.IsInitialized || initializer.IsInitializing)
            return;
        Events.Raise(WillInitialize);
        bool succeeded = await initializer.Initialize();
        if (succeeded)
            States?.StartUp();
        Events.Raise(succeeded ? InitializationSucceeded : InitializationFailed);
        if (Plugins is { } plugins && !ConfigTools.IsConfigFileUnchanged)
            plugins.Tracking.LogEvent("core_config_hash_mismatch");
        callback?.Invoke(succeeded);
    }

    /// <summary>Stops the services, the last one first, and lets them go. That may take some frames.</summary>
    public static async void Deinitialize(Action? callback = null)
    {
        Events.Raise(WillDeinitialize);
        IsDeinitializing = true;
        if (States is { } states)
        {
            var ended = new TaskCompletionSource();
            states.ShutDown(() => ended.TrySetResult());
            await ended.Task;
        }
        foreach (var root in scene?.Roots.ToArray() ?? [])
            EngineObject.Destroy(root);
        await initializer.Deinitialize();
        IsDeinitializing = initializer.IsDeinitializing;   // still, if another stop was under way and this one was refused
        Events.Raise(Deinitialized);
        callback?.Invoke();
    }

    /// <summary>Stops the services at the program's end.</summary>
    /// <param name="clearServiceInstances">False leaves them in their properties, for objects that still ask for them when they go.</param>
    internal static async void ShutDown(bool clearServiceInstances, Action? callback = null)
    {
        IsShuttingDown = true;
        Events.Raise(WillDeinitialize);
        IsDeinitializing = true;
        await initializer.Deinitialize(clearServiceInstances);
        IsDeinitializing = initializer.IsDeinitializing;
        IsShuttingDown = false;
        Events.Raise(Deinitialized);
        callback?.Invoke();
    }

    /// <summary>The player wants to go back.</summary>
    [EventMethod]
    public static void RequestBack()
    {
        if (UI?.GetCurrentFocusedWindow() is IBackRequestHandler window)
            window.ProcessBackRequest();
        else if (States is { } states)
            states.ProcessBackRequest();
        else
            UI?.HideCurrentFocusedWindow();
    }

    /// <summary>How the services started, in their order.</summary>
    public static IReadOnlyList<ServiceStart> GetStartTable() =>
        [.. (initializer.Services ?? []).Select((service, i) => new ServiceStart(i + 1, service))];

    /// <summary>Loads the configuration, and starts the services if it says so.</summary>
    internal static void Begin()
    {
        if (hasBegun || !MainThread.IsCurrent)
            return;
        hasBegun = true;
        ConfigTools.DropKeptPatch(ifDeadly: true);
        initializer.InitializeLocalConfig();
        if (initializer.ServicesFacadeConfigNode.initializeCoreAutomatically)
            Initialize();
    }

    /// <summary>Forgets everything, as in a new process.</summary>
    internal static void Reset(IEnumerable<Type>? serviceTypes = null)
    {
        foreach (var service in initializer?.Services ?? [])
            service.ClearServiceInstance();
        Config = new();
        initializer = new(typeof(Core), serviceTypes ?? ReflectionUtility.GetInheritingTypes(typeof(ICoreService), includeAbstract: true, includeInterfaces: true));
        hasBegun = IsDeinitializing = IsShuttingDown = false;
        scene = null;
        WillInitialize = InitializationSucceeded = InitializationFailed = WillDeinitialize = Deinitialized = null;
    }
}
