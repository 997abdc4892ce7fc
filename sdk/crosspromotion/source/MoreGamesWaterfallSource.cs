/*
 * Gets the more-games page and a DisplayedAdInfo for each listed game that has a usable store.
 * QueryForMoreGames fetches or reuses the answer, OnContentFetched reads it and fills adInfos, and
 * HandOver passes both on. The controller may be attached before or after the answer comes:
 * AttachController and OnContentFetched both call HandOver, which does nothing until both sides
 * are there.
 */
using Talvori.Serialization.Json;

namespace Talvori.CrossPromo.WaterfallSource;

/// <summary>Asks for the page that lists our games, once a process, and for where each of them can be had.</summary>
public sealed class MoreGamesWaterfallSource
{
    public const string LogPreamble = "[MoreGames Waterfall Source] ";

    /// <summary>
    /// Shared by all instances; an empty answer doesn't count, so a later query tries again.
    /// </summary>
    static string? cachedWaterfallsResponse;

    /// <summary>
    /// Keyed by product id. The controller is given this very dictionary, not a copy, and a later
    /// answer replaces entries with the same key but removes none.
    /// </summary>
    readonly Dictionary<string, DisplayedAdInfo> adInfos = [];
    IMoreGamesController? controller;
    /// <summary>
    /// Null until an answer has been read; HandOver and ContentFetched go by that.
    /// </summary>
    MoreGamesResponse? response;

    public bool ContentFetched => response is not null;

    /// <summary>Gives the controller what is known by now, and later whatever comes.</summary>
    public void AttachController(IMoreGamesController controller)
    {
        this.controller = controller;
        HandOver();
    }

    public async Task QueryForMoreGames(string appId, string idfa, string? idfv)
    {
        // The query has the same form as the one for ads, with "moreGames" as its only unit.
        var query = CrossPromoWaterfallSourceUtils.CreateQuery(appId, idfa, idfv, ["moreGames"]);
        if (string.IsNullOrEmpty(cachedWaterfallsResponse))
            cachedWaterfallsResponse = await new NetworkHandler().SendJsonPostAsync(
                CrossPromoWaterfallSourceUtils.Configuration.ServiceUrl, CrossPromoWaterfallSourceConfigNode.MoreGamesApiRoute, query, LogPreamble);
        if (!string.IsNullOrEmpty(cachedWaterfallsResponse))
            OnContentFetched(cachedWaterfallsResponse);
    }

    void OnContentFetched(string text)
    {
        try
        {
            // Text without a brace becomes null and ends in the error below. If the parser throws,
            // nothing is assigned and the former response stays.
            response = text.Contains('{') ? Json.DeserializeFromString<MoreGamesResponse>(text) : null;
        }
        catch (Exception e)
        {
            Log.ErrorFormat("{0} Error deserializing response. Error message: {1}.", LogPreamble, e.Message);
            return;
        }
        if (response is null)
        {
            Log.ErrorFormat("{0} Error on parsing response. Response is null.", LogPreamble);
            return;
        }
        // 500 games pass and 501 are refused whole; a missing list doesn't match and counts as
        // empty further down.
        if (response.clickTargets is { Count: > CrossPromoWaterfallSource.MostAds and var count })
        {
            Log.WarningFormat("{0} The server lists {1} games, and {2} at most are taken: none is", LogPreamble, count, CrossPromoWaterfallSource.MostAds);
            return;
        }
        // A game without a usable store is logged and left out, and the rest go on. One without
        // analytics is still listed.
        foreach (var (productId, targets) in response.clickTargets ?? [])
            if (CrossPromoWaterfallSourceUtils.ChooseStore(targets, LogPreamble) is var (store, vendor))
                adInfos[productId] = Describe(store, vendor, response.analytics?.GetValueOrDefault(productId));
            else
                Log.ErrorFormat("{0} There is missing a click target. The entry will be skipped!. ProductId: {1}", LogPreamble, productId);
        HandOver();
    }

    void HandOver()
    {
        if (response is not null)
            controller?.SetMoreGamesData(response.htmlUrl ?? "", adInfos);
    }

    /// <summary>
    /// Missing analytics give empty lists, not null ones as in the ad queues, and utmSource is
    /// passed on as it came, without a default. Fields not set here keep their default values.
    /// </summary>
    static DisplayedAdInfo Describe(CrossPromoAndroidTarget store, string vendor, CrossPromoAnalytics? analytics) => new()
    {
        clickTrackingUrls = CrossPromoWaterfallSourceUtils.AddressesOf(analytics?.onClick ?? [], LogPreamble),
        impressionTrackingUrls = CrossPromoWaterfallSourceUtils.AddressesOf(analytics?.onImpression ?? [], LogPreamble),
        bundleId = store.bundleId,
        vendorBundleId = vendor,
        useDefaultPage = store.useDefaultPage,
        storeUrl = store.url,
        utmSource = store.utmSource,
    };

    /// <summary>
    /// Drops only the cached text; an instance that has already read an answer keeps its response
    /// and adInfos.
    /// </summary>
    internal static void Reset() => cachedWaterfallsResponse = null;
}
