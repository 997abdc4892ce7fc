namespace Talvori.CrossPromo;

/// <summary>Shows one of our other games, once. <see cref="CrossPromoService.GetAd(AdUnit)"/> makes them.</summary>
public interface IAd
{
    event Action? Shown, Hidden, ShowFailed, Clicked;

    void Show();
    void Click();
    void Hide();

    /// <summary>Lets the ad go: it won't be shown again.</summary>
    void Destroy();

    void Impress();
}
