using Quillfen.HyperCasual;
using Talvori.Advertisements;
using Talvori.AdvertisingId;
using Talvori.Attribution.AppsFlyer;
using Talvori.Config;
using Talvori.CrossPromo;
using Talvori.Facebook;
using Talvori.Firebase;
using Talvori.Firebase.Android;
using Talvori.Metadata;
using Talvori.Native.Permissions.Android;
using Talvori.Privacy;
using Talvori.Sdks;
using Tumble.Content;

namespace Talvori;

/// <summary>Makes the types of the outside services known by name to configuration and stored data.</summary>
public static class SdkTypes
{
    /// <summary>
    /// Between the game's and the framework's. Services start in this order where they don't depend on each other; the framework's own
    /// description of the application has its place among them.
    /// </summary>
    public static void Register()
    {
        TypeRegistry.Add(typeof(SdkTypes).Assembly, static type => type == typeof(ApplicationMetadataService) ? "Core" : "Sdk",
            typeof(ConsentService), typeof(FirebaseService), typeof(AndroidFirebaseMessagingService), typeof(ApplicationMetadataService),
            typeof(AndroidAdvertisingIdService), typeof(AppsFlyerService), typeof(PomkitService), typeof(FirebaseRemoteConfigService), typeof(FacebookService),
            typeof(CrossPromoService), typeof(AdvertisementsService), typeof(AndroidFirebaseInAppMessagingService), typeof(AndroidNativePermissionsService),
            typeof(AndroidFirebaseCrashlyticsService));
        Lifeline.Add(OutsideConfigNode.ConfigKey);
        Lifeline.Add(FirebaseRemoteConfigConfigNode.ConfigKey);
    }
}
