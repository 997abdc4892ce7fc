using Talvori.Privacy;
using Talvori.Sdks;
using Talvori.Web;

namespace Talvori;

/// <summary>
/// A slot for each SDK that a publisher may bring: one class for the interface, and one line here before the services start. An empty slot
/// holds a stand-in that tells the run's report what it was asked to do, answers every request with failure, at once, and tells nobody else.
/// </summary>
public static class Outside
{
    static Outside() => Reset();

    /// <summary>The player's choices, kept on this machine. A publisher's own platform takes its place in <see cref="Consent"/>.</summary>
    public static PrivacyChoices Privacy { get; private set; } = null!;

    public static IConsentPlatform Consent { get; set => field = Guard.Around(value); } = null!;
    public static IAdvertisingId AdvertisingId { get; set => field = Guard.Around(value); } = null!;
    public static IAnalyticsPlugin Analytics { get; set => field = Guard.Around(value); } = null!;
    public static IRemoteConfigPlugin RemoteConfig { get; set => field = Guard.Around(value); } = null!;
    public static ICrashPlugin Crash { get; set => field = Guard.Around(value); } = null!;
    public static IAttributionClient Attribution { get; set => field = Guard.Around(value); } = null!;
    public static IPushPlugin Push { get; set => field = Guard.Around(value); } = null!;
    public static IInAppMessagePlugin InAppMessages { get; set => field = Guard.Around(value); } = null!;
    public static IPermissionPlugin Permissions { get; set => field = Guard.Around(value); } = null!;
    public static ISocialSdk Social { get; set => field = Guard.Around(value); } = null!;
    public static IMediationSdk Mediation { get; set => field = Guard.Around(value); } = null!;

    /// <summary>Nothing can leave this machine: no slot is taken, and no address is configured.</summary>
    public static bool IsSilent => !Internet.HasAddress && Slots.All(static slot => slot is IStandIn);

    static IEnumerable<object> Slots =>
        [Consent, AdvertisingId, Analytics, RemoteConfig, Crash, Attribution, Push, InAppMessages, Permissions, Social, Mediation];

    internal static void Reset()
    {
        Privacy = new PrivacyChoices();
        (Consent, AdvertisingId) = (Privacy, Privacy);
        RemoteConfig = new RemoteValues();
        Analytics = new NoAnalytics();
        Crash = new NoCrashReports();
        Attribution = new NoAttribution();
        (Push, InAppMessages) = (new NoPush(), new NoInAppMessages());
        Permissions = new NoPermissions();
        Social = new NoSocialNetwork();
        Mediation = new NoMediation();
    }
}

/// <summary>Marks what holds a slot while no publisher has taken it.</summary>
interface IStandIn;
