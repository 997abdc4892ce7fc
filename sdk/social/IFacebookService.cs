/*
 * Declares what the game can ask of a social network. InitializeSdk begins the start, and
 * SdkInitialized tells when it is done. Answers to logins, queries, shares and invitations come
 * through callbacks, as records derived from Result.
 */
using Talvori.Initialization;

namespace Talvori.Facebook;

/// <summary>A social network: events of the game, login, sharing. Events that come before it runs wait for it; revenue doesn't.</summary>
[ServiceIdentifyingType]
public interface IFacebookService : ICoreService
{
    /// <summary>
    /// Raised after the waiting events were sent. It isn't repeated for late subscribers, who
    /// should look at IsSdkInitialized as well.
    /// </summary>
    event Action? SdkInitialized;

    /// <summary>The network is about to cover the game.</summary>
    event Action? ViewWillShow;

    event Action? ViewClosed;

    bool IsSdkInitialized { get; }
    bool IsLoggedIn { get; }
    /// <summary>
    /// Does nothing if the SDK runs or is starting. Its return doesn't mean that the start is
    /// complete.
    /// </summary>
    void InitializeSdk();

    /// <summary>
    /// Asks for read permissions, as the overload does with isReadPermission true.
    /// </summary>
    void FacebookLogin(IReadOnlyList<string> permissions, Action<LoginResult> callback);
    void FacebookLogin(IReadOnlyList<string> permissions, bool isReadPermission, Action<LoginResult> callback);
    void FacebookLogout();

    void LogEvent(string name);
    void LogEvent(string name, float? valueToSum, IReadOnlyDictionary<string, object?>? parameters);
    void LogPurchase(float value, string currency);
    void LogPurchase(float value, string currency, IReadOnlyDictionary<string, object?>? parameters);
    void LogLevelEvent(int level);
    void LogCompletedTutorial(string contentId, bool success);
    void LogSpentCreditsEvent(string contentId, string contentType, float totalValue);

    void GraphApiCall(string query, HttpMethod method, Action<GraphApiResult> callback);
    void GraphApiCall(string query, HttpMethod method, Action<GraphApiResult> callback, IReadOnlyDictionary<string, string> formData);
    void GraphApiCall(string query, HttpMethod method, Action<GraphApiResult> callback, HttpContent form);
    void ShareLink(string link, Action<ShareResult> callback);
    void Invite(string message, Action<InviteResult> callback);
}
