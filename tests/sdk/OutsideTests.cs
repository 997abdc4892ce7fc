/*
 * Checks how the services get on with what fills the slots of Outside: publishers' SDKs, or
 * nobody. Each test begins with the fresh services that the base class sets up, and the one that
 * fills a slot calls Restart, so that the services start again with it. There a Spy throws at each
 * call, while the services must still start and answer. The last test resets the process state and
 * looks by reflection for event handlers left behind.
 */
using System.Reflection;
using Talvori.Attribution;
using Talvori.Facebook;
using Talvori.Firebase;
using Talvori.Privacy;
using Talvori.Sdks;
using Tumble.Time;

namespace Talvori.Tests.Sdk;

public class OutsideTests : SdkTest
{
    [Fact]
    public void The_services_start_in_their_order_and_nobody_outside_hears_of_it()
    {
        Assert.True(Core.IsInitialized);
        Assert.All(Core.GetStartTable(), row => Assert.Equal("started", row.Result));
        string[] order =
        [
            "ConsentService", "FirebaseService", "AndroidFirebaseMessagingService", "ApplicationMetadataService", "AndroidAdvertisingIdService", "AppsFlyerService",
            "FirebaseRemoteConfigService", "FacebookService", "AdvertisementsService", "AndroidFirebaseInAppMessagingService",
            "AndroidNativePermissionsService", "AndroidFirebaseCrashlyticsService",
        ];
        // Where keeps only the services named above, so others may start between them without
        // breaking this; a change of order among these does.
        Assert.Equal(order, Core.GetStartTable().Select(row => row.Service).Where(order.Contains));
        Assert.True(Outside.IsSilent);
        Assert.True(Service<IConsentService>().DidAskForConsent(ConsentType.All));
    }

    /// <summary>
    /// Writable properties of an interface type count as slots, so a new one is tested without a
    /// change here.
    /// </summary>
    public static TheoryData<string> Slots =>
        [.. typeof(Outside).GetProperties().Where(slot => slot.CanWrite && slot.PropertyType.IsInterface).Select(slot => slot.Name)];

    [Theory]
    [MemberData(nameof(Slots))]
    public void A_publishers_sdk_that_always_throws_stops_nobody_else(string slot)
    {
        var property = typeof(Outside).GetProperty(slot)!;
        // The slot's type is known only at run time, so Spy.In is closed over it by reflection;
        // the result is a boxed tuple, whose slot lies in the field Item1.
        object broken = typeof(Spy).GetMethod(nameof(Spy.In))!.MakeGenericMethod(property.PropertyType).Invoke(null, [true])!;
        property.SetValue(null, broken.GetType().GetField("Item1")!.GetValue(broken));
        Restart();

        Assert.True(Core.IsInitialized);
        Assert.False(Outside.IsSilent);
        Service<IFirebaseService>().LogEvent("jump");
        Service<IFirebaseCrashlyticsService>().LogMessage("ouch");
        Service<IAttributionService>().SendEvent("jump");
        Service<IFacebookService>().LogLevelEvent(2);
        Frames(3);
        var answers = Task.WhenAll(Service<IConsentService>().AskForConsentAsync(ConsentType.All), Service<IConsentService>().OpenConsentManagementAsync());
        Frames(3);
        Assert.True(answers.IsCompletedSuccessfully);
        errors.Clear();   // a broken SDK may say so
    }

    [Fact]
    public void Events_keep_their_names_in_the_report()
    {
        var told = new List<string>();
        void Tell(string what, ReadOnlySpan<(string Name, object? Value)> values) => told.Add($"{what} {string.Join(' ', values.ToArray())}");
        var service = Service<IFirebaseService>();
        Report.Written += Tell;
        service.LogEvent("LEVEL_START_2", new Dictionary<string, object?> { ["coins"] = 5 });
        // The handler comes off before the assert, since a failed assert would end the method with
        // it still attached.
        Report.Written -= Tell;
        Assert.Equal(["LEVEL_START_2 (coins, 5)"], told);
    }

    [Fact]
    public void Who_listens_in_one_process_is_not_heard_in_the_next()
    {
        var shared = FirebaseRemoteConfigWrapper.FirebaseRemoteConfig;
        SdkReset.Run();
        Assert.NotSame(shared, FirebaseRemoteConfigWrapper.FirebaseRemoteConfig);
        // An event of a class is kept in a field of its name.
        Assert.DoesNotContain(typeof(Outside).Assembly.GetTypes().Where(type => !type.ContainsGenericParameters)
            .SelectMany(type => type.GetEvents(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)),
            e => e.DeclaringType!.GetField(e.Name, BindingFlags.Static | BindingFlags.NonPublic)?.GetValue(null) is not null);
    }
}
