/*
 * Checks how requests are repeated when a server fails or can't be reached, and when they are
 * given up. One test drives NetworkHandler directly and compares the second of each attempt; the
 * others start the service and look at its impression counters while offline and after its end.
 * Time is moved on by Seconds, and Asked holds what the pretended servers heard and when.
 */
using System.Net;
using Talvori.CrossPromo;
using Talvori.CrossPromo.WaterfallSource;
using Talvori.Web;

namespace Talvori.Tests.Sdk.CrossPromotion;

public class NetworkTests : AdsTest
{
    /// <param name="answers">One status for each attempt, the last one for all others; 0 is no connection.</param>
    /// <param name="seconds">At which it is asked.</param>
    [Theory]
    [InlineData("200", new[] { 0.0 }, "hello")]
    [InlineData("204", new[] { 0.0 }, null)]
    [InlineData("404", new[] { 0.0 }, null)]
    [InlineData("503 200", new[] { 0.0, 0.5 }, "hello")]
    [InlineData("304 503 0 200", new[] { 0.0, 0.5, 1.5, 3.5 }, "hello")]
    [InlineData("0 0 0 0 0 0 200", new[] { 0.0, 0.5, 1.5, 3.5, 7.5, 15.5, 61.5 }, "hello")]                       // a pause after half a minute
    [InlineData("500", new[] { 0.0, 0.5, 1.5, 3.5, 7.5, 15.5, 31.5, 63.5, 127.5, 255.5, 511.5, 1023.5 }, null)]          // given up after half an hour
    public void A_server_is_asked_again_if_that_may_help(string answers, double[] seconds, string? expected)
    {
        var statuses = new Queue<int>(answers.Split(' ').Select(int.Parse));
        // Statuses are taken until one is left, which is then given for good: "503 200" gives 503
        // to the first request and 200 to later ones. A 0 doesn't match the pattern and becomes
        // the exception of a failed connection.
        Answer = _ => (statuses.Count > 1 ? statuses.Dequeue() : statuses.Peek()) is > 0 and var status ? Say((HttpStatusCode)status, "hello") : throw new HttpRequestException("no cable");
        var answer = new NetworkHandler().SendJsonPostAsync("https://ads.example/old?key=1", "/new", new CrossPromoWaterfallQuery(), "Test");
        for (int i = 0; i < 2100 && !answer.IsCompleted; i++)
            Seconds(1);
        Assert.Equal(expected, Now(answer));
        Assert.Equal(seconds.Length, Asked.Count);
        // Waits double from half a second, so the try after 15.5 is due at 31.5; without a
        // connection it comes 30 seconds later, at 61.5. Delays of some frames add up, so the
        // tolerance grows with each attempt: the third may come up to 1.68.
        for (int i = 0; i < seconds.Length; i++)
            Assert.InRange(Asked[i].Second, seconds[i], seconds[i] + 0.06 * (i + 1));   // each answer takes some frames
        Assert.All(Asked, static a => Assert.Equal("/new?key=1", a.Path));
        errors.Clear();   // of the server
    }

    [Fact]
    public void An_impression_is_told_until_somebody_hears_it_and_only_the_newest_wait()
    {
        Internet.IsOffline = true;
        StartAds();
        for (int i = 0; i < 25; i++)
            Ads.ExecuteImpression(AdUnit.Rewarded, new DisplayedAdInfo { placementIdentifier = "default", impressionTrackingUrls = [$"https://ads.example/a{i}", $"https://ads.example/b{i}"] }, doAdvanceQueue: false);
        Seconds(20);
        Internet.IsOffline = false;
        Answer = static path => Say(path.StartsWith("/a") ? HttpStatusCode.NotFound : HttpStatusCode.NoContent);
        Seconds(100);
        string[] heard = [.. Asked.Select(static a => a.Path).Where(static path => !path.StartsWith("/api"))];
        // Of the 50 addresses, the newest 40 are kept, so those of the impressions 0 to 4 are
        // gone. The 404 for /a ends the telling just as the 204 for /b does, hence no address
        // comes twice.
        Assert.Equal(40, heard.Distinct().Count());
        Assert.Equal(40, heard.Length);
        Assert.DoesNotContain("/a4", heard);
        Assert.Contains("/b5", heard);
        errors.Clear();   // the query's 404
    }

    [Fact]
    public void Nobody_is_told_anything_after_the_end()
    {
        Answer = static _ => Say(HttpStatusCode.InternalServerError);
        StartAds();
        Ads.ExecuteImpression(AdUnit.Rewarded, new DisplayedAdInfo { impressionTrackingUrls = ["https://ads.example/seen"] }, doAdvanceQueue: false);
        Core.Deinitialize();
        Seconds(100);
        // A 500 would normally be asked again after half a second; the end of Core has to stop
        // that.
        Assert.Single(Asked, static a => a.Path == "/seen");
        errors.Clear();   // the query's 500
    }
}
