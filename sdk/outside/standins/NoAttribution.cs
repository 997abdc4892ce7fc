/*
 * Takes the calls meant for an attribution service and reaches none; most of them only leave an
 * entry in the run's report. Initialize keeps the failure callback and Start calls it, so
 * Initialize has to come first if the caller is to hear of the failure.
 */
namespace Talvori.Sdks;

/// <summary>Nobody knows where the installation came from, and nobody is told what it earns.</summary>
sealed class NoAttribution : IAttributionClient, IStandIn
{
    /// <summary>
    /// Does nothing until Initialize replaces it, so Start needs no null check.
    /// </summary>
    Action<string> failed = static _ => { };

    public string DeviceId => "";

    /// <summary>
    /// The callback for conversion data is dropped: the only answer is the failure from Start.
    /// </summary>
    public void Initialize(string devKey, string applicationId, bool debug, Action<string> conversionData, Action<string> conversionFailed) =>
        failed = conversionFailed;

    public void EnableConsentDataCollection() { }

    public void Start()
    {
        Told.Write("Attribution.Start");
        // Runs before Start returns, and again at each further Start.
        failed("There is no attribution service");
    }

    public void SetCustomerUserId(string id) => Told.Write("Attribution.SetCustomerUserId");
    public void SendEvent(string name, IReadOnlyDictionary<string, string>? parameters) =>
        Told.Write("Attribution.SendEvent", [("name", name), .. Told.Pairs(parameters)]);
    public void SetAdditionalData(IReadOnlyDictionary<string, string> data) => Told.Write("Attribution.SetAdditionalData", Told.Pairs(data));
    public void UpdateUninstallToken(string token) => Told.Write("Attribution.UpdateUninstallToken");
    public void StartAdRevenue(bool debug) => Told.Write("Attribution.StartAdRevenue");
    /// <summary>
    /// The entry leaves out mediationNetwork and the parameters.
    /// </summary>
    public void LogAdRevenue(string network, int mediationNetwork, double revenue, string currency, IReadOnlyDictionary<string, string>? parameters) =>
        Told.Write("Attribution.LogAdRevenue", ("network", network), ("revenue", revenue), ("currency", currency));
}
