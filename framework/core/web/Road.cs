using System.Net;

namespace Talvori.Web;

/// <summary>Sends each request where it may go: inside the process, out through <see cref="Gate"/>, or nowhere.</summary>
sealed class Road : HttpMessageHandler
{
    readonly Lazy<HttpMessageInvoker> outside = new(static () => new HttpMessageInvoker(Gate.Open()));

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token)
    {
        string host = request.RequestUri!.Host;
        if (Internet.IsOffline)
            throw new HttpRequestException(HttpRequestError.ConnectionError, "There is no network");
        if (Internet.InsiderFor(host) is { } insider)
            return insider.SendAsync(request, token);
        if (Internet.IsClosed)
            throw new HttpRequestException(HttpRequestError.ConnectionError, $"{host} isn't asked in a run without a player");
        if (!Internet.HasAddress)
            throw new HttpRequestException(HttpRequestError.ConnectionError, $"{host} isn't asked: this build has no server");
        return outside.Value.SendAsync(request, token);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing && outside.IsValueCreated)
            outside.Value.Dispose();
        base.Dispose(disposing);
    }
}
