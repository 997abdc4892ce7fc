/*
 * Forwards analytics events and the player's consent to Outside.Analytics. Initialize starts
 * following the consent at once if Core is ready, else when Core reports success. LogEvent warns
 * when consent is missing but passes the event on all the same.
 */
using Talvori.Privacy;
using Talvori.Sdks;
using Tumble.Storage;
using Tumble.Time;

namespace Talvori.Firebase;

/// <summary>Passes events on, and the player's consent: what is recorded without it is the receiver's business.</summary>
public sealed class AndroidFirebase
{
    LegalConsent? consent;
    ConsentStatus? lastStatus;
    bool isInitialized;

    public string AppInstanceId { get; set; } = "";

    public void Initialize()
    {
        if (isInitialized)
            return;
        Outside.Analytics.GetAppInstanceId(id => MainThread.Do(() => AppInstanceId = id));
        if (Core.IsInitialized)
            FollowConsent();
        else
            Core.InitializationSucceeded += FollowConsent;
        isInitialized = true;
    }

    public void Deinitialize()
    {
        // If Core becomes ready only after this, no consent is created.
        Core.InitializationSucceeded -= FollowConsent;
        consent?.Dispose();
        consent = null;
        isInitialized = false;
    }

    public void LogEvent(string name, IReadOnlyDictionary<string, object?>? parameters)
    {
        WarnIfNotGranted(consent?.Status ?? ConsentStatus.Unknown);
        // Parameters of other types, such as decimal, are dropped without a word, but the event
        // still goes out.
        Outside.Analytics.LogEvent(name, parameters?.Where(pair => CanBeSent(pair.Value)).ToDictionary());
    }

    public void LogEventOnce(string name)
    {
        string key = $"event_{name}_tracked";
        if (Prefs.GetInt(key, 0) != 0)
            return;
        // Marked before logging, so a failure in LogEvent doesn't lead to a second try.
        Prefs.SetInt(key, 1);
        LogEvent(name, null);
    }

    /// <summary>Once for each answer of the player, and only if somebody is there who would log the events.</summary>
    void WarnIfNotGranted(ConsentStatus status)
    {
        if (status == lastStatus || Outside.Analytics is IStandIn)
            return;
        lastStatus = status;
        if (status != ConsentStatus.Granted)
            Log.WarningFormat("Firebase Consent Status is '{0}'. Won't log Firebase events.", status);
    }

    void FollowConsent()
    {
        // Unsubscribed first, so that another success can't create a second consent and leave the
        // first undisposed.
        Core.InitializationSucceeded -= FollowConsent;
        consent = new LegalConsent(ServiceIdentifiersOf.Analytics, static status =>
        {
            // Unknown is not passed on, since SetConsent takes only yes or no.
            if (status != ConsentStatus.Unknown)
                Outside.Analytics.SetConsent(status == ConsentStatus.Granted);
        });
    }

    static bool CanBeSent(object? value) => value is null or int or long or float or double or bool or string;
}
