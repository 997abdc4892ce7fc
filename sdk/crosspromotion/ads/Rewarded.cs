using System.Collections;
using Tumble.Objects;

namespace Talvori.CrossPromo;

/// <summary>A film of one of our other games. Who watches it to its end has earned something.</summary>
public sealed class Rewarded(string identifier, string localHostAssetUrl, string localContentAssetUrl, DisplayedAdInfo adInfo) : IFullScreenAd
{
    DisplayedAdInfo currentlyDisplayedAdInfo = adInfo;
    bool isDestroyed, impressionTracked;

    public event Action? Shown, Hidden, ShowFailed, Clicked;

    /// <summary>Whether the film was watched to its end; known when <see cref="Hidden"/> comes.</summary>
    public bool GrantReward { get; private set; }

    public void Show()
    {
        if (isDestroyed)
        {
            Exceptions.Throw(new InvalidOperationException("This ad is disposed and should no longer be used. Request new ad through the service."));
            return;
        }
        if (CrossPromoPages.Current is not { } pages)
        {
            Events.Raise(ShowFailed);
            return;
        }
        pages.Show(PageKind.Rewarded, identifier, localHostAssetUrl, new Dictionary<string, string> { ["$asset_path_0$"] = new Uri(localContentAssetUrl).AbsoluteUri }, HandleAdEvent);
    }

    /// <summary>Opens the game.</summary>
    public async void Click()
    {
        if (Core.GetService<CrossPromoService>() is not { } service)
            return;
        currentlyDisplayedAdInfo.alreadyClicked = await service.ExecuteClickAsync(AdUnit.Rewarded, currentlyDisplayedAdInfo);
        Events.Raise(Clicked);
    }

    public void Hide() => HideWithResult(false);

    public void HideWithResult(bool grantReward) => Core.RuntimeHost?.StartRoutine(End(grantReward));

    public void Destroy() => isDestroyed = true;

    public void Impress()
    {
        if (impressionTracked)
            return;
        impressionTracked = true;
        Core.GetService<CrossPromoService>()?.ExecuteImpression(AdUnit.Rewarded, currentlyDisplayedAdInfo, doAdvanceQueue: true);
    }

    public void OnAdExecuted(bool success)
    {
        if (success)
            Impress();
        Events.Raise(success ? Shown : ShowFailed);
    }

    void HandleAdEvent(string adId, string what, string data)
    {
        if (adId != identifier)
            return;
        switch (what)
        {
            case "shown":
                OnAdExecuted(data == "true");
                break;
            case "click":
                Click();
                break;
            case "hidden":
                HideWithResult(data == "true");
                break;
        }
    }

    IEnumerator End(bool grantReward)
    {
        yield return null;
        isDestroyed = true;
        GrantReward = grantReward;
        Events.Raise(Hidden);
    }
}
