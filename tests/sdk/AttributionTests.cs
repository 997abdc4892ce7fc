/*
 * Checks when attribution starts, what its conversion data does to the statistics and which ad
 * revenue is passed on. The constructor puts spies in place of the attribution and analytics
 * clients, so that calls can be read back as text. Hear plays the network's part by invoking the
 * callback that was handed to Initialize.
 */
using Talvori.Attribution;
using Talvori.Privacy;
using Talvori.Sdks;

namespace Talvori.Tests.Sdk;

public class AttributionTests : SdkTest
{
    readonly Spy client, analytics;

    public AttributionTests()
    {
        (Outside.Attribution, client) = Spy.In<IAttributionClient>();
        (Outside.Analytics, analytics) = Spy.In<IAnalyticsPlugin>();
    }

    /// <summary>
    /// Initialize must have been called before there is a callback to take, so the tests first
    /// reach for Core or a service.
    /// </summary>
    void Hear(string conversionData) => client.Callback<Action<string>>("Initialize")(conversionData);

    [Fact]
    public void It_starts_once_a_process_as_soon_as_the_player_was_asked()
    {
        StartWith("""
            {"consent":{"consentTypeViewConfigurations":[
                {"consentType":"Legal","consentViewTypeName":"Talvori.Privacy.Usercentrics.UsercentricsConsentView"},
                {"consentType":"AdvertisingIdentifier","consentViewTypeName":"Talvori.Privacy.AdvertisingIdentifierConsentView"} ] } }
            """);
        Assert.DoesNotContain("Start", client.Calls);
        Service<IConsentService>().AskForConsentAsync(ConsentType.Legal);
        // Two kinds are configured, so the first answer is not enough to start. After the second,
        // neither a direct call nor a restart may add another Start.
        Assert.DoesNotContain("Start", client.Calls);
        Service<IConsentService>().AskForConsentAsync(ConsentType.AdvertisingIdentifier);
        Service<IAttributionService>().StartAttributionProvider();
        Restart();
        Assert.True(Core.IsInitialized);
        Assert.Single(client.Calls, "Start");
    }

    [Theory]
    [InlineData("""{"af_status":"Non-organic","media_source":"billboards","campaign":"spring"}""", "ad_network billboards", "campaign spring")]
    [InlineData("""{"af_status":"Non-organic","media_source":null}""", "ad_network organic")]
    [InlineData("""{"af_status":"Organic","media_source":"x"}""", "ad_network organic")]
    public void Where_the_player_came_from_is_known_to_the_statistics(string data, params string[] properties)
    {
        Assert.True(Core.IsInitialized);
        Hear(data);
        Assert.Equal(properties.Select(p => $"SetUserProperty {p}"), analytics.Calls.Where(call => call.StartsWith("SetUserProperty")));
        Assert.Equal(ConversionStatus.Received, Service<IAttributionService>().ConversionDataStatus);
    }

    [Fact]
    public void What_can_not_be_read_counts_only_if_nothing_is_known()
    {
        var service = Service<IAttributionService>();
        Hear("what?");
        Assert.Equal(ConversionStatus.Failed, service.ConversionDataStatus);
        Hear("""{"af_status":"Organic"}""");
        // Unreadable data sets Failed only at first; after a good answer it changes neither the
        // status nor the stored data.
        Hear("what?");
        Assert.Equal((ConversionStatus.Received, "Organic"), (service.ConversionDataStatus, service.ConversionData!["af_status"]));
    }

    [Fact]
    public void Revenue_goes_under_the_networks_number_and_none_for_others()
    {
        foreach (var mediation in Enum.GetValues<AdRevenueMediation>())
            Service<IAttributionService>().LogAdRevenue("n", mediation, 0.5, "USD", null);
        // The calls read as name, network, number, so word 2 is the number; mediations without one
        // of these four reach the client with no call at all.
        Assert.Equal([2, 3, 12, 13], client.Calls.Where(call => call.StartsWith("LogAdRevenue")).Select(call => int.Parse(call.Split(' ')[2])));
    }
}
