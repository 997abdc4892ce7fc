using Tumble.Objects;

namespace Talvori.CrossPromo;

/// <summary>Films of our other games, one after the other, in a square on one of this game's screens.</summary>
public sealed class EmbeddedSquare(string assetUrl, bool isVideo, DisplayedAdInfo adInfo) : IAd
{
    DisplayedAdInfo currentlyDisplayedAdInfo = adInfo;

    public event Action? Shown, Hidden, ShowFailed, Clicked;

    public void Show() => Events.Raise(ShowFailed);
    public void OnAdExecuted() => Events.Raise(Shown);
    public void Click() => Events.Raise(Clicked);
    public void Hide() => Events.Raise(Hidden);
    public void Destroy() => Hide();
    public void Impress() { }

    public override string ToString() => $"{assetUrl} {isVideo} {currentlyDisplayedAdInfo.promotedAppId}";
}
