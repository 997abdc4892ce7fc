using Quillfen.HyperCasual;
using Talvori.Metadata;

namespace Talvori.CrossPromo.WaterfallSource;

/// <summary>What the server is told of this machine, and its names for things.</summary>
public static class CrossPromoWaterfallSourceUtils
{
    /// <summary>Who may hear of one ad: a click asks them all at once.</summary>
    const int MostListeners = 50;

    internal static CrossPromoWaterfallSourceConfigNode Configuration =>
        Core.Config.GetDeserializedPropertyTree<CrossPromoWaterfallSourceConfigNode>(CrossPromoWaterfallSourceConfigNode.ConfigNodeKey);

    /// <summary>Whether ads come from afar, so that somebody learns of this machine.</summary>
    public static bool AsksPublisher => Configuration.ServiceUrl != CrossPromoWaterfallSourceConfigNode.ProductionServerUrl;

    /// <summary>The store that the game came from.</summary>
    public static string GetPlatformID() => !Configuration.emulateTargetStore ? "android" : Configuration.emulatedTargetStore switch
    {
        EmulatedStore.GooglePlay => "android",
        EmulatedStore.AmazonApps => "amazon",
        EmulatedStore.SamsungGalaxy => "samsung",
        var store => throw new ArgumentException($"Could not match store {store}."),
    };

    /// <summary>What a click can open.</summary>
    public static List<string> GetSupportedClickTargets() => [.. new[] { "android", GetPlatformID(), "web" }.Distinct()];

    public static string GetAdUnitTypeString(AdUnit adUnit) => adUnit switch
    {
        AdUnit.EmbeddedSquare => "embedded",
        AdUnit.Banner => "banner",
        AdUnit.Interstitial => "interstitial",
        AdUnit.Rewarded => "rewarded",
        AdUnit.InteractiveIcon => "interactiveIcons",
        _ => "unknown",
    };

    /// <summary>A query for some units, without what the player may keep to himself.</summary>
    public static CrossPromoWaterfallQuery CreateQuery(string appId, string idfa, string? idfv, List<string> adUnits)
    {
        string country = SystemLocaleProvider.RegionInfo.TwoLetterISORegionName;
        var (width, height) = DeviceFacts.Current.Canvas;
        return new CrossPromoWaterfallQuery
        {
            productId = appId, idfa = idfa, idfv = idfv, userRegion = country, userCountry = country, osType = GetPlatformID(),
            supportedClickTargets = GetSupportedClickTargets(), adUnits = adUnits, resolution = { width = width, height = height },
            deviceModel = DeviceFacts.Current.Model,
        };
    }

    /// <summary>Of several for the same unit the first one counts.</summary>
    public static CrossPromoQueue? GetQueueForAdUnit(CrossPromoWaterfallResponse response, AdUnit adUnit) =>
        response.queues?.Find(queue => queue?.adUnit == GetAdUnitTypeString(adUnit));

    public static Asset CreateFromQueueModel(QueueAsset asset) => new()
    {
        RemoteUri = asset.url,
        AssetInfo = new AssetInfo { adUnitFormat = asset.adUnitFormat, assetId = asset.assetId, originalName = asset.originalName, size = asset.size },
    };

    internal static List<string> AddressesOf(List<CrossPromoAnalyticsItem> items, string logPreamble)
    {
        if (items.Count > MostListeners)
            Log.WarningFormat("{0} {1} addresses want to hear of one ad: only the first {2} do", logPreamble, items.Count, MostListeners);
        return [.. items.Take(MostListeners).Select(static one => one?.uri ?? "")];
    }

    /// <summary>The game's page in the store that this one came from, else in the usual one; null if it is in neither.</summary>
    /// <param name="logPreamble">Stands before what the log says of it.</param>
    public static (CrossPromoAndroidTarget Target, string VendorBundleId)? ChooseStore(CrossPromoClickTarget? targets, string logPreamble)
    {
        string platform = GetPlatformID();
        if (platform == "amazon" && targets?.amazonStore is { } amazon)
            return (amazon, AndroidStore.Amazon);
        if (platform == "samsung" && targets?.samsungStore is { } samsung)
            return (samsung, AndroidStore.Samsung);
        if (targets?.googlePlay is not { } usual)
            return null;
        if (platform != "android")
            Log.InfoFormat("{0} Source platform is {1}, but click targets for this platform were not included. Defaulting to Google Play Store.", logPreamble, platform);
        return (usual, AndroidStore.GooglePlay);
    }
}
