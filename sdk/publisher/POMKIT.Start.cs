using System.Globalization;
using Talvori;
using Talvori.AdvertisingId;
using Talvori.Facebook;
using Talvori.Firebase;
using Talvori.Privacy;
using Tumble.Objects;
using Tumble.Time;

namespace Quillfen.HyperCasual;

/// <summary>
/// How the SDK comes up: the services run, the player was asked for his consent, and, where the build wants it, remote values have come and
/// it is known who brought the player here. Then there are ads.
/// </summary>
public sealed partial class POMKIT
{
    /// <summary>Seconds that the first start waits for a link that the player may have come by.</summary>
    const float DeepLinkWait = 6;

    /// <summary>The class of the ads provider.</summary>
    public static Type mediationProvider = typeof(IronSourceProvider);

    IAdsProvider? adsProvider;
    AppsFlyerProvider? appsFlyer;
    IConsentService? consents;
    bool adsInitialized;

    static IFirebaseRemoteConfigService? RemoteConfig => Core.GetService<IFirebaseRemoteConfigService>();

    /// <summary>Each time the services have started.</summary>
    void OnCoreInitialization()
    {
        Log.Info("POMKIT :: OnCoreInitialization");
        consents = Core.GetService<IConsentService>();
        if (consents is not null)
        {
            consents.ConsentChanged += OnConsentChanged;
            consents.AskForConsentFailed += OnConsentFailed;
        }
        if (RemoteConfig is { } remote)
        {
            if (remote.IsRemoteConfigInitialized)
            {
                Log.Info("POMKIT :: OnCoreInitialization :: IsRemoteConfigInitialized");
                FetchRemoteConfig();
            }
            else
                remote.FirebaseRemoteConfigInitializedSuccessful += FetchRemoteConfig;
        }
        if (Core.GetService<IFirebaseCrashlyticsService>() is { } crashes)
        {
            crashes.SetCustomKey("POMKIT Version", Version);
            foreach (var (module, version) in PomkCoreModules.Modules)
                crashes.SetCustomKey(module, version);
        }
        CheckAndInitProviders();
        if (Core.GetService<IFacebookService>() is not { } social)
            return;
        if (social.IsSdkInitialized)
            Events.Raise(FbInitComplete);
        else
            social.SdkInitialized += OnSocialSdk;

        void OnSocialSdk()
        {
            social.SdkInitialized -= OnSocialSdk;
            Events.Raise(FbInitComplete);
        }
    }

    void OnCoreDeinitialization()
    {
        if (consents is null)
            return;
        consents.ConsentChanged -= OnConsentChanged;
        consents.AskForConsentFailed -= OnConsentFailed;
        consents = null;
    }

    void OnConsentChanged(ConsentType type)
    {
        Log.InfoFormat("POMKIT :: OnConsentChanged type=>{0}", type);
        CheckAndInitProviders();
    }

    void OnConsentFailed(string description)
    {
        Log.WarningFormat("POMKIT :: OnConsentFailed fail Description=>{0}", description);
        CheckAndInitProviders();
    }

    static void FetchRemoteConfig()
    {
        if (RemoteConfig is not { } remote)
            return;
        remote.FirebaseRemoteConfigInitializedSuccessful -= FetchRemoteConfig;
        Log.Info("POMKIT :: OnFirebaseRemoteConfigInitializedSuccessfulEvent");
        Log.Info("POMKIT :: FetchRemoteConfig");
        remote.FetchRemoteConfig();
    }

    void CheckAndInitProviders()
    {
        Log.Info("POMKIT :: CheckAndInitProviders :: InitAppsFlyer");
        appsFlyer = AddPart<AppsFlyerProvider>();
        appsFlyer.Initialize();
        if (!adsInitialized && consents?.DidAskForConsent(ConsentType.All) == true)
        {
            if (GetLocalParameter("initialize_after_remote_config") == "TRUE" && RemoteConfig is { IsRemoteConfigLoaded: false } remote)
                AfterFetch(remote, _ => StartAds());
            else
                StartAds();
        }
        analyticsTracker.TrackNoTablet();
    }

    /// <summary>Once, with whether it succeeded.</summary>
    static void AfterFetch(IFirebaseRemoteConfigService remote, Action<bool> then)
    {
        remote.RemoteConfigLoadingSucceeded += Succeeded;
        remote.RemoteConfigLoadingFailed += Failed;

        void Succeeded(IReadOnlyDictionary<string, string> values) => End(true);
        void Failed() => End(false);
        void End(bool success)
        {
            remote.RemoteConfigLoadingSucceeded -= Succeeded;
            remote.RemoteConfigLoadingFailed -= Failed;
            then(success);
        }
    }

    void StartAds()
    {
        if (adsInitialized)
            return;   // consent changed twice while the remote values were awaited
        adsInitialized = true;
        Run(InitAdsAfterDeepLink());
    }

    System.Collections.IEnumerator InitAdsAfterDeepLink()
    {
        yield return Wait.EndOfFrame;
        bool waits = GetLocalParameter("wait_for_deeplink") == "TRUE";
        if (isFirstSession && waits)
            yield return Wait.RealSeconds(DeepLinkSeconds());
        if (waits && appsFlyer is { HasConversionData: false } hook)
            hook.ReceivedConversionData += InitAds;
        else
            InitAds();
    }

    float DeepLinkSeconds()
    {
        string text = GetLocalParameter("deeplink_wait_time") is { Length: > 0 } wait ? wait : GetLocalParameter("deepling_wait_time");
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float seconds) && float.IsFinite(seconds) ? seconds : DeepLinkWait;
    }

    void InitAds()
    {
        if (appsFlyer is not null)
            appsFlyer.ReceivedConversionData -= InitAds;
        if (initializationComplete || Core.GetService<IConsentService>() is not { } service)
            return;
        initializationComplete = true;
        Events.Raise(InitializationStartEvent);
        adsProvider = (IAdsProvider)AddPart(mediationProvider);
        adsProvider.SetConsent(service.GetConsentStatus(IronSourceProvider.UsercentricsTemplateId) == ConsentStatus.Granted);
        Republish();
        rewardedMechanism.AdsProvider = adsProvider;
        adsProvider.Initialize();
    }

    void Republish()
    {
        rewardedMechanism.VideoCachedSuccessfulEvent += () => analyticsTracker.TrackFill(AdType.rewarded);
        rewardedMechanism.VideoDisplayEvent += placement =>
        {
            analyticsTracker.TrackDisplay(AdType.rewarded, placement);
            Events.Raise(VideoDisplayEvent);
        };
        rewardedMechanism.VideoSuccessEvent += static () => Events.Raise(VideoSuccessEvent);
        rewardedMechanism.VideoCanceledEvent += () =>
        {
            Events.Raise(VideoCancelEvent);
            analyticsTracker.TrackFill(AdType.rewarded);
        };
        rewardedMechanism.VideoFailEvent += placement =>
        {
            analyticsTracker.TrackAdFail(AdType.rewarded, placement);
            Events.Raise(VideoFailEvent);
        };
        rewardedMechanism.VideoClickEvent += static () => Events.Raise(VideoClickEvent);
    }

    Component AddPart(Type type)
    {
        var home = new SceneObject(type.Name);
        home.SetParent(Object, keepWorld: false);
        return home.Add(type);
    }

    /// <summary>Only tells: nothing is held back.</summary>
    static void CheckIfConsentDefined()
    {
        if (Core.GetService<IConsentService>()?.GetConsentStatus(IronSourceProvider.UsercentricsTemplateId) == ConsentStatus.Unknown
            || Core.GetService<IAdvertisingIdService>()?.GetCachedConsentStatus() == ConsentStatus.Unknown)
            Log.Warning("Consent is undefined! Configure the Consent Config Node.");
    }
}
