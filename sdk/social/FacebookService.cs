/*
 * Starts the social SDK once the advertising consent is known, and hands it the player's consents.
 * Initialize reads the settings, listens to the consent service and tries to start; if it is too
 * early, OnConsentChanged tries again. The SDK reports back through the main thread to
 * OnInitComplete, which sets the consents, sends the events that waited and only then raises
 * SdkInitialized.
 */
using Talvori.AdvertisingId;
using Talvori.FilteredLogger;
using Talvori.Privacy;
using Tumble.Objects;
using Tumble.Time;

namespace Talvori.Facebook;

[InitializeAfterServices(typeof(IConsentService), typeof(IAdvertisingIdService))]
public sealed partial class FacebookService : CoreService, IFacebookService
{
    FacebookConfigNode configNode = new();
    IConsentService? consentService;
    /// <summary>
    /// True from the call of Start until OnInitComplete or an exception. It covers the time in
    /// which IsSdkInitialized is still false, so that a second call doesn't start the SDK again.
    /// </summary>
    bool initStarted;

    public event Action? SdkInitialized;
    public event Action? ViewWillShow;
    public event Action? ViewClosed;

    public bool IsSdkInitialized => Outside.Social.IsInitialized;
    public bool IsLoggedIn => Outside.Social.IsLoggedIn;

    public void InitializeSdk()
    {
        if (IsSdkInitialized || initStarted)
            return;
        initStarted = true;
        try
        {
            // Both callbacks go through MainThread.Do, so handlers of the events run on the main
            // thread whichever thread the SDK calls from.
            Outside.Social.Start(configNode, Log.CanDisplayLog(Severity.Info),
                isHidden => MainThread.Do(() => Events.Raise(isHidden ? ViewWillShow : ViewClosed)), () => MainThread.Do(OnInitComplete));
        }
        catch
        {
            // Without this, a start that threw would block each later attempt.
            initStarted = false;
            throw;
        }
    }

    protected override void Initialize()
    {
        configNode = Core.Config.GetDeserializedPropertyTree<FacebookConfigNode>(FacebookConfigNode.ConfigKey);
        consentService = Core.GetService<IConsentService>();
        consentService?.AskForConsentFailed += ConsentFailed;
        consentService?.ConsentChanged += OnConsentChanged;
        StartIfAllowed();
    }

    protected override void Deinitialize()
    {
        consentService?.AskForConsentFailed -= ConsentFailed;
        consentService?.ConsentChanged -= OnConsentChanged;
    }

    void OnInitComplete()
    {
        Log.InfoFormat("{0} :: {1}", nameof(FacebookService), nameof(OnInitComplete));
        initStarted = false;
        // Both consents come before the activation and the waiting events, so that these go out
        // under the player's choice.
        SetLegalConsent();
        SetAdvertisingIdConsent();
        Outside.Social.ActivateApp();
        SendWaitingEvents();
        Events.Raise(SdkInitialized);
    }

    void OnConsentChanged(ConsentType kinds)
    {
        // A legal change before the start needs no work here, as OnInitComplete reads the status
        // anyway.
        if (IsSdkInitialized && kinds == ConsentType.Legal)
            SetLegalConsent();
        else if (kinds == ConsentType.AdvertisingIdentifier)
            StartIfAllowed();
    }

    void StartIfAllowed()
    {
        if (!IsSdkInitialized && configNode.initializeAutomatically && HasAdvertisingIdConsents())
            InitializeSdk();
    }

    /// <summary>It must be known whether the player limits tracking; he may.</summary>
    bool HasAdvertisingIdConsents()
    {
        var status = AdvertisingIdStatus();
        if (status == ConsentStatus.Unavailable)
            Log.WarningFormat("{0} :: {1} :: Advertising ID Consent Status Unavailable. Check Consent Service configuration, " +
                "Facebook required Advertising Id consent for proper working.", nameof(FacebookService), nameof(HasAdvertisingIdConsents));
        // Denied and Unavailable let the start go on; only Unknown holds it back. Without a
        // consent service the status is Unknown, so the SDK then starts only by a call of
        // InitializeSdk.
        return status != ConsentStatus.Unknown;
    }

    void SetLegalConsent()
    {
        var status = consentService?.GetConsentStatus(ServiceIdentifiersOf.SocialNetwork) ?? ConsentStatus.Unknown;
        Log.InfoFormat("{0} :: {1} :: {2}", nameof(FacebookService), nameof(SetLegalConsent), status);
        if (status == ConsentStatus.Granted)
            Outside.Social.SetDataProcessingOptions([]);
        // Anything but Granted, Unknown included, turns automatic events off.
        Outside.Social.SetAutoLogAppEventsEnabled(status == ConsentStatus.Granted);
    }

    void SetAdvertisingIdConsent()
    {
        var status = AdvertisingIdStatus();
        Log.InfoFormat("{0} :: {1} :: {2}", nameof(FacebookService), nameof(SetAdvertisingIdConsent), status);
        // Unknown and Unavailable are no answer of the player's, so the SDK's setting is left
        // alone.
        if (status is ConsentStatus.Granted or ConsentStatus.Denied)
            Outside.Social.SetAdvertiserTrackingEnabled(status == ConsentStatus.Granted);
    }

    ConsentStatus AdvertisingIdStatus() =>
        consentService?.GetConsents(ConsentType.AdvertisingIdentifier).FirstOrDefault()?.Status ?? ConsentStatus.Unknown;

    static void ConsentFailed(string message) => Log.InfoFormat("{0} :: {1} :: {2}", nameof(FacebookService), nameof(ConsentFailed), message);
}
