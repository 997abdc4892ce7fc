using Talvori.Config;

namespace Talvori.Privacy;

/// <summary>Who asks for which consent.</summary>
public sealed class ConsentConfigNode : ConfigNode
{
    public const string ConfigKey = "consent";

    public List<ConsentTypeViewConfiguration> consentTypeViewConfigurations = [];

    public override string Key => ConfigKey;
}

public sealed class ConsentTypeViewConfiguration
{
    public ConsentType consentType;

    /// <summary>The full name of the <see cref="IConsentView"/>; empty if nobody asks.</summary>
    public string consentViewTypeName = "";

    /// <summary>The player is asked as soon as the service starts.</summary>
    public bool askForConsentAutomatically;
}
