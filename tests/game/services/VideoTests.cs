/*
 * Checks the whole way of a rewarded video: the request, the waiting board with sound and time
 * stopped, the film's page, and the reward or message at the end. The constructor loads the main
 * scene and waits for the ads, because the tests ask through the binding, which needs both.
 * Several tests take Surroundings before the request and compare it afterwards, so that a volume,
 * time scale or board that isn't given back shows at once. Failures come from being offline or
 * from replaced page services: one passes on damaged files, the other never answers.
 */
using Hurtle.Desktop.Keyboard;
using Quillfen.HyperCasual;
using Talvori.CrossPromo;
using Talvori.Web;
using Tumble.Audio;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Tests.Services;

public class VideoTests : GameTest
{
    protected override bool HasAds => true;

    readonly KeyFinger finger = new();

    /// <summary>
    /// Read anew at each use, because LoadMain may put other instances in place; one kept in a
    /// variable could belong to a scene that is gone.
    /// </summary>
    static IUpgrades Own => Hurtle.Upgrades.Current!;
    static PomkPluginsBinding Binding => PomkPluginsBinding.Instance!;

    /// <summary>What the player hears, how fast time runs, and which screen is up.</summary>
    static (float, float, BoardManager.Board?) Surroundings => (AudioListener.Volume, Clock.Scale, BoardManager.Instance?.CurrentBoard);

    /// <summary>
    /// Line breaks become spaces, so that the expected sentences can be written in one line.
    /// </summary>
    static string Message => QuestionPopup.Instance!.messageText.Text.Replace('\n', ' ');

    public VideoTests()
    {
        LoadMain();
        WaitFor(() => POMKIT.initializationComplete, "the ads");
    }

    /// <summary>As somebody does it who has no mouse.</summary>
    void Enter()
    {
        // Press and release get three frames each, and five more follow for whatever the release
        // sets off.
        foreach (bool isHeld in new[] { true, false })
        {
            finger.Hear(Key.Enter, isHeld, isFree: true);
            Frames(3);
        }
        Frames(5);
    }

    /// <summary>
    /// Sets the key directly in Controls, whereas Enter goes through the finger that turns keys
    /// into presses.
    /// </summary>
    static void Press(Key key)
    {
        Controls.SetKey(key, true);
        Frames(2);
        Controls.SetKey(key, false);
        Frames(3);
    }

    [Fact]
    public void A_video_that_was_watched_to_its_end_gives_the_upgrade_that_it_was_for()
    {
        var before = Surroundings;
        var (engine, boost) = (Own.LevelOf(Upgrade.Engine), Own.LevelOf(Upgrade.Tires));
        var watched = new List<PomkPluginsBinding.BonusType>();
        PomkPluginsBinding.OnVideoWatchedSuccessful += watched.Add;

        Binding.ShowVideo(PomkPluginsBinding.BonusType.upgrade_engine);
        WaitFor(() => PageLayer.IsOpen, "the film");
        Binding.ShowVideo(PomkPluginsBinding.BonusType.upgrade_boost);   // too late: somebody else has asked
        Assert.Equal((0, 0, BoardManager.Board.waitForPM), Surroundings);
        Enter();   // neither leaves the film nor opens the game that it shows
        Assert.True(PageLayer.IsOpen);
        // Longer than the fifteen seconds of the film, so leaving it now counts as having watched
        // it.
        Seconds(15.6f);
        Assert.Equal(engine, Own.LevelOf(Upgrade.Engine));   // until the player leaves
        Enter();

        // Only the engine has risen: the second request was dropped, not kept for later.
        Assert.Equal((engine + 1, boost), (Own.LevelOf(Upgrade.Engine), Own.LevelOf(Upgrade.Tires)));
        Assert.Equal([PomkPluginsBinding.BonusType.upgrade_engine], watched);
        Assert.Equal((before, 1), (Surroundings, EventManager.VideoSuccessCount()));
        Assert.False(PageLayer.IsOpen || QuestionPopup.IsShowed);
    }

    [Fact]
    public void A_video_for_the_result_pays_once_on_top_of_the_run()
    {
        GameManager.Instance!.StartGameplay();
        var page = ResultScreenManager.Instance!;
        page.AddTotalReward(100);
        GameManager.Instance.EndGameplay();
        Binding.ShowVideo(PomkPluginsBinding.BonusType.result_page);
        WaitFor(() => PageLayer.IsOpen, "the film");
        Seconds(15.6f);
        Enter();
        // The run's own payout and the video's reward must together make three or four times this
        // sum: with 100, the wallet holds 300 or 400.
        int payout = page.totalReward + page.totalBonus + page.totalBonusByCar;
        Assert.Contains(CoinsManager.Instance!.Coins, new[] { (uint)payout * 3, (uint)payout * 4 });

        // Going away and coming back must not offer the video again; only the key that collects is
        // left.
        BoardManager.Instance!.ShowBoard(BoardManager.Board.settings);
        BoardManager.Instance.ShowBoard(BoardManager.Board.resultPage);
        Assert.Equal((false, true), (page.videoButtonAnim!.show, page.getButtonAnim!.show));
    }

    /// <summary>
    /// The film has run long enough, but the scene is replaced before anybody closes it. The reward
    /// must come with the next load and not again with the one after, so what is remembered of it
    /// has to be erased once it is paid.
    /// </summary>
    [Theory]
    [InlineData(PomkPluginsBinding.BonusType.coins_store)]
    [InlineData(PomkPluginsBinding.BonusType.fortune_Wheel)]
    public void Whatever_ends_the_game_once_it_is_over_its_reward_comes_with_the_next_menu(PomkPluginsBinding.BonusType bonus)
    {
        Prefs.SetInt("attemptsCounter", 5);
        Prefs.SetInt("attemptsEndCounter", 5);
        LoadMain();
        (long, int) Wealth() => (CoinsManager.Instance!.Coins, Own.LevelOf(Upgrade.Engine) + Own.LevelOf(Upgrade.Tires) + Own.LevelOf(Upgrade.Earnings));
        // Wealth takes in the coins and the sum of three upgrade levels, so the test need not know
        // in which of them a bonus pays.
        var before = Wealth();
        Binding.ShowVideo(bonus);
        WaitFor(() => PageLayer.IsOpen, "the film");
        Seconds(15.2f);
        Assert.Equal(before, Wealth());

        LoadMain();
        var after = Wealth();
        Assert.NotEqual(before, after);
        LoadMain();
        Assert.Equal(after, Wealth());
    }

    [Fact]
    public void A_film_that_leads_somewhere_does_so_at_the_next_press_if_the_game_ended_before_it_was_closed()
    {
        Binding.ShowVideo(PomkPluginsBinding.BonusType.live_ops_unlocked);
        WaitFor(() => PageLayer.IsOpen, "the film");
        Seconds(15.2f);
        LoadMain();
        WaitFor(() => GameManager.Instance is { IsInited: true }, "the menu");
        Assert.False(GameManager.liveOps);   // he hasn't asked for it again

        // No frame passes before the check, so the earlier film must count at once, without a new
        // one.
        Binding.ShowVideo(PomkPluginsBinding.BonusType.live_ops_unlocked);
        Assert.Equal((true, BoardManager.Board.liveOps_playMenu), (GameManager.liveOps, BoardManager.Instance!.CurrentBoard));
    }

    [Fact]
    public void Who_leaves_it_early_gets_a_message_and_may_try_again()
    {
        var before = Surroundings;
        int engine = Own.LevelOf(Upgrade.Engine);
        // The second round proves that leaving early keeps nothing back that would block the next
        // request or change where it returns to.
        for (int i = 0; i < 2; i++)
        {
            Binding.ShowVideo(PomkPluginsBinding.BonusType.upgrade_engine);
            WaitFor(() => PageLayer.IsOpen, "the film");
            Seconds(3);
            Press(Key.Escape);
            Assert.Equal(("You need to watch whole video", before, engine),
                (Message, Surroundings, Own.LevelOf(Upgrade.Engine)));
            Seconds(0.6f);
            Press(Key.Escape);   // closes the message, and leaves what lies behind it
            Assert.Equal((false, before), (QuestionPopup.IsShowed, Surroundings));
            Seconds(1);
        }
    }

    /// <summary>Brings other files than were asked for.</summary>
    sealed class Damaged(ICrossPromoPages pages, string page, byte[]? film) : ICrossPromoPages
    {
        /// <summary>
        /// Writes altered copies into the data folder and passes them to the real service, so that
        /// its own reading meets the damage. A page of length zero means that the requested page is
        /// kept, and a missing film that the requested one is copied from the place its address
        /// points to.
        /// </summary>
        public void Show(PageKind kind, string adId, string pagePath, IReadOnlyDictionary<string, string> replacements, PageListener told)
        {
            string path = Path.Combine(Folders.Data, "page"), clip = Path.Combine(Folders.Data, "clip");
            File.WriteAllText(path, page.Length > 0 ? $"<script type=\"application/json\" id=\"page\">{page}</script>" : File.ReadAllText(pagePath));
            File.WriteAllBytes(clip, film ?? File.ReadAllBytes(new Uri(replacements["$asset_path_0$"]).LocalPath));
            // The replacements are copied first, so the caller's dictionary stays as it was and
            // only the clip's address changes.
            pages.Show(kind, adId, path, new Dictionary<string, string>(replacements) { ["$asset_path_0$"] = new Uri(clip).AbsoluteUri }, told);
        }

        public void HideBanner() { }
        public void UnloadBanner() { }
    }

    /// <summary>
    /// The first row keeps the page and spoils the film; the others keep the film and spoil the
    /// page: a reward time that is no number, an unknown colour, a clip that doesn't exist, one
    /// that never ends, and a list where an object belongs.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("""{ "title": "X", "colour": "#FFF", "clip": "$asset_path_0$", "rewardAfter": "soon" }""")]
    [InlineData("""{ "title": "X", "colour": "much", "clip": "$asset_path_0$", "rewardAfter": 5 }""")]
    [InlineData("""{ "title": "X", "colour": "#FFF", "clip": "nowhere", "rewardAfter": 5 }""")]
    [InlineData("""{ "title": "X", "colour": "#FFF", "clip": "file:///dev/zero", "rewardAfter": 5 }""")]   // endless
    [InlineData("[]")]
    public void After_a_damaged_film_or_page_the_menu_is_back(string page)
    {
        var before = Surroundings;
        // Without this wait the same message could simply mean that no video had been loaded yet,
        // and the damage would go untested.
        WaitFor(() => Binding.IsVideoAvailable(PomkPluginsBinding.BonusType.upgrade_engine), "a film");
        // The current service is handed in before it is replaced, so the new one wraps it. The
        // film is the beginning of an AVI file followed by 500 zeros.
        CrossPromoPages.Current = new Damaged(CrossPromoPages.Current!, page, page.Length > 0 ? null : [.. "RIFF\0\0\0\0AVI LIST"u8, .. new byte[500]]);
        Binding.ShowVideo(PomkPluginsBinding.BonusType.upgrade_engine);
        Seconds(1);
        Assert.Equal(("No video at the moment. Please try again.", before, false), (Message, Surroundings, PageLayer.IsOpen));
    }

    sealed class Silent : ICrossPromoPages
    {
        /// <summary>
        /// Never calls the listener, so only a time limit on the asking side can end the wait.
        /// </summary>
        public void Show(PageKind kind, string adId, string pagePath, IReadOnlyDictionary<string, string> replacements, PageListener told) { }
        public void HideBanner() { }
        public void UnloadBanner() { }
    }

    [Fact]
    public void Who_shows_nothing_and_says_nothing_is_given_up()
    {
        var before = Surroundings;
        WaitFor(() => Binding.IsVideoAvailable(PomkPluginsBinding.BonusType.upgrade_engine), "a film");
        CrossPromoPages.Current = new Silent();
        Binding.ShowVideo(PomkPluginsBinding.BonusType.upgrade_engine);
        // After 12 seconds the game still waits, after 13 it has given up: the limit lies between.
        Seconds(12);
        Assert.Equal((0, 0, BoardManager.Board.waitForPM), Surroundings);
        Seconds(1);
        Assert.Equal(("No video at the moment. Please try again.", before), (Message, Surroundings));
    }

    [Fact]
    public void Without_a_network_the_game_waits_a_little_and_goes_on()
    {
        var before = Surroundings;
        Internet.IsOffline = true;

        Binding.ShowVideo(PomkPluginsBinding.BonusType.upgrade_engine);
        // Offline the wait is shorter: it is still on after 6.4 seconds and over after 6.7.
        Seconds(6.4f);
        Assert.Equal((0, 0, BoardManager.Board.waitForPM), Surroundings);
        Seconds(0.3f);

        Assert.Equal(("No video at the moment. Please try again.", before), (Message, Surroundings));
    }

    [Fact]
    public void A_scene_that_goes_meanwhile_leaves_the_next_one_its_sound_and_its_keys()
    {
        Binding.ShowVideo(PomkPluginsBinding.BonusType.upgrade_engine);
        WaitFor(() => PageLayer.IsOpen, "the film");
        // The film's page outlives the scene that asked for it, yet the new scene must begin with
        // sound, running time and working input.
        LoadMain();
        Assert.Equal((1, 1, BoardManager.Board.playMenu), Surroundings);
        Assert.True(EventSystemController.Instance!.eventSystem!.Enabled);
        Seconds(1);
        Press(Key.Escape);   // leaves the film, which nobody waits for any more
        // An early exit normally brings a message about watching to the end; here it must not, as
        // the request went with the old scene.
        Assert.False(PageLayer.IsOpen || QuestionPopup.IsShowed);
    }
}
