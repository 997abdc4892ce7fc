using Talvori.Config;

namespace Talvori.Sdks;

/// <summary>Servers of the publisher. Without an address nothing leaves the machine.</summary>
public sealed class OutsideConfigNode : ConfigNode
{
    public const string ConfigKey = "outside";

    /// <summary>Answers a GET with a JSON object: a text for each key. Its values lie over those that come with the build.</summary>
    public string remoteValuesUrl = "";

    /// <summary>Milliseconds that the server may take; the game doesn't wait for it.</summary>
    public int remoteValuesTimeout = 5000;

    public override string Key => ConfigKey;
}
