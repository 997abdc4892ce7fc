namespace Talvori.CrossPromo;

public enum PageKind { Banner, Interstitial, Rewarded, MoreGames }

/// <summary>Shows pages about our other games, over all that the game shows.</summary>
public interface ICrossPromoPages
{
    /// <summary>
    /// Sends the ad, what happened, and more about it: "shown" with "true" or "false", "click", and "hidden", which for a rewarded page comes
    /// with whether the reward was earned. Nothing comes before <see cref="Show"/> has returned.
    /// </summary>
    event Action<string, string, string>? AdEvent;

    /// <param name="pagePath">The page's file.</param>
    /// <param name="replacements">Texts of the page, and what stands in their place.</param>
    void Show(PageKind kind, string adId, string pagePath, IReadOnlyDictionary<string, string> replacements);
}

/// <summary>Who shows the pages. The game puts itself here.</summary>
public static class CrossPromoPages
{
    public static ICrossPromoPages? Current { get; set; }
}
