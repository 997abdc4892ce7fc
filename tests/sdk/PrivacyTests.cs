/*
 * Checks that the player's choices, made through Outside.Privacy, reach the services and outlast a
 * restart. One test follows a switch into the analytics slot through a spy, one asks for the
 * advertising number before, during and after permission, and one puts a damaged privacy.json in
 * the data folder before it asks.
 */
using Talvori.AdvertisingId;
using Talvori.Privacy;
using Talvori.Sdks;
using Tumble.Storage;

namespace Talvori.Tests.Sdk;

public class PrivacyTests : SdkTest
{
    static readonly PrivacySwitch statistics = PrivacySwitch.All[0], ads = PrivacySwitch.All[2];

    [Fact]
    public void A_switch_tells_its_service_now_and_after_each_start()
    {
        var (slot, spy) = Spy.In<IAnalyticsPlugin>();
        Outside.Analytics = slot;
        Restart();
        Assert.True(Core.IsInitialized);
        Assert.Equal("SetConsent False", spy.Calls.Last());
        // Only the analytics slot is filled, so of the switches only this one is needed.
        Assert.Equal([statistics], PrivacySwitch.All.Where(s => s.IsNeeded));

        Outside.Privacy.Screen = closed =>   // the player, quicker than any
        {
            Outside.Privacy.Allow(statistics, true);
            closed();
        };
        Assert.Equal("", Now(Service<IConsentService>().OpenConsentManagementAsync()).Error);
        Assert.Equal("SetConsent True", spy.Calls.Last());

        // The reset acts as a new process: the slot must be filled again, while the choice must
        // come back without being made again.
        SdkReset.Run();
        Outside.Analytics = slot;
        Restart();
        Assert.True(Core.IsInitialized);
        Assert.Equal("SetConsent True", spy.Calls.Last());
    }

    [Fact]
    public void Nobody_gets_a_number_who_did_not_allow_it()
    {
        string Id() => Now(Service<IAdvertisingIdService>().GetAdvertisingIdInfoAsync()).Id;
        Assert.Equal(Guid.Empty.ToString(), Id());
        Assert.False(File.Exists(Path.Combine(Folders.Data, "privacy.json")));
        Outside.Privacy.Allow(ads, true);
        string first = Id();
        Assert.NotEqual(Guid.Empty, Guid.Parse(first));
        Outside.Privacy.Allow(ads, false);
        Assert.Equal(Guid.Empty.ToString(), Id());
        Outside.Privacy.Allow(ads, true);
        // Withdrawing the permission drops the number, so allowing it again yields a new one
        // instead of the first.
        Assert.NotEqual(first, Id());
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"allowed\":")]
    [InlineData("""{"allowed":null,"advertisingId":null}""")]
    public void A_damaged_file_allows_nothing(string text)
    {
        File.WriteAllText(Path.Combine(Folders.Data, "privacy.json"), text);
        Assert.DoesNotContain(PrivacySwitch.All, Outside.Privacy.IsAllowed);
        Assert.True(Core.IsInitialized);
    }
}
