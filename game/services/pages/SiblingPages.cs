/*
 * Answers requests for cross-promotion pages: reads the page's file on the main thread, then fills
 * a template or the banner strip from it. PageFile.TryShow calls back into the private Show, which
 * picks the widget by kind; the widget's events reach the listener as "click", "impression" and
 * "hidden". A banner can be asked for while a page is open, but the other kinds are refused then.
 */
using System.Text.Json;
using Talvori.CrossPromo;

namespace Hurtle.Services;

/// <summary>Shows pages about our other games with the game's own widgets: films and lists over all screens, banners at their lower edge.</summary>
public sealed class SiblingPages : ICrossPromoPages
{
    public void Show(PageKind kind, string adId, string pagePath, IReadOnlyDictionary<string, string> replacements, PageListener told) =>
        MainThread.Post(() =>
        {
            // wasOpen has to be read first. A request refused because a page is open must leave
            // that page alone, while one that failed after PageLayer.Open, say for a template
            // without its VideoPage, leaves a page to be cleared.
            bool wasOpen = PageLayer.IsOpen, isShown = PageFile.TryShow(pagePath, replacements, page => Show(kind, adId, page, (what, data) => told(adId, what, data)));
            if (!isShown && !wasOpen)
                PageLayer.Close();   // half of it may be there
            told(adId, "shown", isShown ? "true" : "false");
        });

    public void HideBanner() => BannerStrip.Hide();
    public void UnloadBanner() => BannerStrip.Unload();

    /// <summary>Whoever has a page open isn't interrupted: his would never end.</summary>
    static bool Show(PageKind kind, string adId, PageFile page, Action<string, string> tell) => kind switch
    {
        PageKind.Banner => page.Picture is { } picture && BannerStrip.Show(adId, page.Promoted, picture, tell),
        _ when PageLayer.IsOpen => false,
        PageKind.Rewarded => ShowFilm("popups/clip", page, page.SecondsToReward, tell),
        PageKind.Interstitial => ShowFilm("popups/clipUnasked", page, 0, tell),
        PageKind.MoreGames => ShowGames(page.Games, tell),
        _ => false,
    };

    static bool ShowFilm(string template, PageFile page, float seconds, Action<string, string> tell)
    {
        var (film, game) = (page.Film, page.Promoted);
        if (film is null || PageLayer.Open(template)?.Get<VideoPage>() is not { } shown)
            return false;
        shown.Begin(film, game.Title, game.Colour, seconds);
        shown.PlayPressed += () => tell("click", "");
        // With 0 seconds the time is over from the start, so an interstitial ends with "true"; a
        // rewarded film left early ends with "false".
        shown.Closed += isOver => Close(tell, isOver ? "true" : "false");
        return true;
    }

    static bool ShowGames(IReadOnlyList<PageFile.Game> games, Action<string, string> tell)
    {
        if (PageLayer.Open("popups/moreGames")?.Get<GamesPage>() is not { } shown)
            return false;
        shown.PlayPressed += id => tell("click", JsonSerializer.Serialize(new { type = "click", platformId = id }));
        shown.Seen += ids => tell("impression", JsonSerializer.Serialize(new { type = "impression", platformIds = ids }));
        shown.Closed += () => Close(tell, "");
        shown.Begin(games);
        return true;
    }

    static void Close(Action<string, string> tell, string data)
    {
        // The layer is closed first, so a listener that reacts to "hidden" finds no page open.
        PageLayer.Close();
        tell("hidden", data);
    }
}
