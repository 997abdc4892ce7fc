namespace Talvori.CrossPromo;

/// <summary>A film or page of an ad.</summary>
public sealed class Asset
{
    /// <summary>The file, once it is here.</summary>
    public string? LocalUri { get; set; }

    public string? RemoteUri { get; set; }
    public AssetInfo? AssetInfo { get; set; }

    /// <summary>What has no address needn't be waited for.</summary>
    public bool IsReady => string.IsNullOrEmpty(RemoteUri) || !string.IsNullOrEmpty(LocalUri);
}

/// <summary>What the server says about one.</summary>
public sealed class AssetInfo
{
    public string? adUnitFormat, assetId, originalName, size;
}

/// <summary>What an ad shows: a film, and for most units the page that holds it.</summary>
public sealed class Content(Asset? page, Asset? video)
{
    public const string HtmlAssetKey = "Html", VideoAssetKey = "video";

    public Dictionary<string, Asset?> Assets = new() { [HtmlAssetKey] = page, [VideoAssetKey] = video };

    public Content() : this(null, null) { }

    public Asset? HtmlAsset => Assets.GetValueOrDefault(HtmlAssetKey);
    public Asset? VideoAsset => Assets.GetValueOrDefault(VideoAssetKey);

    public bool IsValid => !string.IsNullOrEmpty(VideoAsset?.RemoteUri) && HtmlAsset is null or { RemoteUri.Length: > 0 };
}
