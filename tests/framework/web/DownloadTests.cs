/*
 * Downloads files from a TestServer on this machine and checks the events, the codes and what is
 * left on disk, also when the server misbehaves. A test starts a server, names it to the static
 * Internet, and calls Download, which notes the events in order and runs frames so that they
 * arrive. Without that Configure a request is refused. Dispose resets Internet, as its settings
 * would otherwise reach the next test.
 */
using System.Net;
using System.Text;
using Talvori.Web;
using Tumble.Storage;

namespace Talvori.Tests.Web;

public class DownloadTests : FrameworkTest
{
    readonly List<string> heard = [];

    static string Destination => Path.Combine(Folders.Data, "downloads", "file");   // no field: those are set before the test has its folder

    public override void Dispose()
    {
        Internet.Reset();
        base.Dispose();
    }

    /// <summary>
    /// Subscribes before the start so that no event is missed. The limit of a million bytes is what
    /// ends the answers that never stop.
    /// </summary>
    FileDownloadRequest Download(string address, int timeout = 30_000, bool overwrite = false, long maximumLength = 1_000_000)
    {
        var request = new FileDownloadRequest(address, Destination, timeout) { DispatchEventsInMainThread = true, OverwriteIfExists = overwrite };
        request.request.maximumLength = maximumLength;
        request.Succeded += () => heard.Add("succeeded");
        request.Failed += () => heard.Add("failed");
        request.Executed += () => heard.Add("executed");
        request.StartDownload();
        Frames(3);
        return request;
    }

    [Fact]
    public void A_file_arrives_whole_and_tells_how_far_it_is()
    {
        using var server = new TestServer(TestServer.Answer(new string('x', 200_000)));
        Internet.Configure(server.Address);
        var request = Download(server.Address + "file");
        Assert.Equal(["succeeded", "executed"], heard);
        // StatusCode is not that of HTTP: after an answer of 200 it is 0.
        Assert.Equal((true, 0, 1), (request.Completed, request.StatusCode, request.DownloadProgress));
        Assert.Equal(200_000, new FileInfo(Destination).Length);
    }

    /// <summary>
    /// Each row holds the behaviour, the expected code and a part of the message. A behaviour that
    /// Behave does not know is sent as the HTTP status itself, as with "404 Not Found".
    /// </summary>
    public static TheoryData<string, int, string> HostileAnswers => new()
    {
        { "stall", FileDownloaderStatusCode.Timeout, "timed out" },
        { "drip", FileDownloaderStatusCode.Timeout, "timed out" },
        { "break off", FileDownloaderStatusCode.UnknownError, "broke off" },
        { "never stop", FileDownloaderStatusCode.UnknownError, "more than" },
        { "claim terabytes", FileDownloaderStatusCode.UnknownError, "more than" },
        { "say nothing", FileDownloaderStatusCode.BadWebRequest, "" },
        { "talk nonsense", FileDownloaderStatusCode.BadWebRequest, "" },
        { "404 Not Found", FileDownloaderStatusCode.BadWebRequest, "404" },
        { "503 Sorry", FileDownloaderStatusCode.ServerError, "503" },
    };

    [Theory]
    [MemberData(nameof(HostileAnswers))]
    public void A_bad_server_gets_one_clear_failure_and_leaves_no_file(string behaviour, int code, string message)
    {
        using var server = new TestServer((_, stream, token) => Behave(behaviour, stream, token));
        Internet.Configure(server.Address);
        // The short limit is for the rows that expect a timeout; the others get 30 seconds, so
        // that a timeout does not get ahead of the failure they look for.
        var request = Download(server.Address, code == FileDownloaderStatusCode.Timeout ? 300 : 30_000);
        Assert.Equal(["failed", "executed"], heard);
        Assert.Equal(code, request.StatusCode);
        Assert.Contains(message, request.Error);
        Assert.False(File.Exists(Destination));
    }

    static async Task Behave(string behaviour, Stream stream, CancellationToken token)
    {
        Task Say(string text) => stream.WriteAsync(Encoding.ASCII.GetBytes(text), token).AsTask();
        // Promises 100000 bytes, which none of the behaviours that use it delivers.
        const string promise = "HTTP/1.1 200 OK\r\nContent-Length: 100000\r\n\r\n";
        switch (behaviour)
        {
            case "stall":
                await Say(promise + "abc");
                await Task.Delay(-1, token);
                break;
            case "drip":
                // A byte comes every 50 milliseconds, so a limit on each single wait would not
                // trip. Only one on the whole download ends this after 300.
                await Say(promise);
                for (; ; await Task.Delay(50, token))
                    await Say("x");
            case "break off":
                await Say(promise + "abc");
                break;
            case "never stop":
                // No length is given, so the client has to count what arrives; at 10,000 bytes a
                // time it passes the limit after a hundred writes.
                await Say("HTTP/1.1 200 OK\r\n\r\n");
                for (string much = new('x', 10_000); ;)
                    await Say(much);
            case "claim terabytes":
                // No body follows, so the refusal has to come from the claimed length alone.
                await Say("HTTP/1.1 200 OK\r\nContent-Length: 5000000000000\r\n\r\n");
                await Task.Delay(-1, token);
                break;
            case "say nothing":
                break;
            case "talk nonsense":
                await Say("\0\0 what?\r\n\r\n");
                break;
            default:
                await Say(TestServer.Answer("sorry", status: behaviour));
                break;
        }
    }

    [Fact]
    public void A_full_disk_is_told_as_one()
    {
        // Writing to this Linux device fails as on a full disk. Where it does not exist the test
        // passes without checking anything.
        if (!File.Exists("/dev/full"))
            return;
        using var server = new TestServer(TestServer.Answer("much"));
        Internet.Configure(server.Address);
        Directory.CreateDirectory(Path.GetDirectoryName(Destination)!);
        File.CreateSymbolicLink(Destination, "/dev/full");
        // The link already stands at the destination, so without overwrite the download would end
        // before it writes.
        var request = Download(server.Address, overwrite: true);
        Assert.Equal((FileDownloaderStatusCode.NoSpaceOnDisk, "There is no space on the disk to download the file"), (request.StatusCode, request.Error));
        Assert.False(Path.Exists(Destination));
        ExpectError("disk is full");
    }

    [Fact]
    public void What_is_there_stays_unless_something_better_comes()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Destination)!);
        File.WriteAllText(Destination, "old");
        using var server = new TestServer(TestServer.Answer("sorry", status: "404 Not Found"));
        Internet.Configure(server.Address);
        // Without overwrite the existing file ends the download before the server is asked.
        Assert.Equal(FileDownloaderStatusCode.FileAlreadyExist, Download(server.Address).StatusCode);
        Assert.Empty(server.Requests);
        Download(server.Address, overwrite: true);
        // The old file may be replaced only once a good answer is there; a 404 must not cost it.
        Assert.Equal("old", File.ReadAllText(Destination));
    }

    [Fact]
    public void Who_cancels_hears_of_it_once()
    {
        using var server = new TestServer((_, _, token) => Task.Delay(-1, token));
        Internet.Configure(server.Address);
        // Built by hand, because Download runs frames before it returns and the cancelling has to
        // follow the start at once.
        var request = new FileDownloadRequest(server.Address, Destination) { DispatchEventsInMainThread = true };
        request.Failed += () => heard.Add(request.Error!);
        request.StartDownload();
        request.CancelDownload();
        Frames(3);
        Assert.Equal(["Request has been cancelled."], heard);
    }

    [Fact]
    public void Nobody_is_asked_whom_the_configuration_does_not_name()
    {
        using var server = new TestServer(TestServer.Answer("hello"));
        Assert.Contains("no server", Download(server.Address).Error);

        using var configured = new TestServer($"HTTP/1.1 302 Found\r\nLocation: {server.Address}\r\nContent-Length: 0\r\n\r\n");
        Internet.Configure(configured.Address);
        // The redirect points to a server that was not configured and must not be followed, which
        // the empty list of requests confirms below.
        Download(configured.Address);   // leads into the player's own network
        Download(server.Address.Replace("http:", "https:"));
        Assert.Empty(server.Requests);

        Internet.IsClosed = true;
        Download(configured.Address);
        Internet.IsOffline = true;
        Download(configured.Address);
        Assert.Single(configured.Requests);
        // Five downloads with two events each, "failed" and "executed". Only the one that met the
        // redirect reached a server.
        Assert.Equal(10, heard.Count);
        Assert.DoesNotContain("succeeded", heard);
    }

    [Theory]
    [InlineData("8.8.8.8", true)]
    [InlineData("172.32.0.1", true)]
    [InlineData("2606:4700::1111", true)]
    [InlineData("127.0.0.1", false)]
    [InlineData("10.1.2.3", false)]
    [InlineData("172.16.0.1", false)]
    [InlineData("192.168.1.1", false)]
    [InlineData("169.254.169.254", false)]
    [InlineData("0.0.0.0", false)]
    [InlineData("::1", false)]
    [InlineData("fe80::1", false)]
    [InlineData("fd00::1", false)]
    [InlineData("::ffff:192.168.1.1", false)]
    public void The_players_own_network_is_private(string address, bool isPublic) => Assert.Equal(isPublic, Gate.IsPublic(IPAddress.Parse(address)));
}
