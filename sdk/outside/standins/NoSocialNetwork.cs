/*
 * Plays a social SDK that reports itself as started but has no network behind it. Start sets
 * IsInitialized and calls back at once. Events and settings go to the run's report, while login,
 * queries, sharing and invitations are answered inside the call with the same error.
 */
using Talvori.Facebook;

namespace Talvori.Sdks;

/// <summary>It starts, so that no events pile up, and forgets what it hears.</summary>
sealed class NoSocialNetwork : ISocialSdk, IStandIn
{
    /// <summary>
    /// The error in each refused answer; it must not become empty if callers are to tell a refusal
    /// from a success.
    /// </summary>
    const string Absent = "There is no social network";

    /// <summary>
    /// Stays true once Start has run; Logout doesn't reset it.
    /// </summary>
    public bool IsInitialized { get; private set; }
    public bool IsLoggedIn => false;

    /// <summary>
    /// The options aren't read, and viewHidden is never called because no view opens.
    /// </summary>
    public void Start(FacebookConfigNode options, bool logging, Action<bool> viewHidden, Action completed)
    {
        // Set before the callback, so that code run by it already finds the SDK initialized.
        IsInitialized = true;
        completed();
    }

    public void ActivateApp() => Told.Write("Social.ActivateApp");
    /// <summary>
    /// The name and the sum come before the event's own parameters; a missing sum is written as
    /// null.
    /// </summary>
    public void LogEvent(string name, float? valueToSum, IReadOnlyDictionary<string, object?>? parameters) =>
        Told.Write("Social.LogEvent", [("name", name), ("valueToSum", valueToSum), .. Told.Pairs(parameters)]);
    /// <summary>
    /// The parameters are left out of the entry.
    /// </summary>
    public void LogPurchase(float value, string currency, IReadOnlyDictionary<string, object?>? parameters) =>
        Told.Write("Social.LogPurchase", ("value", value), ("currency", currency));
    public void SetDataProcessingOptions(IReadOnlyList<string> options) => Told.Write("Social.SetDataProcessingOptions", ("options", options));
    public void SetAutoLogAppEventsEnabled(bool isOn) => Told.Write("Social.SetAutoLogAppEventsEnabled", ("isOn", isOn));
    public void SetAdvertiserTrackingEnabled(bool isOn) => Told.Write("Social.SetAdvertiserTrackingEnabled", ("isOn", isOn));

    public void Login(IReadOnlyList<string> permissions, bool isRead, Action<LoginResult> answer) => answer(new LoginResult { Error = Absent });
    public void Logout() { }
    public void Graph(string query, HttpMethod method, HttpContent? form, Action<GraphApiResult> answer) => answer(new GraphApiResult { Error = Absent });
    public void ShareLink(string link, Action<ShareResult> answer) => answer(new ShareResult { Error = Absent });
    public void Invite(string message, Action<InviteResult> answer) => answer(new InviteResult { Error = Absent });
}
