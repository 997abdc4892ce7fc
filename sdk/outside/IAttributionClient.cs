namespace Talvori.Sdks;

/// <summary>Finds out which advertisement brought the player here, and is told what he is worth.</summary>
public interface IAttributionClient
{
    string DeviceId { get; }

    /// <param name="conversionData">Gets where the installation came from, as JSON; perhaps more than once, perhaps never.</param>
    /// <param name="conversionFailed">Gets the error.</param>
    void Initialize(string devKey, string applicationId, bool debug, Action<string> conversionData, Action<string> conversionFailed);

    /// <summary>Lets the client read the player's legal choices where the consent platform keeps them: it must obey them itself.</summary>
    void EnableConsentDataCollection();

    void Start();
    void SetCustomerUserId(string id);
    void SendEvent(string name, IReadOnlyDictionary<string, string>? parameters);
    void SetAdditionalData(IReadOnlyDictionary<string, string> data);
    void UpdateUninstallToken(string token);
    void StartAdRevenue(bool debug);

    /// <param name="mediationNetwork">The client's own number for who brought the advertisement.</param>
    void LogAdRevenue(string network, int mediationNetwork, double revenue, string currency, IReadOnlyDictionary<string, string>? parameters);
}
