/*
 * Passes the game's calls on to the social SDK, each only after IsThere has found it initialized.
 * App events go through Send, which queues them otherwise, and OnInitComplete has
 * SendWaitingEvents empty that queue. Purchases, logins, logout, graph queries, shares and
 * invitations are not queued: before the start they leave nothing but a warning in the log.
 */
using System.Runtime.CompilerServices;

namespace Talvori.Facebook;

/// <summary>What is sent to the network, and what waits until it runs.</summary>
public sealed partial class FacebookService
{
    /// <summary>
    /// First in, first out, and only in memory: what still waits when the program ends is lost.
    /// </summary>
    readonly Queue<Action> waitingEvents = new();

    public void LogEvent(string name) => Send(name, null, null);

    /// <summary>
    /// The copy keeps a waiting event as it was logged, even if the caller changes its dictionary
    /// afterwards. Null stays null.
    /// </summary>
    public void LogEvent(string name, float? valueToSum, IReadOnlyDictionary<string, object?>? parameters) =>
        Send(name, valueToSum, parameters?.ToDictionary());

    public void LogLevelEvent(int level) =>
        Send("fb_mobile_level_achieved", null, new Dictionary<string, object?> { ["fb_level"] = level });

    public void LogCompletedTutorial(string contentId, bool success) =>
        Send("fb_mobile_tutorial_completion", null, new Dictionary<string, object?> { ["fb_content_id"] = contentId, ["fb_success"] = success ? 1 : 0 });

    public void LogSpentCreditsEvent(string contentId, string contentType, float totalValue) =>
        Send("fb_mobile_spent_credits", totalValue, new Dictionary<string, object?> { ["fb_content_id"] = contentId, ["fb_content_type"] = contentType });

    public void LogPurchase(float value, string currency) => LogPurchase(value, currency, null);

    /// <summary>Dropped before the network runs.</summary>
    public void LogPurchase(float value, string currency, IReadOnlyDictionary<string, object?>? parameters)
    {
        if (IsThere())
            Outside.Social.LogPurchase(value, currency, parameters);
    }

    public void FacebookLogin(IReadOnlyList<string> permissions, Action<LoginResult> callback) => FacebookLogin(permissions, true, callback);

    public void FacebookLogin(IReadOnlyList<string> permissions, bool isReadPermission, Action<LoginResult> callback)
    {
        // If the SDK isn't running, the callback isn't called either, so a caller that waits for
        // the answer must look at IsSdkInitialized first. The same holds for graph queries, shares
        // and invitations.
        if (IsThere())
            Outside.Social.Login(permissions, isReadPermission, callback);
    }

    public void FacebookLogout()
    {
        if (IsThere())
            Outside.Social.Logout();
    }

    public void GraphApiCall(string query, HttpMethod method, Action<GraphApiResult> callback) => Ask(query, method, null, callback);

    public void GraphApiCall(string query, HttpMethod method, Action<GraphApiResult> callback, IReadOnlyDictionary<string, string> formData) =>
        Ask(query, method, new FormUrlEncodedContent(formData), callback);

    public void GraphApiCall(string query, HttpMethod method, Action<GraphApiResult> callback, HttpContent form) => Ask(query, method, form, callback);

    public void ShareLink(string link, Action<ShareResult> callback)
    {
        if (IsThere())
            Outside.Social.ShareLink(link, callback);
    }

    public void Invite(string message, Action<InviteResult> callback)
    {
        if (IsThere())
            Outside.Social.Invite(message, callback);
    }

    void Ask(string query, HttpMethod method, HttpContent? form, Action<GraphApiResult> callback)
    {
        // The name is given here because the compiler would otherwise fill in Ask, which no caller
        // knows.
        if (IsThere(nameof(GraphApiCall)))
            Outside.Social.Graph(query, method, form, callback);
    }

    /// <summary>
    /// The compiler fills in operation with the calling method, so a warning names LogLevelEvent,
    /// say, and not Send.
    /// </summary>
    void Send(string name, float? valueToSum, IReadOnlyDictionary<string, object?>? parameters, [CallerMemberName] string operation = "")
    {
        if (IsThere(operation))
            Outside.Social.LogEvent(name, valueToSum, parameters);
        else
            waitingEvents.Enqueue(() => Outside.Social.LogEvent(name, valueToSum, parameters));
    }

    void SendWaitingEvents()
    {
        // Each event leaves the queue before it is sent, so one that throws isn't sent twice, and
        // those behind it stay queued.
        while (waitingEvents.TryDequeue(out var send))
            send();
    }

    bool IsThere([CallerMemberName] string operation = "")
    {
        if (!IsSdkInitialized)
            Log.WarningFormat("{0} :: {1} :: {2}", nameof(FacebookService), operation,
                "Facebook is not Initialized, check if method is not invoked too fast and if configuration is correct.");
        return IsSdkInitialized;
    }
}
