/*
 * Decides for each request of the shared clients who answers it. SendAsync tests in a fixed order:
 * offline, a handler registered for the host, closed, no configured server, and only then the
 * handler from Gate.
 */
using System.Collections.Concurrent;

namespace Talvori.Web;

/// <summary>Sends each request where it may go: inside the process, out through <see cref="Gate"/>, or nowhere.</summary>
sealed class Road(bool followsRedirects) : HttpMessageHandler
{
    /// <summary>
    /// Without a time limit of its own, so each caller must bring one by its token, as WebRequest
    /// does.
    /// </summary>
    public static readonly HttpClient Client = new(new Road(followsRedirects: true)) { Timeout = Timeout.InfiniteTimeSpan };
    public static readonly HttpClient ClientWithoutRedirects = new(new Road(followsRedirects: false)) { Timeout = Timeout.InfiniteTimeSpan };

    /// <summary>Who answers inside the process, by host.</summary>
    public static readonly ConcurrentDictionary<string, HttpMessageInvoker> Insiders = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Made at the first request that really goes out.
    /// </summary>
    readonly Lazy<HttpMessageInvoker> outside = new(() => new HttpMessageInvoker(Gate.Open(followsRedirects)));

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token)
    {
        string host = request.RequestUri!.Host;
        if (Internet.IsOffline)
            throw new HttpRequestException(HttpRequestError.ConnectionError, "There is no network");
        // Comes before the tests for closed and unconfigured runs, so that answers from inside the
        // process still work there.
        if (Insiders.TryGetValue(host, out var insider))
            return insider.SendAsync(request, token);
        if (Internet.IsClosed)
            throw new RefusedException($"{host} isn't asked in a run without a player");
        if (!Internet.HasAddress)
            throw new RefusedException($"{host} isn't asked: this build has no server");
        return outside.Value.SendAsync(request, token);
    }

    protected override void Dispose(bool disposing)
    {
        // Reading Value without this test would build a handler just to dispose of it.
        if (disposing && outside.IsValueCreated)
            outside.Value.Dispose();
        base.Dispose(disposing);
    }
}

/// <summary>This program doesn't ask that address.</summary>
sealed class RefusedException(string message) : HttpRequestException(HttpRequestError.ConnectionError, message);
