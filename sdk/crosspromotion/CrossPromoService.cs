using Talvori.AdvertisingId;
using Talvori.Assets;
using Talvori.CrossPromo.InteractiveIcons;
using Talvori.Initialization;
using Talvori.Metadata;
using Talvori.Privacy;
using Talvori.Utility;
using Tumble.Storage;

namespace Talvori.CrossPromo;

/// <summary>
/// Has ads for our other games, and tells who counts them what was seen and clicked. A source, which the configuration names, fills the units;
/// until it has, and the first films are here, there are none.
/// </summary>
[RequiredServices(typeof(IAssetsService))]
[InitializeAfterServices(typeof(IConsentService), typeof(IAdvertisingIdService), typeof(IApplicationMetadataService))]
public sealed partial class CrossPromoService : ICoreService
{
    /// <summary>In the order in which they start.</summary>
    readonly Dictionary<AdUnit, IAdUnitController> controllers;

    readonly List<IImpressionTarget> impressionTargets = [];
    CrossPromoConfigNode? configNode;
    IClickTarget? clickTarget;

    public CrossPromoService() => controllers = new()
    {
        [AdUnit.EmbeddedSquare] = new EmbeddedSquareController(this),
        [AdUnit.Banner] = new BannerController(this),
        [AdUnit.Interstitial] = new InterstitialController(this),
        [AdUnit.Rewarded] = new RewardedController(this),
        [AdUnit.MoreGames] = new MoreGamesController(this),
        [AdUnit.InteractiveIcon] = new InteractiveIconsController(this),
    };

    public IWaterfallsSource? WaterfallsSource { get; set; }

    /// <summary>Without one, every game may be shown.</summary>
    public IAdFilter? AdFilter { get; set; } = new LocalAdFilter();

    public AssetsDownloadManager AssetsDownloadManager { get; } = new();

    /// <summary>Whether it runs.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Null for a unit that this build doesn't have.</summary>
    public IAdUnitController? GetAdUnitController(AdUnit adUnit) =>
        Enum.IsDefined(adUnit) ? controllers.GetValueOrDefault(adUnit) : throw new ArgumentOutOfRangeException(nameof(adUnit));

    /// <summary>Null while the service doesn't run.</summary>
    public AdUnitConfiguration? GetAdUnitConfiguration(AdUnit adUnit) => adUnit switch
    {
        AdUnit.EmbeddedSquare => configNode?.embeddedSquareConfiguration,
        AdUnit.Banner => configNode?.bannerConfiguration,
        AdUnit.Interstitial => configNode?.interstitialConfiguration,
        AdUnit.Rewarded => configNode?.rewardedConfiguration,
        AdUnit.MoreGames => configNode?.moreGamesConfiguration,
        AdUnit.InteractiveIcon => configNode?.interactiveIconsConfiguration,
        _ => throw new ArgumentOutOfRangeException(nameof(adUnit)),
    };

    public bool CanShowAd(AdFilterArgs args) => AdFilter?.IsTargetAppNotInstalled(args) ?? true;

    /// <summary>Tells that an ad was seen; returns at once.</summary>
    /// <param name="doAdvanceQueue">The next ad's turn.</param>
    public async void ExecuteImpression(AdUnit adUnit, DisplayedAdInfo adInfo, bool doAdvanceQueue)
    {
        if (doAdvanceQueue && WaterfallsSource is not null)
            GetAdUnitController(adUnit)?.AdvanceQueue(adInfo.placementIdentifier ?? "");
        if (WaterfallsSource is null)
            House.Seen(adInfo.promotedAppId!);
        if (adInfo.impressionTrackingUrls is { Count: 0 })
            return;
        foreach (var target in impressionTargets.ToArray())
            if (await target.ExecuteImpression(adUnit, adInfo))
                return;
    }

    /// <returns>Whether it led somewhere.</returns>
    public async Task<bool> ExecuteClickAsync(AdUnit adUnit, DisplayedAdInfo adInfo)
    {
        try
        {
            return clickTarget is null ? Links.Links.OpenGame(adInfo.promotedAppId!) : await clickTarget.ExecuteClick(adUnit, adInfo);
        }
        catch (Exception e)
        {
            Log.WarningFormat("[cp] Error when processing click.\n{0}", e);
            return false;
        }
    }

    void ICoreServiceBase.Initialize()
    {
        EngineLog.Info("[CP] INITIALIZING");
        configNode = Core.Config.GetDeserializedPropertyTree<CrossPromoConfigNode>(CrossPromoConfigNode.ConfigNodeKey);
        AssetsDownloadManager.MaximumActiveDownloads = configNode.maximumConcurrentDownloads;
        IsInitialized = true;
        if (CreateSource(configNode.waterfallsSource) is not { } source)
            return;
        WaterfallsSource = source;
        foreach (var type in ReflectionUtility.GetInheritingTypes(typeof(IImpressionTarget)))
            impressionTargets.Add((IImpressionTarget)ReflectionUtility.CreateInstance(type)!);
        impressionTargets.ForEach(static target => target.Initialize());
        impressionTargets.Sort(static (a, b) => b.Priority.CompareTo(a.Priority));
        foreach (var controller in controllers.Values)
            controller.Initialize();
        source.Initialize(GetAdUnitController);
        if (source is IMoreGamesWaterfallSource moreGames && GetAdUnitController(AdUnit.MoreGames) is IMoreGamesController page)
            moreGames.AttachMoreGamesController(page);
        else
            Log.Info("[CP] current waterfallSource does not support MoreGames");
    }

    void ICoreServiceBase.Deinitialize()
    {
        WaterfallsSource?.Deinitialize();
        if (!IsInitialized)
            return;
        impressionTargets.ForEach(static target => target.Deinitialize());
        impressionTargets.Clear();
        clickTarget?.Deinitialize();
        foreach (var controller in controllers.Values)
            controller.Deinitialize();
        AssetsDownloadManager.StopAllDownloads();
        configNode = null;
        IsInitialized = false;
    }

    /// <summary>The name may come from afar: nothing but a source is created.</summary>
    static IWaterfallsSource? CreateSource(string typeName) =>
        ReflectionUtility.GetTypeIncludingFormerNames(typeName) is { } type && type.IsAssignableTo(typeof(IWaterfallsSource))
            ? (IWaterfallsSource?)ReflectionUtility.CreateInstance(type) : null;
}
