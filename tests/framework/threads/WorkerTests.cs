/*
 * Checks how a Worker queues its tasks: which it strikes out, refuses, runs or drops. Note is a
 * task that writes its name into a log shared with the test, and the name chooses how it behaves.
 * Registering hands a note to the worker, Frames lets the worker move on, and the log then tells
 * what ran.
 */
using Talvori.Worker;
using Job = Talvori.Worker.Task;

namespace Talvori.Tests.Threads;

public class WorkerTests : FrameworkTest
{
    readonly List<string> log = [];

    /// <summary>
    /// The name is noted before anything can fail, so a broken note shows up in the log too. A
    /// "long" note stays unfinished until End is called.
    /// </summary>
    sealed class Note(string what, List<string> log) : Job
    {
        public override void Execute()
        {
            base.Execute();
            log.Add(what);
            if (what == "broken")
                throw new InvalidOperationException("broken on purpose");
            if (what != "long")
                Success();
        }

        public void End() => Success();
        public override bool IsValidTask() => what != "outdated";
        public override void Abort() { }   // its state stays as it was
        /// <summary>
        /// Works in both directions: "mute" and "unmute" cancel each other whichever of them is
        /// asked.
        /// </summary>
        public override bool WouldCancel(Job other) => ((Note)other).What == "un" + what || what == "un" + ((Note)other).What;
        public override bool IsTheSameAs(Job other) => ((Note)other).What == what;
        string What => what;
    }

    [Fact]
    public void Needless_tasks_are_struck_out_before_one_begins()
    {
        var worker = new Worker<Note>();
        worker.Lock();
        // Locks are counted: after two of them the first Unlock still holds the tasks back, and
        // only the second lets them run.
        worker.Lock();
        foreach (string what in new[] { "mute", "unmute", "a", "b", "a" })
            Assert.True(worker.RegisterTask(new Note(what, log)));
        worker.Unlock();
        Frames(3);
        Assert.Empty(log);
        worker.Unlock();
        Frames(3);
        Assert.Equal(["a"], log);
    }

    [Fact]
    public void One_task_runs_at_a_time_and_the_same_again_is_refused()
    {
        var worker = new Worker<Note>();
        var first = new Note("long", log);
        worker.RegisterTask(first);
        Assert.False(worker.RegisterTask(new Note("long", log)));
        worker.RegisterTask(new Note("next", log));
        Frames(3);
        Assert.Equal(["long"], log);
        first.End();
        Frames(2);
        Assert.Equal(["long", "next"], log);
    }

    [Fact]
    public void A_broken_task_and_a_restart_of_the_framework_leave_the_worker_fit()
    {
        var worker = new Worker<Note>();
        worker.RegisterTask(new Note("outdated", log));
        worker.RegisterTask(new Note("broken", log));
        worker.RegisterTask(new Note("long", log));
        ExpectError("broken on purpose");
        Core.Deinitialize(() => Core.Initialize());
        // Abort does nothing, so the long note still counts as unfinished; the worker must let go
        // of it all the same.
        Assert.Null(worker.CurrentTask);
        worker.RegisterTask(new Note("next", log));
        // No frame runs after the last RegisterTask, so an idle worker has to begin a task within
        // that call.
        Assert.Equal(["broken", "long", "next"], log);
    }
}
