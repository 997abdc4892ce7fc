/*
 * Fits the shared full-screen flow to interstitials: it names their unit, makes the ad objects,
 * and drops the grantReward flag when one is hidden.
 */
namespace Talvori.CrossPromo;

public sealed class InterstitialController(CrossPromoService service) : FullScreenController<Interstitial>(service, "interstitial")
{
    public override AdUnit SupportedAdUnit => AdUnit.Interstitial;

    protected override Interstitial Create(string id, string pagePath, string filmPath, DisplayedAdInfo adInfo) => new(id, pagePath, filmPath, adInfo);

    protected override void Hide(Interstitial ad, bool grantReward) => ad.Hide();
}
