using System.Collections.Concurrent;
using Tumble.Objects;

namespace Talvori.Utility;

/// <summary>Brings work from other threads back to the main one, where the engine's objects may be touched.</summary>
public static class ThreadUtility
{
    static readonly ConcurrentQueue<Action> awaitingCallbacks = new();
    static int mainThreadId;
    static bool wasDispatched;

    /// <summary>Whether the caller is on the main thread. False everywhere until the first scene is there.</summary>
    public static bool IsMainThread => Environment.CurrentManagedThreadId == mainThreadId;

    /// <summary>Calls something on the main thread: at once if that is where the caller is, else in one of its next frames.</summary>
    public static void ExecuteOnMainThread(Action? callback)
    {
        if (callback is null)
            return;
        if (!IsMainThread)
        {
            awaitingCallbacks.Enqueue(callback);
            return;
        }
        if (!wasDispatched)
            Log.Warning("The main thread dispatcher method was never called. Make sure that the method ThreadUtility.InvokeAwaitingCallbacks is invoked, " +
                "or that RuntimeHost service is installed for Engine.");
        callback();
    }

    /// <summary>Does what is queued by now; what that queues waits for the next frame.</summary>
    public static void InvokeAwaitingCallbacks()
    {
        wasDispatched = true;
        for (int left = awaitingCallbacks.Count; left > 0 && awaitingCallbacks.TryDequeue(out var callback); left--)
        {
            try
            {
                callback();
            }
            catch (Exception e)
            {
                Log.ErrorFormat("Work for the main thread failed: {0}", e);
            }
        }
    }

    /// <summary>Does work on a thread of its own.</summary>
    /// <param name="callback">Called on that thread, whatever came of the work.</param>
    public static Thread RunMethodInThread(Action? targetMethod, Action? callback = null) => Start(targetMethod, targetMethod, callback);

    /// <summary>Starts a thread for work that awaits. The thread waits for the end of that work.</summary>
    public static Thread RunMethodInThreadAsync(Func<Task>? targetMethod, Action? callback = null) =>
        Start(targetMethod, targetMethod is null ? null : () => targetMethod().GetAwaiter().GetResult(), callback);

    internal static void RecordMainThread() => mainThreadId = Environment.CurrentManagedThreadId;

    internal static void Reset()
    {
        awaitingCallbacks.Clear();
        mainThreadId = 0;
        wasDispatched = false;
    }

    static Thread Start(Delegate? targetMethod, Action? work, Action? callback)
    {
        string? name = targetMethod?.Method.Name;
        var thread = new Thread(Run) { Name = name, IsBackground = true };
        thread.Start();
        return thread;

        void Run()
        {
            if (work is null)
            {
                Log.Error("Target method passed to the thread is null");
                return;
            }
            Log.InfoFormat("[Thread / {0}] Started", name);
            string result = "Success";
            try
            {
                work();
            }
            catch (OperationCanceledException) when (targetMethod is Func<Task>)
            {
                result = "Async task cancelled.";
            }
            catch (Exception e)
            {
                Log.ErrorFormat("Exception while executing thread:\n{0}", e);
                result = "Unexpected error";
            }
            Log.InfoFormat("[Thread / {0}] Result: {1}", name, result);
            Events.Raise(callback);   // an exception that leaves a thread ends the program
        }
    }
}
