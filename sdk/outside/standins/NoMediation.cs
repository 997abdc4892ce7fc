/*
 * Plays an advertising SDK that starts properly but has nothing to show. Init raises Initialized
 * at once, so whoever waits for it can go on; after that no video is available, and an attempt to
 * show one ends in ShowFailed. Settings are only written to the run's report.
 */
namespace Talvori.Sdks;

/// <summary>No network has a video: whoever asks is told that there is none.</summary>
sealed class NoMediation : IMediationSdk, IStandIn
{
    public event Action? Initialized;
    public event Action<string>? ShowFailed;

    // A network would tell of these.
    public event Action? Available { add { } remove { } }
    /// <summary>
    /// The empty accessors keep no handler, so subscribing is allowed but has no effect.
    /// </summary>
    public event Action? Unavailable { add { } remove { } }
    public event Action? Opened { add { } remove { } }
    public event Action? Closed { add { } remove { } }
    public event Action<string>? Rewarded { add { } remove { } }
    public event Action<AdImpression>? ImpressionReady { add { } remove { } }

    /// <summary>
    /// The event is raised inside the call and isn't repeated for latecomers, so handlers must be
    /// added before Init.
    /// </summary>
    public void Init(string appKey) => Initialized?.Invoke();
    public void SetUserId(string id) => Told.Write("Mediation.SetUserId");
    public void SetConsent(bool isGranted) => Told.Write("Mediation.SetConsent", ("isGranted", isGranted));
    public void SetMetaData(string key, string value) => Told.Write("Mediation.SetMetaData", ("key", key), ("value", value));
    public void SetSegment(IReadOnlyDictionary<string, string> values) => Told.Write("Mediation.SetSegment", Told.Pairs(values));
    public void TrackNetworkState(bool isOn) => Told.Write("Mediation.TrackNetworkState", ("isOn", isOn));
    public void OnApplicationPause(bool isPaused) { }
    public void SetAudienceNetworkOptions(IReadOnlyList<string> options) => Told.Write("Mediation.SetAudienceNetworkOptions", ("options", options));
    public void ValidateIntegration() => Told.Write("Mediation.ValidateIntegration");
    public void LaunchTestSuite() => Told.Write("Mediation.LaunchTestSuite");
    public bool IsRewardedVideoAvailable() => false;
    /// <summary>
    /// No limit is what stands in the way, so the lack of a video is told by the availability and
    /// by ShowFailed alone.
    /// </summary>
    public bool IsRewardedVideoPlacementCapped(string placement) => false;
    /// <summary>
    /// Every placement fails alike, and the handlers run before the call returns.
    /// </summary>
    public void ShowRewardedVideo(string placement) => ShowFailed?.Invoke("There is no advertising network");
}
