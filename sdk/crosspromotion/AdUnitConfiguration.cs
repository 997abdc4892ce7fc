namespace Talvori.CrossPromo;

public class AdUnitConfiguration
{
    /// <summary>The placement of those who name none, and whose ads serve placements that have none.</summary>
    public string defaultPlacementIdentifier = "default";

    /// <summary>How many ads of each placement have their files here before anybody asks.</summary>
    public int adsDownloadedInAdvance = 1;
}

public sealed class BannerAdUnitConfiguration : AdUnitConfiguration;
public sealed class InterstitialConfiguration : AdUnitConfiguration;
public sealed class RewardedConfiguration : AdUnitConfiguration;
public sealed class MoreGamesConfiguration : AdUnitConfiguration;
public sealed class InteractiveIconsConfiguration : AdUnitConfiguration;

public enum EmbeddedSquareBehaviourOnClick { DoNothing = 0, ShowNextVideo = 1, Hide = 2 }

public sealed class EmbeddedSquareAdUnitConfiguration : AdUnitConfiguration
{
    public EmbeddedSquareBehaviourOnClick behaviourOnClick = EmbeddedSquareBehaviourOnClick.ShowNextVideo;

    /// <summary>Seconds of real time from the click to the next film.</summary>
    public float nextVideoDelay = 0.5f;

    public EmbeddedSquareAdUnitConfiguration() => adsDownloadedInAdvance = 2;
}
