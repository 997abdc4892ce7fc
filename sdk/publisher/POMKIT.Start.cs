/*
 * Connects the SDK to the services each time Core has started and lets go of the consent service
 * when Core stops. OnCoreInitialization subscribes to consent, fetches the remote values, labels
 * crash reports and calls CheckAndInitProviders, which also runs after each consent change or
 * failed request. Ads start there, once the player was asked. Steps that depend on remote values
 * go through AfterFetch, which runs them at once or when the fetch ends.
 */
using Talvori;
using Talvori.AdvertisingId;
using Talvori.Facebook;
using Talvori.Firebase;
using Talvori.Privacy;
using Tumble.Objects;

namespace Quillfen.HyperCasual;

/// <summary>How the SDK comes up: each time the services have started, and once the player was asked for his consent.</summary>
public sealed partial class POMKIT
{
    AppsFlyerProvider? appsFlyer;
    IConsentService? consents;
    bool hasFetched;   // since the services started, with or without success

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
        // The flag is reset for this start, and its handler is registered before the fetch begins,
        // so that even an immediate result is noticed.
        hasFetched = false;
        AfterFetch(_ => hasFetched = true);
        if (RemoteConfig is { } remote)
        {
            // A remote config that isn't ready yet is fetched when it reports so;
            // FetchRemoteConfig then removes itself from that event.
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
        AfterFetch(OfferTesterGui);
        if (Core.GetService<IFacebookService>() is not { } social)
            return;
        // The social SDK may be up already, in which case its event is past and FbInitComplete is
        // raised directly. Otherwise the local handler unsubscribes itself, so it raises only once
        // for this start.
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
        // The handlers come off the object that was kept at the start. Null means that there was
        // no consent service or that they are off already.
        if (consents is null)
            return;
        consents.ConsentChanged -= OnConsentChanged;
        consents.AskForConsentFailed -= OnConsentFailed;
        consents = null;
    }

    void OnConsentChanged(ConsentType type)
    {
        Log.InfoFormat("POMKIT :: OnConsentChanged type=>{0}", type);
        // Does nothing until there is an ads provider; from then on it passes each change to it.
        TellConsent();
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
        // Without a consent service the comparison with true is false, and ads don't start. If the
        // build wants remote values first, a failed fetch starts them as well, since the outcome
        // is ignored.
        if (!adsInitialized && consents?.DidAskForConsent(ConsentType.All) == true)
        {
            if (GetLocalParameter("initialize_after_remote_config") == "TRUE" && RemoteConfig is not null)
                AfterFetch(_ => StartAds());
            else
                StartAds();
        }
        analyticsTracker.TrackNoTablet();
    }

    void OfferTesterGui(bool hasValues)
    {
        // Without remote values there is no tester GUI, even if the local setting is "TRUE". With
        // them, a non-empty remote setting overrides the local one.
        if (hasValues && GetParameter("TESTER_GUI_ON") == "TRUE" && TesterGUI.Instance is null)
            AddPart<TesterGUI>();
    }

    /// <summary>Once, with whether there are remote values: now, if that is known already.</summary>
    void AfterFetch(Action<bool> then)
    {
        // Runs at once if the fetch has ended, if the values are loaded or if there is no remote
        // config. After a failed fetch hasFetched is true, so later callers get false now instead
        // of waiting for an event that is past.
        if (hasFetched || RemoteConfig is not { IsRemoteConfigLoaded: false } remote)
        {
            then(RemoteConfig is { IsRemoteConfigLoaded: true });
            return;
        }
        remote.RemoteConfigLoadingSucceeded += Succeeded;
        remote.RemoteConfigLoadingFailed += Failed;

        void Succeeded(IReadOnlyDictionary<string, string> values) => End(true);
        void Failed() => End(false);
        void End(bool success)
        {
            // Both handlers go, whichever fired, so a later fetch doesn't run the action again.
            remote.RemoteConfigLoadingSucceeded -= Succeeded;
            remote.RemoteConfigLoadingFailed -= Failed;
            then(success);
        }
    }

    Component AddPart(Type type)
    {
        // Each part gets its own child object, named after its type, below the SDK's object.
        var home = new SceneObject(type.Name);
        home.SetParent(Object, keepWorld: false);
        return home.Add(type);
    }

    /// <summary>Only tells: nothing is held back.</summary>
    static void CheckIfConsentDefined()
    {
        // A missing service yields null, which isn't Unknown, so it causes no warning.
        if (Core.GetService<IConsentService>()?.GetConsentStatus(IronSourceProvider.UsercentricsTemplateId) == ConsentStatus.Unknown
            || Core.GetService<IAdvertisingIdService>()?.GetCachedConsentStatus() == ConsentStatus.Unknown)
            Log.Warning("Consent is undefined! Configure the Consent Config Node.");
    }
}
