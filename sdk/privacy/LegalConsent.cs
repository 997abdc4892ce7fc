namespace Talvori.Privacy;

/// <summary>Follows what the player allows an outside service: its status now, and after each change of a legal consent.</summary>
sealed class LegalConsent : IDisposable
{
    readonly string serviceIdentifier;
    readonly Action<ConsentStatus> apply;
    readonly IConsentService? consents = Core.GetService<IConsentService>();

    public LegalConsent(string serviceIdentifier, Action<ConsentStatus> apply)
    {
        this.serviceIdentifier = serviceIdentifier;
        this.apply = apply;
        consents?.ConsentChanged += OnChanged;
        apply(Status);
    }

    public ConsentStatus Status => consents?.GetConsentStatus(serviceIdentifier) ?? ConsentStatus.Unknown;

    public void Dispose() => consents?.ConsentChanged -= OnChanged;

    void OnChanged(ConsentType kinds)
    {
        if (kinds.HasFlag(ConsentType.Legal))
            apply(Status);
    }
}
