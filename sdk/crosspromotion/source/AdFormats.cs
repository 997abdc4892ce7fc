/*
 * Names the formats by which GetContents picks an item's assets for a unit. They are compared
 * exactly, case included, so a changed letter leaves those assets unfound.
 */
namespace Talvori.CrossPromo.WaterfallSource;

/// <summary>What the server calls the films, pictures and pages of ads.</summary>
public static class AdFormats
{
    public const string EmbeddedVideoFormat = "hdEmbeddedFormat";
    /// <summary>
    /// The SD pictures are used only if an item has no HD one.
    /// </summary>
    public const string HdBannerFormat = "hdBannerFormat", SdBannerFormat = "sdBannerFormat";
    public const string HtmlInterstitialFormat = "htmlInterstitialFormat", VideoInterstitialFormat = "videoInterstitialFormat";
    /// <summary>
    /// Looked for only on a canvas wider than it is high, with the upright names as the fallback.
    /// </summary>
    public const string HtmlInterstitialFormatLandscape = "htmlInterstitialFormatLandscape", VideoInterstitialFormatLandscape = "videoInterstitialFormatLandscape";
    public const string HtmlRewardedFormat = "htmlRewardedFormat", VideoRewardedFormat = "videoRewardedFormat";
    public const string HtmlRewardedFormatLandscape = "htmlRewardedFormatLandscape", VideoRewardedFormatLandscape = "videoRewardedFormatLandscape";
    public const string BigInteractiveIconsFormat = "bigInteractiveIconsFormat", SmallInteractiveIconsFormat = "smallInteractiveIconsFormat";
}
