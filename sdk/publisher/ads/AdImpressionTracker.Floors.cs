/*
 * Reports when the player's lifetime ad revenue passes fixed marks or a configurable threshold.
 * Each of the three mark lists has its own index of the last mark passed, and its method moves
 * that index forward until the next mark is out of reach. ReadSettings fills the source lists and
 * the dynamic threshold from the given values; IsWhitelisted checks those lists against the source
 * that AppsFlyerProvider stored.
 */
using System.Globalization;
using Talvori;
using Talvori.Attribution;
using Talvori.Firebase;
using Tumble.Storage;

namespace Quillfen.HyperCasual;

/// <summary>The marks, in US dollars, and who hears of them. Where the player came from decides for some.</summary>
public sealed partial class AdImpressionTracker
{
    static readonly double[] revenueFloors = [0, 0.1, 0.2, 0.3, 0.4, 0.5, 1, 2];
    static readonly double[] revenueAppsFlyerFloors = [0, 0.3, 0.4, 0.5, 0.7, 1, 2];
    static readonly double[] fbImpressionFloors =
        [0, 0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7, 0.8, 0.9, 1, 1.5, 2, 2.5, 3, 3.5, 4, 4.5, 5, 10, 20, 50];

    /// <summary>Marks of the social network below this one also count as a small purchase.</summary>
    const int MaxFbEventFloor = 11;

    readonly HashSet<string> appsFlyerWhitelist = [], appsFlyerBlacklist = [], facebookWhitelist = [], facebookBlacklist = [];
    /// <summary>
    /// Indexes into the three lists above, not sums. The loops raise an index before they read the
    /// mark, so the leading 0 is never reported by them.
    /// </summary>
    int actualFloor, actualAppsFlyerFloor, actualFbFloor;
    bool dynamicAdRevenueFacebook, dynamicAdRevenueMmp, dynamicAdRevenueReached;
    double dynamicAdRevenueThreshold = 0.05;

    void ReadSettings(IReadOnlyDictionary<string, string> values)
    {
        // The lists are replaced on each call, and a missing key empties its list. The two dynamic
        // switches below are only ever turned on here, never off.
        Fill(facebookWhitelist, "FB_REVENUE_WHITELIST");
        Fill(facebookBlacklist, "FB_REVENUE_BLACKLIST");
        Fill(appsFlyerWhitelist, "AF_REVENUE_WHITELIST");
        Fill(appsFlyerBlacklist, "AF_REVENUE_BLACKLIST");
        dynamicAdRevenueFacebook |= POMKIT.IsTrue(values.GetValueOrDefault("AD_REVENUE_DYNAMIC_FB", ""));
        dynamicAdRevenueMmp |= POMKIT.IsTrue(values.GetValueOrDefault("AD_REVENUE_DYNAMIC_MMP", ""));
        if (!dynamicAdRevenueFacebook && !dynamicAdRevenueMmp)
            return;
        // An unreadable threshold falls back to 0.05; a missing one keeps the present value.
        if (values.TryGetValue("AD_REVENUE_DYNAMIC_THRESHOLD", out string? threshold))
            dynamicAdRevenueThreshold = double.TryParse(threshold, NumberStyles.Any, CultureInfo.InvariantCulture, out double sum) ? sum : 0.05;
        // Revenue that is already at the threshold counts as reported, so PassThreshold stays
        // silent for it.
        dynamicAdRevenueReached = lifetimeRevenue >= dynamicAdRevenueThreshold;

        void Fill(HashSet<string> sources, string key)
        {
            sources.Clear();
            sources.UnionWith(values.GetValueOrDefault(key, "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));
        }
    }

    void PassAnalyticsFloors()
    {
        // One payment can pass several marks: from index 0, a revenue of 0.25 reports 0.1 and 0.2
        // and stops before 0.3. The revenue must exceed the mark; exactly 0.1 isn't enough.
        while (actualFloor + 1 < revenueFloors.Length && lifetimeRevenue > revenueFloors[actualFloor + 1])
        {
            string name = NameOf(revenueFloors[++actualFloor]);   // also where nobody hears of it
            Core.GetService<IFirebaseService>()?.LogEventOnce(name);
        }
    }

    void PassAttributionFloors()
    {
        while (actualAppsFlyerFloor + 1 < revenueAppsFlyerFloors.Length && lifetimeRevenue > revenueAppsFlyerFloors[actualAppsFlyerFloor + 1])
        {
            string name = NameOf(revenueAppsFlyerFloors[++actualAppsFlyerFloor]);
            // The index has moved already, so a mark passed while this is off or the source is
            // barred isn't sent later.
            if (IsSwitchedOn("AF_TRACKING_IMPRESSION") && IsAfWhitelisted())
                Core.GetService<IAttributionService>()?.SendEvent(name);
        }
    }

    void PassThreshold()
    {
        if (dynamicAdRevenueReached || !dynamicAdRevenueFacebook && !dynamicAdRevenueMmp || lifetimeRevenue < dynamicAdRevenueThreshold)
            return;
        // Set before sending, so the events go out once even though revenue keeps growing.
        dynamicAdRevenueReached = true;
        if (dynamicAdRevenueFacebook)
            Social?.LogEvent("ad_revenue_dynamic_fb");
        if (dynamicAdRevenueMmp)
            Core.GetService<IAttributionService>()?.SendEvent("ad_revenue_dynamic_mmp");
    }

    void PassSocialFloors()
    {
        // Here reaching a mark is enough, unlike in the two loops above.
        while (actualFbFloor + 1 < fbImpressionFloors.Length && lifetimeRevenue >= fbImpressionFloors[actualFbFloor + 1])
        {
            // Two decimals are fixed, so 1.5 becomes "ad_revenue_1_50_usd", whereas NameOf writes
            // only the digits needed: 0.3 gives "ad_revenue_over_0_3".
            string sum = fbImpressionFloors[++actualFbFloor].ToString("0.00", CultureInfo.InvariantCulture);
            if (IsFbWhitelisted())
                Social?.LogEvent($"ad_revenue_{sum.Replace('.', '_')}_usd");
            // Compares the index, not the sum: indexes 1 to 10, the marks from 0.1 to 1, can each
            // add a purchase of 0.1 dollars. The white and black lists don't matter for it.
            if (actualFbFloor >= MaxFbEventFloor || !IsSwitchedOn("FB_TRACKING_IMPRESSION") || Social is not { IsSdkInitialized: true } social)
                continue;
            social.LogPurchase(0.1f, "USD");
            Log.Info("AdImpressionTracker :: SentImpressionToFacebook :: Log :: Purchase 0.1$");
        }
    }

    bool IsFbWhitelisted() => IsWhitelisted(nameof(IsFbWhitelisted), facebookWhitelist, facebookBlacklist);
    bool IsAfWhitelisted() => IsWhitelisted(nameof(IsAfWhitelisted), appsFlyerWhitelist, appsFlyerBlacklist);

    static bool IsWhitelisted(string question, HashSet<string> white, HashSet<string> black)
    {
        string source = Prefs.GetString(AppsFlyerProvider.AdSourceKey, "unknown");
        // The black list wins over the white one, and an empty white list admits each source that
        // isn't black. Until a source is stored, "unknown" is looked up, so a filled white list
        // bars it unless it names "unknown".
        bool isWhitelisted = !black.Contains(source) && (white.Count == 0 || white.Contains(source));
        Log.InfoFormat("AdImpressionTracker :: {0} :: source=>{1} :: isWhitelisted=>{2}", question, source, isWhitelisted);
        return isWhitelisted;
    }

    static string NameOf(double floor) => "ad_revenue_over_" + floor.ToString(CultureInfo.InvariantCulture).Replace('.', '_');
}
