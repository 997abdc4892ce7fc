/*
 * Starts the AppsFlyer client behind Outside.Attribution once the player has been asked for
 * consent, and passes events, ad revenue and the push token on to it. Initialize reads the config,
 * gives the client its key and callbacks, and may go straight on to StartAttributionProvider,
 * which waits for ConsentChanged while answers are missing. SetCustomUserId is the other way to a
 * start, for a config that demands such an id. Conversion data returns through the two callbacks,
 * which set the status and raise events. The started flag and that data are static and outlast the
 * instance.
 */
using Talvori.AdvertisingId;
using Talvori.Firebase;
using Talvori.Metadata;
using Talvori.Privacy;
using Tumble.Objects;
using Tumble.Time;

namespace Talvori.Attribution.AppsFlyer;

/// <summary>
/// Initialize may start the provider at once, and the start asks Firebase for its instance id and
/// the messaging service for a push token; hence the order after those two.
/// </summary>
[RequiredServices(typeof(IConsentService), typeof(IAdvertisingIdService), typeof(IApplicationMetadataService))]
[InitializeAfterServices(typeof(IFirebaseService), typeof(IFirebaseMessagingService))]
public sealed class AppsFlyerService : CoreService, IAttributionService
{
    // The client starts once a process, whatever restarts around it.
    static bool wasStarted;
    static IReadOnlyDictionary<string, object?>? conversionData;

    AppsFlyerConfigNode configNode = new();
    IConsentService? consentService;
    IFirebaseMessagingService? messagingService;
    /// <summary>
    /// Set by SetCustomUserId, so that a start which happens later, after waiting for consent,
    /// doesn't replace the given id with the Firebase one.
    /// </summary>
    bool hasCustomUserId;

    public event Action<IReadOnlyDictionary<string, object?>>? ConversionDataReceived;
    public event Action<string>? ConversionDataFailed;
    public event Action? AttributionProviderStarted;

    public ConversionStatus ConversionDataStatus { get; private set; }
    public bool IsAttributionProviderStarted { get; private set; }
    public string UniqueDeviceId => Outside.Attribution.DeviceId;
    public IReadOnlyDictionary<string, object?>? ConversionData => conversionData;

    public void StartAttributionProvider()
    {
        if (wasStarted)
            return;
        // Taken off before it may be added again: two calls while consent is missing still leave
        // one handler, and a call that gets through leaves none.
        consentService?.ConsentChanged -= StartOnceAsked;
        if (!HasRequiredConsents())
        {
            consentService?.ConsentChanged += StartOnceAsked;
            return;
        }
        Log.InfoFormat("{0} :: {1}", nameof(AppsFlyerService), nameof(StartAttributionProvider));
        // Set before the client and the listeners are called, so a listener of
        // AttributionProviderStarted that calls this method again returns at the first check.
        wasStarted = true;
        if (!hasCustomUserId && !configNode.startRequiresCustomUserId && Core.GetService<IFirebaseService>()?.AppInstanceId is { Length: > 0 } id)
            Outside.Attribution.SetCustomerUserId(id);
        IsAttributionProviderStarted = true;
        Outside.Attribution.Start();
        MeasureUninstalls();
        if (configNode.useAdRevenueConnector)
            Outside.Attribution.StartAdRevenue(configNode.adRevenueConnectorSandbox);
        else
            Log.WarningFormat("{0} :: {1} :: Ad Revenue Connector will not be initialized, because Ad Revenue Connector is turned off in Config Node.",
                nameof(AppsFlyerService), "InitAppsFlyerAdRevenueConnector");
        Events.Raise(AttributionProviderStarted);
    }

    public void SetCustomUserId(string id)
    {
        hasCustomUserId = true;
        Outside.Attribution.SetCustomerUserId(id);
        if (configNode is { startAutomatically: true, startRequiresCustomUserId: true })
            StartAttributionProvider();
    }

    public void SendEvent(string name) => Outside.Attribution.SendEvent(name, null);
    public void SendEvent(string name, IReadOnlyDictionary<string, string> parameters) => Outside.Attribution.SendEvent(name, parameters);
    public void SetAdditionalData(IReadOnlyDictionary<string, string> data) => Outside.Attribution.SetAdditionalData(data);

    public void LogAdRevenue(string monetizationNetwork, AdRevenueMediation mediation, double revenue, string currency, IReadOnlyDictionary<string, string>? parameters)
    {
        if (!configNode.useAdRevenueConnector)
            Log.WarningFormat("{0} :: {1} :: AppsFlyer will not log ad revenue, because Ad Revenue Connector is turned off in Config Node.",
                nameof(AppsFlyerService), nameof(LogAdRevenue));
        else if (CodeOf(mediation) is { } code)
            Outside.Attribution.LogAdRevenue(monetizationNetwork, code, revenue, currency, parameters);
        else
            Log.WarningFormat("{0} :: {1} :: AppsFlyer will not log ad revenue for mediation type other.", nameof(AppsFlyerService), nameof(LogAdRevenue));
    }

    protected override void Initialize()
    {
        // The config must be read before the start is considered, as it decides who starts: with
        // startAutomatically alone it is this method, with startRequiresCustomUserId too it is
        // SetCustomUserId, and without startAutomatically only a direct call to
        // StartAttributionProvider.
        configNode = Core.Config.GetDeserializedPropertyTree<AppsFlyerConfigNode>(AppsFlyerConfigNode.ConfigKey);
        consentService = Core.GetService<IConsentService>();
        string application = Core.GetService<IApplicationMetadataService>()?.StoreApplicationIdentifier ?? "";
        // Both callbacks go through MainThread.Do, so the status, the data and the events change
        // there and not wherever the client happens to call from.
        Outside.Attribution.Initialize(configNode.devKey, application, configNode.debugMode,
            data => MainThread.Do(() => OnConversionDataSuccess(data)), error => MainThread.Do(() => OnConversionDataFail(error)));
        Outside.Attribution.EnableConsentDataCollection();
        if (configNode is { startAutomatically: true, startRequiresCustomUserId: false })
            StartAttributionProvider();
    }

    protected override void Deinitialize()
    {
        // Removing a handler that was never added does nothing, so this holds whether the instance
        // started, still waits for consent or already had its token.
        consentService?.ConsentChanged -= StartOnceAsked;
        messagingService?.TokenReceived -= Outside.Attribution.UpdateUninstallToken;
    }

    internal static void Reset()
    {
        wasStarted = false;
        conversionData = null;
    }

    void StartOnceAsked(ConsentType kinds) => StartAttributionProvider();

    /// <summary>The player must have been asked, whatever he said.</summary>
    bool HasRequiredConsents()
    {
        // Comparing with true also covers a missing consent service: null counts as not asked, and
        // the provider doesn't start.
        if (consentService?.DidAskForConsent(ConsentType.All) != true)
            return false;
        // No entry for the advertising identifier counts as Unknown, which holds the start back.
        // Other answers let it go on, a refusal included; Unavailable only adds a warning.
        var status = consentService.GetConsents(ConsentType.AdvertisingIdentifier).FirstOrDefault()?.Status ?? ConsentStatus.Unknown;
        if (status == ConsentStatus.Unavailable)
            Log.WarningFormat("{0} :: {1} :: Advertising ID Consent Status Unavailable. Check Consent Service configuration " +
                "AppsFlyer required Advertising Id consent for proper working.", nameof(AppsFlyerService), nameof(HasRequiredConsents));
        return status != ConsentStatus.Unknown;
    }

    /// <summary>A device whose push messages come back has lost the game.</summary>
    void MeasureUninstalls()
    {
        messagingService = Core.GetService<IFirebaseMessagingService>();
        // A token that is already there is passed on at once; otherwise the event brings it, and
        // the subscription stays until Deinitialize.
        if (messagingService?.PushToken is { Length: > 0 } token)
            Outside.Attribution.UpdateUninstallToken(token);
        else
            messagingService?.TokenReceived += Outside.Attribution.UpdateUninstallToken;
    }

    void OnConversionDataSuccess(string json)
    {
        Log.InfoFormat("{0} :: {1} :: conversionData={2}", nameof(AppsFlyerService), nameof(OnConversionDataSuccess), json);
        try
        {
            // The field is set before analytics is told. If Read throws, it keeps its former
            // value; if TellAnalytics throws, it already holds the new data.
            conversionData = InstallSource.Read(json);
            InstallSource.TellAnalytics(conversionData);
        }
        catch (Exception e)
        {
            Log.WarningFormat("{0} :: {1} :: Exception while parsing conversion data={2}", nameof(AppsFlyerService), nameof(OnConversionDataSuccess), e.Message);
            // Only having no data at all is a failure. With data from this call or an earlier one,
            // the exception is just logged and the listeners still get Received.
            if (conversionData is null)
            {
                Fail(e.Message);
                return;
            }
        }
        ConversionDataStatus = ConversionStatus.Received;
        Events.Raise(ConversionDataReceived, conversionData);
    }

    void OnConversionDataFail(string error)
    {
        Log.InfoFormat("{0} :: {1} :: error={2}", nameof(AppsFlyerService), nameof(OnConversionDataFail), error);
        Core.GetService<IFirebaseService>()?.SetUserPropertyString("ad_network", "unknown");
        Fail(error);
    }

    void Fail(string error)
    {
        // The status changes before the event, so a listener that reads ConversionDataStatus
        // already sees Failed.
        ConversionDataStatus = ConversionStatus.Failed;
        Events.Raise(ConversionDataFailed, error);
    }

    /// <summary>The client's own numbers; it knows none for others.</summary>
    static int? CodeOf(AdRevenueMediation mediation) => mediation switch
    {
        AdRevenueMediation.LevelPlay => 2,
        AdRevenueMediation.AppLovinMax => 3,
        AdRevenueMediation.Custom => 12,
        AdRevenueMediation.Direct => 13,
        _ => null,
    };
}
