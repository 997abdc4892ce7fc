using Talvori.Links;
using Talvori.Serialization.Json;
using Talvori.Web;
using Tumble.Objects;
using Tumble.Time;

namespace Talvori.CrossPromo;

/// <summary>
/// Tells those who count clicks, and opens the game: by the page that one of them leads to, if the ad has none of its own, else by its page or
/// its store.
/// </summary>
public sealed class ClickTarget : IClickTarget
{
    /// <summary>In addresses that may lead on to a store. They are asked at every click, the others at an ad's first one.</summary>
    const string RedirectTrue = "redirect=true";

    /// <summary>Seconds that all of them together may take: the player waits.</summary>
    const float LongestRequest = 5;

    public static event Action<DisplayedAdInfo>? Click;

    public int Priority => 100;

    public void Initialize() { }
    public void Deinitialize() { }

    public async Task<bool> ExecuteClick(AdUnit adUnit, DisplayedAdInfo adInfo)
    {
        Events.Raise(Click, adInfo);
        Log.Info(() => $"[CP] Opening store for {Json.SerializeToString(adInfo)}.");
        try
        {
            bool hasWebUrl = !string.IsNullOrEmpty(adInfo.webUrl);
            if (await HandleClickTrackingUrls(adInfo, openRedirects: !hasWebUrl && !adInfo.isInstalled))
                return false;
            string? address = hasWebUrl ? adInfo.webUrl : adInfo.storeUrl;
            return !string.IsNullOrEmpty(address) ? StoreLinks.Open(address)
                : adInfo.isInstalled ? AndroidStore.OpenAppDirectly(adInfo.bundleId)
                : AndroidStore.OpenStore(adInfo);
        }
        catch (Exception e)
        {
            Log.ErrorFormat("[CP] Exception {0}", e);
            return false;
        }
    }

    /// <returns>Whether one of them opened the store.</returns>
    static async Task<bool> HandleClickTrackingUrls(DisplayedAdInfo adInfo, bool openRedirects)
    {
        bool storeOpened = false;
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(LongestRequest), Clock.Provider);
        List<Task<string?>> answers = [..
            from url in adInfo.clickTrackingUrls ?? []
            where !adInfo.alreadyClicked || url.Contains(RedirectTrue, StringComparison.Ordinal)
            select MakeRequestAndCheckForRedirect(url, openRedirects, patience.Token)];
        foreach (var answer in answers)
        {
            if (await answer is not { } target)
                continue;
            if (storeOpened)
            {
                Log.InfoFormat("[CP] Multiple links redirecting to the store found, ignoring {0}", target);
                continue;
            }
            Log.InfoFormat("[CP] found redirect, opening {0}", target);
            storeOpened = StoreLinks.Open(target);
        }
        return storeOpened;
    }

    /// <returns>Where it leads; null if nowhere.</returns>
    static async Task<string?> MakeRequestAndCheckForRedirect(string url, bool checkForRedirect, CancellationToken patience)
    {
        Log.InfoFormat("[CP] Checking checkForRedirect={0} url={1}", checkForRedirect, url);
        try
        {
            using var answer = await Internet.ClientWithoutRedirects.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, patience);
            if (!checkForRedirect || (int)answer.StatusCode is not (301 or 302) || answer.Headers.Location is not { } location)
            {
                Log.InfoFormat("[CP] link was not redirect {0}", url);
                return null;
            }
            Log.InfoFormat("[CP] link {0} was redirect", url);
            var target = new Uri(new Uri(url), location);
            if (!target.Host.Contains(StoreLinks.AndroidHost, StringComparison.OrdinalIgnoreCase))
                return target.AbsoluteUri;
            string link = StoreLinks.AndroidApp + target.Query;
            Log.InfoFormat("[CP] returning redirection link {0} from uri {1}", link, target);
            return link;
        }
        catch (OperationCanceledException)
        {
            Log.Warning("[CP] Request for redirect has been canceled.");
        }
        catch (Exception e)
        {
            Log.InfoFormat("[CP] Exception while trying to execute click (malformed uri?) {0} {1}", e.Message, url);
        }
        return null;
    }

    internal static void Reset() => Click = null;
}
