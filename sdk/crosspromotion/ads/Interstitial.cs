using Tumble.Objects;

namespace Talvori.CrossPromo;

/// <summary>A page about one of our other games, over the whole screen.</summary>
public sealed class Interstitial(string identifier, string localHostAssetUrl, string localContentAssetUrl, DisplayedAdInfo adInfo) : IFullScreenAd
{
    DisplayedAdInfo currentlyDisplayedAdInfo = adInfo;

    public event Action? Shown, Hidden, ShowFailed, Clicked;

    public void Show() => Events.Raise(ShowFailed);
    public void OnAdExecuted(bool success) => Events.Raise(success ? Shown : ShowFailed);
    public void Click() => Events.Raise(Clicked);
    public void Hide() => Events.Raise(Hidden);
    public void Destroy() { }
    public void Impress() { }

    public override string ToString() => $"{identifier} {localHostAssetUrl} {localContentAssetUrl} {currentlyDisplayedAdInfo.promotedAppId}";
}
