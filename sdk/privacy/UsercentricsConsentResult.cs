namespace Talvori.Privacy.Usercentrics;

/// <summary>The consent platform's answer, as it writes it.</summary>
public sealed class UsercentricsConsentResult
{
    public List<UsercentricsConsent> consents = [];
    public bool shouldCollectConsent;

    public ConsentViewResult ToConsentViewResult() => new([.. (consents ?? []).Select(consent =>
        new Consent(ConsentType.Legal, consent.templateId, consent.status ? ConsentStatus.Granted : ConsentStatus.Denied))]);
}

public sealed class UsercentricsConsent
{
    /// <summary>The identifier of the outside service for which consent is given.</summary>
    public string templateId = "";

    public bool status;
}
