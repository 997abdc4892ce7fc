namespace Talvori.CrossPromo.WaterfallSource;

/// <summary>The server's ads for each unit that was asked for.</summary>
public sealed class CrossPromoWaterfallResponse
{
    /// <summary>The game for which the ads are meant.</summary>
    public string? productId;

    public List<CrossPromoQueue>? queues = [];
}

public sealed class CrossPromoQueue
{
    /// <summary>For which unit the ad is, as <see cref="CrossPromoWaterfallSourceUtils.GetAdUnitTypeString"/> says it.</summary>
    public string? adUnit;

    public List<QueueItem?>? queue = [];
}

/// <summary>A game to be shown.</summary>
public sealed class QueueItem
{
    public string? productName;
    public string? productId;
    public List<QueueAsset>? assets;
    public CrossPromoClickTarget? clickTargets = new();
    public CrossPromoAnalytics? analytics;
}

/// <summary>A film, picture or page.</summary>
public sealed class QueueAsset
{
    public string? url;

    /// <summary>The form of the ad: one of <see cref="AdFormats"/>.</summary>
    public string? adUnitFormat;

    public string? assetId, originalName, size;
}

/// <summary>The page that lists games, and those on it by their identifiers.</summary>
public sealed class MoreGamesResponse
{
    public string? htmlUrl;
    public Dictionary<string, CrossPromoClickTarget>? clickTargets = [];
    public Dictionary<string, CrossPromoAnalytics>? analytics = [];
}
