using System.Collections;

namespace Talvori.Worker;

/// <summary>Does one task at a time, over as many frames as it takes. Before each it strikes out what later tasks make needless.</summary>
public sealed class Worker<T> where T : Task
{
    readonly Semaphore semaphore = new();
    readonly ManagedQueue<T> tasks = new();
    IEnumerator? routineEnumerator;

    public T? CurrentTask { get; private set; }
    public LinkedList<T> Tasks => tasks.List;
    public bool IsLocked => semaphore.IsLocked;
    public int LockDepth => semaphore.Value;

    /// <summary>Takes on a task. False if the same work is being done already and nothing else waits, or if this very task waits.</summary>
    public bool RegisterTask(T newTask)
    {
        if (CurrentTask is not null && tasks.Count == 0 && CurrentTask.IsTheSameAs(newTask))
            return false;
        if (tasks.Contains(newTask))
        {
            Log.Error("Task already registered!");
            return false;
        }
        tasks.Enqueue(newTask);
        TryToRun();
        return true;
    }

    public void RemoveTask(Predicate<T> predicate) => tasks.RemoveAllMatching(predicate);
    public void ClearTasks() => tasks.Clear();

    /// <summary>No further task begins until as many unlocks have come.</summary>
    public void Lock() => semaphore.Raise();

    public void Unlock()
    {
        bool wasLocked = IsLocked;
        semaphore.Release();
        if (wasLocked && !IsLocked)
            TryToRun();
    }

    void TryToRun()
    {
        if (IsLocked || routineEnumerator is not null)
            return;
        routineEnumerator = Run();
        if (Core.RuntimeHost?.StartRoutine(routineEnumerator) is null)
            routineEnumerator = null;   // the next task or unlock tries again
    }

    IEnumerator Run()
    {
        try
        {
            while (tasks.Count > 0)
            {
                while (IsLocked)
                    yield return null;
                RemoveCancelled();
                RemoveRepeated();
                if (tasks.Count == 0)
                    break;
                CurrentTask = tasks.Dequeue();
                if (Begin(CurrentTask))
                    while (!CurrentTask.IsFinished)
                        yield return null;
                CurrentTask = null;
            }
        }
        finally   // the host may stop it anywhere
        {
            CurrentTask = null;
            routineEnumerator = null;
        }
    }

    /// <summary>False if the task was aborted: the others still have their turn.</summary>
    static bool Begin(T task)
    {
        try
        {
            if (task.IsValidTask())
            {
                task.Execute();
                return true;
            }
        }
        catch (Exception e)
        {
            Log.ErrorFormat("Task '{0}' failed to begin: {1}", task, e);
        }
        task.Abort();
        return false;
    }

    /// <summary>A task and the one behind it that undoes it both go.</summary>
    void RemoveCancelled()
    {
        for (var node = Tasks.First; node?.Next is { } next;)
        {
            if (!next.Value.WouldCancel(node.Value))
            {
                node = next;
                continue;
            }
            Tasks.Remove(next);
            Tasks.Remove(node);
            node = Tasks.First;
        }
    }

    /// <summary>Of A, B, A only the last is left.</summary>
    void RemoveRepeated()
    {
        for (var node = Tasks.First; node?.Next is { Next: { } third } second;)
        {
            if (!third.Value.IsTheSameAs(node.Value))
            {
                node = second;
                continue;
            }
            Tasks.Remove(second);
            Tasks.Remove(node);
            node = Tasks.First;
        }
    }
}
