namespace Talvori.CrossPromo;

/// <summary>A film of one of our other games that the player may leave at any time.</summary>
public sealed class Interstitial(string identifier, string localHostAssetUrl, string localContentAssetUrl, DisplayedAdInfo adInfo)
    : FullScreenAd(AdUnit.Interstitial, identifier, localHostAssetUrl, localContentAssetUrl, adInfo)
{
    protected override void Show(ICrossPromoPages pages, string adId, string pagePath, IReadOnlyDictionary<string, string> contents) =>
        pages.Show(PageKind.Interstitial, adId, pagePath, contents, InterstitialController.HandleAdEvent);
}
