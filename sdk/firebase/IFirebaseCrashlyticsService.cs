/*
 * Declares what the game can hand over for crash reports, as a core service whose failure to start
 * also fails the start of the core.
 */
using Talvori.Initialization;

namespace Talvori.Firebase;

/// <summary>Takes what helps to understand a crash.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IFirebaseCrashlyticsService : ICoreService
{
    /// <summary>
    /// The overloads keep values to the types that ICrashPlugin takes.
    /// </summary>
    void SetCustomKey(string key, string value);
    void SetCustomKey(string key, int value);
    void SetCustomKey(string key, float value);
    void SetCustomKey(string key, bool value);
    void LogMessage(string text);
    void SetUserId(string id);
    void LogException(Exception exception);
    void SetCrashlyticsCollectionEnabled(bool isOn);
}
