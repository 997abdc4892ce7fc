using Tumble.Storage;

namespace Tumble.Time;

/// <summary>
/// Work for other threads, whose result comes back to the main one. In unattended runs it comes a fixed number of frames after the
/// request, however long the work takes, so that runs repeat.
/// </summary>
public static class Background
{
    const int FramesWhenUnattended = 2;

    static readonly List<(int Frame, Task Work, Action Deliver)> awaited = [];

    /// <param name="done">Gets the result on the main thread; it isn't called if the work failed, unless there is <paramref name="failed"/> for that.</param>
    public static void Run<T>(Func<T> work, Action<T> done, Action<Exception>? failed = null)
    {
        var task = Task.Run(work);
        lock (awaited)
            awaited.Add((Clock.Frame + FramesWhenUnattended, task, Deliver));

        void Deliver()
        {
            if (task.Exception?.InnerException is not { } e)
                done(task.Result);
            else if (failed is not null)
                failed(e);
            else
                EngineLog.Error($"Work in the background failed: {e}");
        }
    }

    internal static void DeliverResults()
    {
        lock (awaited)
            if (awaited.Count == 0)
                return;
        DeliverReady(Clock.Provider is FrameTime);
    }

    static void DeliverReady(bool unattended)
    {
        while (TakeReady(unattended) is var (_, work, deliver))
        {
            Task.WaitAny(work);   // it may ask for more such work before it ends
            try
            {
                deliver();
            }
            catch (Exception e)
            {
                EngineLog.Error($"The result of background work failed: {e}");
            }
        }
    }

    static (int Frame, Task Work, Action Deliver)? TakeReady(bool unattended)
    {
        lock (awaited)
        {
            int ready = awaited.FindIndex(a => unattended ? Clock.Frame >= a.Frame : a.Work.IsCompleted);
            if (ready < 0)
                return null;
            var taken = awaited[ready];
            awaited.RemoveAt(ready);
            return taken;
        }
    }

    internal static void Reset()
    {
        lock (awaited)
            awaited.Clear();
    }
}
