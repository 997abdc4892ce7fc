using System.Text;
using Talvori.Serialization.Json;
using Talvori.Web;
using Tumble.Time;

namespace Talvori.CrossPromo.WaterfallSource;

/// <summary>
/// One request to a server of ads, which is asked again until it answers: after 0.5 s, after twice as long each time, and from the start after
/// a pause. What the request itself is to blame for isn't repeated, and a server that only fails is given up after half an hour.
/// </summary>
public sealed class NetworkHandler
{
    // Seconds.
    const float FirstDelay = 0.5f, CoolOffDelay = 30, RetryTimeWindow = 30, WindowOfFailingServer = 1800, LongestExchange = 100;

    const int LongestAnswer = 1_000_000;   // bytes

    bool stopDownload;

    enum Outcome { Answered, Hopeless, NotReached, ServerFailed }

    /// <param name="Status">0 if nobody answered.</param>
    readonly record struct Reply(int Status, string Text, Exception? Failure = null);

    /// <summary>From now on it isn't asked again.</summary>
    public void CancelRequests() => stopDownload = true;

    /// <param name="route">Takes the place of the address's path.</param>
    /// <param name="logPrefix">Stands before all that the log says of it.</param>
    /// <returns>The answer's text; null if there is none.</returns>
    public async Task<string?> SendJsonPostAsync(string serverAddress, string route, object payload, string logPrefix)
    {
        var address = new UriBuilder(serverAddress) { Path = route }.Uri;
        string body = "";   // written with the first request, on its thread
        string? text = null;
        Log.Info(() => $"{logPrefix} Sent at {serverAddress}, payload -> {Json.SerializeToString(payload)}.");
        await Persist(
            () =>
            {
                body = Json.SerializeToString(payload);
                return new HttpRequestMessage(HttpMethod.Post, address) { Content = new StringContent(body, Encoding.UTF8, "application/json") };
            },
            Judge, logPrefix, address);
        return text;

        Outcome Judge(Reply reply, int attempt, float retryDelay)
        {
            switch (reply.Status)
            {
                case 204:
                    Log.InfoFormat("{0} Queue request was successful, but no content has been received.", logPrefix);
                    return Outcome.Answered;
                case >= 200 and < 300:
                    Log.InfoFormat("{0} JSON RESPONSE {1}", logPrefix, reply.Text);
                    text = reply.Text;
                    return Outcome.Answered;
                case >= 500:
                    Log.ErrorFormat("{0} Request failed with status code {1}. This failure is eligible for retry attempts. Request sent:{2}. Response received:{3}. " +
                        "Waiting {4} seconds to retry.", logPrefix, reply.Status, body, reply.Text, retryDelay);
                    return Outcome.ServerFailed;
                case >= 400:
                    Log.ErrorFormat("{0} Request failed with status code {1}. No retry attempts will be made. Request sent:{2}. Response received:{3}",
                        logPrefix, reply.Status, body, reply.Text);
                    return Outcome.Hopeless;
                default:
                    Log.WarningFormat("{0} Could not fetch data from server on attempt {1}. Http return code: {2}. Waiting {3} seconds to retry.",
                        logPrefix, attempt, reply.Status, retryDelay);
                    return Outcome.NotReached;
            }
        }
    }

    /// <summary>Tells an address that something happened.</summary>
    /// <returns>Whether it heard.</returns>
    public Task<bool> SendGetAsync(string address, string logPrefix) => Persist(
        () => new HttpRequestMessage(HttpMethod.Get, address),
        static (reply, _, _) => reply.Status switch { < 400 => Outcome.Answered, < 500 => Outcome.Hopeless, _ => Outcome.ServerFailed }, logPrefix);

    /// <param name="judge">Gets an answer, the number of the attempt, and the seconds until the next one.</param>
    /// <param name="named">In the log, from the second attempt on.</param>
    async Task<bool> Persist(Func<HttpRequestMessage> makeRequest, Func<Reply, int, float, Outcome> judge, string logPrefix, Uri? named = null)
    {
        while (true)
        {
            long start = Clock.Provider.GetTimestamp();
            float window = RetryTimeWindow, retryDelay = FirstDelay;
            int attempts = 0;
            bool hasServerFailed = false;
            for (; Clock.Provider.GetElapsedTime(start).TotalSeconds < window; retryDelay *= 2)
            {
                if (stopDownload)
                {
                    Log.InfoFormat("{0} The request has been cancelled.", logPrefix);
                    return false;
                }
                if (hasServerFailed)
                    window = WindowOfFailingServer;
                if (++attempts > 1 && named is not null)
                    Log.InfoFormat("{0} Querying {1} on retry attempt {2}.", logPrefix, named, attempts);
                var reply = await Ask(makeRequest);
                switch (reply.Failure is null ? judge(reply, attempts, retryDelay) : Explain(reply.Failure, logPrefix))
                {
                    case Outcome.Answered:
                        return true;
                    case Outcome.Hopeless:
                        return false;
                    case Outcome.ServerFailed:
                        hasServerFailed = true;
                        break;
                }
                await Wait(retryDelay);
            }
            if (hasServerFailed)
            {
                Log.ErrorFormat("{0} Could not retrieve data from the server after {1} attempts. No further attempts will be made.", logPrefix, attempts);
                return false;
            }
            Log.InfoFormat("{0} Could not retrieve data from the server after {1} attempts. Waiting {2} seconds to try again.", logPrefix, attempts, CoolOffDelay);
            await Wait(CoolOffDelay);
        }
    }

    /// <summary>On another thread: a process's first request takes long, even if it is answered inside.</summary>
    static Task<Reply> Ask(Func<HttpRequestMessage> makeRequest)
    {
        var asked = new TaskCompletionSource<Reply>();
        Background.Run(() => Exchange(makeRequest).GetAwaiter().GetResult(), asked.SetResult);
        return asked.Task;
    }

    static async Task<Reply> Exchange(Func<HttpRequestMessage> makeRequest)
    {
        try
        {
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(LongestExchange));
            using var request = makeRequest();
            using var answer = await Internet.Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, patience.Token).ConfigureAwait(false);
            if (request.Method == HttpMethod.Get)
                return new Reply((int)answer.StatusCode, "");
            await answer.Content.LoadIntoBufferAsync(LongestAnswer, patience.Token).ConfigureAwait(false);
            return new Reply((int)answer.StatusCode, await answer.Content.ReadAsStringAsync(patience.Token).ConfigureAwait(false));
        }
        catch (Exception e)
        {
            return new Reply(0, "", e);
        }
    }

    static Outcome Explain(Exception failure, string logPrefix)
    {
        switch (failure)
        {
            case OperationCanceledException:
                Log.WarningFormat("{0} The request has timed out.", logPrefix);
                return Outcome.NotReached;
            case HttpRequestException e when !Internet.IsRefused(e) && e.HttpRequestError != HttpRequestError.ConfigurationLimitExceeded:
            case IOException:
                Log.WarningFormat("{0} Http request error {1}. This usually means that there is no connection to the server.", logPrefix, failure.Message);
                return Outcome.NotReached;
            default:
                Log.WarningFormat("{0} The request is given up: {1}", logPrefix, failure.Message);   // asked again, it would end the same way
                return Outcome.Hopeless;
        }
    }

    static Task Wait(float seconds) => Task.Delay(TimeSpan.FromSeconds(seconds), Clock.Provider);
}
