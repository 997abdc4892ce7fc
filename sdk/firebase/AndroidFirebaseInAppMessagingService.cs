/*
 * Connects in-app messages with the game: calls go straight to Outside.InAppMessages, and its
 * messages come back as a dictionary and a text through MessageReceived. Initialize registers the
 * callback before it follows the consent, which then switches the automatic collection of data.
 */
using Talvori.Privacy;
using Talvori.Serialization.Json;
using Tumble.Objects;
using Tumble.Time;

namespace Talvori.Firebase.Android;

[RequiredServices(typeof(IFirebaseService))]
public sealed class AndroidFirebaseInAppMessagingService : CoreService, IFirebaseInAppMessagingService
{
    LegalConsent? consent;

    public event Action<IReadOnlyDictionary<string, string>, string>? MessageReceived;
    /// <summary>
    /// Handlers are not kept, so none is ever called.
    /// </summary>
    public event Action<IReadOnlyDictionary<string, string>, string>? MessageAfterClickReceived { add { } remove { } }

    public void TriggerEvent(string name) => Outside.InAppMessages.TriggerEvent(name);
    public void SuppressMessages(bool isOn) => Outside.InAppMessages.SetMessagesSuppressed(isOn);
    public void CollectDataAutomatically(bool isOn) => Outside.InAppMessages.SetAutomaticDataCollectionEnabled(isOn);

    protected override void Initialize()
    {
        // The callback only queues the work, so parsing and handlers run through MainThread.
        Outside.InAppMessages.Initialize((json, text) => MainThread.Do(() => OnMessageReceived(json, text)));
        consent = new LegalConsent(ServiceIdentifiersOf.Analytics, ApplyConsent);
    }

    protected override void Deinitialize() => consent?.Dispose();

    /// <summary>Until the player has answered, the sender's own default holds.</summary>
    void ApplyConsent(ConsentStatus status)
    {
        if (status is ConsentStatus.Granted or ConsentStatus.Denied)
            CollectDataAutomatically(status == ConsentStatus.Granted);
    }

    void OnMessageReceived(string json, string text)
    {
        try
        {
            // ToDictionary reads the whole message before any handler is called, so unreadable
            // JSON reaches none of them, and all handlers get the same dictionary.
            var data = MessageData.Read(json).ToDictionary();
            Events.Each(MessageReceived, heard => heard(data, text));
        }
        catch (InvalidJsonFormatException e)
        {
            Log.WarningFormat("Error while parsing Firebase InApp Messaging custom data. {0}\n{1}\n{2}", e.GetType().Name, e.Message, json);
        }
    }
}
