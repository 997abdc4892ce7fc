using System.Net;
using System.Text;
using Talvori.CrossPromo;
using Talvori.Web;
using Tumble.Time;

namespace Talvori.Tests.Sdk.CrossPromotion;

/// <summary>A publisher's server of ads, which answers in the frame of the question, and the services that ask it.</summary>
public abstract class AdsTest : SdkTest
{
    /// <summary>What was asked, and at which second of the game's time.</summary>
    protected List<(double Second, string Path)> Asked { get; } = [];

    /// <summary>Gets the address without its host.</summary>
    protected Func<string, HttpResponseMessage> Answer { get; set; } = static _ => Say(HttpStatusCode.NotFound);

    protected AdsTest() => Internet.Serve("ads.example", new Server(this));

    protected static CrossPromoService Ads => Service<CrossPromoService>();

    protected static HttpResponseMessage Say(HttpStatusCode status, string text = "") => new(status) { Content = new StringContent(text, Encoding.UTF8) };
    protected static HttpResponseMessage Say(string text) => Say(HttpStatusCode.OK, text);

    /// <param name="settings">Of the source, behind its address.</param>
    /// <param name="ads">Of the service.</param>
    /// <param name="consents">Who asks the player; nobody, and he has chosen already.</param>
    protected static void StartAds(string settings = "", string ads = "", string address = "https://ads.example", string consents = "")
    {
        MainThread.Adopt();   // the test's own context would wait for all that the game never waits for
        ShipConfiguration($$"""
            { "consent": { "consentTypeViewConfigurations": [ {{consents}} ] }, "CrossPromo": { "waterfallsSource": "{{AdsSource}}" {{ads}} },
              "CrossPromoWaterfallSourceConfigNode": { "useProductionServer": false, "customServerUrl": "{{address}}" {{settings}} } }
            """);
        Restart();
        Assert.True(Core.IsInitialized);
    }

    /// <summary>An answer with one queue.</summary>
    /// <param name="items">Each is the name of a game, whose files are "NAME.avi" and so on; or JSON.</param>
    protected static string Queue(string unit, params string[] items) =>
        $$"""{ "productId": "hurtle", "queues": [ { "adUnit": "{{unit}}", "queue": [ {{string.Join(", ", items.Select(item => item.Contains('{') || item == "null" ? item : Item(item)))}} ] } ] }""";

    protected static string Item(string game, string store = "googlePlay", string more = "") => $$"""
        { "productName": "{{game}}", "productId": "com.{{game}}", {{more}}
          "assets": [ { "url": "https://ads.example/{{game}}.avi", "adUnitFormat": "hdEmbeddedFormat", "assetId": "7", "originalName": "{{game}}" },
                      { "url": "https://ads.example/{{game}}.html", "adUnitFormat": "htmlRewardedFormat" },
                      { "url": "https://ads.example/{{game}}.avi", "adUnitFormat": "videoRewardedFormat" } ],
          "clickTargets": { "{{store}}": { "bundleId": "com.{{game}}" } },
          "analytics": { "onImpression": [ { "uri": "https://ads.example/seen?{{game}}" } ], "onClick": [ { "uri": "https://ads.example/click?{{game}}" } ] } }
        """;

    sealed class Server(AdsTest test) : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token)
        {
            string path = request.RequestUri!.PathAndQuery;
            lock (test.Asked)
                test.Asked.Add((Clock.Frame / 60.0, path));
            return Task.FromResult(test.Answer(path));
        }
    }
}
