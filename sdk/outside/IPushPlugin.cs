namespace Talvori.Sdks;

/// <summary>Messages that the publisher sends to players' devices.</summary>
public interface IPushPlugin
{
    /// <param name="message">Gets each message as JSON.</param>
    /// <param name="token">Gets the device's address, perhaps more than once.</param>
    /// <param name="tokenFailed">Gets the error.</param>
    void Initialize(Action<string> message, Action<string> token, Action<string> tokenFailed);

    void FetchToken();

    /// <summary>What came with the message that started the game; null if none did.</summary>
    IReadOnlyDictionary<string, string>? GetLaunchExtras();

    void ClearNotifications();
    void ManualRegisterNotification();
}

/// <summary>Messages that are shown inside the game.</summary>
public interface IInAppMessagePlugin
{
    /// <param name="message">Gets each message's data as JSON, and its text.</param>
    void Initialize(Action<string, string> message);

    void TriggerEvent(string name);
    void SetMessagesSuppressed(bool isOn);
    void SetAutomaticDataCollectionEnabled(bool isOn);
}
