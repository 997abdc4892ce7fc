/*
 * Carries one page from its address to the screen, and the page's events back to the service.
 * SetMoreGamesData stores the address with its games and starts a download; OnDownloaded then
 * swaps the address for the file. GetAdForPlacement has to make the ad before ShowMoreGames can
 * show it. Events come back through the static HandleAdEvent to the controller in Current, so they
 * are dropped before Initialize and after Deinitialize.
 */
using Talvori.Assets;
using Talvori.Serialization.Json;
using Talvori.Web;

namespace Talvori.CrossPromo;

/// <summary>Has the page that lists our games, and counts what the player sees and opens there.</summary>
public sealed class MoreGamesController(CrossPromoService service) : IAdUnitController, IMoreGamesController
{
    const string LogPreamble = "[MoreGamesController] ";
    const uint Version = 1;

    /// <summary>The page: its address, until its file is here.</summary>
    string hostHtmlLocalPath = "";

    /// <summary>The games on it, by their identifiers.</summary>
    Dictionary<string, DisplayedAdInfo> adInfos = [];

    /// <summary>
    /// Made on request and kept until the page is hidden, so shown and click events reach the
    /// object that was handed out.
    /// </summary>
    MoreGames? currentAd;
    /// <summary>
    /// Set as a page is asked for, then confirmed or cleared by OnShown, and cleared by OnHidden.
    /// </summary>
    bool isDisplaying;

    /// <summary>Of the service that runs.</summary>
    internal static MoreGamesController? Current { get; private set; }

    /// <summary>
    /// True as soon as an address is accepted, not only once the file is here; until then
    /// ShowMoreGames passes on the address itself.
    /// </summary>
    public bool IsAvailable => hostHtmlLocalPath.Length > 0;

    public void Initialize() => Current = this;
    public void Deinitialize() => Current = null;

    /// <summary>
    /// There is one page for all placements and no queue, so the name is ignored, and the two
    /// methods below have nothing to do.
    /// </summary>
    public bool IsAdAvailableForPlacement(string placement) => IsAvailable;
    public void SetWaterfallsData(List<WaterfallEntry> entries) { }
    public void AdvanceQueue(string placement) { }

    public IAd? GetAdForPlacement(string placement)
    {
        // The same object is given again until it is destroyed or its page was hidden.
        if (IsAvailable)
            return currentAd is { IsDestroyed: false } ad ? ad : currentAd = new MoreGames();
        Log.InfoFormat("{0} hostHtmlLocalPath is null, MoreGames is not available, this can happen if MoreGames  queue failed to download, " +
            "or if MoreGames are disabled in the waterfall source (check if UseMoreGames is true)", LogPreamble);
        return null;
    }

    public void SetMoreGamesData(string contentUrl, Dictionary<string, DisplayedAdInfo>? adInfos)
    {
        // Bad input is refused before anything is stored, so the page and games from an earlier
        // call stay in use.
        if (adInfos is null || string.IsNullOrEmpty(contentUrl))
        {
            Log.ErrorFormat(adInfos is null ? "{0} Null click dictionary received " : "{0} The content address is empty", LogPreamble);
            return;
        }
        if (!Internet.TryRead(Secure(contentUrl), out var page))
            return;
        (hostHtmlLocalPath, this.adInfos) = (contentUrl, adInfos);
        // If this fails, or there is no Core.Assets, the address stored above stays, and the page
        // remains available through it.
        Core.Assets?.DownloadTemporaryResource(page.AbsoluteUri, Version, null, OnDownloaded, static download => Log.ErrorFormat(
            "{0} Could not download asset {1} with error {2} status code {3}", LogPreamble, download.FileUrl, download.Error, download.StatusCode));
    }

    public void ShowMoreGames()
    {
        if (isDisplaying)
        {
            Log.WarningFormat("{0} The More Games ad is already being displayed. Calling {1} method while it is displayed won't do anything.",
                LogPreamble, nameof(ShowMoreGames));
            return;
        }
        if (currentAd is null || !IsAvailable)
        {
            Log.ErrorFormat(currentAd is null ? "{0} currentAd==null" : "{0} Asset not downloaded, aborting", LogPreamble);
            return;
        }
        // Set before the page is asked for, because OnShown has the last word: without pages it is
        // called below with false and clears this again.
        isDisplaying = true;
        // The page gets the identifiers of installed games as one text, such as "a, b".
        var contents = new Dictionary<string, string> { ["$whitelist_0$"] = string.Join(", ", adInfos.Keys.Where(IsInstalled)) };
        Log.InfoFormat("{0} Opening MoreGames, about to Call native, path={1}", LogPreamble, hostHtmlLocalPath);
        Log.InfoFormat("{0} Transfer content {1}", LogPreamble, Json.SerializeToString(contents));
        if (CrossPromoPages.Current is { } pages)
            pages.Show(PageKind.MoreGames, currentAd.Uid, hostHtmlLocalPath, contents, HandleAdEvent);
        else
            OnShown(false);
    }

    /// <summary>Takes what the page tells.</summary>
    public static void HandleAdEvent(string adId, string eventId, string data) => Current?.Handle(adId, eventId, data);

    void Handle(string adId, string eventId, string data)
    {
        Log.InfoFormat("{0} More Games callback eventId:{1} data:{2}  adId:{3} ", LogPreamble, eventId, data, adId);
        switch (eventId)
        {
            case "click":
                OnClicked(data);
                break;
            case "hidden":
                OnHidden();
                break;
            case "impression":
                OnImpression(data);
                break;
            // Takes "true" and "False" in any casing; other data, such as "1", goes to the next
            // case, which only logs.
            case "shown" when bool.TryParse(data, out bool success):
                OnShown(success);
                break;
            case "shown":
                Log.ErrorFormat("shown error parsing parameter {0}", data);
                break;
            default:
                Log.ErrorFormat("[MoreGames] Unrecognized ad event {0} for interstitial with id {1} and data: {2}", eventId, adId, data);
                break;
        }
    }

    void OnShown(bool success)
    {
        Log.InfoFormat("{0} Shown with result of  {1}", LogPreamble, success);
        // A failed start clears the flag but keeps currentAd, so ShowMoreGames can be tried again
        // with the same ad.
        isDisplaying = success;
        currentAd?.TellShown(success);
    }

    void OnHidden()
    {
        isDisplaying = false;
        // The field is emptied before End is called, so a request for an ad made during End gets a
        // new object, not the finished one.
        var ad = currentAd;
        currentAd = null;
        ad?.End();
    }

    void OnClicked(string data)
    {
        if (Read<MoreGamesClickCallbackData>(data) is not { } click)
            return;
        // Not awaited: Click follows as soon as Open has to wait, not when the service is done
        // with the click.
        Open(click.platformId);
        currentAd?.Click();
    }

    async void Open(string id)
    {
        if (!adInfos.TryGetValue(id, out var game))
        {
            Log.ErrorFormat("{0} Could not find click target for {1}", LogPreamble, id);
            return;
        }
        // No caller can catch what an async void method throws after its start, so failures are
        // logged here.
        try
        {
            game.isInstalled = IsInstalled(id);
            Log.InfoFormat("{0} will await HandleClick {1}", LogPreamble, id);
            // Once true it stays true: a later click that returns false gives true | false, which
            // is true.
            game.alreadyClicked |= await service.ExecuteClickAsync(AdUnit.MoreGames, game);
            adInfos[id] = game;
        }
        catch (Exception e)
        {
            Log.Error($"{LogPreamble} {e.GetType()} {e.Message} {id}");
        }
    }

    /// <summary>Each game counts once, however often the page is opened.</summary>
    void OnImpression(string data)
    {
        foreach (string id in Read<MoreGamesImpressionCallbackData>(data)?.platformIds ?? [])
            if (!adInfos.TryGetValue(id, out var game))
                Log.ErrorFormat("{0} could not find analytics data for {1}", LogPreamble, id);
            else if (!game.alreadyImpressed)
            {
                service.ExecuteImpression(AdUnit.MoreGames, game, doAdvanceQueue: true);
                // The mark is kept in adInfos, so new data from SetMoreGamesData counts by the
                // marks of its own entries.
                game.alreadyImpressed = true;
                // Written back because TryGetValue gives a copy if DisplayedAdInfo is a value
                // type, and the mark would be lost with it.
                adInfos[id] = game;
            }
    }

    void OnDownloaded(IAssetFileDownloadRequest download)
    {
        hostHtmlLocalPath = download.DestinationPath;
        Log.InfoFormat("{0} successfully downloaded html {1}", LogPreamble, hostHtmlLocalPath);
    }

    /// <summary>
    /// The filter answers the opposite question, so false means installed. Without a filter the
    /// answer is null, and null == false is false: the game counts as not installed.
    /// </summary>
    bool IsInstalled(string id) => service.AdFilter?.IsTargetAppNotInstalled(new AdFilterArgs(id, id)) == false;

    /// <summary>Null, and a line in the log, for what isn't such data.</summary>
    static T? Read<T>(string data) where T : class
    {
        try
        {
            // The JSON text null parses without an exception but gives no object, so it goes on to
            // the same log line as malformed data.
            if (Json.DeserializeFromString<T>(data) is { } read)
                return read;
        }
        catch (InvalidJsonFormatException) { }
        Log.ErrorFormat("{0} error deserializing callback data {1}", LogPreamble, data);
        return null;
    }

    /// <summary>A server on this machine needs no certificate.</summary>
    static string Secure(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme == Uri.UriSchemeHttp && !uri.IsLoopback ? "https" + address["http".Length..] : address;

    internal static void Reset() => Current = null;
}
