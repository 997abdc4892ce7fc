using Talvori.Initialization;

namespace Talvori.Firebase;

/// <summary>Takes the events of the game and of the services, and what is known of the player.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IFirebaseService : ICoreService
{
    void LogEvent(string name);

    /// <param name="parameters">Texts, flags, and numbers as int, long, float or double; anything else is left out.</param>
    void LogEvent(string name, IReadOnlyDictionary<string, object?> parameters);

    /// <summary>Logs an event, but only the first time in the life of this installation.</summary>
    void LogEventOnce(string name);

    void SetConsent(bool isGranted);
    void SetUserId(string id);
    void SetUserPropertyString(string name, string value);

    /// <summary>The number of this installation; empty until it is known.</summary>
    string AppInstanceId { get; set; }
}
