using Tumble.Objects;

namespace Talvori.CrossPromo;

/// <summary>A strip about one of our other games.</summary>
public sealed class Banner(string identifier, string localHostAssetUrl, string localContentAssetUrl, DisplayedAdInfo adInfo) : IAd
{
    DisplayedAdInfo currentlyDisplayedAdInfo = adInfo;

    public event Action? Shown, Hidden, ShowFailed, Clicked;

    public void Show() => Events.Raise(ShowFailed);
    public void OnBannerExecuted(bool success) => Events.Raise(success ? Shown : ShowFailed);
    public void Click() => Events.Raise(Clicked);
    public void Hide() => Events.Raise(Hidden);
    public void Destroy() { }
    public void Impress() { }

    /// <summary>Another one took its place.</summary>
    public void MarkDestroyed() { }

    public override string ToString() => $"{identifier} {localHostAssetUrl} {localContentAssetUrl} {currentlyDisplayedAdInfo.promotedAppId}";
}
