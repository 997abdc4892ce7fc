using Talvori.AdvertisingId;
using Talvori.Metadata;
using Talvori.Privacy;
using Talvori.Serialization.Json;
using Talvori.Web;

namespace Talvori.CrossPromo.WaterfallSource;

/// <summary>
/// Asks a server for ads, once the player's choice about his advertising identifier is known, and once a process: restarts of the services get
/// the same answer again.
/// </summary>
public sealed partial class CrossPromoWaterfallSource : IWaterfallsSource, IMoreGamesWaterfallSource
{
    const string LogPreamble = "[CPWaterfallSource]";

    /// <summary>Seconds.</summary>
    const float FirstPictures = 0.1f;

    const string NoIdentifier = "00000000-0000-0000-0000-000000000000";

    /// <summary>In which the units get their ads.</summary>
    static readonly AdUnit[] units = [AdUnit.Banner, AdUnit.EmbeddedSquare, AdUnit.InteractiveIcon, AdUnit.Interstitial, AdUnit.Rewarded];

    static string? cachedWaterfallsResponse;

    readonly MoreGamesWaterfallSource moreGamesWaterfallSource = new();
    Func<AdUnit, IAdUnitController?>? GetAdController;
    CrossPromoWaterfallSourceConfigNode? configNode;
    string idfa = NoIdentifier;
    string? idfv;
    string appId = "";
    ConsentStatus? lastConsentStatus;
    IConsentService? consentService;

    public void Initialize(Func<AdUnit, IAdUnitController?> getAdController)
    {
        GetAdController = getAdController;
        configNode = Core.Config.GetDeserializedPropertyTree<CrossPromoWaterfallSourceConfigNode>(CrossPromoWaterfallSourceConfigNode.ConfigNodeKey);
        Internet.Configure(configNode.ServiceUrl);
        appId = Core.GetService<IApplicationMetadataService>()?.StoreApplicationIdentifier is { Length: > 0 } identifier ? identifier : Engine.Application.Identifier;
        consentService = Core.GetService<IConsentService>();
        if (consentService is null || Core.GetService<IAdvertisingIdService>() is not { } identifiers)
        {
            Log.WarningFormat("{0} Consent Service implementation is not available in project. App might be liable for using IDFA w/o consent.", LogPreamble);
            GetIdfaAndRequestAds();
            return;
        }
        _ = identifiers.GetAdvertisingIdInfoAsync();
        ProcessConsentStatus();
        consentService.ConsentChanged += OnConsentChanged;
    }

    public void Deinitialize()
    {
        consentService?.ConsentChanged -= OnConsentChanged;
        GetAdController = null;
        configNode = null;
    }

    public void AttachMoreGamesController(IMoreGamesController controller) => moreGamesWaterfallSource.AttachController(controller);

    /// <summary>An empty one: no store of this platform wants any.</summary>
    public Task<IAdSignature> GetSkAdNetworkSignatureAsync(string promotedAppId, AdUnit adUnit, ushort fidelityType) => Task.FromResult<IAdSignature>(new SignResponse());

    void OnConsentChanged(ConsentType type)
    {
        if (type == ConsentType.AdvertisingIdentifier)
            ProcessConsentStatus();
    }

    void ProcessConsentStatus()
    {
        var status = consentService!.GetConsents(ConsentType.AdvertisingIdentifier).FirstOrDefault()?.Status ?? ConsentStatus.Unknown;
        if (status == lastConsentStatus)
        {
            Log.InfoFormat("{0} consent status not actually changed", LogPreamble);
            return;
        }
        lastConsentStatus = status;
        Log.InfoFormat("{0} Processing consent status change, new status is {1}.", LogPreamble, status);
        switch (status)
        {
            case ConsentStatus.Granted:
                GetIdfaAndRequestAds();
                return;
            case ConsentStatus.Unknown:
                Log.InfoFormat("{0} Ads will not be initialized yet. Waiting for advertising identifier consent resolution...", LogPreamble);
                return;
            case ConsentStatus.Unavailable:
                Log.WarningFormat("{0} Advertising identifier consent is unavailable. Ads will be initialized without advertising identifier.", LogPreamble);
                break;
        }
        idfa = NoIdentifier;
        QueryServiceForAds();
    }

    async void GetIdfaAndRequestAds()
    {
        try
        {
            idfa = await GetIdentifier();
            QueryServiceForAds();
        }
        catch (Exception e)
        {
            Log.Error("[CPWaterfallSource] Error fetching Advertising Identifier. " + e.Message);
        }
    }

    static async Task<string> GetIdentifier()
    {
        if (Core.GetService<IAdvertisingIdService>() is not { } service)
        {
            Log.WarningFormat("{0} There is no service for the advertising identifier, so it can't be fetched.", LogPreamble);
            return NoIdentifier;
        }
        var info = await service.GetAdvertisingIdInfoAsync();
        if (info is { IsSupported: true, ErrorMessage: "" })
            return info.Id;
        if (!info.IsSupported)
            Log.InfoFormat("{0} This platform has no advertising identifier.", LogPreamble);
        else
            Log.Error("[CPWaterfallSource] There was an error fetching advertising identifier " + info.ErrorMessage);
        return NoIdentifier;
    }

    /// <summary>The first pictures come first.</summary>
    void QueryServiceForAds() => Core.RuntimeHost?.InvokeAfterRealtime(Query, FirstPictures);

    void Query()
    {
        Log.InfoFormat("{0} Querying service for ads ", LogPreamble);
        if (appId.Length == 0)
        {
            Log.WarningFormat("{0} App Id is not set . Won't query service for ads.", LogPreamble);
            return;
        }
        if (configNode is null)
            return;
        if (configNode.GetSupportedAdUnits() is { Count: > 0 } adUnits)
        {
            var query = CrossPromoWaterfallSourceUtils.CreateQuery(appId, idfa, idfv, adUnits);
            query.osVersion = Environment.OSVersion.VersionString;
            _ = QueryForAdUnitsQueue(query, configNode.ServiceUrl);
        }
        if (configNode.queryForMoreGames)
            _ = moreGamesWaterfallSource.QueryForMoreGames(appId, idfa, idfv);
    }

    async Task QueryForAdUnitsQueue(CrossPromoWaterfallQuery query, string serviceUrl)
    {
        if (string.IsNullOrEmpty(cachedWaterfallsResponse))
            cachedWaterfallsResponse = await new NetworkHandler().SendJsonPostAsync(serviceUrl, CrossPromoWaterfallSourceConfigNode.QueueApiRoute, query, LogPreamble);
        if (string.IsNullOrEmpty(cachedWaterfallsResponse))
            return;
        try
        {
            ProcessQueueResponse(cachedWaterfallsResponse);
        }
        catch (Exception e)
        {
            Log.ErrorFormat("{0} The server's answer can't be used: {1}", LogPreamble, e);
        }
    }

    void ProcessQueueResponse(string text)
    {
        if (Read(text) is not { } response)
        {
            Log.InfoFormat("{0} Queue response was successful, but the response body is null!", LogPreamble);
            return;
        }
        if (response.productId != appId)
            Log.WarningFormat("{0} The ads are meant for \"{1}\", and this is \"{2}\"", LogPreamble, response.productId, appId);
        if (configNode is null)
        {
            Log.WarningFormat("{0} Service has been de-initialized before the response has arrived from the server, therefore it cannot be processed.", LogPreamble);
            return;
        }
        foreach (var unit in units.Where(configNode.IsWanted))
            if (CrossPromoWaterfallSourceUtils.GetQueueForAdUnit(response, unit)?.queue is { Count: > 0 } queue)
                Deliver(queue, unit);
            else
                Log.WarningFormat("{0} No Fill. Response for {1} was successful, but the queue is empty.", LogPreamble, unit);
    }

    static CrossPromoWaterfallResponse? Read(string text)
    {
        try
        {
            return text.Contains('{') ? Json.DeserializeFromString<CrossPromoWaterfallResponse>(text) : null;
        }
        catch (Exception e)
        {
            Log.ErrorFormat("{0} The server's answer can't be read: {1}", LogPreamble, e.Message);
            return null;
        }
    }

    void Deliver(List<QueueItem?> queue, AdUnit unit)
    {
        Log.InfoFormat("{0} processing {1} response {2} count", LogPreamble, unit, queue.Count);
        if (GetAdController?.Invoke(unit) is not { } controller)
        {
            Log.ErrorFormat("{0} Could not communicate with Ad Controller to set waterfalls data", LogPreamble);
            return;
        }
        var entries = new List<WaterfallEntry>();
        foreach (var item in queue)
            try
            {
                if (ConvertToWaterfallEntry(item, unit) is { } entry)
                    entries.Add(entry);
            }
            catch (Exception e)
            {
                Log.WarningFormat("{0} Malformed ad metadata. The ad will be skipped. Error: {1}", LogPreamble, e.Message);
            }
        Log.InfoFormat("{0} {1} processing queue of items {2} found {3} waterfall items", LogPreamble, unit, queue.Count, entries.Count);
        controller.SetWaterfallsData(entries);
    }

    internal static void Reset() => cachedWaterfallsResponse = null;
}
