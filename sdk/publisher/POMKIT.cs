using System.Collections.ObjectModel;
using Talvori;
using Talvori.Privacy;
using Tumble.Objects;
using Tumble.Storage;

namespace Quillfen.HyperCasual;

/// <summary>
/// The publisher's SDK, as the game sees it: static calls and events. Behind them is one object that lives as long as the process, with the
/// SDK's parts as its children. Once that object is destroyed, every call answers as if there were no SDK.
/// </summary>
public sealed partial class POMKIT : Component
{
    const string FirstSessionKey = "POMKIT_FIRST_SESSION";

    static POMKIT? instance;
    static bool wasDestroyed;

    AnalyticsTracker analyticsTracker = null!;
    DeviceRegionMechanism deviceRegionMechanism = null!;
    RewardedMechanism rewardedMechanism = null!;
    SceneObject? fpsCounter;
    bool isFirstSession, isPaused;

    /// <summary>How a video that was asked for went: each request ends in exactly one of success, cancellation and failure.</summary>
    public static event Action? VideoSuccessEvent, VideoFailEvent, VideoCancelEvent;

    public static event Action? VideoDisplayEvent, VideoClickEvent;

    /// <summary>The ads provider is about to be made.</summary>
    public static event Action? InitializationStartEvent;

    public static event Action? BackFromBackgroundEvent;

    /// <summary>The social network's SDK runs.</summary>
    public static event Action? FbInitComplete;

    /// <summary>There is an ads provider: videos can be asked for.</summary>
    public static bool initializationComplete { get; private set; }

    /// <summary>Null once it was destroyed; else it is started by the first who asks.</summary>
    public static POMKIT? Instance
    {
        get
        {
            StartPOMKIT();
            return instance;
        }
    }

    /// <summary>Starts the publisher's part. Only the first call does anything.</summary>
    public static void StartPOMKIT()
    {
        if (wasDestroyed || instance is not null)
            return;
        var home = new SceneObject("POMKIT");
        home.Persist();
        instance = home.Add<POMKIT>();
        instance.Begin();
    }

    /// <param name="withCP">Whether a video of a sibling game will do where there is no other.</param>
    public static bool IsRewardedReady(string placement, bool withCP)
    {
        CheckIfConsentDefined();
        return instance is { } sdk && sdk.rewardedMechanism.IsRewardedReady(placement, withCP);
    }

    /// <summary>The outcome comes by the events.</summary>
    public static void ShowRewarded(string placement)
    {
        CheckIfConsentDefined();
        instance?.rewardedMechanism.ShowRewarded(placement);
    }

    /// <summary>The game has given up waiting for a video.</summary>
    public static void TrackNoRewardedVideo(string placement) => instance?.analyticsTracker.TrackAdFail(AdType.rewarded, placement);

    /// <summary>Two letters; empty if nobody knows.</summary>
    public static string GetDeviceRegion() => instance?.deviceRegionMechanism.GetDeviceLocalization() ?? "";

    /// <summary>Asks the player what he allows. It is over when he has answered.</summary>
    public static Task ShowConsent() =>
        Core.GetService<IConsentService>() is { } service ? service.AskForConsentAsync(ConsentType.All) : Task.CompletedTask;

    /// <summary>For testers. The place is a share of the screen, from its upper left corner.</summary>
    public static void ShowFPSCounter(float x, float y)
    {
        if (instance is { } sdk && !Alive(sdk.fpsCounter))
            sdk.fpsCounter = FpsCounter.Make(x, y);
    }

    public static void HideFPSCounter()
    {
        if (instance is not { } sdk)
            return;
        Destroy(sdk.fpsCounter);
        sdk.fpsCounter = null;
    }

    /// <summary>Makes a part of the SDK, on an object below the SDK's own that has the part's name.</summary>
    T AddPart<T>() where T : Component, new() => (T)AddPart(typeof(T));

    void Begin()
    {
        configuration = PropertyList.Load(ConfigurationPath) ?? ReadOnlyDictionary<string, string>.Empty;
        rewardedMechanism = AddPart<RewardedMechanism>();
        rewardedMechanism.Initialize();
        isFirstSession = Prefs.GetInt(FirstSessionKey, 1) == 1;
        if (isFirstSession)
            Prefs.SetInt(FirstSessionKey, 0);
        deviceRegionMechanism = AddPart<DeviceRegionMechanism>();
        analyticsTracker = AddPart<AnalyticsTracker>();
        if (Core.IsInitialized)
            OnCoreInitialization();
        Core.InitializationSucceeded += OnCoreInitialization;
        Core.WillDeinitialize += OnCoreDeinitialization;
    }

    internal static void Reset()
    {
        instance = null;
        wasDestroyed = initializationComplete = false;
        mediationProvider = typeof(IronSourceProvider);
        VideoSuccessEvent = VideoFailEvent = VideoCancelEvent = VideoDisplayEvent = VideoClickEvent = null;
        InitializationStartEvent = BackFromBackgroundEvent = FbInitComplete = null;
    }

    protected override void OnAppPaused(bool paused)
    {
        if (isPaused && !paused)
            Events.Raise(BackFromBackgroundEvent);
        isPaused = paused;
    }

    protected override void OnDestroyed()
    {
        Core.InitializationSucceeded -= OnCoreInitialization;
        Core.WillDeinitialize -= OnCoreDeinitialization;
        if (!ReferenceEquals(instance, this))
            return;
        instance = null;
        wasDestroyed = true;
    }
}
