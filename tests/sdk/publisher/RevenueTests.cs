/*
 * Checks that the revenue of ads is summed up in Prefs and that each mark it passes is reported
 * once. Earn lets the pretended network report an impression, and Hear gathers the names of the
 * events that begin with ad_revenue.
 */
using Quillfen.HyperCasual;
using Talvori.Sdks;
using Tumble.Storage;

namespace Talvori.Tests.Sdk.Publisher;

public class RevenueTests : PublisherTest
{
    readonly List<string> events = [];

    public RevenueTests() => Tumble.Time.Report.Written += Hear;

    public override void Dispose()
    {
        // The event belongs to a type and outlives the test; without this, the old listener would
        // go on hearing later ones.
        Tumble.Time.Report.Written -= Hear;
        base.Dispose();
    }

    void Earn(double? revenue)
    {
        Mediation.Earn(revenue);
        Frames(1);
    }

    void Hear(string what, ReadOnlySpan<(string Name, object? Value)> values)
    {
        if (what.StartsWith("ad_revenue"))
            events.Add(what);
    }

    [Fact]
    public void Each_mark_is_told_once_in_the_life_of_an_installation()
    {
        Prefs.SetString("POMK_LIFETIME_REVENUE", "0.35");
        StartSdk();

        Earn(0.05);   // 0.4 is not above 0.4
        Assert.Empty(events);
        Earn(null);
        Earn(double.NaN);
        Earn(-3);
        // The three before it add nothing. The sum goes from 0.4 to 1.1 here, past three marks at
        // once, then to 6.1 and 11.1, where the last step passes no new mark.
        Earn(0.7);
        Earn(5);
        Earn(5);

        Assert.Equal(["ad_revenue_over_0_4", "ad_revenue_over_0_5", "ad_revenue_over_1", "ad_revenue_over_2"], events);
        Assert.Equal(11.1, double.Parse(Prefs.GetString("POMK_LIFETIME_REVENUE"), System.Globalization.CultureInfo.InvariantCulture), 9);
    }

    [Fact]
    public void Marks_are_passed_also_where_no_analytics_hear_of_them()
    {
        StartSdk();
        Core.Reset([]);
        Earn(0.15);
        Earn(0.15);
        Assert.Empty(events);
        Assert.Equal("0.3", Prefs.GetString("POMK_LIFETIME_REVENUE"));
    }

    [Theory]
    [InlineData("NaN")]
    [InlineData("-4")]
    [InlineData("a lot")]
    public void A_damaged_sum_counts_as_none(string stored)
    {
        Prefs.SetString("POMK_LIFETIME_REVENUE", stored);
        StartSdk();
        // Starts from zero, so 0.15 passes the mark of 0.1. Had -4 or NaN been kept, no mark would
        // be passed.
        Earn(0.15);
        Assert.Equal(["ad_revenue_over_0_1"], events);
    }
}
