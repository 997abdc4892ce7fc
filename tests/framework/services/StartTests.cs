using Talvori.Engine;
using Talvori.Initialization;
using Talvori.Tests.StandIns;
using Talvori.Tests.StandIns.Troubled;
using Tumble.Content;
using Tumble.Objects;

namespace Talvori.Tests.Services;

public class StartTests : FrameworkTest
{
    /// <summary>In the order of their declaration.</summary>
    static readonly Type[] all = [.. TypesOf(typeof(StandInCore).Namespace!).Where(type => type.IsAssignableTo(typeof(ICoreService)))];

    static readonly string[] startOrder =
    [
        "Logger", "Activity", "Host", "Data", "Localization", "Input", "Audio", "Assets", "MultiProject", "Consent", "Firebase", "Messaging", "Metadata",
        "AdvertisingId", "Attribution", "Publisher", "RemoteConfig", "Facebook", "CrossPromo", "Advertisements", "InAppMessaging", "Permissions", "Crashlytics",
    ];

    /// <summary>
    /// Registers the troubled types too, which the list of all services leaves out, so that a
    /// configuration can name them, as with 'Talvori.Tests.StandIns.Troubled.Vital'.
    /// </summary>
    public StartTests()
    {
        foreach (var type in all.Concat(TypesOf(typeof(Vital).Namespace!)))
            TypeRegistry.Add(type, "Tests");
        Diary.lines.Clear();
    }

    /// <summary>
    /// The namespace must match exactly: asking for that of StandInCore does not bring the types of
    /// its child namespace Troubled, which would spoil the full start.
    /// </summary>
    static IEnumerable<Type> TypesOf(string space) => typeof(StartTests).Assembly.GetTypes().Where(type => type.Namespace == space);

    /// <summary>
    /// With two dollar signs only doubled braces are holes, so Configure("{}") ships
    /// {"servicesFacade":{}}. Settings that lie beside this tree need ShipConfiguration itself.
    /// </summary>
    static void Configure(string servicesFacade) => ShipConfiguration($$"""{"servicesFacade":{{servicesFacade}}}""");

    /// <summary>
    /// Runs at most 500 frames, the last 400 with a pause of a millisecond, to give other threads
    /// time. Null means that the start did not end; Assert.True and Assert.False both reject null,
    /// so a start that hangs fails either check.
    /// </summary>
    static bool? Start(CoreInitializer initializer)
    {
        var start = initializer.Initialize();
        for (int i = 0; i < 500 && !start.IsCompleted; i++)
        {
            Frames(1);
            Thread.Sleep(i < 100 ? 0 : 1);
        }
        return start.IsCompleted ? start.Result : null;
    }

    [Fact]
    public void Services_start_one_after_another_in_their_declared_order_and_stop_in_reverse()
    {
        var initializer = new CoreInitializer(typeof(StandInCore), all);
        Assert.True(Start(initializer));
        Assert.Equal(startOrder, Diary.lines);
        Assert.Same(initializer.GetService<IData>(), StandInCore.Data);

        Diary.lines.Clear();
        var stop = initializer.Deinitialize();
        Frames(30);
        Assert.True(stop.IsCompletedSuccessfully);
        Assert.Equal(startOrder.Reverse().Select(name => "stop " + name), Diary.lines);
        Assert.Null(StandInCore.Data);
    }

    [Fact]
    public void A_failure_ends_the_start_only_where_nothing_runs_without_the_service()
    {
        Assert.True(Start(new CoreInitializer(typeof(StandInCore), [typeof(Optional), typeof(MultiProject)])));
        Assert.Equal(["MultiProject"], Diary.lines);
        ExpectError("optional on purpose");

        Assert.False(Start(new CoreInitializer(typeof(StandInCore), [typeof(Vital), typeof(MultiProject)])));
        // The Diary was not emptied since the first start, so its single entry shows that
        // MultiProject did not start again beside Vital.
        Assert.Equal(["MultiProject"], Diary.lines);
        Assert.Contains(errors, e => e.Contains("vital on purpose"));
        ExpectError("Core initialization failed. Service that failed to initialize is 'Talvori.Tests.StandIns.Troubled.Vital'");
    }

    [Fact]
    public void The_configuration_can_forgive_a_failure_and_choose_a_class()
    {
        Configure("""{"ignoredInitializationFailureTypes":["Talvori.Tests.StandIns.Troubled.Vital"], "servicesConfig":{"loner":"Talvori.Tests.StandIns.Troubled.Loner"}}""");
        Assert.True(Start(new CoreInitializer(typeof(StandInCore), [typeof(Vital), typeof(ILoner), typeof(IHost)])));
        // ILoner is listed before IHost, yet Host starts first: the order of the given list does
        // not decide here.
        Assert.Equal(["Host", "Loner"], Diary.lines);
        ExpectError("vital on purpose");
    }

    [Fact]
    public void A_class_that_is_chosen_by_mistake_is_not_handed_out_and_costs_nobody_else_the_start()
    {
        // Diagnostics lie beside the facade, hence no Configure. With throwExceptions off the
        // wrong class is logged as an error, and the start goes on with Core.Activity left null.
        ShipConfiguration("""{"diagnostics":{"throwExceptions":false},"servicesFacade":{"servicesConfig":{"activityModuleType":"Talvori.Tests.StandIns.Host"}}}""");
        Assert.True(Core.IsInitialized);
        Assert.Null(Core.Activity);
        ExpectError("'Talvori.Tests.StandIns.Host' is not an implementation of 'Talvori.IActivityService'. Invalid 'Services Facade Config'.");
    }

    [Fact]
    public void The_services_start_without_a_remote_patch_with_which_they_fail()
    {
        Configure("{}");
        Config.ConfigTools.ApplyPatch("""{"data":{"saveRequestBatcherTypeName":"No.Such"}}""", permanent: true);
        // The cache has to go after the patch is applied, or the configuration read before could
        // still be in use.
        Config.ConfigTools.ResetConfigCache();
        Assert.True(Core.IsInitialized);
        Assert.NotNull(Core.RuntimeHost);
        errors.Clear();   // how the first try ended

        Core.Reset(FrameworkServices);
        Assert.True(Core.IsInitialized);
    }

    [Fact]
    public void A_remote_patch_with_which_a_start_never_ends_costs_one_start()
    {
        Configure("{}");
        Config.ConfigTools.ApplyPatch("""{"localization":{"forceDefaultLanguage":true}}""", permanent: true);
        // The start with Endless hangs, which leaves the patch under suspicion: it is still in the
        // loaded configuration now, but the next start runs without it.
        Restart([typeof(Endless)]);
        Assert.False(Core.IsInitialized);   // and now the player ends it
        Assert.NotNull(Config.ConfigTools.LoadConfig().GetPropertyTree("localization"));

        Restart(FrameworkServices);
        Assert.True(Core.IsInitialized);
        Assert.Null(Core.Config.GetPropertyTree("localization"));
        // Lets the start that is still hanging come to its end, so that it does not outlive the
        // test.
        Endless.End!(false);

        // Plays a new launch of the game within one process: the configuration is read afresh and
        // the core begins again with the given services.
        void Restart(IEnumerable<Type> services)
        {
            Config.ConfigTools.ResetConfigCache();
            Core.Reset(services);
        }
    }

    [Fact]
    public void Nothing_starts_by_itself_where_the_configuration_says_so()
    {
        Configure("""{"initializeCoreAutomatically":false}""");
        Assert.False(Core.IsInitialized || Core.IsInitializing);
        // The configuration can be read although nothing has started.
        Assert.True(Core.Config.ContainsKey("servicesFacade"));
        Core.Initialize();
        Assert.True(Core.IsInitialized);
    }

    [Fact]
    public void A_start_that_failed_can_be_tried_again_and_leaves_nothing_behind()
    {
        Core.Reset([typeof(MultiProject), .. FrameworkServices, typeof(Vital)]);   // behind the host, that way
        Assert.False(Core.IsInitialized);
        Assert.Equal("failed", Core.GetStartTable().Single(row => row.Service == nameof(Vital)).Result);
        Core.Initialize();
        // The host started before Vital failed, and Initialize ran once more since. A single
        // behaviour shows that the first one did not stay beside the second.
        Assert.Single(Find.All<HostBehaviour>());
        ExpectError("vital on purpose");
    }

    [Fact]
    public void A_listener_that_fails_holds_up_neither_the_others_nor_the_start()
    {
        IAsyncCoreService service = new Consent();
        bool isHeard = false;
        // The failing listener is added first on purpose. A plain call of a multicast delegate
        // would end at its exception and the second listener would hear nothing, so the service
        // has to guard each call.
        service.InitializationSucceeded += () => throw new InvalidOperationException("listener on purpose");
        service.InitializationSucceeded += () => isHeard = true;
        service.Initialize();
        Frames(3);
        Assert.True(isHeard && service.IsInitialized);
        ExpectError("listener on purpose");
    }

    [Fact]
    public void A_service_may_be_asked_for_by_the_interface_that_it_had_before()
    {
        // Veteran is given first but has to wait for the host. Host is given by interface and by
        // class and still starts only once.
        Assert.True(Start(new CoreInitializer(typeof(StandInCore), [typeof(Veteran), typeof(IHost), typeof(StandIns.Host)])));
        Assert.Equal(["Host", "Veteran"], Diary.lines);
    }

    [Fact]
    public void Services_that_need_each_other_or_what_is_missing_end_the_start_with_a_word()
    {
        Assert.False(Start(new CoreInitializer(typeof(StandInCore), [typeof(Egg), typeof(Hen)])));
        ExpectError("Core initialization failed. Cyclic dependency between services found. Details can be found in inner exception:");

        var initializer = new CoreInitializer(typeof(StandInCore), [typeof(Optional), typeof(Demanding)]);
        Assert.False(Start(initializer));
        // The requirements are checked before any service starts, so even Optional, which could
        // have begun, leaves no trace.
        Assert.Empty(Diary.lines);
        string error = Assert.Single(errors);
        Assert.StartsWith("Cannot Initialize Core. Services required by 'Talvori.Tests.StandIns.Troubled.Demanding' are not set up correctly.\n" +
            "Missing required services: 'Talvori.Tests.StandIns.IHost'.\nRedundant implementations found of required service types:\n'Talvori.Tests.StandIns.Troubled.Optional': ", error);
        Assert.False(initializer.IsInitializing);
        errors.Clear();
    }

    [Fact]
    public void Services_wait_for_the_remote_configuration_if_they_are_told_to_and_do_without_one_that_fails()
    {
        Configure("""{"remoteConfigHandlerTypeName":"Talvori.Tests.StandIns.Troubled.SlowHandler","waitForRemoteConfig":true}""");
        var initializer = new CoreInitializer(typeof(StandInCore), [typeof(Optional), typeof(StandIns.Host), typeof(IHost)]);
        // Start cannot be used here, because the test has to look at the initializer and release
        // the handler while the start is still waiting.
        var start = initializer.Initialize();
        Frames(3);
        Assert.Null(initializer.Services);
        SlowHandler.mayAnswer.Release();
        for (int i = 0; i < 500 && !start.IsCompleted; i++)
        {
            Thread.Sleep(1);
            Frames(1);
        }
        Assert.Equal(["remote configuration", "Host"], Diary.lines);
        _ = initializer.Deinitialize();
        // The handler came first in the Diary and is the last to stop, so services may rely on it
        // until their own end.
        Assert.Equal("stop remote configuration", Diary.lines[^1]);
        ExpectError("optional on purpose");

        Configure("""{"remoteConfigHandlerTypeName":"Talvori.Tests.StandIns.Troubled.FailingHandler","waitForRemoteConfig":true}""");
        // Waiting is switched on here too, but a handler that fails only leaves an error; the
        // start still succeeds.
        Assert.True(Start(new CoreInitializer(typeof(StandInCore), [typeof(MultiProject)])));
        ExpectError("remote on purpose");
    }
}
