/*
 * Checks who supplies a rewarded video, the ad network (Mediation) or a sibling app (Siblings),
 * and what the caller is told. Each test sets up the fakes and settings, starts the SDK and calls
 * Watch, whose text lists the callbacks in order, such as "shown success". The fakes keep their
 * state between calls within a test, so later steps build on earlier ones.
 */
using Quillfen.HyperCasual;
using Talvori.Firebase;
using Talvori.Privacy;
using Talvori.Web;
using Tumble.Storage;

namespace Talvori.Tests.Sdk.Publisher;

public class VideoTests : PublisherTest
{
    [Fact]
    public void Every_request_ends_in_one_outcome_whoever_has_a_video()
    {
        StartSdk();
        Assert.True(POMKIT.initializationComplete && POMKIT.IsRewardedReady("wheel", withCP: true));
        Assert.Equal("shown success", Watch());
        Siblings.IsWatched = false;
        Assert.Equal("shown cancel", Watch());
        Assert.Equal((2, 0), (Siblings.Shown, Mediation.Shown));

        Mediation.HasVideo = true;
        Assert.Equal("shown success", Watch());
        Mediation.IsWatched = false;
        Assert.Equal("shown cancel", Watch());
        // Four videos have been shown by now, but only the network's two are counted, one of them
        // cancelled.
        Assert.Equal((2, 1), (Prefs.GetInt("pomkit_showed_video"), Prefs.GetInt("pomkit_canceled_video")));
        Mediation.Breaks = true;
        Assert.Equal("fail", Watch());
        Mediation.Throws = true;
        Assert.Equal("fail", Watch());
        // Unchanged counts show that a network failure ends the request: no sibling steps in, and
        // nothing is counted as shown.
        Assert.Equal((2, 2, 2), (Siblings.Shown, Mediation.Shown, Prefs.GetInt("pomkit_showed_video")));

        Mediation.Capped = "wheel";
        // With this placement capped, the network has nothing to offer. The outcome is a cancel
        // because Siblings.IsWatched is still false from above.
        Assert.Equal("shown cancel", Watch());   // a sibling's again
    }

    [Fact]
    public void Without_a_network_there_is_nothing_and_the_request_fails()
    {
        Internet.IsOffline = true;
        StartSdk();

        Assert.False(POMKIT.IsRewardedReady("wheel", withCP: true));
        Assert.Equal("fail", Watch());
    }

    /// <summary>
    /// An interval of 3 gives every third video to a sibling. With 1 and a maximum of 2, siblings
    /// take the first two and the network the rest. Zero or unreadable text leaves all of them to
    /// the network while it has videos.
    /// </summary>
    [Theory]
    [InlineData("3", "", "", "NNSNNS")]
    [InlineData("1", "2", "", "SSNN")]      // then only the network's
    [InlineData("0", "", "", "NNNN")]
    [InlineData("abc", "x", "", "NNNN")]
    [InlineData("1", "", "FALSE", "NSSS")]  // one of the network first
    public void Siblings_come_as_often_as_the_settings_say(string interval, string most, string first, string expected)
    {
        Mediation.HasVideo = true;
        StartSdk(("ZorbelRewardedInterval", interval), ("ZorbelRewardedMaxNumber", most), ("CpRewardedPossibleFirst", first));

        string seen = "";
        foreach (char _ in expected)
        {
            // The outcome text does not tell whose video ran, so the sibling count before and
            // after decides between S and N.
            int before = Siblings.Shown;
            Watch();
            seen += Siblings.Shown > before ? 'S' : 'N';
        }
        Assert.Equal(expected, seen);
    }

    [Fact]
    public void Siblings_stay_away_where_they_are_not_wanted()
    {
        // The network has no video here, yet -1 keeps siblings from filling the gap, and the
        // request fails.
        StartSdk(("ZorbelRewardedInterval", "-1"));
        Assert.Equal("fail", Watch());
    }

    [Fact]
    public void One_that_is_ready_stays_away_too_once_the_values_say_so()
    {
        StartSdk();
        Assert.True(POMKIT.IsRewardedReady("wheel", withCP: true));
        Write("common/RemoteConfig.json", """{ "ZorbelRewardedInterval": "-1" }""");
        Service<IFirebaseRemoteConfigService>().FetchRemoteConfig();
        Assert.False(POMKIT.IsRewardedReady("wheel", withCP: true));
        // The tuple is evaluated from left to right, so Watch has run before Shown is read.
        Assert.Equal(("fail", 0), (Watch(), Siblings.Shown));
    }

    [Fact]
    public void One_that_is_seen_as_the_services_restart_has_failed_and_the_next_one_comes()
    {
        StartSdk();
        Siblings.HasNoEnd = true;
        Assert.Equal("shown", Watch());
        // Initialize is passed as the callback so that it starts only after the shutdown is done.
        // The request still open then gets its "fail", and the caller is not left waiting.
        Core.Deinitialize(() => Core.Initialize());
        Frames(60);
        Assert.Equal(["shown", "fail"], Told);
        Siblings.HasNoEnd = false;
        Assert.Equal("shown success", Watch());
    }

    [Fact]
    public void They_may_fill_in_first_only_after_the_delay()
    {
        StartSdk(("CpRewardedPossibleFirst", "FALSE"), ("CpRewardedPreFillDelay", "2.5"), ("CpRewardedAvailabilityCheck", "false"));
        Assert.False(POMKIT.IsRewardedReady("wheel", withCP: true));
        // 3 s is past the 2.5 s delay. Only withCP: true counts siblings, so the last check stays
        // false while the network has none.
        Seconds(3);
        Assert.True(POMKIT.IsRewardedReady("wheel", withCP: true));
        Assert.False(POMKIT.IsRewardedReady("wheel", withCP: false));
    }

    [Fact]
    public void The_network_learns_what_the_build_and_the_player_allow_it()
    {
        // Stored before the start so that the first segment includes it. The hyphen, underscore
        // and space are dropped on the way, giving "bignetworkx".
        Prefs.SetString("POMKIT_ad_source", "big-net_work x");
        StartSdk(("ironsource_custom_segment_name_2", "kind"), ("ironsource_custom_segment_value_2", "whale"), ("IS_TEST_SUITE_ON", "true"));

        Assert.Equal(("whale", "bignetworkx"), (Mediation.Segment["kind"], Mediation.Segment["AdSource"]));
        Assert.Equal(("enable", "true"), (Mediation.MetaData["is_test_suite"], Mediation.MetaData["do_not_sell"]));

        // do_not_sell is the reverse of the consent and starts as "true". Allowing first and
        // refusing second makes each round change the value, which proves that the running network
        // is told again.
        foreach (bool isAllowed in (bool[])[true, false])   // it runs already
        {
            Outside.Privacy.Screen = closed =>
            {
                Outside.Privacy.Allow(PrivacySwitch.All.Single(static s => s.ServiceIdentifiers.Contains(IronSourceProvider.UsercentricsTemplateId)), isAllowed);
                closed();
            };
            Now(Service<IConsentService>().OpenConsentManagementAsync());
            Assert.Equal(isAllowed ? "false" : "true", Mediation.MetaData["do_not_sell"]);
        }
    }
}
