using Talvori.Initialization;

namespace Talvori.Privacy;

/// <summary>What the player allows outside services. It knows nothing until a view has answered, which it asks at the start.</summary>
[ServiceIdentifyingType]
public interface IConsentService : ICoreService
{
    /// <summary>Raised once for each kind of consent, after all its changes.</summary>
    event Action<ConsentType>? ConsentChanged;

    /// <summary>For each answer: kind, service, status.</summary>
    event Action<ConsentType, string, ConsentStatus>? ConsentStatusChanged;

    event Action<string>? AskForConsentFailed;

    /// <param name="consentType">One kind.</param>
    IReadOnlyCollection<Consent> GetConsents(ConsentType consentType);

    ConsentStatus GetConsentStatus(string serviceIdentifier);

    /// <summary>Whether all those kinds were asked for in this process.</summary>
    bool DidAskForConsent(ConsentType consentType);

    Task<ConsentViewResult> AskForConsentAsync(ConsentType consentType);

    /// <summary>Lets the player change his choices.</summary>
    Task<ConsentViewResult> OpenConsentManagementAsync();
}
