using Talvori.Serialization.Json;
using Tumble.Objects;

namespace Talvori.CrossPromo;

/// <summary>Shows one of our other games by a page. The page tells the unit's controller what happens, and that tells the ad.</summary>
/// <param name="localHostAssetUrl">The page's file.</param>
/// <param name="localContentAssetUrl">The file of the film or picture on it.</param>
public abstract class PageAd(AdUnit unit, string identifier, string localHostAssetUrl, string localContentAssetUrl, DisplayedAdInfo adInfo) : IAd
{
    DisplayedAdInfo currentlyDisplayedAdInfo = adInfo;
    bool isDestroyed, impressionTracked;

    public event Action? Shown, Hidden, ShowFailed, Clicked;

    /// <summary>Whether the ad can be shown. False, and an error, once it was destroyed.</summary>
    public bool CanBeUsed()
    {
        if (isDestroyed)
            Exceptions.Throw(new InvalidOperationException("This ad is disposed and should no longer be used. Request new ad through the service."));
        return !isDestroyed;
    }

    /// <summary>Shows the ad's page. That ends in <see cref="Shown"/> or <see cref="ShowFailed"/>, whatever breaks.</summary>
    public void Show()
    {
        if (!CanBeUsed())
            return;
        var contents = new Dictionary<string, string> { ["$asset_path_0$"] = new Uri(Path.GetFullPath(localContentAssetUrl)).AbsoluteUri };
        Prepare(contents);
        Log.Info($"[CP] Show {unit.ToString().ToLowerInvariant()} with id {identifier}.\nHost asset {localHostAssetUrl}\nContents:{Json.SerializeToString(contents)}");
        try
        {
            if (CrossPromoPages.Current is not { } pages)
                throw new InvalidOperationException("nobody shows pages");
            Show(pages, identifier, localHostAssetUrl, contents);
        }
        catch (Exception e)
        {
            Log.WarningFormat("[CP] The page can't be shown: {0}", e.Message);
            OnAdExecuted(false);
        }
    }

    /// <summary>The page is there, or can't be shown.</summary>
    public virtual void OnAdExecuted(bool success)
    {
        if (success)
            Impress();
        else
            Core.GetService<CrossPromoService>()?.PassOver(unit, currentlyDisplayedAdInfo);
        Events.Raise(success ? Shown : ShowFailed);
    }

    /// <summary>Opens the game that the ad is for.</summary>
    public virtual async void Click()
    {
        try
        {
            currentlyDisplayedAdInfo.alreadyClicked = await Core.GetService<CrossPromoService>()!.ExecuteClickAsync(unit, currentlyDisplayedAdInfo);
            Events.Raise(Clicked);
        }
        catch (Exception e)
        {
            Log.ErrorFormat("[CP] Exception during click.\n{0}", e);
        }
    }

    public abstract void Hide();

    public virtual void Destroy() => isDestroyed = true;

    /// <summary>Tells the server that the ad was seen; it counts once.</summary>
    public void Impress()
    {
        if (impressionTracked)
            return;
        impressionTracked = true;
        Core.GetService<CrossPromoService>()?.ExecuteImpression(unit, currentlyDisplayedAdInfo, doAdvanceQueue: true);
    }

    protected abstract void Show(ICrossPromoPages pages, string adId, string pagePath, IReadOnlyDictionary<string, string> contents);

    /// <summary>Adds what else is replaced on the page.</summary>
    protected virtual void Prepare(Dictionary<string, string> contents) { }

    protected void TellHidden() => Events.Raise(Hidden);
}
