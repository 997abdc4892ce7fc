/*
 * Checks what goes over the wire, with requests to a TestServer in this process instead of the
 * pretended Answer. Most tests start the service with the server's address, wait with Until for
 * something the server or the log shows, and then compare the requests that arrived. As the server
 * works outside the game's frames, waiting needs real time as well as frames.
 */
using Talvori.CrossPromo;
using Talvori.Tests.Web;
using Talvori.Web;
using Tumble.Time;

namespace Talvori.Tests.Sdk.CrossPromotion;

/// <summary>Against a real server in this process, byte by byte.</summary>
public class ProtocolTests : AdsTest
{
    static void Until(Func<bool> condition)
    {
        // Frames let the game's side go on, and the sleep gives the server's side real time. After
        // 2000 rounds the condition is checked once more, so a wait in vain fails the test instead
        // of hanging it.
        for (int i = 0; i < 2000 && !condition(); i++)
        {
            Frames(1);
            Thread.Sleep(1);
        }
        Assert.True(condition());
    }

    [Fact]
    public void The_queries_say_what_they_have_to_in_its_order()
    {
        using var server = new TestServer(TestServer.Answer("""{ "queues": [] }"""));
        StartAds(""", "queryForMoreGames": true, "queryForBanners": false, "emulateTargetStore": true, "emulatedTargetStore": "AmazonApps" """, address: server.Address);
        Until(() => server.Requests.Count == 2);

        Frames(15);
        ExpectError("content address is empty");   // of the list of games
        // The two requests may arrive in either order. Sorted, MoreGamesQueue comes before queue,
        // so the indices below are fixed.
        string[] asked = [.. server.Requests.Order()];
        Assert.StartsWith("POST /api/runtime/MoreGamesQueue HTTP/1.1\r\n", asked[0]);
        Assert.StartsWith("POST /api/runtime/queue HTTP/1.1\r\n", asked[1]);
        Assert.All(asked, static request => Assert.Contains("\r\nContent-Type: application/json; charset=utf-8\r\n", request));
        Assert.Equal(Body("null", "\"moreGames\""), asked[0].Split("\r\n\r\n")[1]);
        Assert.Equal(Body($"\"{Environment.OSVersion.VersionString}\"", "\"embedded\",\"rewarded\",\"interstitial\",\"interactiveIcons\""), asked[1].Split("\r\n\r\n")[1]);

        // A raw string can't begin with a quote of its own, so two pieces begin with a space that
        // Trim takes away. SYSTEM stands without quotes because it becomes either null or a quoted
        // version.
        static string Body(string system, string units) =>
            """{"productId":"hurtle","idfa":"00000000-0000-0000-0000-000000000000","idfv":null,"gaid":null,"userCountry":"US","userRegion":"US",""" +
            """ "resolution":{"width":1080,"height":1920},"osType":"amazon","osVersion":SYSTEM,"deviceMemory":0,"userAgent":null,""".Trim().Replace("SYSTEM", system) +
            """ "supportedClickTargets":["android","amazon","web"],"adUnits":[UNITS],"deviceModel":"PC"}""".Trim().Replace("UNITS", units);
    }

    [Fact]
    public void An_answer_after_the_end_of_the_service_counts_for_the_next_one()
    {
        // Holds the answer back until the service has ended. The request must have reached the
        // server before that, which the loop below waits for.
        var mayAnswer = new TaskCompletionSource();
        using var server = new TestServer(async (_, stream, token) =>
        {
            await mayAnswer.Task;
            await stream.WriteAsync(System.Text.Encoding.Latin1.GetBytes(TestServer.Answer(Queue("embedded", "One"))), token);
        });
        StartAds(address: server.Address);
        for (int i = 0; i < 10 && server.Requests.IsEmpty; i++)
        {
            Frames(1);
            SpinWait.SpinUntil(() => !server.Requests.IsEmpty, 200);
        }
        // Kept because Ads is asked again after the restart, and the late answer must not fill
        // this ended service.
        var first = Ads;
        Core.Deinitialize();
        mayAnswer.SetResult();
        Until(() => lines.Exists(static line => line.Contains("de-initialized before the response")));
        Assert.False(first.GetAdUnitController(AdUnit.EmbeddedSquare)!.IsAvailable);

        Answer = static path => Say("film");
        StartAds(address: server.Address);
        Frames(15);
        Assert.True(Ads.IsAdAvailable(AdUnit.EmbeddedSquare));
        // One request served two services: the second one got its ad from the answer that the
        // first had asked for.
        Assert.Single(server.Requests);
    }

    [Fact]
    public void A_server_that_says_too_much_is_not_asked_again()
    {
        using var server = new TestServer(TestServer.Answer(new string('{', 3_000_000)));
        StartAds(address: server.Address);
        Until(() => lines.Exists(static line => line.Contains("given up")));
        // Were this failure treated like a 500, further tries would come after 0.5, 1.5, 3.5
        // seconds and so on, well within this time.
        Seconds(40);
        Assert.Single(server.Requests);
    }

    [Fact]
    public void Nobody_in_the_players_own_network_hears_of_an_ad()
    {
        using var configured = new TestServer(TestServer.Answer(""));
        using var router = new TestServer(TestServer.Answer(""));
        StartAds(address: configured.Address);
        var target = new DefaultImpressionTarget();
        // Both servers are local, but only one is named in the settings, and just that one may
        // hear of the ad. Its address comes last, so the refused ones before it must not stop the
        // telling.
        var telling = target.ExecuteImpression(AdUnit.Rewarded, new DisplayedAdInfo { impressionTrackingUrls = [router.Address + "reboot", "file:///etc/passwd", "", "nonsense", configured.Address + "seen"] });
        Until(() => telling.IsCompleted);
        Assert.True(Now(telling));
        Assert.Empty(router.Requests);
        Assert.Contains(configured.Requests, static r => r.StartsWith("GET /seen "));
    }
}
