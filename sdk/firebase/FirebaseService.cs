/*
 * Passes the game's analytics calls on by two ways: events and the installation's number go to the
 * AndroidFirebase shared through the static wrapper, while consent, user and session settings go
 * straight to the analytics slot of Outside. The service holds no state of its own.
 */
using Talvori.Privacy;

namespace Talvori.Firebase;

/// <summary>What the services and the start share, as it outlives their restart.</summary>
public static class FirebaseWrapper
{
    public static AndroidFirebase Firebase { get; private set; } = new();

    internal static void Reset() => Firebase = new();
}

[RequiredServices(typeof(IConsentService))]
public sealed class FirebaseService : CoreService, IFirebaseService
{
    static AndroidFirebase Firebase => FirebaseWrapper.Firebase;

    public string AppInstanceId { get => Firebase.AppInstanceId; set => Firebase.AppInstanceId = value; }

    public void LogEvent(string name) => Firebase.LogEvent(name, null);
    public void LogEvent(string name, IReadOnlyDictionary<string, object?> parameters) => Firebase.LogEvent(name, parameters);
    public void LogEventOnce(string name) => Firebase.LogEventOnce(name);
    /// <summary>
    /// Goes to whatever holds the slot at the time of the call; nothing is stored here for an SDK
    /// that takes it later.
    /// </summary>
    public void SetConsent(bool isGranted) => Outside.Analytics.SetConsent(isGranted);
    public void SetUserId(string id) => Outside.Analytics.SetUserId(id);
    public void SetUserPropertyString(string name, string value) => Outside.Analytics.SetUserProperty(name, value);
    public void SetSessionTimeoutDuration(long seconds) => Outside.Analytics.SetSessionTimeout(seconds);

    protected override void Initialize() => Firebase.Initialize();
    protected override void Deinitialize() => Firebase.Deinitialize();
}
