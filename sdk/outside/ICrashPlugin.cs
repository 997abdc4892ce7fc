namespace Talvori.Sdks;

/// <summary>Takes what helps to understand a crash.</summary>
public interface ICrashPlugin
{
    /// <param name="value">A text, an int, a float or a bool.</param>
    void SetCustomKey(string key, object value);

    void LogMessage(string text);
    void SetUserId(string id);
    void LogException(Exception exception);
    void SetCollectionEnabled(bool isOn);
}
