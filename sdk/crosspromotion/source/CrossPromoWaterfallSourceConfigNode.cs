using Talvori.Config;

namespace Talvori.CrossPromo.WaterfallSource;

public enum EmulatedStore { GooglePlay = 0, AmazonApps = 1, SamsungGalaxy = 2 }

/// <summary>Whom to ask for ads, and for which.</summary>
public sealed class CrossPromoWaterfallSourceConfigNode : ConfigNode
{
    public const string ConfigNodeKey = nameof(CrossPromoWaterfallSourceConfigNode);

    /// <summary>The house: it answers inside the game.</summary>
    public const string ProductionServerUrl = $"https://{House.Host}";

    public const string QueueApiRoute = "/api/runtime/queue", MoreGamesApiRoute = "/api/runtime/MoreGamesQueue";

    public bool useProductionServer = true;

    /// <summary>A publisher's own server, such as "https://ads.example.com"; asked if <see cref="useProductionServer"/> is off.</summary>
    public string customServerUrl = "";

    public bool queryForBanners = true;
    public bool queryForEmbeddedSquare = true;
    public bool queryForInterstitials = true;
    public bool queryForRewarded = true;
    public bool queryForMoreGames;
    public bool queryForInteractiveIcons = true;

    /// <summary>The page that holds banners and icons.</summary>
    public string bannerHtmlContainer = $"https://{House.Host}/templates/banner-container.html";

    /// <summary>The game asks as if it came from <see cref="emulatedTargetStore"/>.</summary>
    public bool emulateTargetStore;
    public EmulatedStore emulatedTargetStore = EmulatedStore.GooglePlay;

    public override string Key => ConfigNodeKey;

    public string ServiceUrl
    {
        get
        {
            if (useProductionServer)
                return ProductionServerUrl;
            if (customServerUrl.Length > 0)
                return customServerUrl;
            Log.Warning("Custom server url is empty. Will use production server url instead.");
            return ProductionServerUrl;
        }
    }

    public List<string> GetSupportedAdUnits() => [.. Units.Where(static unit => unit.IsWanted).Select(static unit => CrossPromoWaterfallSourceUtils.GetAdUnitTypeString(unit.Unit))];

    IEnumerable<(AdUnit Unit, bool IsWanted)> Units =>
    [
        (AdUnit.Banner, queryForBanners), (AdUnit.EmbeddedSquare, queryForEmbeddedSquare), (AdUnit.Rewarded, queryForRewarded),
        (AdUnit.Interstitial, queryForInterstitials), (AdUnit.InteractiveIcon, queryForInteractiveIcons),
    ];

    public bool IsWanted(AdUnit adUnit) => Units.Any(unit => unit.Unit == adUnit && unit.IsWanted);
}
