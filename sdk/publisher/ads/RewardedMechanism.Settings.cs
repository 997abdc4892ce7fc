using System.Globalization;
using Talvori;
using Talvori.Firebase;

namespace Quillfen.HyperCasual;

/// <summary>How often sibling games come, read anew whenever remote values have arrived. What is missing then stays as it was.</summary>
public sealed partial class RewardedMechanism
{
    /// <summary>Every so many videos one is planned; 0: none is planned; below 0: they never come.</summary>
    int cpRewardedInterval;

    /// <summary>How many a process may have; below 0: as many as come.</summary>
    int cpRewardedMaxNumber = -1;

    /// <summary>Seconds after the start of the ads from which on they may come first.</summary>
    float cpPreFillDelay = -1;

    bool cpAvailabilityCheck = true, firstNonCPFired = true;

    public void Initialize()
    {
        if (Core.IsInitialized)
            OnServicesStarted();
        Core.InitializationSucceeded += OnServicesStarted;
        Core.WillDeinitialize += OnServicesEnd;
    }

    protected override void OnDestroyed()
    {
        Core.InitializationSucceeded -= OnServicesStarted;
        Core.WillDeinitialize -= OnServicesEnd;
    }

    /// <summary>Nobody will tell any more how a video ends that the player still sees.</summary>
    void OnServicesEnd()
    {
        if (isCpShown)
            Run(Fail());
        DestroyCpRewarded();
    }

    void OnServicesStarted()
    {
        if (Core.GetService<IFirebaseRemoteConfigService>() is not { } remote)
            return;
        if (remote.IsRemoteConfigLoaded)
            ReadSettings(remote.RemoteConfig);
        remote.RemoteConfigLoadingSucceeded -= ReadSettings;
        remote.RemoteConfigLoadingSucceeded += ReadSettings;
    }

    void ReadSettings(IReadOnlyDictionary<string, string> values)
    {
        if (POMKIT.GetParameter("CpRewardedPossibleFirst") == "FALSE")
            firstNonCPFired = false;
        if (POMKIT.GetParameter("ZorbelRewardedInterval") is { Length: > 0 } interval)
            cpRewardedInterval = Whole(interval, 0);
        if (POMKIT.GetParameter("ZorbelRewardedMaxNumber") is { Length: > 0 } most)
            cpRewardedMaxNumber = Whole(most, -1);
        if (POMKIT.GetParameter("CpRewardedAvailabilityCheck").ToUpperInvariant() == "FALSE")
            cpAvailabilityCheck = false;
        if (POMKIT.GetParameter("CpRewardedPreFillDelay") is { Length: > 0 } delay)
            cpPreFillDelay = float.TryParse(delay, NumberStyles.Float, CultureInfo.InvariantCulture, out float seconds) ? seconds : -1;
        if (cpRewardedInterval < 0)
            DiscardPrepared();   // one may have been made ready before the values came
        LoadCpRewarded();
    }

    static int Whole(string text, int otherwise) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : otherwise;
}
