/*
 * Turns an address, an optional payload and some headers into one HTTP exchange, and reports its
 * end by events and a callback. Send starts Exchange in the background; Exchange builds the
 * message, lets Ask fetch the answer and turns exceptions into a failed WebResponse.
 * FinalizeRequest then stores the response and tells the listeners. Set properties and headers
 * before Send, since the message is built from them on another thread.
 */
using System.Text;
using Tumble.Objects;
using Tumble.Time;

namespace Talvori.Web;

/// <summary>Sends one request, and brings the answer's text.</summary>
public sealed class WebRequest(string url, IWebRequestPayload? payload = null)
{
    /// <summary>Bytes of an answer, unpacked: no text that the game reads comes near.</summary>
    const int LongestAnswer = 1_000_000;

    readonly Dictionary<string, string> customHeaders = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>
    /// Once cancelled it stays so: a later Send of the same object ends as cancelled too.
    /// </summary>
    readonly CancellationTokenSource cancellation = new();
    Action<WebResponse>? callback;

    public event Action? Succeeded;
    public event Action? Failed;

    /// <summary>Raised at the end of each request, after it succeeded or failed.</summary>
    public event Action? Executed;

    /// <summary>
    /// Read when a request is constructed; a change doesn't reach requests that exist already.
    /// </summary>
    public static bool DispatchEventsToMainThreadByDefault { get; set; }

    /// <summary>Events are raised on the main thread; else on the thread that does the work.</summary>
    public bool DispatchEventsInMainThread { get; set; } = DispatchEventsToMainThreadByDefault;

    public string Url { get; } = url;
    public IWebRequestPayload? Payload { get; } = payload;
    public string Method { get; set; } = payload?.DefaultMethod ?? "GET";
    public string ContentType { get; set; } = payload?.ContentType ?? "";

    /// <summary>Milliseconds for the whole exchange.</summary>
    public int Timeout { get; set; } = 60_000;

    /// <summary>The header of that name; empty for none.</summary>
    public string Authorization { get; set; } = "";

    public bool AutomaticDecompression { get; set; } = true;
    public bool Sent { get; private set; }
    public WebResponse? Response { get; private set; }
    public bool HasResponse => Response is not null;

    public void SetRequestHeader(string name, string value) => customHeaders[name] = value;

    /// <summary>Of the last answer; null if it has none of that name.</summary>
    public string? GetResponseHeader(string name) => Response?.Headers.GetValueOrDefault(name);

    /// <param name="answered">Called once, after the events.</param>
    public void Send(Action<WebResponse>? answered = null)
    {
        // Set before the work starts and not taken back; HasResponse tells whether an answer or a
        // failure is there.
        Sent = true;
        callback = answered;
        if (DispatchEventsInMainThread)
            Background.Run(Exchange, FinalizeRequest);
        else
            Task.Run(() => FinalizeRequest(Exchange()));
    }

    public void Abort() => cancellation.Cancel();

    /// <summary>
    /// Blocks its thread until the exchange ends, so it must run in the background. Failures come
    /// back as a response, so that FinalizeRequest runs for them as well.
    /// </summary>
    WebResponse Exchange()
    {
        // Fires on Abort or when the time is up, whichever is first.
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(cancellation.Token);
        patience.CancelAfter(Timeout);
        try
        {
            using var message = MakeMessage();
            return Ask(message, patience.Token).GetAwaiter().GetResult();
        }
        catch (OperationCanceledException)
        {
            // Both causes throw the same exception; only the source behind Abort tells them apart.
            return Failure(cancellation.IsCancellationRequested ? "Request has been cancelled." : "Request timed out.");
        }
        catch (Exception e) when (e is HttpRequestException or IOException)
        {
            // A failure without a status, such as a broken connection, gets code 0.
            return Failure(e.Message, (int?)(e as HttpRequestException)?.StatusCode ?? 0);
        }
        catch (Exception e)
        {
            Log.ErrorFormat("Unhandled exception with request ({0})\n{1}", this, e);
            return Failure(e.Message);
        }
    }

    static async Task<WebResponse> Ask(HttpRequestMessage message, CancellationToken token)
    {
        // Returns as soon as the headers are there, so that the body is read under the limit of
        // the next step.
        using var answer = await Internet.Client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, token).ConfigureAwait(false);
        // A longer body throws HttpRequestException here, which Exchange turns into a failure.
        await answer.Content.LoadIntoBufferAsync(LongestAnswer, token).ConfigureAwait(false);
        string text = await answer.Content.ReadAsStringAsync(token).ConfigureAwait(false);
        // A status such as 404 doesn't throw: its text and headers are kept, and only IsSuccessful
        // is false.
        return new WebResponse(text, answer.ReasonPhrase ?? "", (int)answer.StatusCode, answer.IsSuccessStatusCode)
        {
            Headers = answer.Headers.NonValidated.Concat(answer.Content.Headers.NonValidated)
                .ToDictionary(header => header.Key, header => header.Value.ToString(), StringComparer.OrdinalIgnoreCase),
        };
    }

    HttpRequestMessage MakeMessage()
    {
        // False without a payload as well, so such a request has neither body nor suffix.
        bool isBody = Payload is { AttachToUri: false };
        // An attached payload brings its own question mark: "/find" and "?q=a%20b" give
        // "/find?q=a%20b".
        var message = new HttpRequestMessage(new HttpMethod(Method), Payload is { AttachToUri: true } ? Url + Payload.Payload : Url);
        if (isBody)
            message.Content = new ByteArrayContent(Payload!.BinaryData ?? Encoding.UTF8.GetBytes(Payload.Payload));
        if (!AutomaticDecompression)
            message.Headers.TryAddWithoutValidation("Accept-Encoding", "identity");
        // A copy, so that what is added here doesn't stay in customHeaders. It keeps the comparer,
        // so Authorization replaces a custom "authorization".
        var headers = new Dictionary<string, string>(customHeaders, customHeaders.Comparer);
        if (Authorization.Length > 0)
            headers["Authorization"] = Authorization;
        // Other than Authorization, a Content-Type set by SetRequestHeader wins over the property.
        if (isBody && ContentType.Length > 0)
            headers.TryAdd("Content-Type", ContentType);
        foreach (var (name, value) in headers)
            if (!message.Headers.TryAddWithoutValidation(name, value))   // it describes the body
                (message.Content ??= new ByteArrayContent([])).Headers.TryAddWithoutValidation(name, value);
        return message;
    }

    void FinalizeRequest(WebResponse response)
    {
        // Stored first, so that listeners can already read Response and its headers.
        Response = response;
        Events.Raise(response.IsSuccessful ? Succeeded : Failed);
        Events.Raise(Executed);
        // Taken out and cleared in one step, so the callback runs once and isn't held any longer.
        Events.Raise(Interlocked.Exchange(ref callback, null), response);
    }

    static WebResponse Failure(string message, int code = 0) => new("", message, code, false);

    public override string ToString() => $"{Method} {Url}";
}
