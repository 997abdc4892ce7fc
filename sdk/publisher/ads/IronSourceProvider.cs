/*
 * Wraps the mediation SDK as an IAdsProvider and turns its callbacks into the provider's events.
 * Initialize builds the revenue tracker, hooks up the callbacks, passes on consent and only then
 * starts the SDK; videos are offered once the SDK reports that it is ready. ShowVideo remembers
 * the placement and clears the reward flag, which the callbacks and the coroutines Close and Fail
 * read later to tell how the video ended. Counts of shown and canceled videos are kept in Prefs.
 */
using System.Globalization;
using Talvori;
using Talvori.AdvertisingId;
using Talvori.Attribution;
using Talvori.Privacy;
using Talvori.Sdks;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Quillfen.HyperCasual;

/// <summary>Brings the videos of the mediation service, which chooses among networks, and reports what they earn.</summary>
public sealed partial class IronSourceProvider : Component, IAdsProvider
{
    /// <summary>What consent platforms call the mediation service.</summary>
    public const string UsercentricsTemplateId = ServiceIdentifiersOf.Mediation;

    public const string Tag = "IS";

    const string CustomSegmentNamePrefix = "ironsource_custom_segment_name_", CustomSegmentValuePrefix = "ironsource_custom_segment_value_";
    const string AdMediationName = "IronSource", ShownKey = "pomkit_showed_video", CanceledKey = "pomkit_canceled_video";

    /// <summary>Seconds after a video closed in which word of its reward may still come.</summary>
    const float RewardDelay = 1;

    AdImpressionTracker impressionTracker = null!;
    /// <summary>
    /// wasStarted is set within Initialize and lets consent through to the SDK;
    /// ironSourceInitialized is set by the SDK's own callback and lets videos be offered and shown.
    /// </summary>
    bool wasStarted, ironSourceInitialized, consent, wasRewarded;
    /// <summary>
    /// The handlers for opening and failing take no placement from the SDK, so they report this
    /// one.
    /// </summary>
    string lastRewardedPlacement = "";

    public event Action? VideoCachedSuccessfulEvent, VideoCachedFailEvent, VideoSuccessEvent, VideoCanceledEvent, GetVideoRequestEvent;
    public event Action<string>? VideoDisplayEvent, VideoFailEvent;

    // This service doesn't tell of clicks.
    public event Action? VideoClickEvent { add { } remove { } }

    public bool IsVideoShowed { get; private set; }

    static IMediationSdk Mediation => Outside.Mediation;

    /// <summary>
    /// Before Initialize the answer is only stored, and Initialize sends it; afterwards it goes to
    /// the SDK at once. If nobody has called this by then, the SDK is told that consent is refused.
    /// </summary>
    public void SetConsent(bool consent)
    {
        this.consent = consent;
        if (wasStarted)
            ChangeConsent(consent);
    }

    public void Initialize()
    {
        Log.Info("START Init IronSource");
        string key = POMKIT.GetLocalParameter("IronSource_id");
        var home = new SceneObject(nameof(AdImpressionTracker));
        home.SetParent(Object, keepWorld: false);
        impressionTracker = home.Add<AdImpressionTracker>();
        impressionTracker.Initialize();
        Mediation.SetSegment(MakeSegment());
        // The tracker must exist by now, since the impression handler uses it, and the handlers
        // must be in place before Init, or the word that the SDK is ready could be missed.
        Listen();
        wasStarted = true;
        ChangeConsent(consent);
        Mediation.SetUserId(Core.GetService<IAttributionService>()?.UniqueDeviceId ?? "");
        if (POMKIT.IsTrue(POMKIT.GetParameter("IS_TEST_SUITE_ON")))
            Mediation.SetMetaData("is_test_suite", "enable");
        // Tracking stays on unless the parameter is exactly TRUE.
        Mediation.TrackNetworkState(POMKIT.GetParameter("IS_NETWORK_CHANGE_STATUS_OFF") != "TRUE");
        Mediation.Init(key);
        Log.Info("END Init IronSource");
    }

    public bool IsVideoAvailable(string placement)
    {
        if (!ironSourceInitialized)
            return false;
        WarnWithoutIdentifier();
        return Mediation.IsRewardedVideoAvailable() && !Mediation.IsRewardedVideoPlacementCapped(placement);
    }

    public void ShowVideo(string placement)
    {
        if (!ironSourceInitialized)
            return;
        WarnWithoutIdentifier();
        Log.Info("IronSourceProvider :: ShowVideoForCoin :: " + placement);
        // Set before the check for a video, because Fail reports this placement too.
        lastRewardedPlacement = placement;
        if (!IsVideoAvailable(placement))
        {
            // No video was counted yet, so this path runs Fail directly and leaves the count of
            // shown videos alone.
            Log.Info("IronSourceProvider :: showRewardedVideo FAIL");
            Run(Fail());
            return;
        }
        IsVideoShowed = true;
        Events.Raise(GetVideoRequestEvent);
        wasRewarded = false;
        // Counted before the SDK is called; OnShowFailed takes it back, so 5 becomes 6 and, after
        // a failure, 5 again.
        Count(ShownKey, 1);
        try
        {
            Mediation.ShowRewardedVideo(placement);
            Log.Info("IronSourceProvider :: showRewardedVideo OK");
        }
        catch (Exception e)
        {
            Log.WarningFormat("The network fails as it shows a video: {0}", e.Message);
            // An exception ends like a failure that the SDK reports itself: the flag is cleared,
            // the count taken back and VideoFailEvent raised.
            OnShowFailed();
        }
    }

    Dictionary<string, string> MakeSegment()
    {
        var segment = new Dictionary<string, string>();
        // A pair counts only if both its name and its value are filled in, and of two pairs with
        // the same name the later one wins.
        for (int n = 1; n <= 3; n++)
            if (POMKIT.GetParameter(CustomSegmentNamePrefix + n) is { Length: > 0 } name && POMKIT.GetParameter(CustomSegmentValuePrefix + n) is { Length: > 0 } value)
                segment[name] = value;
        // Shifting by 20 bits turns bytes into whole mebibytes: 4,294,967,296 becomes 4096.
        segment["RAMMemory"] = (GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20).ToString(CultureInfo.InvariantCulture);
        if (Prefs.Has(AppsFlyerProvider.AdSourceKey))
            segment["AdSource"] = Prefs.GetString(AppsFlyerProvider.AdSourceKey).Replace("-", "").Replace("_", "").Replace(" ", "");
        return segment;
    }

    void ChangeConsent(bool isGranted)
    {
        SdkConsentHandler.SetFacebookAudienceNetworkConsent();
        consent = isGranted;
        Mediation.SetConsent(isGranted);
        // The flag is the reverse of consent: granted gives "false", refused gives "true".
        Mediation.SetMetaData("do_not_sell", isGranted ? "false" : "true");
    }

    void Listen()
    {
        Mediation.Initialized += () =>
        {
            Log.Info("IronSourceProvider :: CompleteIronSourceInitialization");
            ironSourceInitialized = true;
        };
        // The event is read when the callback fires, not here, so listeners that subscribe after
        // Initialize are reached too.
        Mediation.Available += () => Hear("RewardedVideoAvailableEvent", VideoCachedSuccessfulEvent);
        Mediation.Unavailable += () => Hear("RewardedVideoUnavailableEvent", VideoCachedFailEvent);
        Mediation.Opened += () =>
        {
            Log.Info("IronSourceProvider :: RewardedVideoAdOpenedEvent");
            Events.Raise(VideoDisplayEvent, lastRewardedPlacement);
        };
        Mediation.Rewarded += reward =>
        {
            Log.Info("IronSourceProvider :: RewardedVideoAdRewardedEvent :: " + reward);
            wasRewarded = true;
        };
        Mediation.Closed += () =>
        {
            Log.Info("IronSourceProvider :: RewardedVideoAdClosedEvent");
            IsVideoShowed = false;
            Run(Close());
        };
        Mediation.ShowFailed += _ => OnShowFailed();
        // Revenue is reported on the main thread, whichever thread the SDK calls from.
        Mediation.ImpressionReady += impression => MainThread.Do(() => ReportImpression(impression));
    }

    void OnShowFailed()
    {
        Log.Info("IronSourceProvider :: VideoFailEvent");
        IsVideoShowed = false;
        Run(Fail());
        Count(ShownKey, -1);
    }

    static void Hear(string name, Action? listeners)
    {
        Log.Info("IronSourceProvider :: " + name);
        Events.Raise(listeners);
    }

    /// <summary>
    /// Waiting lets a reward count whether it comes before or shortly after the closing. If the
    /// video closes at 10.0 s and the reward comes at 10.6 s, success is raised at about 11.0 s;
    /// with no reward by then, the video counts as canceled.
    /// </summary>
    System.Collections.IEnumerator Close()
    {
        yield return Wait.RealSeconds(RewardDelay);
        if (wasRewarded)
        {
            Events.Raise(VideoSuccessEvent);
            yield break;
        }
        Count(CanceledKey, 1);
        Events.Raise(VideoCanceledEvent);
    }

    /// <summary>
    /// Waits for the end of the frame, so that listeners hear of the failure after ShowVideo has
    /// returned.
    /// </summary>
    System.Collections.IEnumerator Fail()
    {
        yield return Wait.EndOfFrame;
        Events.Raise(VideoFailEvent, lastRewardedPlacement);
    }

    protected override void OnAppPaused(bool paused) => Mediation.OnApplicationPause(paused);

    /// <summary>
    /// Only logs: a missing consent doesn't keep a video from being offered or shown.
    /// </summary>
    static void WarnWithoutIdentifier()
    {
        // Where no network stands behind the service, nobody would use an identifier.
        if (Mediation is not IStandIn && Core.GetService<IAdvertisingIdService>()?.GetCachedConsentStatus() != ConsentStatus.Granted)
            Log.Warning("Advertising identifier consent not granted!");
    }

    static void Count(string key, int change) => Prefs.SetInt(key, Prefs.GetInt(key) + change);
}
