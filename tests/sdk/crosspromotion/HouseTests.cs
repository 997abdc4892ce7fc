/*
 * Checks the ads for sibling games that are made from files on the disk and served at
 * house.invalid, a name that no real server can have. Games and films are written first, then Core
 * has to be initialized, and then ads are taken from HouseAds and their addresses asked through
 * Internet.Client.
 */
using System.Net;
using Talvori.CrossPromo;
using Talvori.Web;
using Tumble.Storage;

namespace Talvori.Tests.Sdk.CrossPromotion;

public class HouseTests : SdkTest
{
    static HttpResponseMessage Ask(string address) => Now(Internet.Client.GetAsync(address));

    [Fact]
    public void Each_place_goes_on_with_the_next_game_and_never_shows_this_one()
    {
        foreach (string game in (string[])["One", "Two", "Three", "Four"])
        {
            Write($"builds/{game}/note.txt", "");
            Write($"common/house/films/{game}.avi", game);
        }
        Write("common/house/pages/Four.html", "page");
        Assert.True(Core.IsInitialized);
        Folders.Build = "Two";
        // Two is the running build and is left out, which leaves Four, One, Three in alphabetical
        // order; the fourth call starts again.
        Assert.Equal("Four One Three Four", string.Join(' ', Show("embedded"), Show("embedded"), Show("embedded"), Show("embedded")));
        Assert.Equal("Four Four", $"{Show("rewarded")} {Show("rewarded")}");   // the only one with a page
        Folders.Build = "";

        static string Show(string unit)
        {
            var ad = HouseAds.For(new() { adUnits = [unit] }).queues![0].queue![0]!;
            Assert.All(ad.assets!, static asset => Assert.Equal(HttpStatusCode.OK, Ask(asset.url!).StatusCode));
            Assert.Equal(HttpStatusCode.NoContent, Ask(ad.analytics!.onImpression![0].uri + "&af_ad_id=x").StatusCode);
            return ad.productName!;
        }
    }

    [Theory]
    [InlineData("/probe", 204)]
    [InlineData("/track/click?game=hurtle.one", 302)]
    [InlineData("/creatives/films/Missing.avi", 404)]
    [InlineData("/creatives/films/..%2f..%2f..%2fsecret.txt", 404)]
    [InlineData("/pages/..%5c..%5csecret.txt", 404)]
    [InlineData("/RemoteConfig.json", 404)]
    public void It_hands_out_its_own_files_only(string path, int status)
    {
        // Three steps up from common/house/films is the folder this file lies in, so the path with
        // %2f, an encoded slash, would reach it if its dots were followed.
        Write("secret.txt", "secret");
        Assert.True(Core.IsInitialized);
        Assert.Equal(status, (int)Ask("https://house.invalid" + path).StatusCode);
    }
}
