/*
 * Clears process-wide state by calling the classes' static Reset methods, replacing
 * DeviceFacts.Current and emptying CrossPromoPages.Current. AppsFlyerService.Reset, for instance,
 * drops its started flag and conversion data, so a new instance in the same process can start the
 * client again. Static state added to a service needs its reset here, or one test's values reach
 * the next.
 */
using Quillfen.HyperCasual;
using Talvori.Attribution.AppsFlyer;
using Talvori.CrossPromo;
using Talvori.CrossPromo.InteractiveIconsUI;
using Talvori.CrossPromo.WaterfallSource;
using Talvori.Firebase;
using Talvori.Firebase.Android;
using Talvori.Web;

namespace Talvori;

/// <summary>Takes all that the outside services keep in the process back to the start. For tests.</summary>
static class SdkReset
{
    public static void Run()
    {
        Internet.Reset();
        Outside.Reset();
        FirebaseWrapper.Reset();
        FirebaseRemoteConfigWrapper.Reset();
        AndroidFirebaseMessagingService.Reset();
        AppsFlyerService.Reset();
        POMKIT.Reset();
        TesterGUI.Reset();
        DeviceFacts.Current = new DeviceFacts();
        CrossPromoPages.Current = null;
        Links.Links.Reset();
        ClickTarget.Reset();
        DefaultImpressionTarget.Reset();
        InterstitialController.Reset();
        RewardedController.Reset();
        BannerController.Reset();
        MoreGamesController.Reset();
        InteractiveIconsUiOverlay.Reset();
        InteractiveIconsUiSingleDisplay.Reset();
        CrossPromoWaterfallSource.Reset();
        MoreGamesWaterfallSource.Reset();
    }
}
