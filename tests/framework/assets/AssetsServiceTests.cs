/*
 * Runs the assets service against a TestServer and checks what the callbacks tell, how often the
 * server is asked and which files stay on disk. Fetch downloads one file and runs a few frames for
 * its callback; Restart begins the framework anew over the same data folder, so only what was
 * stored there can be found again. Outcomes are gathered in heard, and Kept lists the stored
 * files. Tests that fetch by URL pass the server's address to Internet.Configure first, and
 * Dispose undoes that.
 */
using System.IO.Compression;
using System.Text;
using Talvori.Assets;
using Talvori.Tests.Web;
using Talvori.Web;
using Tumble.Drawing;
using Tumble.Storage;
using Tumble.Time;

namespace Talvori.Tests.Assets;

public class AssetsServiceTests : FrameworkTest
{
    readonly List<string> heard = [];

    static IAssetsService Service => Core.Assets!;
    static string Temp => Path.Combine(Folders.Data, "Temp");
    /// <summary>
    /// Folders that do not exist are left out, because enumerating them would throw. A stored
    /// download counts as two files, itself and its .meta, so a single picture gives a length of 2.
    /// </summary>
    static string[] Kept => !Directory.Exists(Folders.Data) ? []
        : [.. new[] { "Temp", "AssetBundles" }.Select(folder => Path.Combine(Folders.Data, folder)).Where(Directory.Exists)
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)).Select(file => Path.GetRelativePath(Folders.Data, file))];

    public override void Dispose()
    {
        Internet.Reset();
        base.Dispose();
    }

    static byte[] Png(int width, int height)
    {
        // The picture lies directly in the data folder, outside the two folders that Kept looks
        // through, so it does not disturb the counts.
        string file = Path.Combine(Folders.Data, "picture.png");
        new Picture("", width, height, new byte[width * height * 4]).Save(file);
        return File.ReadAllBytes(file);
    }

    /// <summary>
    /// Gives the request that the callback received, whether it succeeded or failed. If neither
    /// callback has come after three frames the result is null, despite the return type.
    /// </summary>
    IAssetFileDownloadRequest Fetch(string url, uint version = 1)
    {
        IAssetFileDownloadRequest? ended = null;
        void Ended(string how, IAssetFileDownloadRequest request)
        {
            heard.Add(how);
            ended = request;
        }
        Service.DownloadTemporaryResource(url, version, null, request => Ended("succeeded", request), request => Ended("failed", request));
        Frames(3);
        return ended!;
    }

    static void Restart()
    {
        Core.Reset(FrameworkServices);
        Assert.True(Core.IsInitialized);
    }

    [Fact]
    public void A_picture_is_fetched_once_and_shown_as_often_as_wanted()
    {
        using var server = new TestServer(TestServer.Answer(Png(20, 10), "image/png"));
        Internet.Configure(server.Address);
        var first = Fetch(server.Address + "sign.jpeg?size=2");
        // The ending follows the content type of the answer, image/png, and not the .jpeg of the
        // URL.
        Assert.EndsWith(".png", first.DestinationPath);
        Assert.StartsWith("sign_", Path.GetFileName(first.DestinationPath));
        Assert.True(File.Exists(first.DestinationPath));

        Restart();
        Assert.Equal(first.DestinationPath, Fetch(server.Address + "sign.jpeg?size=2").DestinationPath);
        var texture = Service.LoadTemporaryTexture(server.Address + "sign.jpeg?size=2", 1);
        Frames(3);
        Assert.Equal((20, 10), (texture.LoadedTexture!.Width, texture.LoadedTexture.Height));
        Assert.Equal(["succeeded", "succeeded"], heard);
        // Two fetches and one texture, with a restart in between, have cost one request: the later
        // ones were served from disk.
        Assert.Single(server.Requests);

        Fetch(server.Address + "sign.jpeg?size=2", version: 2);   // a newer one takes its place
        Assert.Equal(2, server.Requests.Count);
        // Version 2 was downloaded anew and replaced the files of version 1; had both stayed,
        // there would be 4.
        Assert.Equal(2, Kept.Length);
    }

    [Fact]
    public void A_type_that_the_game_does_not_know_gets_no_ending()
    {
        using var server = new TestServer(TestServer.Answer("<p>", "text/html; charset=utf-8"));
        Internet.Configure(server.Address);
        string file = Fetch(server.Address + "page.html").DestinationPath;
        Assert.Equal("", Path.GetExtension(file));
        // Even without an ending the file must be found again by its URL.
        Assert.Equal(file, Service.GetCachedTemporaryResourcePath(server.Address + "page.html"));
    }

    /// <summary>
    /// The second case has just 30,000 pixels, so one side that is too long is enough for a
    /// refusal.
    /// </summary>
    [Theory]
    [InlineData(16_384, 16_384)]
    [InlineData(3000, 10)]
    public void A_picture_that_is_too_large_fails_once_and_is_not_kept(int width, int height)
    {
        byte[] picture = Png(1, 1);   // its head only says so
        // A PNG begins with 8 bytes of signature, 4 of chunk length and 4 of chunk name, so the
        // width stands at byte 16 and the height at byte 20, both big-endian.
        System.Buffers.Binary.BinaryPrimitives.WriteInt32BigEndian(picture.AsSpan(16), width);
        System.Buffers.Binary.BinaryPrimitives.WriteInt32BigEndian(picture.AsSpan(20), height);
        using var server = new TestServer(TestServer.Answer(picture, "image/png"));
        Internet.Configure(server.Address);
        int ended = 0;
        var request = Service.LoadTemporaryTexture(server.Address + "huge.png", 1, _ => ended++);
        Frames(6);
        Assert.Equal((1, AssetsRequestStatusCode.ResourceLoadFailed, null), (ended, request.StatusCode, request.LoadedTexture));
        Assert.Empty(Kept);
    }

    [Fact]
    public void A_picture_that_unpacks_to_gigabytes_is_refused()
    {
        var zeros = new MemoryStream();
        // The packing stream must be closed before zeros is read, since it writes its last bytes
        // on closing; leaveOpen keeps the memory stream usable after that.
        using (var packed = new ZLibStream(zeros, CompressionLevel.Fastest, leaveOpen: true))
            packed.Write(new byte[1_000_000]);
        // The first 33 bytes are the signature (8) and the whole header chunk (25), which promises
        // a picture of 1 x 1. Then comes a data chunk: four bytes of length, its name, the packed
        // bytes and four more in the place of the checksum. It unpacks to 1,000,000 bytes, far
        // more than one pixel needs.
        byte[] file = [.. Png(1, 1)[..33], 0, (byte)(zeros.Length >> 16), (byte)(zeros.Length >> 8), (byte)zeros.Length, .. "IDAT"u8, .. zeros.ToArray(), 0, 0, 0, 0];
        Assert.Null(Picture.ReadForeign("bomb", file, 2048));
        Assert.NotNull(Picture.ReadForeign("honest", Png(1, 1), 2048));
    }

    [Fact]
    public void A_failed_download_leaves_nothing()
    {
        // The head promises 100 bytes and only the 4 of "half" follow, so the transfer breaks off
        // in the middle.
        using var server = new TestServer("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf");
        Internet.Configure(server.Address);
        var request = Fetch(server.Address + "half.png");
        Assert.Equal(["failed"], heard);
        Assert.Equal((server.Address + "half.png", AssetsRequestStatusCode.UnknownError), (request.FileUrl, request.StatusCode));
        Assert.NotEmpty(request.Error!);
        Assert.Empty(Kept);
        // An empty URL does not throw: it ends in the failed callback like any other failure, and
        // is reported in the log as well.
        Assert.Equal("Request failed during processing.", Fetch("").Error);
        ExpectError("Invalid url");
    }

    [Fact]
    public void A_failed_download_takes_the_folder_from_nobody()
    {
        // Fixes the order of the two downloads: the answer to "good" is held back until the failed
        // callback of "missing" has run. The failure is thus cleaned up while the other download
        // is still under way. SetResult would throw at a second call, so the failure may be told
        // only once.
        var failed = new TaskCompletionSource();
        using var server = new TestServer(async (request, stream, token) =>
        {
            bool isMissing = request.Contains("missing");
            if (!isMissing)
                await failed.Task.WaitAsync(token);
            await stream.WriteAsync(Encoding.ASCII.GetBytes(TestServer.Answer("x", status: isMissing ? "404 Not Found" : "200 OK")), token);
        });
        Internet.Configure(server.Address);
        Service.DownloadTemporaryResource(server.Address + "missing", 1, failed: _ => failed.SetResult());
        Assert.Null(Fetch(server.Address + "good").Error);
    }

    [Fact]
    public void Two_who_want_the_same_file_share_its_download()
    {
        using var server = new TestServer(TestServer.Answer(Png(4, 4), "image/png"));
        Internet.Configure(server.Address);
        Service.DownloadTemporaryResource(server.Address + "a.png", 1, succeeded: _ => heard.Add("file"));
        // No frame runs between the two calls, so the second finds the first still under way. On
        // failure it logs the error text, which then shows in the comparison.
        Service.LoadTemporaryTexture(server.Address + "a.png", 1, request => heard.Add(request.IsSuccessful ? "picture" : request.Error!));
        Frames(6);
        Assert.Equal(["file", "picture"], heard);
        Assert.Single(server.Requests);
    }

    [Theory]
    [InlineData("https://a.b/..%2f..%2fx.png")]
    [InlineData("https://a.b/../../x.png")]
    [InlineData("https://a.b/..")]
    [InlineData("https://a.b/")]
    [InlineData("https://a.b/C:\\x")]
    public void No_name_leads_out_of_the_cache(string url)
    {
        string path = AssetsUtility.GetTemporaryCachePathForUrl(url);
        // GetFullPath resolves any ".." first. A path such as "Temp/../x.png" would become
        // "/data/x.png", whose folder is no longer "Temp".
        Assert.Equal("Temp", Path.GetDirectoryName(Path.GetRelativePath("/data", Path.GetFullPath(path, "/data"))));
        Assert.Equal(path, AssetsUtility.GetTemporaryCachePathForUrl(url));
        // One more "?" is a different URL and must get a file of its own, while the same URL has
        // to lead to the same file each time.
        Assert.NotEqual(path, AssetsUtility.GetTemporaryCachePathForUrl(url + "?"));
        Assert.Throws<ArgumentException>(() => AssetsUtility.GetVariantCachePath("../../x", ""));
    }

    [Fact]
    public void Who_cancels_a_picture_hears_of_it_once()
    {
        // This server never answers, so only the cancelling can end the request.
        using var server = new TestServer((_, _, token) => Task.Delay(-1, token));
        Internet.Configure(server.Address);
        int ended = 0;
        var request = Service.LoadTemporaryTexture(server.Address + "slow.png", 1, _ => ended++);
        request.CancelDownload();
        Frames(3);
        Assert.Equal((1, AssetsRequestStatusCode.ClientClosedRequest, true), (ended, request.StatusCode, request.IsDone));
    }

    [Fact]
    public void Who_cancels_a_picture_spoils_it_for_nobody()
    {
        using var server = new TestServer(TestServer.Answer(Png(4, 4), "image/png"));
        Internet.Configure(server.Address);
        string url = server.Address + "a.png";
        ITextureRequest Load() => Service.LoadTemporaryTexture(url, 1, request => heard.Add(request.IsSuccessful ? "picture" : "cancelled"));
        var first = Load();
        Load();
        // Both requests share one download, so cancelling the first must not stop it for the
        // second.
        first.CancelDownload();
        Frames(6);
        Assert.Equal(["cancelled", "picture"], heard);

        // Without this the next Load would find the stored file, and there would be no download to
        // cancel.
        Service.DeleteTemporaryResource(url);
        Load().CancelDownload();
        Load();   // while the cancelled download still ends
        Frames(9);
        Assert.Equal(["cancelled", "picture"], heard.Skip(2));
    }

    [Fact]
    public void The_start_removes_what_nobody_uses_and_what_is_damaged()
    {
        using var server = new TestServer(TestServer.Answer("x", "image/png"));
        Internet.Configure(server.Address);
        string used = Fetch(server.Address + "used").DestinationPath, unused = Fetch(server.Address + "unused").DestinationPath;
        string damaged = Fetch(server.Address + "damaged").DestinationPath;
        // Of the three downloads one stays as it is, one was last used eight days ago and one gets
        // a .meta that breaks off. The fourth file, half_a_download, has no .meta at all. Only the
        // first may survive the restart.
        File.SetLastAccessTimeUtc(unused, Clock.UtcNow.UtcDateTime.AddDays(-8));
        File.WriteAllText(Path.ChangeExtension(damaged, ".meta"), """{"fileVersion":""");
        File.WriteAllText(Path.Combine(Temp, "half_a_download"), "x");

        Restart();
        // Sorting by ending in descending order puts .png before .meta, whatever order the folder
        // is listed in.
        Assert.Equal([used, Path.ChangeExtension(used, ".meta")], Directory.EnumerateFiles(Temp).Order().OrderByDescending(Path.GetExtension));
    }

    /// <summary>
    /// Takes effect at the next Restart. With two dollar signs, two closing braces in a row would
    /// end an insertion, so the last ones are kept apart.
    /// </summary>
    static void Configure(string server, string resources) =>
        ShipConfiguration($$"""{"CoreAssets":{"serverConfig":{"url":"{{server}}"},"resources":[{{resources}}] } }""");

    [Fact]
    public void A_configured_resource_is_found_again_until_the_configuration_forgets_it()
    {
        using var server = new TestServer(TestServer.Answer(Png(4, 4), "image/png"));
        const string flags = """{"identifier":"flag","variants":[{"identifier":"de","serverRelativePath":"/flags/de.png"},{"identifier":"fr"}]}""";
        Configure(server.Address, flags);
        Restart();
        // The resource has variants but no default one, so a call that names none cannot choose
        // until AddDefaultVariant is called.
        Assert.Contains("None from default variants were found", Assert.Throws<ArgumentException>(() => Service.LoadTexture("flag")).Message);
        Service.AddDefaultVariant("de");

        ITextureRequest first = Service.LoadTexture("flag"), second = Service.LoadTexture("flag");
        // Unlike temporary files, a second request for a configured resource does not join the
        // first: it is told that the download is running.
        Assert.Equal(AssetsRequestStatusCode.AlreadyDownloading, second.StatusCode);
        Frames(6);
        Assert.NotNull(first.LoadedTexture);
        Assert.StartsWith("GET /flags/de.png ", server.Requests.Single());
        Assert.False(Service.IsDownloadingResource("flag"));

        Restart();
        Assert.True(Service.IsResourceUpToDate("flag", "de"));
        Assert.Equal(2, Kept.Length);
        Configure(server.Address, "");
        Restart();
        // With the resource gone from the configuration, the start deletes its stored files too.
        Assert.Empty(Kept);
    }

    [Fact]
    public void A_copy_that_is_shipped_needs_no_server()
    {
        // The server address is empty, so the picture can only come from the content folder. The
        // shipped version 3 is above the required 2: it is accepted, but noted in the log.
        Configure("", """{"identifier":"flag","defaultVariant":{"requiredVersion":2,"versionInStreamingAssets":3,"streamingAssetsPath":"flag.png"}}""");
        File.WriteAllBytes(Path.Combine(Folders.Content, "common/flag.png"), Png(4, 4));
        Restart();
        var request = Service.LoadTexture("flag");
        Frames(3);
        Assert.True(request.IsSuccessful);
        Assert.Contains(lines, line => line.Contains("higher than required"));
    }
}
