/*
 * Creates the ads provider once and connects it to the rewarded videos, the analytics and the
 * public events. StartAds runs a coroutine that may wait some seconds for a link and then for the
 * attribution result; both lead to InitAds. InitAds makes the provider, tells it the consent,
 * hooks up the events and only then initializes it.
 */
using System.Globalization;
using Talvori;
using Talvori.Privacy;
using Tumble.Objects;
using Tumble.Time;

namespace Quillfen.HyperCasual;

/// <summary>The last step of the start: an ads provider, where the build wants it only once it is known who brought the player here.</summary>
public sealed partial class POMKIT
{
    /// <summary>Seconds that the first start waits for a link that the player may have come by.</summary>
    const float DeepLinkWait = 6;

    /// <summary>The class of the ads provider.</summary>
    public static Type mediationProvider = typeof(IronSourceProvider);

    IAdsProvider? adsProvider;
    bool adsInitialized;

    void StartAds()
    {
        if (adsInitialized)
            return;   // consent changed twice while the remote values were awaited
        adsInitialized = true;
        Run(InitAdsAfterDeepLink());
    }

    System.Collections.IEnumerator InitAdsAfterDeepLink()
    {
        yield return Wait.EndOfFrame;
        bool waits = GetLocalParameter("wait_for_deeplink") == "TRUE";
        if (isFirstSession && waits)
            yield return Wait.RealSeconds(DeepLinkSeconds());
        // If the attribution result is still missing, its event calls InitAds later. A failed
        // result raises that event too.
        if (waits && appsFlyer is { HasConversionData: false } hook)
            hook.ReceivedConversionData += InitAds;
        else
            InitAds();
    }

    float DeepLinkSeconds()
    {
        // The second key counts only where the first is absent or empty. "2.5" gives 2.5 seconds;
        // "2,5", "NaN" or no text at all gives 6.
        string text = GetLocalParameter("deeplink_wait_time") is { Length: > 0 } wait ? wait : GetLocalParameter("deepling_wait_time");
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float seconds) && float.IsFinite(seconds) ? seconds : DeepLinkWait;
    }

    void InitAds()
    {
        if (appsFlyer is not null)
            appsFlyer.ReceivedConversionData -= InitAds;
        // The handlers in Republish are added without being removed, so a second pass would report
        // each video twice.
        if (initializationComplete || Core.GetService<IConsentService>() is null)
            return;
        initializationComplete = true;
        Events.Raise(InitializationStartEvent);
        // The type in mediationProvider must be a component that implements IAdsProvider, or the
        // cast throws.
        adsProvider = (IAdsProvider)AddPart(mediationProvider);
        // Consent is set before Initialize, so the provider knows it when it starts. Later changes
        // come through OnConsentChanged.
        TellConsent();
        Republish();
        rewardedMechanism.AdsProvider = adsProvider;
        adsProvider.Initialize();
    }

    void TellConsent() => adsProvider?.SetConsent(SdkConsentHandler.HasConsent(IronSourceProvider.UsercentricsTemplateId));

    void Republish()
    {
        rewardedMechanism.VideoCachedSuccessfulEvent += () => analyticsTracker.TrackFill(AdType.rewarded);
        rewardedMechanism.VideoDisplayEvent += placement =>
        {
            analyticsTracker.TrackDisplay(AdType.rewarded, placement);
            Events.Raise(VideoDisplayEvent);
        };
        rewardedMechanism.VideoSuccessEvent += static () => Events.Raise(VideoSuccessEvent);
        rewardedMechanism.VideoCanceledEvent += () =>
        {
            Events.Raise(VideoCancelEvent);
            analyticsTracker.TrackFill(AdType.rewarded);
        };
        rewardedMechanism.VideoFailEvent += placement =>
        {
            analyticsTracker.TrackAdFail(AdType.rewarded, placement);
            Events.Raise(VideoFailEvent);
        };
        rewardedMechanism.VideoClickEvent += static () => Events.Raise(VideoClickEvent);
    }
}
