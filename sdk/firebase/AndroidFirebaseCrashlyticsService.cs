/*
 * Forwards crash details to Outside.Crash and switches its collection by the player's consent. The
 * consent made in Initialize reports to ApplyConsent until Deinitialize disposes it, and the
 * forwarding methods don't check it.
 */
using Talvori.Privacy;

namespace Talvori.Firebase.Android;

[RequiredServices(typeof(IFirebaseService))]
public sealed class AndroidFirebaseCrashlyticsService : CoreService, IFirebaseCrashlyticsService
{
    LegalConsent? consent;

    public void SetCustomKey(string key, string value) => Outside.Crash.SetCustomKey(key, value);
    public void SetCustomKey(string key, int value) => Outside.Crash.SetCustomKey(key, value);
    public void SetCustomKey(string key, float value) => Outside.Crash.SetCustomKey(key, value);
    public void SetCustomKey(string key, bool value) => Outside.Crash.SetCustomKey(key, value);
    public void LogMessage(string text) => Outside.Crash.LogMessage(text);
    public void SetUserId(string id) => Outside.Crash.SetUserId(id);
    public void LogException(Exception exception) => Outside.Crash.LogException(exception);
    /// <summary>
    /// The value isn't kept here, so the next Granted or Denied that is reported replaces what a
    /// caller has set.
    /// </summary>
    public void SetCrashlyticsCollectionEnabled(bool isOn) => Outside.Crash.SetCollectionEnabled(isOn);

    /// <summary>
    /// Crash reports follow the answer given for analytics.
    /// </summary>
    protected override void Initialize() => consent = new LegalConsent(ServiceIdentifiersOf.Analytics, ApplyConsent);
    protected override void Deinitialize() => consent?.Dispose();

    /// <summary>Until the player has answered, the receiver's own default holds.</summary>
    void ApplyConsent(ConsentStatus status)
    {
        if (status is ConsentStatus.Granted or ConsentStatus.Denied)
            SetCrashlyticsCollectionEnabled(status == ConsentStatus.Granted);
    }
}
