/*
 * Holds what is known of one ad on show: whom to tell of it, which store pages a click may open,
 * and whether it was already seen or pressed. FromAdData fills it from an AdData and a placement,
 * while the more-games source fills one itself with only the store and tracking fields. ToString
 * lists the fields by reflection.
 */
using System.Text;
using Talvori.Utility;

namespace Talvori.CrossPromo;

/// <summary>An ad as it was shown: what is told of impressions and clicks, and where a click leads. Each holder has a copy of his own.</summary>
public struct DisplayedAdInfo
{
    public string? placementIdentifier, creationId, promotedAppId, promotedAppName;
    /// <summary>
    /// Copying the struct copies only the references, so the copies share these lists, and a change
    /// inside a list shows in all of them.
    /// </summary>
    public List<string>? clickTrackingUrls, impressionTrackingUrls;
    public string? promotedMediaType, appStoreProductPageId, alternativeClickUrl, bundleId, vendorBundleId, appStoreId;
    public bool useDefaultPage;
    public string? storeUrl, webUrl, utmSource;
    public bool alreadyClicked, alreadyImpressed;
    public string? schemaUri;
    public bool isInstalled;

    /// <summary>
    /// The click, impression and installed flags are left at false, and schemaUri starts empty
    /// rather than null.
    /// </summary>
    public static DisplayedAdInfo FromAdData(AdData adData, string placement) => new()
    {
        placementIdentifier = placement,
        creationId = adData.creationId,
        promotedAppId = adData.internalIdentifier,
        promotedAppName = adData.name,
        clickTrackingUrls = adData.ClickUrls,
        impressionTrackingUrls = adData.ImpressionUrls,
        promotedMediaType = adData.mediaType,
        appStoreProductPageId = adData.appStoreProductPageId,
        alternativeClickUrl = adData.alternativeClickUrl,
        bundleId = adData.bundleId,
        vendorBundleId = adData.vendorBundleId,
        appStoreId = adData.appStoreId,
        useDefaultPage = adData.useDefaultPage,
        storeUrl = adData.storeUrl,
        webUrl = adData.webUrl,
        utmSource = adData.utmSource,
        schemaUri = "",
    };

    public override readonly string ToString()
    {
        var text = new StringBuilder();
        // A null list fails the type test and reads "(null)" like other null fields. A ", "
        // follows the last field too.
        foreach (var field in ReflectionUtility.GetAllFieldsForType(typeof(DisplayedAdInfo)))
            text.Append(field.GetValue(this) is List<string> list ? $"{field.Name} [ {string.Join(", ", list)}], " : $"{field.Name}: {field.GetValue(this) ?? "(null)"}, ");
        return text.ToString();
    }
}
