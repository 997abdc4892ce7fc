namespace Talvori.CrossPromo;

/// <summary>One ad as a source delivers it.</summary>
public sealed class WaterfallEntry
{
    public string? internalId;
    public string targetPlacement = "default";

    /// <summary>Of sources that know one page and one film an ad: they fill these two in place of <see cref="contents"/>.</summary>
    public string? hostAssetUrl;
    public Dictionary<string, string>? contentAssetsUrl;

    public List<Content>? contents;
    public string? displayName;
    public string? creationId;
    public string? mediaType;
    public string? appStoreProductPageId;
    public string? appStoreId;
    public string? alternativeClickUrl;

    /// <summary>The promoted game, and the store that has it.</summary>
    public string? bundleId, vendorBundleId;

    public bool useDefaultPage;
    public string? storeUrl;
    public string? webUrl;
    public string? utmSource;

    /// <summary>Who wants to know of it.</summary>
    public List<string>? impressionUrls, clickUrls;
}
