/*
 * Describes one advertised game and turns a waterfall entry into that form. AdQueue reads
 * CurrentContent and the two ready flags to choose an ad, and calls RotateContent after an
 * impression. AssetsDownloadManager fills in the local files, which makes the flags true. All of
 * them depend on contentIndex, as do the click and impression addresses.
 */
namespace Talvori.CrossPromo;

/// <summary>An ad for one of our other games. It may have several films, which take turns.</summary>
public sealed class AdData
{
    public const string AssetIdParam = "af_ad_id", AssetUnitFormatParam = "af_ad";

    const string DefaultVendor = "com.android.vending";

    public string? internalIdentifier;
    public string? name;
    public List<Content>? contents;
    public string? creationId;
    public string? mediaType;
    public string? appStoreProductPageId;
    public string? alternativeClickUrl;
    public string? bundleId;
    public string vendorBundleId = DefaultVendor;
    public string? appStoreId;
    public bool useDefaultPage;
    public string? storeUrl;
    public string? webUrl;
    public string? utmSource;
    /// <summary>
    /// Must stay below contents.Count, or CurrentContent throws; reset it when putting in a shorter
    /// list.
    /// </summary>
    public int contentIndex;
    public List<string>? impressionUrlsRaw;
    public List<string>? clickUrlsRaw;

    public Content? CurrentContent => contents is { Count: > 0 } ? contents[contentIndex] : null;

    /// <summary>
    /// A missing content or page counts as ready, so AdQueue checks separately that there is
    /// something to show.
    /// </summary>
    public bool HostAssetReady => CurrentContent?.HtmlAsset is null or { IsReady: true };
    public bool ContentAssetReady => CurrentContent?.VideoAsset is null or { IsReady: true };

    /// <summary>
    /// The film is added with "&amp;", so the raw address needs a query already: "?g=1" becomes
    /// "?g=1&amp;af_ad_id=7&amp;af_ad=a.avi".
    /// </summary>
    public List<string>? ClickUrls => NameFilm(clickUrlsRaw);
    public List<string>? ImpressionUrls => NameFilm(impressionUrlsRaw);

    /// <summary>
    /// An entry without contents but with contentAssetsUrl gets a single content made from its
    /// separate addresses. That one has no AssetInfo, so its counting addresses stay unchanged.
    /// </summary>
    public static AdData FromWaterfallEntry(WaterfallEntry entry) => new()
    {
        internalIdentifier = entry.internalId,
        name = entry.displayName,
        impressionUrlsRaw = entry.impressionUrls,
        clickUrlsRaw = entry.clickUrls,
        creationId = entry.creationId,
        mediaType = entry.mediaType,
        appStoreProductPageId = entry.appStoreProductPageId,
        alternativeClickUrl = entry.alternativeClickUrl,
        bundleId = entry.bundleId,
        appStoreId = entry.appStoreId,
        useDefaultPage = entry.useDefaultPage,
        storeUrl = entry.storeUrl,
        webUrl = entry.webUrl,
        utmSource = entry.utmSource,
        vendorBundleId = string.IsNullOrEmpty(entry.vendorBundleId) ? DefaultVendor : entry.vendorBundleId,
        contents = entry is { contents: null or [], contentAssetsUrl: { } films }
            ? [new Content(new Asset { RemoteUri = entry.hostAssetUrl }, new Asset { RemoteUri = films.GetValueOrDefault(Content.VideoAssetKey) })]
            : entry.contents,
    };

    public void RotateContent()
    {
        // Wraps round: with three contents, index 2 gives 3 % 3 = 0.
        if (contents is { Count: > 0 })
            contentIndex = (contentIndex + 1) % contents.Count;
    }

    /// <summary>Tells whoever counts which film was seen.</summary>
    List<string>? NameFilm(List<string>? addresses) => CurrentContent?.VideoAsset?.AssetInfo is { } film
        ? addresses?.ConvertAll(address => $"{address}&{AssetIdParam}={film.assetId}&{AssetUnitFormatParam}={film.originalName}")
        : addresses;
}
