/*
 * Checks what a click on an ad sets off: which counters are asked, and which page or game is
 * opened in the end. The test class is itself the link opener, so whatever ClickTarget opens lands
 * in opened as a string. The servers are pretended: a test sets Answer or serves an address of its
 * own, runs ExecuteClick, and then compares Asked and opened with what it expects.
 */
using System.Net;
using Talvori.CrossPromo;
using Talvori.Links;
using Talvori.Web;
using Tumble.Time;

namespace Talvori.Tests.Sdk.CrossPromotion;

public class ClickTests : AdsTest, ILinkOpener
{
    const string Android = "com.android.vending", Samsung = "com.sec.android.app.samsungapps";

    readonly List<string> opened = [];

    public ClickTests()
    {
        Links.Links.Opener = this;
        // The folder of a build makes hurtle.one a game that can be opened, under the name One.
        Write("builds/One/note.txt", "");
    }

    public bool OpenPage(Uri address) => Open(address.AbsoluteUri);
    public bool OpenGame(string name) => Open(name);

    /// <summary>
    /// Pages and games share one list, so a single comparison also shows that nothing else was
    /// opened.
    /// </summary>
    bool Open(string what)
    {
        opened.Add(what);
        return true;
    }

    /// <param name="led">Whether the ad itself led somewhere: not if a counter did.</param>
    [Theory]
    [InlineData("https://page.example/", "", Android, "/a /b", "https://page.example/", true)]             // a page of its own comes first
    [InlineData("", "https://shop.example/x", Android, "/a /b", "https://shop.example/x", true)]
    [InlineData("", "", Android, "/a /b", "https://play.google.com/store/apps/details?id=com.Two&utm_source=me", true)]
    [InlineData("", "", Android, "/a /to?https://play.google.com/store/apps/details?id=com.Two /to?https://other.example/", "https://play.google.com/store/apps/details?id=com.Two", false)]
    [InlineData("", "", Android, "/to?https://play.google.com/store/apps/details?id=hurtle.one&x=1", "One", false)]   // one of ours
    [InlineData("", "", Android, "/to?/relative", "https://ads.example/relative", false)]
    [InlineData("", "https://shop.example/x", Android, "/to?file:///bin/sh /to? /to?http://plain.example/", "https://shop.example/x", true)]
    [InlineData("", "", Samsung, "", "", false)]                                                                       // no desktop has that store
    [InlineData("", "", "com.nobody", "/a", "", false)]
    [InlineData("javascript:alert(1)", "", Android, "", "", false)]
    public void A_click_is_counted_and_leads_to_one_place(string page, string store, string vendor, string counters, string expected, bool led)
    {
        Answer = static path =>
        {
            // A path of /to? redirects to whatever follows it: /to?/relative answers 302 with the
            // Location /relative. A bare /to? is a redirect without a Location, and other paths
            // are plain 200s.
            var answer = Say(path.StartsWith("/to?") ? HttpStatusCode.Found : HttpStatusCode.OK);
            if (path.Length > 4 && path.StartsWith("/to?"))
                answer.Headers.Location = new Uri(path[4..], UriKind.RelativeOrAbsolute);
            return answer;
        };
        string[] addresses = counters.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var ad = new DisplayedAdInfo
        {
            webUrl = page, storeUrl = store, vendorBundleId = vendor, bundleId = "com.Two", utmSource = "me",
            clickTrackingUrls = [.. addresses.Select(static path => "https://ads.example" + path)],
        };
        Assert.Equal(led, Now(new ClickTarget().ExecuteClick(AdUnit.Rewarded, ad)));
        Assert.Equal(expected.Length > 0 ? [expected] : [], opened);
        // The counters have to be asked in their order, once each. The target of a redirect isn't
        // fetched, or /relative would be in the list as well.
        Assert.Equal(addresses, Asked.Select(static a => a.Path));
        errors.Clear();   // of a store that doesn't exist
    }

    [Fact]
    public void Counters_that_say_nothing_delay_the_game_by_one_limit_together()
    {
        MainThread.Adopt();
        Internet.Serve("silent.example", new Silent());
        var ad = new DisplayedAdInfo { webUrl = "https://page.example/", clickTrackingUrls = ["https://silent.example/a", "https://silent.example/b", "https://silent.example/c"] };
        var click = new ClickTarget().ExecuteClick(AdUnit.Rewarded, ad);
        // The limit lies above four seconds. Waited for in turn, the three counters would take
        // more than twelve.
        Seconds(4);
        Assert.Empty(opened);
        Seconds(1);
        for (int i = 0; i < 200 && !click.IsCompleted; i++)   // their ends come from other threads
        {
            Frames(1);
            Thread.Sleep(1);
        }
        Assert.Equal(["https://page.example/"], opened);
    }

    sealed class Silent : HttpMessageHandler
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token)
        {
            // A delay of -1 has no end of its own. Only the cancelled token ends it, with an
            // exception, so the answer below is never given.
            await Task.Delay(-1, token);
            return Say("");
        }
    }

    [Fact]
    public void A_second_click_asks_only_those_that_may_lead_on()
    {
        Answer = static _ => Say("");
        // Of the two counters, the one with redirect=true may still lead somewhere and is asked
        // again, while /a is left out. As it doesn't redirect here, the click falls back to the
        // game.
        var ad = new DisplayedAdInfo { alreadyClicked = true, isInstalled = true, bundleId = "hurtle.one", clickTrackingUrls = ["https://ads.example/a", "https://ads.example/b?redirect=true"] };
        Assert.True(Now(new ClickTarget().ExecuteClick(AdUnit.Rewarded, ad)));
        Assert.Equal(["/b?redirect=true"], Asked.Select(static a => a.Path));
        Assert.Equal(["One"], opened);   // the game itself, which the player has
    }
}
