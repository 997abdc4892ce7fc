/*
 * Checks what the ad services make of a server's answers, from good ones to broken or oversized
 * ones. StartWithAnswer sets the answer, starts the services and runs frames, so that the query
 * and the downloads behind it are over when a test looks. Tests then ask Ads for what is
 * available, and read the log lines and the requests noted in Asked. The last two tests start the
 * services themselves, one with the player's choice still open and one with sources that cannot be
 * used.
 */
using Talvori.CrossPromo;
using Talvori.Sdks;
using Talvori.Web;

namespace Talvori.Tests.Sdk.CrossPromotion;

/// <summary>What the server says, and what becomes of it.</summary>
public class AnswerTests : AdsTest
{
    /// <summary>Lets the server answer the query with a text, and deliver all files.</summary>
    void StartWithAnswer(string text, string settings = "", string ads = "")
    {
        // The query goes to a path under /api; whatever else is asked for is a file, whose content
        // does not matter here.
        Answer = path => path.StartsWith("/api") ? Say(text) : Say("file");
        StartAds(settings, ads);
        Frames(30);
    }

    /// <summary>
    /// Broken JSON, JSON of the wrong shape, type names where data belongs, and 2,000 open levels
    /// that never close.
    /// </summary>
    public static TheoryData<string> Nonsense =>
    [
        "null", "[]", "{", "<html>busy</html>", "\"queues\"", """{ "queues": 5 }""", """{ "queues": null }""", """{ "queues": [null, {}] }""",
        """{ "queues": [ { "adUnit": "embedded", "queue": "x" } ] }""", """{ "queues": [ { "adUnit": "embedded", "queue": [ { "assets": [ 3 ] } ] } ] }""",
        """{ "core_InstanceType": "Talvori.CrossPromo.House, Sdk" }""", string.Concat(Enumerable.Repeat("""{"queues":[""", 1000)),
        """{ "queues": [ { "adUnit": "embedded", "queue": [ { "core_InstanceType": "System.Object, mscorlib", "assets": {} } ] } ] }""",
    ];

    [Theory]
    [MemberData(nameof(Nonsense))]
    public void Nonsense_brings_no_ads_and_does_no_harm(string text)
    {
        StartWithAnswer(text);
        Assert.True(Ads.IsInitialized);
        Assert.False(Ads.IsAdAvailable(AdUnit.EmbeddedSquare));
        Assert.Null(Ads.GetAd(AdUnit.EmbeddedSquare));
        errors.Clear();   // it may be said
    }

    [Fact]
    public void A_queue_without_end_is_refused_in_one_line()
    {
        // The 150,000 nulls and the one good ad make 150,001, and the whole queue is refused, good
        // ad included.
        StartWithAnswer(Queue("embedded", [.. Enumerable.Repeat("null", 150_000), "One"]));
        Assert.False(Ads.IsAdAvailable(AdUnit.EmbeddedSquare));
        Assert.Single(lines, static line => line.Contains("150001 ads"));
        // A line for each entry would fill the log, so the number of lines is held down too.
        Assert.True(lines.Count < 500);
    }

    [Theory]
    [InlineData("https://ads.example/list.html", true)]
    [InlineData("http://ads.example/list.html", true)]   // asked by https
    [InlineData("/etc/hostname", false)]
    [InlineData("file:///etc/hostname", false)]
    [InlineData("//server/share/list.html", false)]
    [InlineData(@"\\server\share\list.html", false)]
    [InlineData("list.html", false)]
    public void The_list_of_games_is_a_page_of_the_web(string address, bool isThere)
    {
        StartWithAnswer($$"""{ "htmlUrl": {{System.Text.Json.JsonSerializer.Serialize(address)}}, "clickTargets": {} }""", """, "queryForMoreGames": true """);
        Assert.Equal(isThere, Ads.GetAd(AdUnit.MoreGames) is not null);
        Assert.Equal(isThere, !lines.Exists(static line => line.Contains("no secure address")));
    }

    [Fact]
    public void A_game_with_an_empty_listener_leaves_the_list_as_it_is()
    {
        StartWithAnswer("""{ "htmlUrl": "https://ads.example/list.html", "clickTargets": { "com.One": { "googlePlay": {} } }, "analytics": { "com.One": { "onClick": [null] } } }""",
            """, "queryForMoreGames": true """);
        Assert.NotNull(Ads.GetAd(AdUnit.MoreGames));
    }

    [Fact]
    public void A_click_tells_a_few_that_it_happened_whoever_wants_to_know()
    {
        // The listeners replace the one in Item by its exact text; if Item is worded differently,
        // Replace finds nothing and the count below fails.
        string listeners = string.Join(',', Enumerable.Range(0, 10_000).Select(static i => $$"""{ "uri": "https://ads.example/click?{{i}}" }"""));
        StartWithAnswer(Queue("rewarded", Item("One").Replace("""{ "uri": "https://ads.example/click?One" }""", listeners)));
        ((Rewarded)Ads.GetAd(AdUnit.Rewarded)!).Click();
        Seconds(1);
        Assert.Equal(50, Asked.Count(static a => a.Path.StartsWith("/click")));
        Assert.Single(lines, static line => line.Contains("10000 addresses want to hear"));
    }

    [Fact]
    public void One_good_ad_among_bad_ones_is_shown()
    {
        StartWithAnswer(Queue("embedded", "null", "{}", """{ "assets": [] }""", Item("NoStore", store: "amazonStore"), Item("NoList").Replace("onClick", "onTouch"),
            Item("NoFilm").Replace("hdEmbeddedFormat", "HDEmbeddedFormat"), Item("NoAddress").Replace("https://ads.example/NoAddress.avi", ""), Item("Good")));
        ExpectError("missing a click target");
        var controller = (AdUnitControllerBase)Ads.GetAdUnitController(AdUnit.EmbeddedSquare)!;
        Assert.True(controller.IsAdAvailableForPlacement("default"));
        // Seven of the eight entries are bad: six leave a warning each, and the 1 added stands for
        // the error expected above.
        Assert.Equal(7, lines.Count(static line => line.StartsWith("Warning: [CPWaterfallSource]") && !line.Contains("No Fill")) + 1);
        Assert.Contains(Asked, static a => a.Path == "/Good.avi");
        // The query and the film of the good ad; no file of a bad one is fetched.
        Assert.Equal(2, Asked.Count);
    }

    /// <summary>
    /// The emulated store decides, if the ad has a target for it. In the third case Amazon is
    /// emulated but only Google Play and Samsung are offered, so the click falls back to Google
    /// Play, com.android.vending.
    /// </summary>
    [Theory]
    [InlineData("", "googlePlay amazonStore", "com.android.vending")]
    [InlineData("AmazonApps", "googlePlay amazonStore", "com.amazon.venezia")]
    [InlineData("AmazonApps", "googlePlay samsungStore", "com.android.vending")]
    [InlineData("SamsungGalaxy", "googlePlay samsungStore", "com.sec.android.app.samsungapps")]
    public void A_click_leads_to_the_store_that_this_game_came_from(string emulated, string stores, string expected)
    {
        DisplayedAdInfo clicked = default;
        ClickTarget.Click += ad => clicked = ad;
        string targets = string.Join(", ", stores.Split(' ').Select(static store => $$""" "{{store}}": { "bundleId": "of.{{store}}", "utmSource": "" } """));
        StartWithAnswer(Queue("embedded", Item("One").Replace(""" "googlePlay": { "bundleId": "com.One" } """, targets)),
            emulated.Length == 0 ? "" : $$""", "emulateTargetStore": true, "emulatedTargetStore": "{{emulated}}" """);
        Ads.GetAd(AdUnit.EmbeddedSquare)!.Click();
        Assert.Equal((expected, "quillfen_crosspromo", "One"), (clicked.vendorBundleId, clicked.utmSource, clicked.promotedAppName));
        // The id 7 and the name One come from the ad's asset and are added to the listener's
        // address.
        Assert.Equal(["https://ads.example/click?One&af_ad_id=7&af_ad=One"], clicked.clickTrackingUrls);
    }

    [Fact]
    public void Each_unit_is_asked_for_only_if_it_is_wanted_and_the_answer_is_kept()
    {
        StartWithAnswer(Queue("embedded", "One"), """, "queryForEmbeddedSquare": false """);
        Assert.False(Ads.IsAdAvailable(AdUnit.EmbeddedSquare));
        StartAds();   // the services only: the process knows the answer
        Frames(15);
        Assert.True(Ads.IsAdAvailable(AdUnit.EmbeddedSquare));
        Assert.Single(Asked, static a => a.Path.StartsWith("/api"));
    }

    [Fact]
    public void Nobody_is_asked_before_the_players_choice_is_known()
    {
        var device = new SlowDevice();
        Outside.AdvertisingId = device;
        StartAds(consents: """{ "consentType": "AdvertisingIdentifier", "consentViewTypeName": "Talvori.Privacy.AdvertisingIdentifierConsentView", "askForConsentAutomatically": true }""");
        Seconds(5);
        Assert.Empty(Asked);
        // Set before the device answers, since that lets the query go. The queue is empty, so no
        // download follows and the query stays the only request.
        Answer = static _ => Say(Queue("embedded"));
        device.Answer();
        Frames(15);
        Assert.Single(Asked);
    }

    sealed class SlowDevice : IAdvertisingId
    {
        /// <summary>
        /// Fetch waits on this until the test calls Answer, which works only once, as a second
        /// SetResult throws.
        /// </summary>
        readonly TaskCompletionSource known = new();

        public async void Fetch(Action<bool, string, string> answer)
        {
            await known.Task;
            answer(false, "me", "");
        }

        public void Answer() => known.SetResult();
    }

    [Fact]
    public void Without_a_source_there_are_no_ads()
    {
        // ClickTarget is a class that exists but is no source, so finding the type is not enough.
        foreach (string source in (string[])["", "Talvori.Nobody", "Talvori.CrossPromo.ClickTarget"])
        {
            // StartAds would put the working source in, so the configuration is written out here.
            ShipConfiguration($$"""{ "consent": { "consentTypeViewConfigurations": [] }, "CrossPromo": { "waterfallsSource": "{{source}}" } }""");
            Restart();
            Assert.True(Core.IsInitialized);
            Assert.False(Ads.IsInitialized || Ads.IsAdAvailable(AdUnit.Rewarded));
            ExpectError("The waterfall source");
        }
    }
}
