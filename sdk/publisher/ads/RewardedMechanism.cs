using Talvori;
using Talvori.CrossPromo;
using Tumble.Objects;
using Tumble.Time;

namespace Quillfen.HyperCasual;

/// <summary>
/// Decides for each request which video is shown: one of a network, or one of a sibling game, which comes every so many times, and where
/// there is no other.
/// </summary>
public sealed partial class RewardedMechanism : Component
{
    IAdsProvider? adsProvider;
    Rewarded? cpRewarded;
    bool isCpShown;
    string lastPlacement = "";
    float mediationStartTime = -1;

    /// <summary>Videos since the last one of a sibling game.</summary>
    int normalAdsCounter;

    /// <summary>Planned videos of sibling games so far.</summary>
    int cpRewardedCounter;

    public event Action? VideoCachedSuccessfulEvent, VideoSuccessEvent, VideoCanceledEvent, VideoClickEvent;

    /// <summary>Raised as a video is shown, or fails, with the name of the place that asked for it.</summary>
    public event Action<string>? VideoDisplayEvent, VideoFailEvent;

    /// <summary>What gives ads. Only the first one that is set counts.</summary>
    public IAdsProvider AdsProvider
    {
        set
        {
            if (adsProvider is not null)
                return;
            adsProvider = value;
            mediationStartTime = Clock.Real;
            value.VideoCachedSuccessfulEvent += () => Events.Raise(VideoCachedSuccessfulEvent);
            value.VideoDisplayEvent += placement => Events.Raise(VideoDisplayEvent, placement);
            value.VideoSuccessEvent += () => Events.Raise(VideoSuccessEvent);
            value.VideoFailEvent += placement => Events.Raise(VideoFailEvent, placement);
            value.VideoCanceledEvent += () => Events.Raise(VideoCanceledEvent);
            value.VideoClickEvent += () => Events.Raise(VideoClickEvent);
        }
    }

    public bool IsRewardedShowed => adsProvider is { IsVideoShowed: true };

    bool IsBelowCap => cpRewardedMaxNumber < 0 || cpRewardedCounter < cpRewardedMaxNumber;

    /// <summary>The cap doesn't count here: what is ready may still fail.</summary>
    public bool IsRewardedReady(string placement, bool withCP)
    {
        if (adsProvider?.IsVideoAvailable(placement) == true)
            return true;
        LoadCpRewarded();
        return IsCpFirstAllowed() && (withCP || cpAvailabilityCheck) && cpRewarded is not null;
    }

    /// <summary>Ends in exactly one of success, cancellation and failure.</summary>
    public void ShowRewarded(string placement)
    {
        lastPlacement = placement;
        if (cpRewardedInterval > 0 && normalAdsCounter + 1 >= cpRewardedInterval && MayShowCp())
        {
            cpRewardedCounter++;
            ShowCp();
        }
        else if (adsProvider?.IsVideoAvailable(placement) == true)
        {
            firstNonCPFired = true;
            normalAdsCounter++;
            adsProvider.ShowVideo(placement);
        }
        else if (MayShowCp())
            ShowCp();
        else
            Run(Fail());
    }

    bool MayShowCp()
    {
        LoadCpRewarded();
        return cpRewarded is not null && IsBelowCap && IsCpFirstAllowed();
    }

    void ShowCp()
    {
        normalAdsCounter = 0;
        isCpShown = true;
        cpRewarded!.Show();
    }

    /// <summary>Whether sibling games may come before the first video of a network, or long enough after the start.</summary>
    bool IsCpFirstAllowed()
    {
        if (!firstNonCPFired && mediationStartTime > 0 && cpPreFillDelay > 0)
            firstNonCPFired = Clock.Real - mediationStartTime > cpPreFillDelay;
        return firstNonCPFired;
    }

    /// <summary>Keeps one ready, as long as there are any.</summary>
    void LoadCpRewarded()
    {
        if (cpRewardedInterval < 0 || cpRewarded is not null)
            return;
        cpRewarded = Core.GetService<CrossPromoService>()?.GetAd(AdUnit.Rewarded) as Rewarded;
        if (cpRewarded is null)
            return;
        cpRewarded.Clicked += OnClicked;
        cpRewarded.Shown += OnShown;
        cpRewarded.Hidden += OnHidden;
        cpRewarded.ShowFailed += OnShowFailed;
    }

    /// <summary>One that the player sees stays: its outcome is awaited.</summary>
    void DiscardPrepared()
    {
        if (!isCpShown)
            DestroyCpRewarded();
    }

    void DestroyCpRewarded()
    {
        isCpShown = false;
        if (cpRewarded is null)
            return;
        cpRewarded.Clicked -= OnClicked;
        cpRewarded.Shown -= OnShown;
        cpRewarded.Hidden -= OnHidden;
        cpRewarded.ShowFailed -= OnShowFailed;
        cpRewarded.Destroy();
        cpRewarded = null;
    }

    void OnClicked() => Events.Raise(VideoClickEvent);
    void OnShown() => Events.Raise(VideoDisplayEvent, lastPlacement);
    void OnHidden() => Run(EndCp());
    void OnShowFailed() => Run(FailCp());

    System.Collections.IEnumerator EndCp()
    {
        yield return Wait.EndOfFrame;
        Events.Raise(cpRewarded is { GrantReward: true } ? VideoSuccessEvent : VideoCanceledEvent);
        DestroyCpRewarded();
        LoadCpRewarded();
    }

    System.Collections.IEnumerator FailCp()
    {
        yield return Fail();
        DestroyCpRewarded();
        LoadCpRewarded();
    }

    System.Collections.IEnumerator Fail()
    {
        yield return Wait.EndOfFrame;
        Events.Raise(VideoFailEvent, lastPlacement);
    }
}
