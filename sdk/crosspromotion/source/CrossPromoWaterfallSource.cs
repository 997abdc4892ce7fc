/*
 * Fetches the ad queues from the server and hands each wanted unit its entries. Initialize sets
 * the configuration and the app id, then leaves the start to the consent code, which calls
 * QueryServiceForAds; after a short delay Query sends the request, or uses the cached answer, and
 * ProcessQueueResponse delivers unit by unit through the controllers. Query also starts the
 * separate request for the more-games page. Since timers and answers can come after Deinitialize,
 * the later steps test configNode again.
 */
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

    /// <summary>In a queue. Whoever sends more means harm, or has made a mistake.</summary>
    internal const int MostAds = 500;

    /// <summary>In which the units get their ads.</summary>
    static readonly AdUnit[] units = [AdUnit.Banner, AdUnit.EmbeddedSquare, AdUnit.InteractiveIcon, AdUnit.Interstitial, AdUnit.Rewarded];

    /// <summary>
    /// Raw text shared by all instances in the process. An empty answer is not taken as cached, so
    /// the next query asks the server again.
    /// </summary>
    static string? cachedWaterfallsResponse;

    readonly MoreGamesWaterfallSource moreGamesWaterfallSource = new();
    Func<AdUnit, IAdUnitController>? GetAdController;
    /// <summary>
    /// Set only between Initialize and Deinitialize, so null also tells late callbacks that the
    /// source has been shut down.
    /// </summary>
    CrossPromoWaterfallSourceConfigNode? configNode;
    string appId = "";

    /// <summary>
    /// The configuration, the app id and the consent service must be in place before the consent
    /// step at the end, because that step may already schedule the query.
    /// </summary>
    public void Initialize(Func<AdUnit, IAdUnitController> getAdController)
    {
        GetAdController = getAdController;
        configNode = CrossPromoWaterfallSourceUtils.Configuration;
        Internet.Configure(configNode.ServiceUrl);
        // The engine's identifier is used if the metadata service is missing or its store
        // identifier is null or empty.
        appId = Core.GetService<IApplicationMetadataService>()?.StoreApplicationIdentifier is { Length: > 0 } identifier ? identifier : Engine.Application.Identifier;
        consentService = Core.GetService<IConsentService>();
        // One missing service is enough to come here. No consent change is listened to then, and
        // without the identifier service GetIdentifier yields the all-zero identifier.
        if (consentService is null || Core.GetService<IAdvertisingIdService>() is not { } identifiers)
        {
            Log.WarningFormat("{0} Consent Service implementation is not available in project. App might be liable for using IDFA w/o consent.", LogPreamble);
            GetIdfaAndRequestAds();
            return;
        }
        // The result is dropped; GetIdentifier asks again when the identifier is needed.
        _ = identifiers.GetAdvertisingIdInfoAsync();
        // Deals with the status that holds now; the subscription after it brings only later
        // changes.
        ProcessConsentStatus();
        consentService.ConsentChanged += OnConsentChanged;
    }

    /// <summary>
    /// The cached answer stays, so a later Initialize can deliver from it without asking the
    /// server.
    /// </summary>
    public void Deinitialize()
    {
        consentService?.ConsentChanged -= OnConsentChanged;
        GetAdController = null;
        configNode = null;
    }

    public void AttachMoreGamesController(IMoreGamesController controller) => moreGamesWaterfallSource.AttachController(controller);

    /// <summary>An empty one: no store of this platform wants any.</summary>
    public Task<IAdSignature> GetSkAdNetworkSignatureAsync(string promotedAppId, AdUnit adUnit, ushort fidelityType) => Task.FromResult<IAdSignature>(new SignResponse());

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
        // Deinitialize may have run during the delay.
        if (configNode is null)
            return;
        // With no unit wanted, the queue request is left out, but the more-games page can still be
        // asked for.
        if (configNode.GetSupportedAdUnits() is { Count: > 0 } adUnits)
        {
            var query = CrossPromoWaterfallSourceUtils.CreateQuery(appId, idfa, idfv: null, adUnits);
            query.osVersion = Environment.OSVersion.VersionString;
            // Not awaited, so the more-games request below doesn't wait for this answer.
            _ = QueryForAdUnitsQueue(query, configNode.ServiceUrl);
        }
        if (configNode.queryForMoreGames)
            _ = moreGamesWaterfallSource.QueryForMoreGames(appId, idfa, idfv: null);
    }

    async Task QueryForAdUnitsQueue(CrossPromoWaterfallQuery query, string serviceUrl)
    {
        // Only this step touches the network. The cached text is processed anew each time, so
        // changed settings for the units apply to it too.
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
        // Only a warning: the ads are delivered all the same.
        if (response.productId != appId)
            Log.WarningFormat("{0} The ads are meant for \"{1}\", and this is \"{2}\"", LogPreamble, response.productId, appId);
        // The request was awaited, so the source may have been shut down meanwhile.
        if (configNode is null)
        {
            Log.WarningFormat("{0} Service has been de-initialized before the response has arrived from the server, therefore it cannot be processed.", LogPreamble);
            return;
        }
        // Goes by the fixed order of units, not by the server's, and passes over a queue for a
        // unit that the configuration doesn't want.
        foreach (var unit in units.Where(configNode.IsWanted))
            if (CrossPromoWaterfallSourceUtils.GetQueueForAdUnit(response, unit)?.queue is { Count: > 0 } queue)
                Deliver(queue, unit);
            else
                Log.WarningFormat("{0} No Fill. Response for {1} was successful, but the queue is empty.", LogPreamble, unit);
    }

    /// <summary>
    /// Null means no usable answer. Text without a brace, such as "null" or "[]", never reaches the
    /// parser, and a parse error is logged here instead of thrown.
    /// </summary>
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
        // Too long a queue is refused whole, not cut: 500 items pass, and 501 give the controller
        // nothing.
        if (queue.Count > MostAds)
        {
            Log.WarningFormat("{0} The server sends {1} ads for {2}, and {3} at most are taken: none is", LogPreamble, queue.Count, unit, MostAds);
            return;
        }
        var entries = new List<WaterfallEntry>();
        // The try stands inside the loop so that an item that throws is skipped and those after it
        // are still converted.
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
        // Called even if no item survived; the controller then gets an empty list.
        controller.SetWaterfallsData(entries);
    }

    /// <summary>
    /// Clears only the cached ad queues; the more-games source keeps a cache of its own.
    /// </summary>
    internal static void Reset() => cachedWaterfallsResponse = null;
}
