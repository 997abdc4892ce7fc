/*
 * Checks the life of shown ads, from being taken through impression, click and reward to their
 * end, for full-screen ads, banners, lists of games and icons. The constructor writes the files of
 * three games and puts Pages in the place of the real pages, so a test decides what a page says of
 * itself. An ad is taken with Get, which notes its events in told, and shown with ShowWith.
 * Impressions and clicks are gathered in seen and clicked by bundle.
 */
using Talvori.CrossPromo;
using Talvori.CrossPromo.InteractiveIcons;
using Talvori.CrossPromo.InteractiveIconsUI;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI;

namespace Talvori.Tests.Sdk.CrossPromotion;

/// <summary>Ads of three games, on pages that do what a test wants.</summary>
public class ShownAdsTests : SdkTest
{
    readonly Pages pages = new();
    readonly List<string> told = [], seen = [], clicked = [];

    static CrossPromoService Ads => Service<CrossPromoService>();

    public ShownAdsTests()
    {
        // Two by two pixels of four bytes each. The width is found again in the icon's texture
        // below.
        var picture = new Picture("icon", 2, 2, new byte[16]);
        foreach (string game in (string[])["One", "Two", "Three"])
        {
            Write($"builds/{game}/note.txt", "");
            Write($"common/house/pages/{game}.html", "page");
            Write($"common/house/films/{game}.avi", "film");
            picture.Save(Path.Combine(Folders.Content, $"common/pictures/siblings/{game.ToLowerInvariant()}.png"));
        }
        Write("common/house/templates/banner-container.html", "page");
        Write("common/house/pages/moreGames.html", "page");
        CrossPromoPages.Current = pages;
        DefaultImpressionTarget.Impression += ad => seen.Add(ad.bundleId!);
        ClickTarget.Click += ad => clicked.Add(ad.bundleId!);
        Assert.True(Core.IsInitialized);
        Frames(60);   // all files come
    }

    T Get<T>() where T : class, IAd
    {
        // There has to be an ad, or the first subscription throws. The events of several ads go
        // into the same list, so a test reads it between them where it matters.
        var ad = Ads.GetAd<T>()!;
        ad.Shown += () => told.Add("shown");
        ad.ShowFailed += () => told.Add("failed");
        ad.Hidden += () => told.Add("hidden");
        return ad;
    }

    /// <summary>
    /// Empties the list, so each check sees only what came since the one before.
    /// </summary>
    string Told()
    {
        string all = string.Join(' ', told);
        told.Clear();
        return all;
    }

    void ShowWith(IAd ad, string answer)
    {
        // Has to be set before Show, as the page gives its answer while it is being shown. The
        // frames let events arrive that are not raised at once.
        pages.Answer = answer;
        ad.Show();
        Frames(3);
    }

    [Theory]
    [InlineData("true", "shown", 1)]
    [InlineData("false", "failed", 0)]
    [InlineData("nonsense", "failed", 0)]
    [InlineData("broken", "failed", 0)]   // the page throws
    [InlineData("nobody", "failed", 0)]
    public void A_page_is_shown_and_counts_or_it_fails(string answer, string expected, int impressions)
    {
        // Without any pages, showing has to end in the same event as with a page that fails.
        if (answer == "nobody")
            CrossPromoPages.Current = null;
        foreach (var ad in (IAd[])[Get<Interstitial>(), Get<Rewarded>(), Get<Banner>()])
        {
            seen.Clear();
            ShowWith(ad, answer);
            Assert.Equal((expected, impressions), (Told(), seen.Count));
        }
    }

    [Theory]
    [InlineData("hidden")]
    [InlineData("OnAdHidden")]
    public void A_film_that_was_watched_grants_its_reward_once_the_page_has_gone(string end)
    {
        var ad = Get<Rewarded>();
        bool? result = null;
        // GrantReward has to be true by the time this event is raised, not just afterwards;
        // otherwise the result would be false.
        ad.HiddenWithResult += granted => result = granted && ad.GrantReward;
        ShowWith(ad, "true");
        // The page says this for the second time. The event is passed on again, but the impression
        // is counted once.
        pages.Tell("shown", "true");
        pages.Tell("click", "");
        pages.Tell(end, "True");
        // The page has already told its end, but hidden is raised only in a later frame.
        Assert.Equal("shown shown", Told());
        Frames(3);
        Assert.Equal(("hidden", true, 1, 1), (Told(), result, seen.Count, clicked.Count));

        // An ad of this kind is used up once it was shown; another one has to be taken.
        Assert.Throws<InvalidOperationException>(ad.Show);
        var other = Get<Rewarded>();
        ShowWith(other, "true");
        // Hidden by the game and not by the page, so nobody said that the film was watched, and
        // there is no reward.
        other.Hide();
        Frames(3);
        Assert.False(other.GrantReward);
        Assert.Equal(2, seen.Distinct().Count());   // another game's turn
    }

    [Fact]
    public void A_banner_comes_back_until_it_is_destroyed()
    {
        var banner = Get<Banner>();
        ShowWith(banner, "true");
        banner.Hide();
        ShowWith(banner, "true");
        // Coming back raises shown again but is no second impression.
        Assert.Equal(("shown hidden shown", 1), (Told(), seen.Count));
        banner.Destroy();
        Assert.Throws<InvalidOperationException>(banner.Show);
        // The last Show threw before it reached the pages, and destroying unloads the banner
        // without hiding it first.
        Assert.Equal("show hide show unload", string.Join(' ', pages.Asked));
    }

    [Fact]
    public void The_list_of_games_counts_each_game_once_and_opens_what_is_pressed()
    {
        var ad = Get<MoreGames>();
        ShowWith(ad, "true");
        // Must do nothing; a second shown would turn up in the check of Told below.
        ad.Show();   // it is there already
        pages.Tell("impression", """{ "type": "impression", "platformIds": ["hurtle.one", "hurtle.two", "hurtle.one"] }""");
        pages.Tell("click", """{ "type": "click", "platformId": "hurtle.two" }""");
        Frames(3);
        Assert.Equal(["hurtle.one", "hurtle.two", "click", "hurtle.two"], [.. seen, "click", .. clicked]);

        pages.Tell("hidden", "");
        Assert.Equal("shown hidden", Told());
        Assert.Throws<InvalidOperationException>(ad.Show);

        ShowWith(Get<MoreGames>(), "true");
        pages.Tell("impression", """{ "type": "impression", "platformIds": ["hurtle.one"] }""");
        // The new list names hurtle.one again, but that game was counted with the first list, so
        // the number stays at two.
        Assert.Equal(2, seen.Count);

        // What a page says may be unreadable or name an unknown game. Either is written as an
        // error and mustn't throw into the page.
        pages.Tell("click", "no JSON");
        ExpectError("error deserializing callback data");
        pages.Tell("click", """{ "type": "click", "platformId": "nobody" }""");
        ExpectError("Could not find click target for nobody");
    }

    [Fact]
    public void Icons_never_show_one_game_twice()
    {
        var icons = new InteractiveIcon[3];
        for (int i = 0; i < 3; i++, Frames(6))   // each one that is taken lets another come
            icons[i] = Get<InteractiveIcon>();
        Assert.Equal(3, icons.Select(icon => icon.PromotedAppId).Distinct().Count());
        // A taken icon keeps its game until it is destroyed, so with three games there is no
        // fourth icon.
        Assert.Null(Ads.GetAd<InteractiveIcon>());
        icons[1].Show();
        Frames(4);
        icons[1].Impress();
        Assert.Equal(("shown", 1, 2), (Told(), seen.Count, icons[1].Tex!.Width));

        icons[1].Destroy();
        // Destroying frees the game at once: the same one is given out again without a frame in
        // between.
        Assert.Equal(icons[1].PromotedAppId, Ads.GetAd<InteractiveIcon>()?.PromotedAppId);
    }

    [Fact]
    public void What_cannot_be_shown_makes_room_for_the_next_one()
    {
        ShowWith(Get<Interstitial>(), "true");
        ShowWith(Get<Rewarded>(), "false");
        ShowWith(Get<Rewarded>(), "true");
        // The rewarded ad that failed left no impression. The two that are counted belong to
        // different games.
        Assert.Equal(2, seen.Distinct().Count());

        var host = new SceneObject("square", new RectTransform());
        var square = Get<EmbeddedSquare>();
        // The file holds just the word film, so playing it fails. The next square then has to be
        // for another game.
        square.Show(host.Add<Image>(), host, static _ => { });   // its film is none
        Frames(3);
        Assert.NotEqual(square.PromotedAppId, Get<EmbeddedSquare>().PromotedAppId);
    }

    [Fact]
    public void A_row_of_icons_that_found_them_all_taken_asks_again()
    {
        var taken = new List<InteractiveIcon>();
        // Takes icons until none is left, with frames after each one so that the next can come.
        for (; Ads.GetAd<InteractiveIcon>() is { } icon; Frames(6))
            taken.Add(icon);
        var row = new SceneObject("row", new RectTransform());
        var place = new SceneObject("place", new RectTransform()) { Tag = InteractiveIconsUiOverlay.IconClassname };
        place.SetParent(row, keepWorld: false);
        place.Add<Image>();
        place.Add<Button>();
        var overlay = row.Add<InteractiveIconsUiOverlay>();
        overlay.ShowAll();
        Frames(5);
        // The row is invisible as long as it has no icon. One that is freed and a second ShowAll
        // are enough to bring it back.
        Assert.Equal(0, row.Get<CanvasGroup>()!.alpha);
        taken[0].Destroy();
        overlay.ShowAll();
        Frames(5);
        Assert.Equal(1, row.Get<CanvasGroup>()!.alpha);
    }

    sealed class Pages : ICrossPromoPages
    {
        string adId = "";
        PageListener? told;

        /// <summary>What the next page says of itself.</summary>
        public string Answer { get; set; } = "true";

        public List<string> Asked { get; } = [];

        public void Show(PageKind kind, string adId, string pagePath, IReadOnlyDictionary<string, string> replacements, PageListener told)
        {
            // Thrown before anything is noted, so a broken page leaves no trace in Asked and no
            // listener.
            if (Answer == "broken")
                throw new IOException("no page today");
            Asked.Add("show");
            (this.adId, this.told) = (adId, told);
            Tell("shown", Answer);
        }

        /// <summary>
        /// Speaks as the page that was shown last, so something must have been shown before.
        /// </summary>
        public void Tell(string what, string data) => told!(adId, what, data);
        public void HideBanner() => Asked.Add("hide");
        public void UnloadBanner() => Asked.Add("unload");
    }
}
