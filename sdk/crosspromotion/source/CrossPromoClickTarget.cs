namespace Talvori.CrossPromo.WaterfallSource;

/// <summary>Where a game can be had.</summary>
public sealed class CrossPromoClickTarget
{
    public CrossPromoAppStoreClickTarget? appStore;
    public CrossPromoWebTarget? web;
    public CrossPromoAndroidTarget? googlePlay, amazonStore, samsungStore;
}

public sealed class CrossPromoAppStoreClickTarget
{
    public string? url;
    public bool useDefaultPage;
    public string? appleId, productPageId;
}

public sealed class CrossPromoWebTarget
{
    public string? url;
}

public sealed class CrossPromoAndroidTarget
{
    /// <summary>The game's page in that store.</summary>
    public string? url;

    public bool useDefaultPage;

    /// <summary>The game's name in that store.</summary>
    public string? bundleId;

    /// <summary>The name by which the store learns who sent the player.</summary>
    public string? utmSource;
}
