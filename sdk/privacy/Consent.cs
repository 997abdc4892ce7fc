namespace Talvori.Privacy;

[Flags]
public enum ConsentType { None = 0, Legal = 1, AdvertisingIdentifier = 2, All = 3 }

public enum ConsentStatus { Unknown = 0, Granted = 1, Denied = 2, Unavailable = 3 }

/// <param name="Type">One kind.</param>
/// <param name="ServiceIdentifier">The outside service that is meant; empty for the advertising identifier.</param>
public sealed record Consent(ConsentType Type, string ServiceIdentifier, ConsentStatus Status)
{
    public Consent(ConsentType type, ConsentStatus status) : this(type, "", status) { }
}

/// <summary>What came of asking.</summary>
/// <param name="Error">Empty if all went well.</param>
/// <param name="ConsentErrors">Which kinds failed, if only some did.</param>
public sealed record ConsentViewResult(IReadOnlyList<Consent>? Consents, string Error, IReadOnlyDictionary<ConsentType, string>? ConsentErrors)
{
    public ConsentViewResult(IReadOnlyList<Consent> consents) : this(consents, "", null) { }
    public ConsentViewResult(string error) : this(null, error, null) { }
}

/// <summary>Asks the player, or whoever knows his answer. The configuration names the class; each question gets a new object.</summary>
public interface IConsentView
{
    ConsentType SupportedConsentTypes { get; }
    Task<ConsentViewResult> Show();

    /// <summary>Shows the player all his choices, so that he can change them.</summary>
    Task<ConsentViewResult> ShowLegalConsentManagement();
}
