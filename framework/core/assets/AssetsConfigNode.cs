using Talvori.Config;

namespace Talvori.Assets;

/// <summary>The files that the game brings from a server, and how long they are kept.</summary>
public sealed class AssetsConfigNode : ConfigNode
{
    public const string ConfigKey = "CoreAssets";

    /// <summary>Milliseconds without progress after which a download is given up.</summary>
    public int timeout = 60_000;

    /// <summary>Days that a temporary file may stay unused.</summary>
    public int temporaryResourcesRetention = 7;

    public AssetsServerConfig serverConfig = new();
    public List<AssetsResource> resources = [];

    public override string Key => ConfigKey;
}

public sealed class AssetsServerConfig
{
    /// <summary>What the paths of all files begin with.</summary>
    public string url = "";
}

public sealed class AssetsResource
{
    public string identifier = "";

    /// <summary>The file for those for whom there is no variant.</summary>
    public AssetsResourceVariant defaultVariant = new();

    public List<AssetsResourceVariant> variants = [];

    public IEnumerable<AssetsResourceVariant> AllVariants => variants.Count > 0 ? variants : [defaultVariant];
}

/// <summary>One file of a resource, such as for a language.</summary>
public sealed class AssetsResourceVariant
{
    public string identifier = "";

    /// <summary>The name of an asset bundle that may be in memory already.</summary>
    public string resourceName = "";

    /// <summary>The oldest version that will do; an older file is fetched anew.</summary>
    public uint requiredVersion = 1;

    public string serverRelativePath = "";

    /// <summary>A server that takes the place of the section's own, if it has an address.</summary>
    public AssetsServerConfig customServerConfig = new();

    /// <summary>A copy that is shipped with the game.</summary>
    public string streamingAssetsPath = "";

    public uint versionInStreamingAssets = 1;

    /// <summary>The download that is under way.</summary>
    internal AssetRequest? DownloadRequest { get; set; }
}
