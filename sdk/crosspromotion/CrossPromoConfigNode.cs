using Talvori.Config;

namespace Talvori.CrossPromo;

public sealed class CrossPromoConfigNode : ConfigNode
{
    public const string ConfigNodeKey = "CrossPromo";

    /// <summary>The class that brings ads from a server. Empty: there are those of our own house.</summary>
    public string waterfallsSource = "";

    public override string Key => ConfigNodeKey;
}
