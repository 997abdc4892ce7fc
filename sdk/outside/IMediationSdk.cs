namespace Talvori.Sdks;

/// <summary>Chooses among advertising networks whose video is shown.</summary>
public interface IMediationSdk
{
    event Action? Initialized;
    event Action? Available;
    event Action? Unavailable;
    event Action? Opened;
    event Action? Closed;
    event Action<string>? ShowFailed;

    /// <summary>The player has watched enough; sends the placement.</summary>
    event Action<string>? Rewarded;

    event Action<AdImpression>? ImpressionReady;

    void Init(string appKey);
    void SetUserId(string id);
    void SetConsent(bool isGranted);
    void SetMetaData(string key, string value);
    void SetSegment(IReadOnlyDictionary<string, string> values);
    void TrackNetworkState(bool isOn);
    void OnApplicationPause(bool isPaused);
    void SetAudienceNetworkOptions(IReadOnlyList<string> options);
    bool IsRewardedVideoAvailable();
    bool IsRewardedVideoPlacementCapped(string placement);
    [Awaited] void ShowRewardedVideo(string placement);

    /// <summary>For testers: says in the log what is missing.</summary>
    void ValidateIntegration();

    /// <summary>For testers: shows its own tools.</summary>
    void LaunchTestSuite();
}

/// <summary>An advertisement that was shown.</summary>
/// <param name="Revenue">In US dollars; null if the network doesn't say. Only a real network sends any.</param>
public sealed record AdImpression(string AdNetwork, string AdUnit, string Placement, string InstanceName, double? Revenue);
