using Talvori.Privacy.Usercentrics;
using Talvori.Sdks;
using Talvori.Serialization.Json;
using Talvori.Utility;
using Tumble.Storage;

namespace Talvori.Privacy;

/// <summary>
/// What the player allows, kept in a file of his own once he has touched a switch. All are off before that, so there is nothing to ask at
/// the start, and they mean nothing while nobody is there to be told anything.
/// </summary>
public sealed class PrivacyChoices : IConsentPlatform, IAdvertisingId, IStandIn
{
    /// <summary>The advertising identifier among the choices.</summary>
    public const string AdvertisingIdentifier = "advertisingIdentifier";

    const string NoIdentifier = "00000000-0000-0000-0000-000000000000";

    Kept? kept;

    /// <summary>Shows the player all switches, and calls back when he has closed them. Without a screen, his choices stay as they are.</summary>
    public Action<Action>? Screen { get; set; }

    static string File => Path.Combine(Folders.Data, "privacy.json");

    Kept Choices => kept ??= Read();

    public bool IsAllowed(PrivacySwitch privacySwitch) => IsAllowed(privacySwitch.ServiceIdentifiers[0]);

    public void Allow(PrivacySwitch privacySwitch, bool isAllowed)
    {
        Choices.allowed.RemoveAll(privacySwitch.ServiceIdentifiers.Contains);
        if (isAllowed)
            Choices.allowed.AddRange(privacySwitch.ServiceIdentifiers);
        if (!IsAllowed(AdvertisingIdentifier))
            Choices.advertisingId = "";   // who allows it again is somebody new
        else if (Choices.advertisingId.Length == 0)
            Choices.advertisingId = Guid.NewGuid().ToString();
        FileUtility.WriteTextFile(File, Json.SerializeToString(Choices), TargetDirectory.Global);
    }

    void IConsentPlatform.ShowFirstLayerIfNeeded(Action<string> answer, Action<string> error, bool pause, int layout, bool force) => answer(Answer());

    void IConsentPlatform.ShowSecondLayer(Action<string> answer, Action<string> error, bool pause)
    {
        if (Screen is null)
            answer(Answer());
        else
            Screen(() =>
            {
                answer(Answer());
                if (Core.GetService<IConsentService>() is { } service && service.DidAskForConsent(ConsentType.AdvertisingIdentifier))
                    _ = service.AskForConsentAsync(ConsentType.AdvertisingIdentifier);   // one of the switches
            });
    }

    void IAdvertisingId.Fetch(Action<bool, string, string> answer)
    {
        bool isAllowed = IsAllowed(AdvertisingIdentifier);
        answer(!isAllowed, isAllowed ? Choices.advertisingId : NoIdentifier, "");
    }

    bool IsAllowed(string identifier) => Choices.allowed.Contains(identifier);

    string Answer()
    {
        var answer = new UsercentricsConsentResult();
        foreach (var privacySwitch in PrivacySwitch.All)
        {
            bool isGranted = IsAllowed(privacySwitch) && privacySwitch.IsNeeded;
            foreach (string identifier in privacySwitch.ServiceIdentifiers)
                if (identifier != AdvertisingIdentifier)
                    answer.consents.Add(new UsercentricsConsent { templateId = identifier, status = isGranted });
        }
        return Json.SerializeToString(answer);
    }

    static Kept Read()
    {
        try
        {
            string? text = FileUtility.ReadTextFile(File, TargetDirectory.Global);
            return text is not null && Json.DeserializeFromString<Kept>(text) is { allowed: not null, advertisingId: not null } read ? read : new Kept();
        }
        catch (Exception e) when (e is InvalidJsonFormatException or InvalidCastException or UnauthorizedAccessException)
        {
            Log.WarningFormat("The privacy choices can't be read; all are off: {0}", e.Message);
            return new Kept();
        }
    }

    sealed class Kept
    {
        public List<string> allowed = [];
        public string advertisingId = "";
    }
}
