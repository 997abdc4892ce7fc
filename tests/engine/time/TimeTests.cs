/*
 * Tests how time moves in the engine: routines and their waits, background work, awaited tasks,
 * and physics steps blended for the picture. A test starts something, moves on with Frames, then
 * compares what was written down meanwhile. Host's routines put the frame number before each word,
 * so one list shows order and timing, and Recorder keeps what the physics loop handed to it. Clock
 * and Loop are static, so the expected numbers hold only if a test starts at frame 0 and at full
 * speed.
 */
using System.Collections;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Tests.Time;

public class TimeTests : EngineTest
{
    class Host : Component
    {
        public List<string> log = [];
        public void Note(string what) => log.Add($"{Clock.Frame} {what}");

        public IEnumerator Outer()
        {
            Note("outer");
            yield return Inner();
            Note("outer ends");
        }

        IEnumerator Inner()
        {
            Note("inner");
            yield return null;
            Note("inner ends");
        }

        public IEnumerator Times()
        {
            yield return Wait.Seconds(0.5f);
            Note("game");
            yield return Wait.RealSeconds(0.5f);
            Note("real");
            yield return Wait.Step;
            Note("step");
            yield return Wait.EndOfFrame;
            Note("end");
            yield return Wait.EndOfFrame;
            Note("next end");
        }

        public IEnumerator EndsBadly()
        {
            try
            {
                // A stop while the routine stands here runs the finally block, as disposing an
                // iterator does.
                yield return Inner();
            }
            finally
            {
                // Takes away the "inner" written at the start, so whatever is found later must
                // come from Inner running on after the stop.
                log.Clear();
                Fail();
            }
        }

        static void Fail() => throw new InvalidOperationException("on purpose");

        public IEnumerator Fails()
        {
            yield return null;
            Fail();
        }
    }

    [Fact]
    public void A_routine_runs_at_once_and_its_nested_one_hands_back_in_the_same_frame()
    {
        var host = new SceneObject().Add<Host>();
        host.Run(host.Outer());
        Frames(3);
        // Both beginnings carry frame 0, as Run starts a routine without waiting for a frame.
        // Inner goes on in frame 1, and Outer follows in that same frame, not in frame 2.
        Assert.Equal(["0 outer", "0 inner", "1 inner ends", "1 outer ends"], host.log);
    }

    [Fact]
    public void Waits_follow_their_own_clocks()
    {
        Clock.Scale = 0.5f;
        var host = new SceneObject().Add<Host>();
        host.Run(host.Times());
        Frames(100);
        // Half a game second at half speed takes 60 frames, and half a real second 30 more, which
        // makes 90. The end of frame 92 can still be reached after the step in it, but a wait that
        // begins at that end runs on to 93.
        Assert.Equal(["60 game", "90 real", "92 step", "92 end", "93 next end"], host.log);
    }

    [Fact]
    public void A_failing_routine_ends_alone_and_one_can_be_stopped_by_name()
    {
        var host = new SceneObject().Add<Host>();
        var failing = host.Run(host.Fails());
        var stopped = host.Run(host.Times());
        // Without this, "game" would stand in the log after 30 frames at full speed, well within
        // the 60 that follow.
        host.Stop(nameof(Host.Times));
        Frames(60);
        Assert.True(failing.IsDone && stopped.IsDone);
        Assert.Empty(host.log);
        ExpectError("Host.Fails failed");
    }

    [Fact]
    public void Who_is_stopped_takes_along_what_is_nested_in_it_and_may_fail_at_its_end()
    {
        var host = new SceneObject().Add<Host>();
        var routine = host.Run(host.EndsBadly());
        // Run has already brought Inner to its first yield, so the stop meets two routines under
        // way.
        routine.Stop();
        ExpectError("Host.EndsBadly failed at its end");
        Frames(3);
        Assert.Empty(host.log);
    }

    [Fact]
    public void Time_never_runs_at_a_speed_that_is_no_number()
    {
        Clock.Scale = 0.5f;
        // NaN must leave the old scale in force: two frames at 0.5 add up to one FrameLength.
        Clock.Scale = float.NaN;
        Frames(2);
        Assert.Equal(Clock.FrameLength, Clock.Now, 1e-5f);
    }

    [Fact]
    public void Work_in_the_background_may_ask_for_more_of_it()
    {
        string got = "";
        Background.Run(() =>
        {
            Thread.Sleep(100);   // by then a frame stands still for the result
            // Asked for off the main thread and before the first job has returned, yet its result
            // must be added second.
            Background.Run(() => "second", result => got += result);
            return "first ";
        }, result => got += result);
        Frames(5);
        Assert.Equal("first second", got);
    }

    [Fact]
    public void Await_comes_back_to_the_main_thread_and_timers_follow_the_frames()
    {
        bool isBack = false;
        int at = 0;
        _ = Work();
        Frames(40);
        Assert.True(isBack);
        Assert.InRange(at, 30, 32);

        async Task Work()
        {
            // Counts on the engine's clock: half a second is 30 frames, and the range checked
            // above allows two more for coming back to the main thread.
            await Task.Delay(TimeSpan.FromSeconds(0.5), Clock.Provider);
            isBack = MainThread.IsCurrent;
            at = Clock.Frame;
        }
    }

    [Fact]
    public Task What_was_awaited_before_a_reset_never_comes_back()
    {
        var work = new TaskCompletionSource();
        bool isBack = false;
        _ = Wait();
        // Must come before SetResult, so that the task ends only when the loop it was awaited
        // under is over. The two frames after it would run a continuation that was still waiting.
        Loop.Reset();
        work.SetResult();
        Frames(2);
        Assert.False(isBack);
        return Task.CompletedTask;

        async Task Wait()
        {
            await work.Task;
            isBack = true;
        }
    }

    class Recorder : ISolver
    {
        public readonly List<float> solved = [];
        public readonly List<float> drawn = [];
        /// <summary>
        /// Equal pairs fall together in a set, so a single one at the end proves that no Solve saw
        /// another clock.
        /// </summary>
        public readonly HashSet<(bool, float)> clocks = [];
        public void BeginSteps() { }

        public void Solve(float seconds, int piece, int pieces)
        {
            solved.Add(seconds);
            clocks.Add((Clock.IsInStep, Clock.Delta));
        }

        public void EndSteps(float blend) => drawn.Add(blend);
    }

    [Fact]
    public void Every_picture_lies_between_two_solved_poses_through_all_changes_of_speed()
    {
        var recorder = new Recorder();
        Loop.Add(recorder);
        double shown = 0, before = 0;
        // At 1 a frame of 1/60 s falls short of a step of 0.02 s, at 1.4 it is longer with about
        // 0.0233 s, and at 0 the picture must stand still.
        foreach (float scale in new[] { 1, 0.3f, 0.05f, 1, 0, 1.4f })
        {
            Clock.Scale = scale;
            for (int i = 0; i < 50; i++)
            {
                Frames(1);
                double ahead = recorder.solved.Sum(s => (double)s);
                // The last solved pose lies ahead of the picture, and the blend tells how far the
                // picture has come towards it. With a last solve of 0.02 s and a blend of 0.25,
                // the picture is 0.015 s behind.
                shown = ahead - recorder.solved[^1] * (1 - recorder.drawn[^1]);
                Assert.Equal(Clock.FrameLength * scale, shown - before, 1e-4);
                before = shown;
            }
        }
        // An eighth of 0.02: steps are solved in finer pieces too, and Clock.Delta must read the
        // whole step even then.
        Assert.Contains(0.0025f, recorder.solved);
        Assert.Contains(0.02f, recorder.solved);
        Assert.Equal([(true, 0.02f)], recorder.clocks);
    }

    class FailsOnce : ISolver
    {
        bool hasFailed;
        public void BeginSteps() { }
        public void EndSteps(float blend) { }

        public void Solve(float seconds, int piece, int pieces)
        {
            if (hasFailed)
                return;
            hasFailed = true;
            throw new InvalidOperationException("on purpose");
        }
    }

    [Fact]
    public void Who_fails_at_the_beginning_of_a_step_keeps_no_other_from_hearing_of_it()
    {
        int heard = 0;
        Action fails = () => throw new InvalidOperationException("on purpose"), hears = () => heard++;
        // Added first because a plain call of the event would end at this exception and never
        // reach the second handler.
        Loop.StepBegun += fails;
        Loop.StepBegun += hears;
        Frames(1);
        Loop.StepBegun -= fails;
        Loop.StepBegun -= hears;
        ExpectError("on purpose");
        Assert.Equal(1, heard);
    }

    [Fact]
    public void Time_goes_on_when_physics_fails()
    {
        Loop.Add(new FailsOnce());
        Frames(1);
        ExpectError("A physics step failed");
        // The exception leaves Solve in the middle of a step, yet the flag must be down again and
        // the frame's time counted.
        Assert.Equal((false, Clock.FrameLength), (Clock.IsInStep, Clock.Now));
    }
}
