/*
 * Drives the runtime host frame by frame and checks when it runs delayed calls, routines and work
 * queued by other threads. Most tests write to the shared log and then compare it, so both the
 * order and the number of calls count. Nothing happens between frames by itself: time passes
 * through Frames and Seconds. Failures inside callbacks are expected to be logged while the host
 * carries on.
 */
using System.Collections;
using Talvori.Engine;
using Talvori.Utility;
using Tumble.Objects;
using Tumble.Time;

namespace Talvori.Tests.Host;

public class RuntimeHostTests : FrameworkTest
{
    readonly List<string> log = [];
    readonly IRuntimeHostService host;

    public RuntimeHostTests() => host = Core.RuntimeHost!;

    void Call() => log.Add($"called in {Clock.Frame}");

    /// <summary>
    /// At 60 frames a second, 1 second asked for in frame 1 ends in frame 61. Zero and negative
    /// delays still wait for the next frame, so the callback does not run inside InvokeAfter.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(-3, 1)]
    [InlineData(1 / 60f, 1)]
    [InlineData(1, 60)]
    public void A_delayed_call_counts_the_frame_that_asks_for_it(float seconds, int frames)
    {
        Frames(1);
        host.InvokeAfter(Call, seconds);
        Assert.Empty(log);
        // One frame more than needed is run, so that a call made twice would show in the log.
        Frames(frames + 1);
        Assert.Equal([$"called in {1 + frames}"], log);
    }

    [Fact]
    public void Game_time_can_stand_still_while_real_time_goes_on()
    {
        Clock.Scale = 0;
        host.InvokeAfter(() => log.Add("game"), 0.1f);
        host.InvokeAfterRealtime(() => log.Add("real"), 0.1f);
        // A whole second passes, ten times the delay, yet the game call has not moved on at scale
        // 0. It runs after the scale is back at 1.
        Seconds(1);
        Assert.Equal(["real"], log);
        Clock.Scale = 1;
        Seconds(1);
        Assert.Equal(["real", "game"], log);
    }

    sealed class Witness : Component
    {
        public int calls;
        public void Call() => calls++;
    }

    [Fact]
    public void Who_is_gone_is_not_called_any_more()
    {
        var (present, gone) = (new SceneObject().Add<Witness>(), new SceneObject().Add<Witness>());
        host.InvokeAfter(present.Call, 0.1f);
        host.InvokeAfterRealtime(gone.Call, 0.1f);
        // The host holds a delegate whose target is now destroyed. It has to drop the call, while
        // the one for the living component goes through.
        EngineObject.Destroy(gone.Object);
        Seconds(1);
        Assert.Equal((1, 0), (present.calls, gone.calls));
    }

    [Fact]
    public void Cancelling_hits_the_newest_call_of_the_same_method()
    {
        host.InvokeAfter(Call, 0.1f);
        host.InvokeAfter(Call, 0.2f);
        // The first cancel takes away one of the two calls. The second finds nothing more to
        // cancel and warns, so one call is still left to run.
        host.CancelInvokeAfter(Call);
        host.CancelInvokeAfter(Call);
        Assert.Contains("Warning: Could not find delegate. Impossible to cancel invokation.", lines);
        Seconds(1);
        Assert.Single(log);
    }

    [Fact]
    public void A_routine_tells_its_end_unless_it_is_stopped_or_fails()
    {
        var (ends, stopped, fails) = (Steps(false), Steps(false), Steps(true));
        // The local function captures this variable, so it needs a value before StepsThatStop is
        // called. The body reads it later, in its second step, when it already holds the routine
        // itself.
        IEnumerator stopsItself = null!;
        stopsItself = StepsThatStop();
        // Four routines start, but a single callback is expected: being stopped from outside,
        // throwing and stopping oneself all end a routine without one.
        foreach (var routine in new[] { ends, stopped, fails, stopsItself })
            host.StartRoutine(routine, done => log.Add(done == ends ? "ended" : "wrong"));
        host.StopRoutine(stopped);
        Frames(3);
        Assert.Equal(["ended"], log);
        ExpectError("on purpose");

        static IEnumerator Steps(bool fails)
        {
            yield return null;
            if (fails)
                throw new InvalidOperationException("on purpose");
        }

        IEnumerator StepsThatStop()
        {
            yield return null;
            host.StopRoutine(stopsItself);
        }
    }

    [Fact]
    public void A_routine_can_wait_for_scenes_and_hear_how_far_they_are()
    {
        Scenes.Builder = _ => true;
        host.StartRoutine(Steps());
        Assert.Empty(log);
        Frames(6);
        // Progress is told once, as 1. Then the scene is there, and after the unload it is not.
        // Waiting for null logs an error but does not hold the routine up.
        Assert.Equal(["1", "True", "False", "nothing to wait for"], log);
        Assert.Single(Find.All<HostBehaviour>());
        ExpectError("There is no operation to wait for");
        Scenes.Builder = _ => false;

        IEnumerator Steps()
        {
            var load = new WaitForSceneLoad("harbour");
            load.ProgressChangedTo += progress => log.Add($"{progress}");
            yield return load;
            log.Add($"{Scenes.Find("harbour") is not null}");
            yield return new WaitForSceneUnload("harbour");
            log.Add($"{Scenes.Find("harbour") is not null}");
            yield return new OperationWait(null);
            log.Add("nothing to wait for");
        }
    }

    [Fact]
    public void Work_of_other_threads_gets_its_turn_in_order_whatever_fails()
    {
        // Makes the test's thread the main one. Work handed over from the other thread is
        // therefore queued until a frame, while the same call from here runs at once.
        ThreadUtility.RecordMainThread();
        // This subscriber throws in the same frame in which the queue is worked off, and must not
        // keep the queue from its turn.
        host.FrameUpdate += () => throw new InvalidOperationException("a subscriber");
        var thread = ThreadUtility.RunMethodInThread(Work, () =>
        {
            log.Add("callback on the thread");
            throw new InvalidOperationException("the callback");
        });
        // The thread has to be finished before the log is read: the list is not made for two
        // threads, and all three actions must be queued before the frame.
        thread.Join();
        Assert.Equal(["callback on the thread"], log);
        Frames(1);
        Assert.Equal(["callback on the thread", "first", "second"], log);
        Assert.Contains(errors, e => e.Contains("a subscriber"));
        Assert.Contains(errors, e => e.Contains("queued on purpose"));
        Assert.Contains(errors, e => e.Contains("the callback"));
        ExpectError("Exception while executing thread:");
        ThreadUtility.ExecuteOnMainThread(() => log.Add("at once"));
        Assert.Equal("at once", log[^1]);

        void Work()
        {
            ThreadUtility.ExecuteOnMainThread(() => log.Add("first"));
            ThreadUtility.ExecuteOnMainThread(() => throw new InvalidOperationException("queued on purpose"));
            ThreadUtility.ExecuteOnMainThread(() => log.Add("second"));
            throw new InvalidOperationException("the thread");
        }
    }
}
