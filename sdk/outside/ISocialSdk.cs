/*
 * Sets out what a social network's SDK must offer to fill the Social slot of Outside, which puts a
 * guard around it. Questions with a callback, such as Login, may throw to the caller; a failure of
 * the other calls is logged and dropped.
 */
using Talvori.Facebook;

namespace Talvori.Sdks;

/// <summary>A social network's own SDK.</summary>
public interface ISocialSdk
{
    /// <summary>
    /// Behind the guard, a getter that throws counts as false.
    /// </summary>
    bool IsInitialized { get; }
    bool IsLoggedIn { get; }

    /// <param name="viewHidden">Gets true when the network covers the game, false when it is seen again.</param>
    void Start(FacebookConfigNode options, bool logging, Action<bool> viewHidden, Action completed);

    void ActivateApp();
    void LogEvent(string name, float? valueToSum, IReadOnlyDictionary<string, object?>? parameters);
    void LogPurchase(float value, string currency, IReadOnlyDictionary<string, object?>? parameters);
    void SetDataProcessingOptions(IReadOnlyList<string> options);
    void SetAutoLogAppEventsEnabled(bool isOn);
    void SetAdvertiserTrackingEnabled(bool isOn);

    void Login(IReadOnlyList<string> permissions, bool isRead, Action<LoginResult> answer);
    void Logout();
    void Graph(string query, HttpMethod method, HttpContent? form, Action<GraphApiResult> answer);
    void ShareLink(string link, Action<ShareResult> answer);
    void Invite(string message, Action<InviteResult> answer);
}
