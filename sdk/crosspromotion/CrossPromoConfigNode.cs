using Talvori.Config;

namespace Talvori.CrossPromo;

/// <summary>How our other games show themselves in this one.</summary>
public sealed class CrossPromoConfigNode : ConfigNode
{
    public const string ConfigNodeKey = "CrossPromo";

    /// <summary>Stands in pages; shown over the whole screen, they go without.</summary>
    public const string VideoPauseJsCallString = "document.getElementById('main_video').pause();";

    /// <summary>The full name of the <see cref="IWaterfallsSource"/> that brings the ads.</summary>
    public string waterfallsSource = "";

    public EmbeddedSquareAdUnitConfiguration embeddedSquareConfiguration = new();
    public BannerAdUnitConfiguration bannerConfiguration = new();
    public InterstitialConfiguration interstitialConfiguration = new();
    public RewardedConfiguration rewardedConfiguration = new();
    public MoreGamesConfiguration moreGamesConfiguration = new();
    public InteractiveIconsConfiguration interactiveIconsConfiguration = new();

    /// <summary>Films and pages that are fetched at the same time.</summary>
    public int maximumConcurrentDownloads = 3;

    public override string Key => ConfigNodeKey;
}
