/*
 * Keeps the lifetime sum of a player's ad revenue, saved in Prefs as text, and measures it against
 * lists of floors. Initialize has to run before the first TrackImpression, because it restores the
 * sum and works out from it the places already reached. TrackImpression reports the single
 * impression to Facebook, adds it to the sum, saves that and runs the checks for passed marks.
 * Remote settings come in through Bind and are let go in Unbind.
 */
using System.Globalization;
using Talvori;
using Talvori.Facebook;
using Talvori.Firebase;
using Tumble.Objects;
using Tumble.Storage;

namespace Quillfen.HyperCasual;

/// <summary>Adds up what a player's videos have earned, and tells of it when the sum passes a mark, each mark once.</summary>
public sealed partial class AdImpressionTracker : Component
{
    const string RevenueKey = "POMK_LIFETIME_REVENUE";

    double lifetimeRevenue;

    static IFirebaseRemoteConfigService? Remote => Core.GetService<IFirebaseRemoteConfigService>();
    static IFacebookService? Social => Core.GetService<IFacebookService>();

    public void Initialize()
    {
        // Binding at once serves a core that already runs, the subscription one that starts later.
        // Settings that are loaded by now are thus read before the floors are compared below.
        if (Core.IsInitialized)
            Bind();
        Core.InitializationSucceeded += Bind;
        Core.WillDeinitialize += Unbind;
        lifetimeRevenue = ReadRevenue();
        dynamicAdRevenueReached = lifetimeRevenue >= dynamicAdRevenueThreshold;
        actualFloor = LastBelow(revenueFloors);
        actualAppsFlyerFloor = LastBelow(revenueAppsFlyerFloors);
        actualFbFloor = LastBelow(fbImpressionFloors);
    }

    /// <param name="mediation">Who brought the video.</param>
    /// <param name="revenue">In US dollars.</param>
    public void TrackImpression(string mediation, double? revenue)
    {
        // Null gets through: it adds 0 to the sum but is still told to Facebook.
        if (revenue is { } sum && !(double.IsFinite(sum) && sum >= 0))
            return;   // one such sum would spoil the total for good
        TellSocialNetwork(revenue);
        lifetimeRevenue += revenue ?? 0;
        PassAnalyticsFloors();
        PassAttributionFloors();
        Prefs.SetString(RevenueKey, lifetimeRevenue.ToString(CultureInfo.InvariantCulture));
        PassThreshold();
        PassSocialFloors();
    }

    protected override void OnDestroyed()
    {
        Core.InitializationSucceeded -= Bind;
        Core.WillDeinitialize -= Unbind;
    }

    void Bind()
    {
        if (Remote is not { } remote)
            return;
        if (remote.IsRemoteConfigLoaded)
            ReadSettings(remote.RemoteConfig);
        remote.RemoteConfigLoadingSucceeded += ReadSettings;
    }

    void Unbind()
    {
        if (Remote is { } remote)
            remote.RemoteConfigLoadingSucceeded -= ReadSettings;
    }

    /// <summary>
    /// A missing or unreadable text counts as 0, and so does one that gives NaN, infinity or a
    /// negative number.
    /// </summary>
    static double ReadRevenue() =>
        double.TryParse(Prefs.GetString(RevenueKey), NumberStyles.Any, CultureInfo.InvariantCulture, out double sum) && double.IsFinite(sum) && sum >= 0 ? sum : 0;

    /// <summary>
    /// Gives the index of the last floor at or under the sum, or 0 if there is none: with floors 1,
    /// 5 and 10, a sum of 6 gives 1 and a sum of 0.5 gives 0.
    /// </summary>
    int LastBelow(double[] floors) => Math.Max(0, Array.FindLastIndex(floors, floor => floor <= lifetimeRevenue));

    static bool IsSwitchedOn(string key) =>
        Remote is { IsRemoteConfigLoaded: true } remote && remote.RemoteConfig.TryGetValue(key, out string? value) && POMKIT.IsTrue(value);

    static void TellSocialNetwork(double? revenue)
    {
        if (!IsSwitchedOn("FB_TRACKING_AD_IMPRESSION") || Social is not { IsSdkInitialized: true } social)
            return;
        Log.Info("AdImpressionTracker :: SentAdImpressionEventToFacebook :: AdImpression with revenue = " + revenue?.ToString(CultureInfo.InvariantCulture));
        social.LogEvent("AdImpression", (float?)revenue, new Dictionary<string, object?> { ["fb_currency"] = "USD" });
    }
}
