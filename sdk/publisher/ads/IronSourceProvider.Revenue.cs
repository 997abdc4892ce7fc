/*
 * Passes the revenue of one impression on to the tracker, Firebase and the attribution service,
 * after dropping an impression whose revenue is missing, negative or not finite.
 */
using Talvori;
using Talvori.Attribution;
using Talvori.Firebase;
using Talvori.Sdks;

namespace Quillfen.HyperCasual;

/// <summary>Who hears what a video has earned.</summary>
public sealed partial class IronSourceProvider
{
    void ReportImpression(AdImpression impression)
    {
        if (impression.Revenue is not { } revenue || !double.IsFinite(revenue) || revenue < 0)
            return;
        // Only the exact text TRUE keeps the sum from the tracker; the two services below are told
        // either way.
        if (POMKIT.GetParameter("POMKIT_DISABLE_SENDING_IMPRESSION_DATA_IS") != "TRUE")
            impressionTracker.TrackImpression(AdMediationName, revenue);
        Core.GetService<IFirebaseService>()?.LogEvent("ad_impression", new Dictionary<string, object?>
        {
            ["ad_platform"] = "ironSource", ["ad_source"] = impression.AdNetwork, ["ad_format"] = impression.AdUnit,
            ["ad_unit_name"] = impression.Placement, ["currency"] = "USD", ["value"] = revenue,
        });
        // Here ad_unit_name carries the instance, while Firebase gets the placement under that
        // name.
        Core.GetService<IAttributionService>()?.LogAdRevenue(impression.AdNetwork, AdRevenueMediation.LevelPlay, revenue, "USD",
            new Dictionary<string, string> { ["ad_type"] = impression.AdUnit, ["ad_unit_name"] = impression.InstanceName });
    }
}
