/*
 * Shows its page as a banner through the current pages, which can hide it and bring it back, and
 * unloads it when it is destroyed or couldn't be shown.
 */
namespace Talvori.CrossPromo;

/// <summary>A strip about one of our other games. Hidden, it can be shown again.</summary>
public sealed class Banner(string identifier, string localHostAssetUrl, string localContentAssetUrl, DisplayedAdInfo adInfo)
    : PageAd(AdUnit.Banner, identifier, localHostAssetUrl, localContentAssetUrl, adInfo)
{
    public void OnBannerExecuted(bool success)
    {
        OnAdExecuted(success);
        if (!success)
            Destroy();
    }

    public override void Click()
    {
        Log.Info("CP Banner has been clicked.");
        base.Click();
    }

    public override void Hide()
    {
        Log.Info("[CP] Hide banner");
        CrossPromoPages.Current?.HideBanner();
        TellHidden();
    }

    /// <summary>
    /// UnloadBanner names no banner, so one that was replaced must get MarkDestroyed alone, or its
    /// successor could be unloaded.
    /// </summary>
    public override void Destroy()
    {
        MarkDestroyed();
        CrossPromoPages.Current?.UnloadBanner();
    }

    /// <summary>Ends this banner: another one took its place.</summary>
    public void MarkDestroyed() => base.Destroy();

    /// <summary>
    /// Banners share this static listener, which gets the adId to tell them apart.
    /// </summary>
    protected override void Show(ICrossPromoPages pages, string adId, string pagePath, IReadOnlyDictionary<string, string> contents) =>
        pages.Show(PageKind.Banner, adId, pagePath, contents, BannerController.HandleAdEvent);
}
