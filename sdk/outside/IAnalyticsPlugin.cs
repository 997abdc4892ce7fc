namespace Talvori.Sdks;

/// <summary>Takes the game's events. What it records while consent is off is its own business.</summary>
public interface IAnalyticsPlugin
{
    /// <summary>The number of this installation; it may never come.</summary>
    void GetAppInstanceId(Action<string> answer);

    /// <param name="parameters">Texts, flags, and numbers as int, long, float or double.</param>
    void LogEvent(string name, IReadOnlyDictionary<string, object?>? parameters);

    void SetConsent(bool isGranted);
    void SetUserId(string id);
    void SetUserProperty(string name, string value);
    void SetSessionTimeout(long seconds);
}
