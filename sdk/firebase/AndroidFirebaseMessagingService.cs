/*
 * Receives push messages and the push token and raises events for them through MainThread. A
 * message that started the game comes another way: FetchMessages takes it from the launch extras,
 * at Initialize or whenever it is called. Both ways replace LastMessageData before they raise
 * MessageReceived.
 */
using Talvori.Serialization.Json;
using Tumble.Objects;
using Tumble.Time;

namespace Talvori.Firebase.Android;

[RequiredServices(typeof(IFirebaseService))]
public sealed class AndroidFirebaseMessagingService : CoreService, IFirebaseMessagingService
{
    const string MessageIdentifier = "google.message_id";

    /// <summary>The messages that started the game and were told already; a restart of the services doesn't tell them again.</summary>
    static readonly HashSet<string> reported = [];

    public event Action<IReadOnlyDictionary<string, string>>? MessageReceived;
    public event Action<string>? TokenReceived;

    public IReadOnlyDictionary<string, string> LastMessageData { get; private set; } = new Dictionary<string, string>();
    public string PushToken { get; private set; } = "";

    public void ClearMessages() => Outside.Push.ClearNotifications();
    public void ManualRegisterNotification() => Outside.Push.ManualRegisterNotification();

    public void FetchMessages()
    {
        // Emptied first, so that after a launch without a message no older data remains.
        LastMessageData = new Dictionary<string, string>();
        // Extras without a message identifier count as an ordinary start.
        if (Outside.Push.GetLaunchExtras() is not { } extras || !extras.TryGetValue(MessageIdentifier, out string? identifier))
            return;
        LastMessageData = extras.Where(extra => MessageData.IsOwn(extra.Key)).ToDictionary();
        // Add returns false for a known identifier: a second fetch of the same message fills
        // LastMessageData again but raises nothing.
        if (reported.Add(identifier))
            Events.Raise(MessageReceived, LastMessageData);
    }

    protected override void Initialize()
    {
        Outside.Push.Initialize(
            message => MainThread.Do(() => OnMessageReceived(message)),
            token => MainThread.Do(() => OnTokenFetchSucceeded(token)),
            problem => Log.InfoFormat("{0} {1} '{2}'.", nameof(AndroidFirebaseMessagingService), "OnTokenFetchFailed", problem));
        // Asked only after the callbacks are registered, as the token arrives through them.
        Outside.Push.FetchToken();
        FetchMessages();
    }

    protected override void Deinitialize() { }

    internal static void Reset() => reported.Clear();

    void OnTokenFetchSucceeded(string token)
    {
        PushToken = token;
        Events.Raise(TokenReceived, token);
    }

    void OnMessageReceived(string json)
    {
        try
        {
            // Assigned only once all is read, so an unreadable message leaves the former data in
            // place and raises no event.
            LastMessageData = MessageData.Read(json, below: "data").Where(entry => MessageData.IsOwn(entry.Key)).ToDictionary();
        }
        catch (InvalidJsonFormatException e)
        {
            Log.WarningFormat("A push message can't be read: {0}", e.Message);
            return;
        }
        Events.Raise(MessageReceived, LastMessageData);
    }
}
