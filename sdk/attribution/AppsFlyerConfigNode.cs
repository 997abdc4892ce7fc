using Talvori.Config;

namespace Talvori.Attribution.AppsFlyer;

public sealed class AppsFlyerConfigNode : ConfigNode
{
    public const string ConfigKey = "appsFlyer";

    /// <summary>The publisher's key at the attribution service.</summary>
    public string devKey = "";

    public bool startAutomatically = true;

    /// <summary>The service starts only after the player has an identifier of the publisher's own.</summary>
    public bool startRequiresCustomUserId;

    /// <summary>Whether it is told what advertisements earn.</summary>
    public bool useAdRevenueConnector = true;

    public bool debugMode;
    public bool adRevenueConnectorSandbox;

    public override string Key => ConfigKey;
}
