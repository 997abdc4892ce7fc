/*
 * Checks where and when the game offers its siblings: a square with films in the level selection,
 * a key on the menu that opens a page of cards, and a shelf in the settings. Open sets the run
 * counters, loads the main scene and lets it settle; the tests then switch boards and read the
 * animations' flags, the page layer and the reports that the constructor collects. The reports'
 * order counts, because tests take the last one as the outcome of a press. Nested classes replace
 * the remote values and the page service where a test has to control them.
 */
using Talvori;
using Talvori.CrossPromo;
using Talvori.CrossPromo.InteractiveIconsUI;
using Talvori.Sdks;
using Talvori.Web;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;
using Tumble.Video;

namespace Hurtle.Tests.Services;

/// <summary>Where the game shows its siblings.</summary>
public class SiblingPlaceTests : GameTest
{
    readonly List<string> reported = [];

    protected override string Build => "Kestrow";
    protected override bool HasAds => true;

    static CrosspromoController Square => Find.First<CrosspromoController>()!;
    static MoreGamesCrossPromo More => Find.First<MoreGamesCrossPromo>()!;

    /// <summary>
    /// Subscribed before a scene is loaded, so that the first film's report is caught as well. Only
    /// a report's first value is kept, which gives entries such as "Square hurtle.alvenor".
    /// </summary>
    public SiblingPlaceTests() => Report.Written += (name, values) =>
    {
        if (name is "Square" or "WouldOpen")
            reported.Add($"{name} {values[0].Value}");
    };

    /// <summary>
    /// The counters have to be in the preferences before the scene loads, as they decide whether
    /// the offers appear: with 7 runs they stay away, with 8 they may come.
    /// </summary>
    static void Open(int runs)
    {
        Prefs.SetInt("attemptsCounter", runs);
        Prefs.SetInt("attemptsEndCounter", runs);
        LoadMain();
        Seconds(1);
    }

    static bool IsSeen(SiblingOffer offer) => offer.contentAnim.show;

    static void ShowLevels()
    {
        BoardManager.Instance!.ShowBoard(BoardManager.Board.levelSelect);
        Seconds(1);
    }

    [Fact]
    public void The_square_shows_one_game_after_another_and_opens_the_one_that_is_seen()
    {
        Open(runs: 8);
        Assert.False(IsSeen(Square));   // one way to them is enough on the menu
        ShowLevels();
        Assert.True(IsSeen(Square) && !IsSeen(More));
        // A copy, because a film that draws into the same array would otherwise be compared with
        // itself.
        byte[] before = [.. Square.rawImage.picture!.Pixels];
        Seconds(0.5f);
        Assert.NotEqual(before, Square.rawImage.picture.Pixels);

        // The first three films must be of different games; the fourth is the one on show when the
        // square is pressed.
        WaitFor(() => reported.Count == 4, "four films", seconds: 40);
        Assert.Equal(3, reported.Take(3).Distinct().Count());
        string shown = reported[^1];
        Square.ClickedOnZorbel();
        Frames(5);
        // Turns "Square hurtle.alvenor" into "WouldOpen alvenor", which is how the opening of the
        // same game is reported, apart from upper and lower case.
        Assert.Equal(shown.Replace("Square hurtle.", "WouldOpen ", StringComparison.Ordinal), reported[^1], ignoreCase: true);
        Assert.Equal(5, reported.Count);

        BoardManager.Instance!.ShowBoard(BoardManager.Board.playMenu);
        GameManager.Instance!.StartGameplay();
        Seconds(0.5f);
        Assert.False(IsSeen(Square) || IsSeen(More));
        // The player itself has to be gone during a run, not merely out of sight.
        Assert.Null(Square.Get<VideoPlayer>());
    }

    /// <summary>
    /// At 8 runs the first remote value takes the square away when it says "true" in whatever case.
    /// The second brings the key with "True" or "1", but not with "yes". At 7 runs even "TRUE"
    /// brings nothing.
    /// </summary>
    [Theory]
    [InlineData(0, "", "", false, false)]
    [InlineData(7, "", "TRUE", false, false)]
    [InlineData(8, "TRUE", "True", false, true)]
    [InlineData(8, "", "1", true, true)]
    [InlineData(8, "true", "yes", false, false)]
    public void Newcomers_and_remote_values_decide_who_sees_them(int runs, string withoutSquare, string withKey, bool square, bool key)
    {
        // Has to be in place before Open loads the scene that asks for it.
        Outside.RemoteConfig = new Values { ["_GAME_VERSION_ON_STORE"] = "99", ["_GAME_DISABLE_ZORBEL_CROSSPROMO"] = withoutSquare, ["more_games_button_enable"] = withKey };
        Open(runs);
        // Read while the menu is still up, since the key belongs there and the square to the level
        // selection that follows.
        bool isKeySeen = IsSeen(More);
        ShowLevels();
        Assert.Equal((square, key), (IsSeen(Square), isKeySeen));
    }

    [Fact]
    public void The_key_opens_one_page_which_the_back_key_closes()
    {
        Open(runs: 8);
        var ad = Core.GetService<CrossPromoService>()!.GetAd(AdUnit.MoreGames)!;
        int shown = 0;
        ad.Shown += () => shown++;
        More.ClickedOnMoreGames();
        // No frame passes between the two presses, so the page must count as asked for from the
        // first one on, or it would be shown twice.
        More.ClickedOnMoreGames();
        Seconds(0.6f);
        Assert.Equal(1, shown);
        var cards = Find.All<GameCard>();
        // The build under test is Kestrow, so its own card must be missing from the list.
        Assert.True(cards.Count >= 3 && cards.TrueForAll(static card => card.picture.picture is not null && card.Id != "hurtle.kestrow"));

        cards[1].Get<Button>()!.Click();
        Frames(5);
        Assert.StartsWith("WouldOpen", reported[^1]);
        // Held for two frames before it is released, so that code which looks at the keys once a
        // frame sees it go down.
        Controls.SetKey(Key.Escape, true);
        Frames(2);
        Controls.SetKey(Key.Escape, false);
        Assert.False(PageLayer.IsOpen);
        Seconds(0.5f);
        More.ClickedOnMoreGames();
        Frames(5);
        Assert.True(PageLayer.IsOpen);
    }

    /// <summary>
    /// Repeated entries with one id end up as a single card, and 100,000 letters are accepted,
    /// though cut to 5000 at most on the card. With 3000 entries or a million letters the whole
    /// list is refused: "shown false", and no card at all.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 1)]
    [InlineData(100, 1, 1)]            // one game, again and again
    [InlineData(3000, 1, 0)]
    [InlineData(1, 100_000, 1)]        // a title that nobody reads
    [InlineData(1, 1_000_000, 0)]
    public void A_list_from_afar_that_has_no_end_does_not_stop_the_game(int games, int letters, int cards)
    {
        Open(runs: 8);
        // The two dollar signs reserve double braces for the inserted title and leave single ones
        // to the JSON. The statement also declares the path that the next lines use.
        string game = $$"""{ "id": "hurtle.alvenor", "title": "{{new string('W', letters)}}", "colour": "#FFFFFF" }""", path = Path.Combine(Folders.Data, "list");
        File.WriteAllText(path, $$"""<script type="application/json" id="page">{ "games": [ {{string.Join(',', Enumerable.Repeat(game, games))}} ] }</script>""");
        var told = new List<string>();
        CrossPromoPages.Current!.Show(PageKind.MoreGames, "list", path, new Dictionary<string, string>(), (_, what, data) => told.Add($"{what} {data}"));
        Frames(10);
        Assert.Contains(cards > 0 ? "shown true" : "shown false", told);
        Assert.Equal(cards, Find.All<GameCard>().Count);
        Assert.True(Find.All<GameCard>().TrueForAll(static card => card.title.Text.Length <= 5000));
    }

    /// <summary>The list's file is damaged, say.</summary>
    sealed class NoPages : ICrossPromoPages
    {
        /// <summary>
        /// Answers before Show returns, so the caller meets the refusal in the middle of its own
        /// call.
        /// </summary>
        public void Show(PageKind kind, string adId, string pagePath, IReadOnlyDictionary<string, string> replacements, PageListener told) => told(adId, "shown", "false");
        public void HideBanner() { }
        public void UnloadBanner() { }
    }

    [Fact]
    public void Where_the_page_fails_one_of_the_games_comes_and_the_key_still_works_afterwards()
    {
        Open(runs: 8);
        var (pages, panel) = (CrossPromoPages.Current, Find.First<DisplayAppPanel>()!);
        CrossPromoPages.Current = new NoPages();
        More.ClickedOnMoreGames();
        More.ClickedOnMoreGames();
        // The panel has taken over from the page, and the second press has not brought a page on
        // top of it.
        Assert.False(panel.CanShowAd || PageLayer.IsOpen);
        panel.ButtonInterstitial();
        Assert.StartsWith("WouldOpen", reported[^1]);
        // Just over the two seconds for which the panel refuses to close.
        Seconds(2.1f);
        panel.ButtonClose();
        Assert.True(panel.CanShowAd);

        CrossPromoPages.Current = pages;
        More.Hide();   // as with each board that comes
        More.Show();
        More.ClickedOnMoreGames();
        Frames(5);
        Assert.True(PageLayer.IsOpen && panel.CanShowAd);
    }

    [Fact]
    public void The_settings_have_a_shelf_with_four_of_them()
    {
        Open(runs: 8);
        BoardManager.Instance!.ShowBoard(BoardManager.Board.settings);
        Seconds(2);
        var icons = Find.All<InteractiveIconsUiSingleDisplay>();
        // Pictures are counted over all icons, visible or not, so a sibling that appeared twice
        // would bring the second number below four.
        Assert.Equal((4, 4), (icons.Count(static icon => icon.IsVisible), icons.Select(static icon => icon.image!.picture).Distinct().Count()));
    }

    [Fact]
    public void Without_a_network_nothing_comes()
    {
        Internet.IsOffline = true;
        Open(runs: 8);
        Assert.False(IsSeen(Square) || IsSeen(More));
    }

    /// <summary>
    /// Reports success within the call itself, so the values are there without waiting for a frame,
    /// and hands itself out as the entries.
    /// </summary>
    sealed class Values : Dictionary<string, string>, IRemoteConfigPlugin
    {
        public void Initialize(long minimumFetchInterval, Action succeeded) => succeeded();
        public void Fetch(Action succeeded, Action failed) => succeeded();
        public IReadOnlyDictionary<string, string> GetConfigEntries() => this;
    }
}
