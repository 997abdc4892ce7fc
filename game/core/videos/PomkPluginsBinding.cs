using Hurtle.Screens;
using Hurtle.Services;
using Quillfen.HyperCasual;
using Talvori;
using Talvori.CrossPromo;
using Talvori.Firebase;
using Tumble.Audio;

namespace Hurtle;

/// <summary>
/// The game's gateway to the outside: says when remote values are there, and whether the store still reviews this version. One object a
/// load of "Main"; what it knows survives in the process.
/// </summary>
public sealed partial class PomkPluginsBinding : Component
{
    const string StoreVersionKey = "_GAME_VERSION_ON_STORE";

    static PomkPluginsBinding? instance;
    static bool versionWasReaded;

    /// <summary>Raised once in each load of "Main", whether or not the remote values came. Listeners take themselves off when destroyed.</summary>
    public static event Action? InitializationEvent;

    public static bool IsInitialized { get; private set; }

    /// <summary>The remote values are there.</summary>
    public static bool IsReady { get; private set; }

    /// <summary>The store has not released this version yet: much stays hidden. On until a comparison of versions clears it.</summary>
    public static bool isInReview { get; private set; } = true;

    public static PomkPluginsBinding? Instance
    {
        get
        {
            if (Alive(instance))
                return instance;
            instance = Find.First<PomkPluginsBinding>();
            if (instance is null)
                EngineLog.Error("[Vesk] PomkPluginsBinding not found!");
            return instance;
        }
    }

    public bool IsInReview() => isInReview;

    /// <summary>Lets the publisher's messages come, where the build doesn't do it by itself.</summary>
    public void RegisterPush() => Core.GetService<IFirebaseMessagingService>()?.ManualRegisterNotification();

    /// <summary>Asks the player what he allows. For a key of the scene.</summary>
    public void ShowRODO() => _ = POMKIT.ShowConsent();

    /// <summary>Calls now if the remote values are there, else at the next initialization event while the component lives.</summary>
    public static void WhenReady(Component who, Action action)
    {
        if (IsReady)
        {
            action();
            return;
        }
        InitializationEvent += Once;

        void Once()
        {
            InitializationEvent -= Once;
            if (Alive(who))
                action();
        }
    }

    protected override void OnFirstFrame()
    {
        ListenToVideos();
        GameManager.Instance?.OnGameplayStart.Add(Unmute);
        GameManager.Instance?.OnGameInited.Add(GiveEarned);
        if (IsInitialized)
            Run(AnnounceAgain());
        else
            Core.WhenReady(Begin);
    }

    protected override void OnDestroyed()
    {
        GameManager.Instance?.OnGameplayStart.Remove(Unmute);
        GameManager.Instance?.OnGameInited.Remove(GiveEarned);
        StopListeningToVideos();
        ForgetVideo();
    }

    static void Unmute() => AudioListener.Volume = 1;

    void Begin()
    {
        if (!Alive(this) || IsInitialized)
            return;
        IsInitialized = true;
        Run(WaitForRemoteValues(fetches: false));   // the SDK does, and may be answered at once
        DeviceFacts.Current.GameVersion = Device.Current.Version;
        CrossPromoPages.Current ??= new SiblingPages();
        Outside.Privacy.Screen ??= PrivacyPanel.Open;
        POMKIT.StartPOMKIT();
    }

    IEnumerator AnnounceAgain()
    {
        yield return Wait.EndOfFrame;
        if (IsReady)
            InitializationEventHandler(true);
        else
            yield return WaitForRemoteValues(fetches: true);
    }

    IEnumerator WaitForRemoteValues(bool fetches)
    {
        if (IsReady)
            yield break;
        if (RemoteValue.RemoteConfigService is not { } service)
        {
            EngineLog.Error("[TORVA] RemoteValue.RemoteConfigService == NULL");
            yield break;
        }
        bool? hasLoaded = null;
        void Succeeded(IReadOnlyDictionary<string, string> values) => hasLoaded = true;
        void Failed() => hasLoaded = false;
        service.RemoteConfigLoadingSucceeded += Succeeded;
        service.RemoteConfigLoadingFailed += Failed;
        try
        {
            while (!service.IsRemoteConfigInitialized)
                yield return null;
            if (service.IsRemoteConfigLoaded)
                hasLoaded = true;
            else if (fetches)
                service.FetchRemoteConfig();
            while (hasLoaded is null)   // the answer may come on any thread; the game hears of it here
                yield return null;
        }
        finally
        {
            service.RemoteConfigLoadingSucceeded -= Succeeded;
            service.RemoteConfigLoadingFailed -= Failed;
        }
        InitializationEventHandler(hasLoaded.Value);
    }

    void InitializationEventHandler(bool ready)
    {
        IsReady = ready;
        ReadFill();
        ReadVersionValues();
        Events.Raise(InitializationEvent);
    }

    static void ReadVersionValues()
    {
        if (versionWasReaded)
            return;
        string store = RemoteValue.GetParameter(StoreVersionKey, Prefs.GetString(StoreVersionKey, "0.0"));
        Prefs.SetString(StoreVersionKey, store);
        isInReview = !(TryParse(Device.Current.Version, out var own) && TryParse(store, out var released)) || own > released;
        versionWasReaded = !isInReview;
    }

    static bool TryParse(string text, out Version version)
    {
        text = text.Replace(',', '.');
        bool isVersion = Version.TryParse(text.Contains('.') ? text : text + ".0", out var parsed);
        version = parsed ?? new Version();
        return isVersion;
    }

    internal static void Reset()
    {
        IsInitialized = IsReady = versionWasReaded = allowRvCpFill = false;
        isInReview = true;
        resultScreenVideos = 0;
        InitializationEvent = null;
        OnVideoWatchedSuccessful = null;
    }
}
