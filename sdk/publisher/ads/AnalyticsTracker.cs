using Talvori;
using Talvori.Firebase;
using Talvori.Web;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Quillfen.HyperCasual;

/// <summary>Tells the analytics service how videos fare: one is there, was shown, or failed.</summary>
public sealed class AnalyticsTracker : Component
{
    /// <summary>Inches from corner to corner, from which on a device is a tablet.</summary>
    const double SmallestTablet = 7;

    static IFirebaseService? Analytics => Core.GetService<IFirebaseService>();

    public void TrackDisplay(AdType type, string placement)
    {
        Log("ad", ("ad_type", type.ToString()), ("ad_location", placement));
        if (type == AdType.rewarded)
            Log("ad_video", ("ad_location", placement));
    }

    public void TrackFill(AdType type) => Log("ad_fill", ("ad_type", type.ToString()));

    public void TrackAdFail(AdType type, string placement) => Run(TrackAdFailRoutine(type, placement));

    /// <summary>
    /// Notes that an ad has failed, but only on a device that is online: that is found out first, from a page that the build names.
    /// </summary>
    public System.Collections.IEnumerator TrackAdFailRoutine(AdType type, string placement)
    {
        yield return Wait.EndOfFrame;
        bool? isOnline = null;
        string page = POMKIT.GetLocalParameter("connectivity_page");
        if (Internet.IsOffline || page.Length == 0)
            isOnline = !Internet.IsOffline;
        else
        {
            Internet.Configure(page);
            new WebRequest(page) { DispatchEventsInMainThread = true }.Send(answer => isOnline = answer.IsSuccessful);
        }
        while (isOnline is null)
            yield return null;
        if (isOnline.Value)
            Log("ad_fail", ("ad_type", type.ToString()), ("ad_location", placement));
        else
            EngineLog.Warning("No internet connection");
    }

    /// <summary>Logs that this device is no tablet, once in an installation.</summary>
    public void TrackNoTablet()
    {
        if (!_IsTablet())
            Analytics?.LogEventOnce("no_tablet");
    }

    /// <summary>A device that doesn't know its screen is none.</summary>
    public static bool _IsTablet() =>
        DeviceFacts.Current.Screen is { } screen && double.Hypot(screen.Width / screen.DotsPerInchAcross, screen.Height / screen.DotsPerInchDown) >= SmallestTablet;

    static void Log(string name, params ReadOnlySpan<(string Key, object? Value)> parameters)
    {
        if (Analytics is not { } analytics)
            return;
        var map = new Dictionary<string, object?>();
        foreach (var (key, value) in parameters)
            map[key] = value;
        analytics.LogEvent(name, map);
    }
}
