namespace Hurtle;

/// <summary>
/// The three upgrades: engine, tyres (the boost) and earnings. Keeps their levels, turns them into the vehicle's values, and prices the next
/// ones.
/// </summary>
public sealed partial class CarParameterManager : SceneSingleton<CarParameterManager>
{
    public const int MaxUpgradesLevels = 199;
    public const int MaxDrawRampChunks = 8, MaxDrawRampChunksWithVideo = 20, StartDrawRampChunks = 5;

    /// <summary>Each game level has engine and tyres of its own.</summary>
    public bool useUpgradesPerLevel;

    /// <summary>Labels show the levels over all game levels, and these have no end.</summary>
    public bool dontResetUpgradeLabel;

    /// <summary>The highest level of all three.</summary>
    public static int MaxEngineUpgradesLevels => Instance is { dontResetUpgradeLabel: true } ? int.MaxValue : MaxUpgradesLevels;

    protected override void SetUp()
    {
        offers = new UpgradeOffers(this);
        menu = new UpgradeMenu(this);
        hideUpgradesButtonsOnEveryNewLevel |= GameRules.Now.HidesUpgradesOnNewLevels;
        PomkPluginsBinding.WhenReady(this, ReadPriceFactors);
        if (priceCurveLinear.Keys.Count == 0)
            priceCurveLinear = Curve.Through((0, priceCurve.At(0)), (200, priceCurve.At(10) * 20));
        if (maxUnlockedEngineUpgradeIndex == -1)
            maxUnlockedEngineUpgradeIndex = engineUpgradeIndex;
        if (maxUnlockedBoostUpgradeIndex == -1)
            maxUnlockedBoostUpgradeIndex = tiresUpgradeIndex;
        menu.Connect();
    }

    protected override void OnFirstFrame()
    {
        useUpgradesPerLevel |= GameRules.Now.UpgradesPerLevel;
        dontResetUpgradeLabel |= GameRules.Now.UpgradesWithoutEnd;
        UpdateBoard();
        UpdateCurrentCarParameters();
        LevelSelectController.LevelLoadedEvent += OnLevelLoaded;
    }

    protected override void OnDestroyed()
    {
        LevelSelectController.LevelLoadedEvent -= OnLevelLoaded;
        menu.Disconnect();
    }

    void OnLevelLoaded(string name, bool success, IReadOnlyList<SceneObject> roots) => UpdateCurrentCarParameters();
}
