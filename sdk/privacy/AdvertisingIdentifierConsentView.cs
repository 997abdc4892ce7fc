/*
 * Answers the consent question for the advertising identifier by asking IAdvertisingIdService and
 * wrapping its status in a single consent.
 */
using Talvori.AdvertisingId;

namespace Talvori.Privacy;

/// <summary>Shows nothing: the device knows whether the player limits tracking.</summary>
public sealed class AdvertisingIdentifierConsentView : IConsentView
{
    public ConsentType SupportedConsentTypes => ConsentType.AdvertisingIdentifier;
    public bool SupportsConsentManagement => false;

    public async Task<ConsentViewResult> Show()
    {
        // ConsentService turns this exception into a failed result, so the other views are still
        // asked.
        var service = Core.GetService<IAdvertisingIdService>() ?? throw new InvalidOperationException("There is no service for the advertising identifier");
        var info = await service.GetAdvertisingIdInfoAsync();
        // This constructor leaves the service identifier empty, so ConsentService announces the
        // consent but doesn't store it.
        return new ConsentViewResult([new Consent(ConsentType.AdvertisingIdentifier, info.ConsentStatus)]);
    }

    public Task<ConsentViewResult> ShowLegalConsentManagement() => throw new NotImplementedException();
}
