using Talvori.Config;

namespace Talvori.Facebook;

public sealed class FacebookConfigNode : ConfigNode
{
    public const string ConfigKey = "facebook";

    public string appId = "";
    public string displayName = "";
    public string clientToken = "";

    /// <summary>The SDK starts by itself, once it is known whether the player limits tracking.</summary>
    public bool initializeAutomatically = true;

    // Options of the SDK's start.
    public bool cookie = true;
    public bool status = true;
    public bool xfbml;
    public bool enableContentProvider = true;

    public override string Key => ConfigKey;
}
