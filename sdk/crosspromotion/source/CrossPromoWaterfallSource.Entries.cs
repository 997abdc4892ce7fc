/*
 * Turns one item of the server's queue into a WaterfallEntry for a given unit.
 * ConvertToWaterfallEntry checks the item step by step: assets, then contents that fit the unit
 * and the canvas, then a store. A failed check is logged and gives null, whereas analytics with a
 * missing list throw; Deliver copes with both and goes on to the next item. Conversion needs
 * configNode, from which Container takes the page for banners and icons.
 */
using Quillfen.HyperCasual;
using Talvori.Serialization.Json;

namespace Talvori.CrossPromo.WaterfallSource;

/// <summary>Makes the server's items the ads of a unit.</summary>
public sealed partial class CrossPromoWaterfallSource
{
    /// <summary>
    /// Stands in when the chosen store's utmSource is null or empty.
    /// </summary>
    const string DefaultUtm = "quillfen_crosspromo";

    /// <returns>Null for an item that can't be shown; the log says why.</returns>
    internal WaterfallEntry? ConvertToWaterfallEntry(QueueItem? item, AdUnit adUnit)
    {
        if (item is null)
        {
            Log.WarningFormat("{0} Malformed ad during processing. Queue returned missing element.", LogPreamble);
            return null;
        }
        if (item.assets is not { Count: > 0 } assets)
        {
            Log.WarningFormat("{0} Malformed ad during processing id: {1}. The ad does not contain assets, therefore it cannot be displayed and will be skipped.",
                LogPreamble, item.productId);
            return null;
        }
        // Empty if no asset has a format that suits the unit, or if pages or films are wholly
        // lacking where both are needed.
        var contents = GetContents(assets, adUnit);
        if (contents.Count == 0)
        {
            Log.WarningFormat("{0} The entry does not have video content! The entry will be skipped. ProductName: {1}. ProductId: {2} ", LogPreamble, item.productName, item.productId);
            return null;
        }
        // One invalid content costs the whole entry, even if the others are good.
        if (!contents.TrueForAll(static content => content.IsValid))
        {
            Log.WarningFormat("{0} The entry has malformed data. The entry will be skipped. ProductName: {1}. ProductId: {2}", LogPreamble, item.productName, item.productId);
            return null;
        }
        // ChooseStore gives null for null targets as well, so past this check item.clickTargets
        // can be used without a further test.
        if (CrossPromoWaterfallSourceUtils.ChooseStore(item.clickTargets, LogPreamble) is not var (store, vendor))
        {
            Log.ErrorFormat("{0} There is missing a click target. The entry will be skipped! ProductName: {1}. ProductId: {2}", LogPreamble, item.productName, item.productId);
            return null;
        }
        // Building the entry can still throw: AddressesOf raises a FormatException if analytics
        // are there but one of the two lists is not. Without any analytics both lists are simply
        // null.
        var entry = new WaterfallEntry
        {
            internalId = store.bundleId,
            contents = contents,
            displayName = item.productName,
            creationId = adUnit == AdUnit.Banner ? Container : null,
            mediaType = "app",
            appStoreProductPageId = item.clickTargets!.appStore?.productPageId,
            bundleId = store.bundleId,
            vendorBundleId = vendor,
            useDefaultPage = store.useDefaultPage,
            storeUrl = store.url,
            webUrl = item.clickTargets.web?.url,
            utmSource = string.IsNullOrEmpty(store.utmSource) ? DefaultUtm : store.utmSource,
            impressionUrls = AddressesOf(item.analytics?.onImpression, item),
            clickUrls = AddressesOf(item.analytics?.onClick, item),
        };
        Log.Info(() => $"{LogPreamble} converted waterfall entry {Json.SerializeToString(entry, prettyPrint: true)}");
        return entry;
    }

    /// <summary>
    /// ProcessQueueResponse has made sure of configNode before items are converted, hence no null
    /// check.
    /// </summary>
    string Container => configNode!.bannerHtmlContainer;

    /// <summary>
    /// Gives the contents in the order of the server's assets. A unit without a case gets an empty
    /// list, which makes the caller skip the item.
    /// </summary>
    List<Content> GetContents(List<QueueAsset> assets, AdUnit adUnit)
    {
        var (width, height) = DeviceFacts.Current.Canvas;
        // A square canvas counts as upright.
        bool isLandscape = width > height;
        return adUnit switch
        {
            AdUnit.EmbeddedSquare => Of(AdFormats.EmbeddedVideoFormat).ConvertAll(static film => new Content(null, film)),
            AdUnit.Banner => InContainer(AdFormats.HdBannerFormat, AdFormats.SdBannerFormat),
            AdUnit.InteractiveIcon => InContainer(AdFormats.BigInteractiveIconsFormat, AdFormats.SmallInteractiveIconsFormat),
            AdUnit.Interstitial => Pair(
                Turned(AdFormats.HtmlInterstitialFormatLandscape, AdFormats.HtmlInterstitialFormat),
                Turned(AdFormats.VideoInterstitialFormatLandscape, AdFormats.VideoInterstitialFormat)),
            AdUnit.Rewarded => Pair(
                Turned(AdFormats.HtmlRewardedFormatLandscape, AdFormats.HtmlRewardedFormat),
                Turned(AdFormats.VideoRewardedFormatLandscape, AdFormats.VideoRewardedFormat)),
            _ => [],
        };

        // Keeps the assets of exactly this format, in the order in which they came.
        List<Asset> Of(string format) => [.. assets.Where(asset => asset.adUnitFormat == format).Select(CrossPromoWaterfallSourceUtils.CreateFromQueueModel)];

        // The two formats are never mixed: with one HD and three SD banners the result is the one
        // HD banner.
        List<Asset> FirstOf(string format, string otherwise) => Of(format) is { Count: > 0 } found ? found : Of(otherwise);

        // On a wide canvas upright assets serve if there are no landscape ones; an upright canvas
        // never gets landscape ones. Pages and films are looked up apart, so a landscape page can
        // meet an upright film.
        List<Asset> Turned(string landscape, string upright) => isLandscape ? FirstOf(landscape, upright) : Of(upright);

        // Each picture becomes a content of its own, and all of them name the same container page.
        List<Content> InContainer(string format, string otherwise) =>
            FirstOf(format, otherwise).ConvertAll(picture => new Content(new Asset { RemoteUri = Container }, picture));

        // Pairs by position and stops at the shorter list: three pages and two films make two
        // contents, and no films make none.
        static List<Content> Pair(List<Asset> pages, List<Asset> films) => [.. pages.Zip(films, static (page, film) => new Content(page, film))];
    }

    /// <exception cref="FormatException">The item says who counts it, but not this.</exception>
    static List<string>? AddressesOf(List<CrossPromoAnalyticsItem>? items, QueueItem item) =>
        items is not null ? CrossPromoWaterfallSourceUtils.AddressesOf(items, LogPreamble)
        : item.analytics is null ? null
        : throw new FormatException("The analytics lack a list.");
}
