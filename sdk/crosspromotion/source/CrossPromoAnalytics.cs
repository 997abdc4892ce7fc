namespace Talvori.CrossPromo.WaterfallSource;

/// <summary>Addresses that want to hear of an ad.</summary>
public sealed class CrossPromoAnalytics
{
    public List<CrossPromoAnalyticsItem>? onClick, onImpression;
}

public sealed class CrossPromoAnalyticsItem
{
    public string? uri;

    /// <summary>How the address is asked. Ignored: all are asked with GET.</summary>
    public string? method;
}
