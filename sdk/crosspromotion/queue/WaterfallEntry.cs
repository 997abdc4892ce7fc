namespace Talvori.CrossPromo;

/// <summary>One ad as a source delivers it.</summary>
public sealed class WaterfallEntry
{
    public string? internalId;
    public string targetPlacement = "default";

    /// <summary>The page and the film of an ad, for sources that know one of each. They take the place of <see cref="contents"/>.</summary>
    public string? hostAssetUrl;
    public Dictionary<string, string>? contentAssetsUrl;

    public List<Content>? contents;
    public string? displayName;
    public string? creationId;
    public string? mediaType;
    public string? appStoreProductPageId;
    public string? appStoreId;
    public string? alternativeClickUrl;

    /// <summary>The name of the promoted game, and the store that has it.</summary>
    public string? bundleId, vendorBundleId;

    public bool useDefaultPage;
    public string? storeUrl;
    public string? webUrl;
    public string? utmSource;

    /// <summary>Addresses that are told when the ad was seen, and when it was pressed.</summary>
    public List<string>? impressionUrls, clickUrls;
}
