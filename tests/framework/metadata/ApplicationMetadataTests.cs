/*
 * Checks which legal addresses the metadata service gives for a player's culture, and which region
 * the locale provider derives from it.
 */
using System.Globalization;
using Talvori.Metadata;
using Talvori.Metadata.Configuration;

namespace Talvori.Tests.Metadata;

public class ApplicationMetadataTests : FrameworkTest
{
    [Theory]
    [InlineData("de-AT", "german", "")]
    [InlineData("fr-FR", "general", "terms")]
    public void Legal_texts_come_in_the_players_language(string culture, string privacy, string terms)
    {
        var section = Core.Config.GetDeserializedPropertyTree<ApplicationMetadataConfigNode>(ApplicationMetadataConfigNode.ConfigKey);
        section.privacyPolicyUrl = "general";
        section.termsOfServiceUrl = "terms";
        // For de-AT the language alone matches "DE", whatever the case or country. That entry has
        // no terms, so the result is empty and does not fall back to the general ones.
        section.localizedUrls = [new(), new() { isoLanguageCode = "DE", privacyPolicyUrl = "german" }];
        SystemLocaleProvider.Read(culture);

        var metadata = Core.GetService<IApplicationMetadataService>()!;
        Assert.Equal(privacy, metadata.GetPrivacyPolicyUrl());
        Assert.Equal(terms + "?layout=mobile", metadata.GetTermsOfServiceUrl(shouldGetMobileView: true));
        // The edits live only in this object, so it must stay reachable until the service has
        // answered.
        GC.KeepAlive(section);
    }

    [Fact]
    public void A_language_without_a_country_is_in_the_systems_own()
    {
        SystemLocaleProvider.Read("ar-EG");
        Assert.Equal("EG", SystemLocaleProvider.RegionInfo.Name);
        // "ar" names no country, so no region can be made from it.
        SystemLocaleProvider.Read("ar");
        Assert.Equal(RegionInfo.CurrentRegion, SystemLocaleProvider.RegionInfo);
    }
}
