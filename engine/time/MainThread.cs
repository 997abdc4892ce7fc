using System.Runtime.ExceptionServices;
using Tumble.Storage;

namespace Tumble.Time;

/// <summary>
/// Work for the thread that runs the game. <c>await</c> comes back to it from the first moment on, since <see cref="Adopt"/> is the
/// process's first line. Queued work runs once a frame, after the frame steps.
/// </summary>
public static class MainThread
{
    static FrameContext context = new();
    static Thread? thread;

    public static bool IsCurrent => ReferenceEquals(Thread.CurrentThread, thread);

    /// <summary>Makes the calling thread the main one.</summary>
    public static void Adopt()
    {
        thread = Thread.CurrentThread;
        SynchronizationContext.SetSynchronizationContext(context);
    }

    /// <summary>Queues work, from any thread, for the next frame's turn.</summary>
    public static void Post(Action work) => context.Post(static w => ((Action)w!)(), work);

    /// <summary>Does work at once if called on the main thread, else at the next frame's turn.</summary>
    public static void Do(Action work)
    {
        if (IsCurrent)
            work();
        else
            Post(work);
    }

    /// <summary>Runs what is queued by now; what that queues in turn waits for the next frame.</summary>
    internal static void RunQueued()
    {
        var queue = context.Queue;
        int left;
        lock (queue)
            left = queue.Count;
        while (left-- > 0)
        {
            (SendOrPostCallback call, object? state) work;
            lock (queue)
                if (!queue.TryDequeue(out work))
                    return;
            try
            {
                work.call(work.state);
            }
            catch (Exception e)
            {
                EngineLog.Error($"Work for the main thread failed: {e}");
            }
        }
    }

    /// <summary>What was awaited before never comes back, however long it takes.</summary>
    internal static void Reset()
    {
        context = new FrameContext();
        Adopt();
    }

    sealed class FrameContext : SynchronizationContext
    {
        public Queue<(SendOrPostCallback Call, object? State)> Queue { get; } = new();

        public override void Post(SendOrPostCallback call, object? state)
        {
            lock (Queue)
                Queue.Enqueue((call, state));
        }

        public override void Send(SendOrPostCallback call, object? state)
        {
            if (IsCurrent)
            {
                call(state);
                return;
            }
            using var done = new ManualResetEventSlim();
            Exception? failure = null;
            Post(_ =>
            {
                try { call(state); }
                catch (Exception e) { failure = e; }
                finally { done.Set(); }
            }, null);
            done.Wait();
            if (failure is not null)
                ExceptionDispatchInfo.Throw(failure);
        }

        public override SynchronizationContext CreateCopy() => this;
    }
}
