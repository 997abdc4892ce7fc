using System.Net;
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

    /// <summary>From now on it isn't asked again.</summary>
    public void CancelRequests() => stopDownload = true;

    /// <param name="route">Takes the place of the address's path.</param>
    /// <param name="logPrefix">Stands before all that the log says of it.</param>
    /// <returns>The answer's text; null if there is none.</returns>
    public async Task<string?> SendJsonPostAsync(string serverAddress, string route, object payload, string logPrefix)
    {
        var address = new UriBuilder(serverAddress) { Path = route }.Uri;
        string body = Json.SerializeToString(payload), text = "";
        Log.InfoFormat("{0} Sent at {1}, payload -> {2}.", logPrefix, serverAddress, body);
        return await Persist(Ask, logPrefix) && text.Length > 0 ? text : null;

        async Task<Outcome> Ask(int attempt, float retryDelay)
        {
            if (attempt > 1)
                Log.InfoFormat("{0} Querying {1} on retry attempt {2}.", logPrefix, address, attempt);
            using var request = new HttpRequestMessage(HttpMethod.Post, address) { Content = new StringContent(body, Encoding.UTF8, "application/json") };
            using var patience = Patience();
            using var answer = await Internet.Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, patience.Token);
            await answer.Content.LoadIntoBufferAsync(LongestAnswer, patience.Token);
            string received = await answer.Content.ReadAsStringAsync(patience.Token);
            switch ((int)answer.StatusCode)
            {
                case (int)HttpStatusCode.NoContent:
                    Log.InfoFormat("{0} Queue request was successful, but no content has been received.", logPrefix);
                    return Outcome.Answered;
                case >= 200 and < 300:
                    Log.InfoFormat("{0} JSON RESPONSE {1}", logPrefix, received);
                    text = received;
                    return Outcome.Answered;
                case >= 500:
                    Log.ErrorFormat("{0} Request failed with status code {1}. This failure is eligible for retry attempts. Request sent:{2}. Response received:{3}. " +
                        "Waiting {4} seconds to retry.", logPrefix, (int)answer.StatusCode, body, received, retryDelay);
                    return Outcome.ServerFailed;
                case >= 400:
                    Log.ErrorFormat("{0} Request failed with status code {1}. No retry attempts will be made. Request sent:{2}. Response received:{3}",
                        logPrefix, (int)answer.StatusCode, body, received);
                    return Outcome.Hopeless;
                default:
                    Log.WarningFormat("{0} Could not fetch data from server on attempt {1}. Http return code: {2}. Waiting {3} seconds to retry.",
                        logPrefix, attempt, (int)answer.StatusCode, retryDelay);
                    return Outcome.NotReached;
            }
        }
    }

    /// <summary>Tells an address that something happened. Its answer isn't read.</summary>
    /// <returns>Whether it heard.</returns>
    public Task<bool> SendGetAsync(string address, string logPrefix)
    {
        return Persist(Ask, logPrefix);

        async Task<Outcome> Ask(int attempt, float retryDelay)
        {
            using var patience = Patience();
            using var answer = await Internet.Client.GetAsync(address, HttpCompletionOption.ResponseHeadersRead, patience.Token);
            return (int)answer.StatusCode switch { < 400 => Outcome.Answered, < 500 => Outcome.Hopeless, _ => Outcome.ServerFailed };
        }
    }

    /// <param name="ask">Gets the number of the attempt, and the seconds until the next one.</param>
    async Task<bool> Persist(Func<int, float, Task<Outcome>> ask, string logPrefix)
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
                switch (await Try(() => ask(++attempts, retryDelay), logPrefix))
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

    static async Task<Outcome> Try(Func<Task<Outcome>> ask, string logPrefix)
    {
        try
        {
            return await ask();
        }
        catch (OperationCanceledException)
        {
            Log.WarningFormat("{0} The request has timed out.", logPrefix);
            return Outcome.NotReached;
        }
        catch (HttpRequestException e) when (Internet.IsRefused(e) || e.HttpRequestError == HttpRequestError.ConfigurationLimitExceeded)
        {
            Log.WarningFormat("{0} The request is given up: {1}", logPrefix, e.Message);   // asked again, it would end the same way
            return Outcome.Hopeless;
        }
        catch (Exception e) when (e is HttpRequestException or IOException)
        {
            Log.WarningFormat("{0} Http request error {1}. This usually means that there is no connection to the server.", logPrefix, e.Message);
            return Outcome.NotReached;
        }
        catch (Exception e) when (e is UriFormatException or InvalidOperationException or NotSupportedException)
        {
            Log.WarningFormat("{0} The address makes no sense: {1}", logPrefix, e.Message);
            return Outcome.Hopeless;
        }
    }

    static CancellationTokenSource Patience() => new(TimeSpan.FromSeconds(LongestExchange), Clock.Provider);

    static Task Wait(float seconds) => Task.Delay(TimeSpan.FromSeconds(seconds), Clock.Provider);
}
