/*
 * Answers with the application's identifier and the addresses of its legal texts. Initialize fills
 * both from the engine and the configuration; each request for an address then looks for an entry
 * in the current language, falls back to the general address if there is none, and may append the
 * suffix for mobile view.
 */
using Talvori.Initialization;
using Talvori.Metadata.Configuration;

namespace Talvori.Metadata;

/// <summary>What the application is called in its store, and where its legal texts stand in the player's language.</summary>
[ServiceIdentifyingType]
public interface IApplicationMetadataService : ICoreService
{
    string StoreApplicationIdentifier { get; }
    string GetPrivacyPolicyUrl(bool shouldGetMobileView = false);
    string GetTermsOfServiceUrl(bool shouldGetMobileView = false);
}

[RequiredServices]
public sealed class ApplicationMetadataService : CoreService, IApplicationMetadataService
{
    const string MobileViewUrlSuffix = "?layout=mobile";

    ApplicationMetadataConfigNode config = new();

    public string StoreApplicationIdentifier { get; private set; } = "";

    /// <summary>
    /// Searched at each request, so a later SystemLocaleProvider.Read takes effect. "de-AT" yields
    /// "de" and matches an entry "DE"; of several matches the first counts.
    /// </summary>
    LocalizedPrivacyPolicyUrls? Localized => config.localizedUrls.Find(urls =>
        urls.isoLanguageCode.Equals(SystemLocaleProvider.CultureInfo.TwoLetterISOLanguageName, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// An entry for the language decides alone, even if its address is empty.
    /// </summary>
    public string GetPrivacyPolicyUrl(bool shouldGetMobileView = false) =>
        View(Localized is { } urls ? urls.privacyPolicyUrl : config.privacyPolicyUrl, shouldGetMobileView);

    public string GetTermsOfServiceUrl(bool shouldGetMobileView = false) =>
        View(Localized is { } urls ? urls.termsOfServiceUrl : config.termsOfServiceUrl, shouldGetMobileView);

    protected override void Initialize()
    {
        StoreApplicationIdentifier = Engine.Application.Identifier;
        config = Core.Config.GetDeserializedPropertyTree<ApplicationMetadataConfigNode>(ApplicationMetadataConfigNode.ConfigKey);
    }

    protected override void Deinitialize() { }

    static string View(string url, bool mobile) => mobile ? url + MobileViewUrlSuffix : url;
}
