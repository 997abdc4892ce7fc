/*
 * Sends requests to a TestServer in the same process and checks both ends: the response the caller
 * gets, and the text that went over the wire. Each test starts a server, hands its address to
 * Internet.Configure and then sends; Dispose undoes that setting, which outlives a single test.
 * Send turns the callback into a return value by running frames.
 */
using Talvori.Serialization.Json;
using Talvori.Web;

namespace Talvori.Tests.Web;

public class WebRequestTests : FrameworkTest
{
    public override void Dispose()
    {
        Internet.Reset();
        base.Dispose();
    }

    /// <summary>
    /// The callback is asked for on the main thread, so frames have to run before it can come. If
    /// it hasn't come after three, the result is null in spite of the "!", and the test fails where
    /// it reads it.
    /// </summary>
    static WebResponse Send(WebRequest request)
    {
        WebResponse? response = null;
        request.DispatchEventsInMainThread = true;
        request.Send(answer => response = answer);
        Frames(3);
        return response!;
    }

    [Fact]
    public void Values_go_behind_the_address_and_objects_into_the_body()
    {
        using var server = new TestServer(TestServer.Answer("fine", status: "201 Created"));
        Internet.Configure(server.Address);

        var get = new WebRequest(server.Address + "ask", UrlEncodedPayload.CreateFromDictionary(new Dictionary<string, string> { ["a"] = "1 + 1", ["b"] = "&" }));
        Assert.Equal(("fine", 201, true), (Send(get).Text, get.Response!.Code, get.Response.IsSuccessful));
        Assert.Equal("text/plain", get.GetResponseHeader("content-type"));
        // Spaces become %20, and the "+" and "&" inside values become %2B and %26, so they can't
        // be taken for a space or a separator.
        Assert.StartsWith("GET /ask?a=1%20%2B%201&b=%26 HTTP", server.Requests.First());

        var post = new WebRequest(server.Address, JsonPayload.CreatePostFromObject(new Order())) { Authorization = "me" };
        post.SetRequestHeader("X-Mine", "yes");
        Send(post);
        string sent = server.Requests.Last();
        Assert.StartsWith("POST / HTTP", sent);
        Assert.All(["Content-Type: application/json", "Authorization: me", "X-Mine: yes", """{"cakes":3}"""], part => Assert.Contains(part, sent));
    }

    [Fact]
    public void Each_header_is_sent_once()
    {
        using var server = new TestServer(TestServer.Answer("fine"));
        Internet.Configure(server.Address);
        var request = new WebRequest(server.Address, JsonPayload.CreatePostFromObject(new Order())) { Authorization = "me" };
        // Two headers set by hand, with opposite outcomes: the Authorization property wins over
        // its header, but a Content-Type set by hand replaces the one of the JSON payload.
        request.SetRequestHeader("Authorization", "somebody");
        request.SetRequestHeader("Content-Type", "text/cakes");
        Send(request);
        Assert.All(["Authorization: me\r\n", "Content-Type: text/cakes\r\n"], part => Assert.Contains(part, server.Requests.Single()));
    }

    sealed class Order
    {
        public int cakes = 3;
    }

    /// <summary>
    /// An error status keeps its code, 503. A body of 3,000,000 characters is refused in spite of
    /// its "200 OK", and then the code is 0.
    /// </summary>
    [Theory]
    [InlineData("503 Sorry", 10, 503)]
    [InlineData("200 OK", 3_000_000, 0)]   // too much
    public void A_failure_is_an_answer_too(string status, int length, int code)
    {
        using var server = new TestServer(TestServer.Answer(new string('x', length), status: status));
        Internet.Configure(server.Address);
        Assert.Equal((false, code), (Send(new WebRequest(server.Address)) is var answer && answer.IsSuccessful, answer.Code));
    }

    [Fact]
    public void A_silent_server_is_given_up()
    {
        // A delay of -1 never ends by itself; the token ends it when the server is disposed, after
        // the request's own timeout of 100 has run out.
        using var server = new TestServer((_, _, token) => Task.Delay(-1, token));
        Internet.Configure(server.Address);
        Assert.Equal("Request timed out.", Send(new WebRequest(server.Address) { Timeout = 100 }).Message);
    }
}
