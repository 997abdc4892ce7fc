using Talvori.Config;

namespace Talvori.Metadata.Configuration;

/// <summary>Where the application's legal texts stand.</summary>
public sealed class ApplicationMetadataConfigNode : ConfigNode
{
    public const string ConfigKey = "core_applicationMetadata";

    public string termsOfServiceUrl = "";
    public string privacyPolicyUrl = "";

    /// <summary>Addresses for single languages; the two above are for all others.</summary>
    public List<LocalizedPrivacyPolicyUrls> localizedUrls = [];

    public override string Key => ConfigKey;
}

public sealed class LocalizedPrivacyPolicyUrls
{
    /// <summary>Two letters, such as "de".</summary>
    public string isoLanguageCode = "";

    public string privacyPolicyUrl = "";
    public string termsOfServiceUrl = "";
}
