using Talvori.CrossPromo;

namespace Hurtle.Services;

/// <summary>Asks for the advertisements that no screen of the game asks for: for the scene that shows them.</summary>
public sealed class AdTrial : Component
{
    IAd? banner;

    public void ShowInterstitial() => Find(AdUnit.Interstitial)?.Show();

    public void ShowBanner() => (banner ??= Find(AdUnit.Banner))?.Show();
    public void HideBanner() => banner?.Hide();

    public void ShowOwnPicture() => DisplayAppController.TryShowInterstitial();
    public void ShowOwnFilm() => DisplayAppController.TryShowRewardVideo();

    protected override void OnDestroyed() => banner?.Destroy();

    static IAd? Find(AdUnit unit) => Core.GetService<CrossPromoService>()?.GetAd(unit);
}
