/*
 * Checks the order in which an AdQueue gives out its ads, and how their files are fetched. Most
 * tests fill a queue of their own with Add, read it with Next or Seen, and use
 * StartDownloadingAssets to fetch what isn't here. The last one goes through the started service
 * and its placements instead.
 */
using System.Net;
using Talvori.CrossPromo;

namespace Talvori.Tests.Sdk.CrossPromotion;

public class QueueTests : AdsTest
{
    readonly CrossPromoService service = new();
    readonly AdQueue queue;

    public QueueTests() => queue = new AdQueue("default", service);

    /// <summary>
    /// Only looks: asking twice gives the same ad until the queue is advanced.
    /// </summary>
    string Next => queue.GetNextReadyQueueElement(requireHostContent: false, requireAssetContent: true)?.name ?? "none";

    /// <summary>
    /// Stands for one impression. The name has to be read first, as advancing changes what is next.
    /// </summary>
    string Seen()
    {
        string next = Next;
        queue.Advance();
        return next;
    }

    AdData Add(string name, bool isHere, params string[] moreFilms)
    {
        // The ad's own name is its first film, and the others follow as further contents. An ad
        // added with isHere false has no local file, so it isn't ready.
        var ad = new AdData { name = name, internalIdentifier = "com." + name, contents = [.. moreFilms.Prepend(name).Select(film => new Content(null, Film(film, isHere)))] };
        queue.queue.Add(ad);
        return ad;
    }

    /// <summary>
    /// The address is made from the name alone, so two ads of the same name share one file.
    /// </summary>
    static Asset Film(string name, bool isHere) => new() { RemoteUri = $"https://ads.example/{name}", LocalUri = isHere ? name : null, AssetInfo = new AssetInfo { assetId = name } };

    [Fact]
    public void Ads_take_turns_and_one_that_comes_late_is_next()
    {
        var late = Add("A", isHere: false);
        Assert.Equal("none", Next);
        Add("B", isHere: true);
        Add("C", isHere: true);
        Assert.Equal(["B", "B", "C"], [Next, Seen(), Seen()]);   // only an impression moves on
        late.CurrentContent!.VideoAsset!.LocalUri = "A";
        // After its impression A takes its ordinary place in the round: B, C, and A again.
        Assert.Equal(["A", "A", "B", "C", "A"], [Next, Seen(), Seen(), Seen(), Seen()]);
    }

    [Fact]
    public void Games_that_the_player_has_are_neither_shown_nor_fetched()
    {
        Answer = static path => Say(path.StartsWith("/api") ? "" : "film");
        StartAds();
        service.AdFilter = new Installed("com.A");
        // Its bundle is com.A, the one that the filter takes for installed. Two ads are asked for
        // below, yet only B's file may be fetched.
        Add("A", isHere: false);
        Add("B", isHere: false);
        queue.StartDownloadingAssets(2);
        Frames(15);
        Assert.Equal("B", Next);
        Assert.DoesNotContain(Asked, static a => a.Path == "/A");
    }

    [Fact]
    public void The_films_of_an_ad_take_turns_and_counters_learn_which_it_was()
    {
        var ad = Add("A", isHere: true, "A2");
        ad.impressionUrlsRaw = ["https://ads.example/seen?x"];
        Assert.Equal("https://ads.example/seen?x&af_ad_id=A&af_ad=", DisplayedAdInfo.FromAdData(ad, "p").impressionTrackingUrls![0]);
        // The queue holds one ad, so advancing leads back to it, but with its second film.
        Seen();
        Assert.Equal("https://ads.example/seen?x&af_ad_id=A2&af_ad=", DisplayedAdInfo.FromAdData(ad, "p").impressionTrackingUrls![0]);
    }

    [Fact]
    public void Files_come_three_at_a_time_each_once_and_a_missing_one_keeps_nobody_else_waiting()
    {
        Answer = static path => path == "/A" ? Say(HttpStatusCode.NotFound) : Say("film");
        StartAds();
        Frames(15);
        Asked.Clear();
        errors.Clear();   // the queries'
        foreach (string name in (string[])["A", "B", "C", "D", "E"])
            Add(name, isHere: false);
        Add("A", isHere: false);
        var twin = Add("B", isHere: false);
        queue.StartDownloadingAssets(7);
        // A, B and C are on their way and no longer queued, while D waits for a free place.
        Assert.Equal((false, true), (service.AssetsDownloadManager.IsQueued("https://ads.example/C"), service.AssetsDownloadManager.IsQueued("https://ads.example/D")));
        Frames(30);
        // A second call must change nothing: the files that came are here, and the missing /A
        // isn't asked for again.
        queue.StartDownloadingAssets(7);
        Assert.Equal(["/A", "/B", "/C", "/D", "/E"], Asked.Select(static a => a.Path).Order());
        Assert.True(twin.ContentAssetReady);
        // Both ads named A are passed over. After E comes the second B, whose file came with the
        // first, and then the round begins again with the first B.
        Assert.Equal(["B", "C", "D", "E", "B", "B"], [Seen(), Seen(), Seen(), Seen(), Seen(), Seen()]);
        ExpectError("Could not download asset");
    }

    [Fact]
    public void A_placement_without_ads_shows_those_of_the_default_one()
    {
        Answer = static path => path.StartsWith("/api") ? Say(Queue("rewarded", "One", "Two")) : Say("file");
        StartAds();
        Frames(30);
        // The empty "wheel" isn't reported as available, but GetAd still gives an ad for it, from
        // the default placement.
        Assert.Equal((true, false, false), (Ads.IsAdAvailable(AdUnit.Rewarded), Ads.IsAdAvailable(AdUnit.Rewarded, "wheel"), Ads.IsAdAvailable(AdUnit.Rewarded, "")));
        Assert.IsType<Rewarded>(Ads.GetAd(AdUnit.Rewarded, "wheel"));
        Assert.Equal(2, Ads.GetAdsInBulk<Rewarded>(2).Count(static ad => ad is not null));
    }

    sealed class Installed(string bundle) : IAdFilter
    {
        public void Initialize() { }
        public void Deinitialize() { }
        public bool CanShowAd(AdFilterArgs args) => IsTargetAppNotInstalled(args);
        public string? GetIosSchema(AdFilterArgs args) => null;
        public bool IsTargetAppNotInstalled(AdFilterArgs args) => args.bundleId != bundle;
    }
}
