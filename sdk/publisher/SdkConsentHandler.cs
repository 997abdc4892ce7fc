using Talvori;
using Talvori.Privacy;

namespace Quillfen.HyperCasual;

/// <summary>Passes the player's consent on to the social network's ads.</summary>
public static class SdkConsentHandler
{
    public static bool HasConsent(string serviceIdentifier) =>
        Core.GetService<IConsentService>()?.GetConsentStatus(serviceIdentifier) == ConsentStatus.Granted;

    /// <summary>No limits on what is done with his data; without his consent the network is told nothing at all.</summary>
    public static void SetFacebookAudienceNetworkConsent()
    {
        if (HasConsent(ServiceIdentifiersOf.AudienceNetwork))
            Outside.Mediation.SetAudienceNetworkOptions([]);
    }
}
