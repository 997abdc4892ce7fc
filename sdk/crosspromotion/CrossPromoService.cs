/*
 * Gives each ad unit a controller and carries impressions and clicks from the ads to those who
 * count them. Initialize reads the configuration, creates the source that it names, gathers the
 * impression targets by reflection, and then starts the click target, the controllers and, last,
 * the source. A seen ad comes to ExecuteImpression, which moves its queue on and then asks the
 * targets; a click goes through ExecuteClickAsync to the single click target. Without a usable
 * source Initialize stops early, and IsInitialized stays false.
 */
using Talvori.AdvertisingId;
using Talvori.Assets;
using Talvori.CrossPromo.InteractiveIcons;
using Talvori.Initialization;
using Talvori.Metadata;
using Talvori.Privacy;
using Talvori.Utility;
using Talvori.Web;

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

    /// <summary>
    /// Initialize fills it and sorts it by falling priority; Deinitialize empties it, so that a
    /// second start doesn't add each target twice.
    /// </summary>
    readonly List<IImpressionTarget> impressionTargets = [];
    CrossPromoConfigNode? configNode;
    IClickTarget? clickTarget;

    /// <summary>
    /// The controllers exist before Initialize, but their constructors get this service while the
    /// field is still unset, and can't look up one another there.
    /// </summary>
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

    /// <summary>Whether it has a source.</summary>
    public bool IsInitialized { get; private set; }

    public IAdUnitController GetAdUnitController(AdUnit adUnit) =>
        controllers.TryGetValue(adUnit, out var controller) ? controller : throw new ArgumentOutOfRangeException(nameof(adUnit));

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
    public void ExecuteImpression(AdUnit adUnit, DisplayedAdInfo adInfo, bool doAdvanceQueue)
    {
        // The queue moves on within this call, before a target has answered, so it doesn't wait
        // for the telling.
        if (doAdvanceQueue)
            PassOver(adUnit, adInfo);
        // Only an empty list keeps the targets from being asked: null passes this test just as a
        // list of two does.
        if (adInfo.impressionTrackingUrls is not { Count: 0 })
            _ = TellImpression(adUnit, adInfo);
    }

    /// <summary>The next ad's turn, also if this one can't be shown: it would come again and again.</summary>
    internal void PassOver(AdUnit adUnit, DisplayedAdInfo adInfo) => GetAdUnitController(adUnit).AdvanceQueue(adInfo.placementIdentifier ?? "");

    /// <returns>Whether it led somewhere.</returns>
    public async Task<bool> ExecuteClickAsync(AdUnit adUnit, DisplayedAdInfo adInfo)
    {
        try
        {
            // Awaited inside the try, so that a failure of the task also counts as a click that
            // led nowhere.
            return clickTarget is not null && await clickTarget.ExecuteClick(adUnit, adInfo);
        }
        catch (Exception e)
        {
            Log.WarningFormat("[cp] Error when processing click.\n{0}", e);
            return false;
        }
    }

    async Task TellImpression(AdUnit adUnit, DisplayedAdInfo adInfo)
    {
        // ExecuteImpression drops this task, so an exception that left it would reach nobody.
        try
        {
            // Goes through a copy, since Deinitialize may clear the list during an await, and a
            // changed list breaks its enumeration. The first target that answers true ends the
            // round.
            foreach (var target in impressionTargets.ToArray())
                if (await target.ExecuteImpression(adUnit, adInfo))
                    return;
        }
        catch (Exception e)
        {
            Log.WarningFormat("[CP] Nobody heard of an impression: {0}", e);
        }
    }

    void ICoreServiceBase.Initialize()
    {
        Log.Info("[CP] INITIALIZING");
        configNode = Core.Config.GetDeserializedPropertyTree<CrossPromoConfigNode>(CrossPromoConfigNode.ConfigNodeKey);
        AssetsDownloadManager.MaximumActiveDownloads = configNode.maximumConcurrentDownloads;
        if (CreateSource(configNode.waterfallsSource) is not { } source)
            return;
        WaterfallsSource = source;
        IsInitialized = true;
        Internet.Serve(House.Host, new House());
        foreach (var type in ReflectionUtility.GetInheritingTypes(typeof(IImpressionTarget)))
            impressionTargets.Add((IImpressionTarget)ReflectionUtility.CreateInstance(type)!);
        impressionTargets.ForEach(static target => target.Initialize());
        // Comparing b with a puts the highest first: 1, 5, 3 becomes 5, 3, 1. Equal priorities
        // have no fixed order, as this sort isn't stable.
        impressionTargets.Sort(static (a, b) => b.Priority.CompareTo(a.Priority));
        clickTarget = new ClickTarget();
        clickTarget.Initialize();
        // The controllers start before the source, because it gets GetAdUnitController in its
        // Initialize and can reach them from then on.
        foreach (var controller in controllers.Values)
            controller.Initialize();
        source.Initialize(GetAdUnitController);
        if (source is IMoreGamesWaterfallSource moreGames)
            moreGames.AttachMoreGamesController((IMoreGamesController)controllers[AdUnit.MoreGames]);
        else
            Log.Info("[CP] current waterfallSource does not support MoreGames");
    }

    void ICoreServiceBase.Deinitialize()
    {
        // Stands before the check, so a source that was set from outside ends even if Initialize
        // created none.
        WaterfallsSource?.Deinitialize();
        if (!IsInitialized)
            return;
        impressionTargets.ForEach(static target => target.Deinitialize());
        impressionTargets.Clear();
        clickTarget?.Deinitialize();
        foreach (var controller in controllers.Values)
            controller.Deinitialize();
        AssetsDownloadManager.StopAllDownloads();
        // From here on the default placement is the empty string, for which IsAdAvailable answers
        // false.
        configNode = null;
        IsInitialized = false;
    }

    /// <summary>The name may come from afar: nothing but a source is created.</summary>
    static IWaterfallsSource? CreateSource(string typeName)
    {
        // Both failures are logged and give null, on which Initialize gives up. The IsAbstract
        // test also keeps out interfaces, such as IWaterfallsSource itself, which can't be
        // created.
        if (typeName.Length == 0)
            Log.Error("Could not initialize Cross-Promotion service. The waterfall source is not set!");
        else if (ReflectionUtility.GetTypeIncludingFormerNames(typeName) is { IsAbstract: false } type && type.IsAssignableTo(typeof(IWaterfallsSource)))
            return (IWaterfallsSource?)ReflectionUtility.CreateInstance(type);
        else
            Log.Error("Could not initialize Cross-Promotion service. The waterfall source instance type is not assignable to IWaterfallsSource!");
        return null;
    }
}
