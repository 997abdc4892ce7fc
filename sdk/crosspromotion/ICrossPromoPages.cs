namespace Talvori.CrossPromo;

public enum PageKind { Banner, Interstitial, Rewarded, MoreGames }

/// <summary>Hears what happens to a page: "shown" with "true" or "false" first, then any number of "click", and "hidden".</summary>
/// <param name="data">"hidden" of a rewarded page comes with whether the reward was earned; what the player does on the list of games, with the games.</param>
public delegate void PageListener(string adId, string eventId, string data);

/// <summary>Shows pages about our other games, over all that the game shows.</summary>
public interface ICrossPromoPages
{
    /// <param name="pagePath">The page's file.</param>
    /// <param name="replacements">Texts of the page, and what stands in their place.</param>
    /// <param name="told">Called on the main thread, and not before this has returned.</param>
    void Show(PageKind kind, string adId, string pagePath, IReadOnlyDictionary<string, string> replacements, PageListener told);

    /// <summary>Hides the banner. It comes back if it is shown again.</summary>
    void HideBanner();

    /// <summary>The banner hears "unloaded". One that had to make room for another hears "override".</summary>
    void UnloadBanner();
}

/// <summary>Who shows the pages. The game puts itself here.</summary>
public static class CrossPromoPages
{
    public static ICrossPromoPages? Current { get; set; }
}
