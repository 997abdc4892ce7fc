using Talvori.Initialization;

namespace Talvori.Firebase;

/// <summary>Messages that the publisher sends to players' devices.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IFirebaseMessagingService : ICoreService
{
    event Action<IReadOnlyDictionary<string, string>>? MessageReceived;
    event Action<string>? TokenReceived;

    IReadOnlyDictionary<string, string> LastMessageData { get; }
    void ClearMessages();

    /// <summary>The device's address; empty until it is known.</summary>
    string PushToken { get; }

    /// <summary>Looks again for the message that started the game.</summary>
    void FetchMessages();

    /// <summary>Where the build doesn't register by itself.</summary>
    void ManualRegisterNotification();
}

/// <summary>Messages that are shown inside the game.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IFirebaseInAppMessagingService : ICoreService
{
    /// <summary>Sends the message's data and its text.</summary>
    event Action<IReadOnlyDictionary<string, string>, string>? MessageReceived;

    /// <summary>No platform tells of it so far.</summary>
    event Action<IReadOnlyDictionary<string, string>, string>? MessageAfterClickReceived;

    void TriggerEvent(string name);
    void SuppressMessages(bool isOn);
    void CollectDataAutomatically(bool isOn);
}
