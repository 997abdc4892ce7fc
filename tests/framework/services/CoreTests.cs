/*
 * Checks how Core starts, stops and restarts its services, and when it calls those who wait for
 * it. Core starts by itself at first use, so merely reading IsInitialized or calling WhenReady is
 * enough. Services that finish at once let a start or stop end within the call; slower ones need
 * Frames before the result can be seen.
 */
using Talvori.Engine;
using Talvori.Metadata;
using Talvori.Tests.StandIns;
using Tumble.Objects;
using Tumble.Time;
using Tumble.UI;

namespace Talvori.Tests.Services;

public class CoreTests : FrameworkTest
{
    [Fact]
    public void The_framework_starts_at_its_first_use_and_hands_out_its_services()
    {
        bool isReady = false;
        Core.WhenReady(() => isReady = true);
        Assert.True(isReady);
        Assert.True(Core.IsInitialized);
        Assert.Same(Core.RuntimeHost, Core.GetService<IRuntimeHostService>());
        Assert.NotNull(Core.GetService<IApplicationMetadataService>());
        Assert.Null(Core.UI);
        Assert.Same(Core.Input!.EventSystem, Find.First<EventSystem>());
        Assert.All(Core.GetStartTable(), row => Assert.Equal("started", row.Result));
    }

    [Fact]
    public void The_frameworks_services_start_in_their_order_before_the_games()
    {
        // MultiProject is handed over first on purpose, yet it has to start behind the framework's
        // services, so the order comes from the declarations and not from this list.
        Core.Reset([typeof(MultiProject), .. FrameworkServices]);
        Assert.True(Core.IsInitialized);
        Assert.Equal(
        [
            "LoggerConfiguratorService", "ActivityService", "RuntimeHostService", "DataService", "LocalizationService", "InputService", "AudioService",
            "AssetsService", "MultiProject", "ApplicationMetadataService",
        ], Core.GetStartTable().Select(row => row.Service));
    }

    [Fact]
    public void A_restart_makes_all_services_anew_and_old_subscriptions_end()
    {
        int oldFrames = 0, newFrames = 0, ready = 0;
        var first = Core.RuntimeHost!;
        first.FrameUpdate += () => oldFrames++;
        // Subscribed after the first start, which reading RuntimeHost caused, so only the restart
        // is counted.
        Core.InitializationSucceeded += () => ready++;
        Core.Deinitialize(() => Core.Initialize());
        Assert.Equal(1, ready);
        Assert.NotSame(first, Core.RuntimeHost);
        Core.RuntimeHost!.FrameUpdate += () => newFrames++;
        Frames(3);
        Assert.Equal((0, 3), (oldFrames, newFrames));
        Assert.Single(Find.All<HostBehaviour>());
        // A stopped host refuses new subscribers, so that nobody waits for frames which will not
        // come.
        Assert.Throws<InvalidOperationException>(() => first.FrameUpdate += () => { });
    }

    [Fact]
    public void Who_waits_for_the_framework_is_called_once_and_not_when_destroyed()
    {
        var log = new List<string>();
        var gone = new SceneObject().Add<Caller>();
        gone.log = log;
        // Ask runs in the middle of the start, when WhenReady must keep the callbacks for later
        // instead of calling them at once.
        Core.WillInitialize += Ask;
        Core.Initialize();
        // The framework already runs, so this call starts nothing and its callback stays silent.
        Core.Initialize(_ => log.Add("never"));
        // Without this the restart below would run Ask again and add a second "ready" of its own.
        Core.WillInitialize -= Ask;
        Core.Deinitialize(() => Core.Initialize());
        Assert.Equal(["ready"], log);

        void Ask()
        {
            Core.WhenReady(() => log.Add("ready"));
            Core.WhenReady(gone.Call);
            // The callback is already registered, so Core must notice at the time of calling that
            // its target is gone.
            EngineObject.Destroy(gone);
        }
    }

    [Fact]
    public void Who_waits_is_called_once_even_if_somebody_restarts_the_framework_meanwhile()
    {
        int calls = 0;
        Core.WillInitialize += Prepare;
        _ = Core.IsInitialized;
        Assert.Equal(1, calls);

        void Prepare()
        {
            // The restart raises WillInitialize again and would otherwise register both callbacks
            // anew.
            Core.WillInitialize -= Prepare;
            // Called first, this restarts the framework while the second callback is still
            // waiting; that one must be neither lost nor called twice.
            Core.WhenReady(() => Core.Deinitialize(() => Core.Initialize()));
            Core.WhenReady(() => calls++);
        }
    }

    [Fact]
    public void Who_asks_while_the_services_stop_waits_for_the_next_start()
    {
        // Consent takes a turn to stop, which keeps the framework in its stopping state long
        // enough to ask in the middle of it.
        Core.Reset([.. FrameworkServices, typeof(Consent)]);
        _ = Core.IsInitialized;
        Frames(3);
        bool isReady = false;
        Core.Deinitialize(() => Core.Initialize());
        Core.Deinitialize();   // refused: it changes nothing
        Assert.True(Core.IsDeinitializing);
        Core.WhenReady(() => isReady = true);
        Assert.False(isReady);
        Frames(6);
        Assert.True(isReady && !Core.IsDeinitializing);
    }

    class Caller : Component
    {
        public List<string> log = [];
        public void Call() => log.Add("destroyed");
    }

    [Fact]
    public void After_quit_frames_go_on_until_the_services_have_stopped()
    {
        Boot.BeforeFirstScene("en-US");
        Boot.AfterFirstScene();
        var host = Core.RuntimeHost;
        bool wasToldToSave = false, hasStopped = false;
        host!.ApplicationQuit += () => wasToldToSave = true;
        Core.Deinitialized += () => hasStopped = true;
        App.Quit();
        Frames(1);
        Assert.True(wasToldToSave && hasStopped && App.MayEnd);
        // Asking for the host after the end must not start the framework again, which would make a
        // new one.
        Assert.Same(host, Core.RuntimeHost);
    }
}
