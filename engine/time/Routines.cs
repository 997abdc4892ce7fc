/*
 * Runs iterators across frames for their components. Start lists one and runs it at once up to its
 * first yield. Loop raises its Pass and calls Resume for a kind of wait; there IsDue picks who
 * goes on, and Advance takes the next step and notes the new wait. End marks a routine as done and
 * disposes of its steps, but leaves it on the list for Resume to sweep out.
 */
using System.Collections;
using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Time;

/// <summary>All running routines, in the order of their start.</summary>
static class Routines
{
    static readonly List<Routine> running = [];

    public static int Count => running.Count;

    public static Routine Start(Component owner, IEnumerator steps, string expression)
    {
        int end = expression.IndexOf('(');
        // "door.Open(3)" gives "Open" and "Blink(0.5f)" gives "Blink", since the search for a dot
        // goes back from the bracket. Stop finds routines by this name.
        string name = end < 0 ? expression : expression[(expression.LastIndexOf('.', end) + 1)..end];
        var routine = new Routine(owner, steps, name);
        if (!owner.Object.ActiveInTree || owner.IsGone)
        {
            EngineLog.Warning($"{owner.GetType().Name} can't run {name}: its object is inactive", owner);
            routine.IsDone = true;
            return routine;
        }
        owner.routines++;
        running.Add(routine);
        Advance(routine);
        return routine;
    }

    /// <summary>Goes on with all whose wait for something of this kind is over. Null stands for the frame.</summary>
    public static void Resume(object? kind)
    {
        // Those that start or stop meanwhile: new ones have had their turn, ended ones are swept out at the end.
        int known = running.Count, done = 0;
        for (int i = 0; i < known; i++)
        {
            var routine = running[i];
            if (!routine.IsDone && !routine.isRunning && !routine.owner.IsGone && IsDue(routine, kind))
                Advance(routine);
            if (routine.IsDone)
                done++;
        }
        if (done > 0)
            running.RemoveAll(static r => r.IsDone);
    }

    static bool IsDue(Routine routine, object? kind)
    {
        if (kind is not null)
            return ReferenceEquals(routine.wait, kind) && routine.since != Loop.Pass;
        // A wait begun in this frame isn't over in it: after a plain yield in frame 7 the steps go
        // on in frame 8 at the earliest.
        if (ReferenceEquals(routine.wait, Wait.EndOfFrame) || ReferenceEquals(routine.wait, Wait.Step) || routine.since == Clock.Frame)
            return false;
        if (routine.wait is not WaitObject wait)
            return true;
        try
        {
            return !wait.KeepWaiting;
        }
        catch (Exception e)
        {
            Fail(routine, e);
            return false;
        }
    }

    static void Advance(Routine routine)
    {
        // While this is set, End doesn't dispose of the steps, as they are still on the stack, and
        // Resume passes them over.
        routine.isRunning = true;
        try
        {
            bool goesOn = routine.steps.MoveNext();
            routine.isRunning = false;
            if (!goesOn)
            {
                End(routine);
                ResumeWaiters(routine);
                return;
            }
            if (routine.IsDone)   // stopped by its own steps
            {
                (routine.steps as IDisposable)?.Dispose();
                return;
            }
        }
        catch (Exception e)
        {
            routine.isRunning = false;
            Fail(routine, e);
            return;
        }
        // A yielded enumerator becomes a child with the same owner and name, so Stop by name ends
        // both. It may be done before Start returns.
        object? wait = routine.steps.Current;
        if (wait is IEnumerator nested)
            wait = routine.nested = Start(routine.owner, nested, routine.name);
        routine.wait = wait;
        // Two counters share this field, and IsDue must compare each wait with its own: Loop.Pass
        // for these two, the frame for the rest.
        routine.since = ReferenceEquals(wait, Wait.EndOfFrame) || ReferenceEquals(wait, Wait.Step) ? Loop.Pass : Clock.Frame;
        if (wait is Routine other)
        {
            // Its waiters have had their turn, so IsDue lets this one go on in a later frame, when
            // KeepWaiting is false.
            if (other.IsDone)
                return;
            (other.waiters ??= []).Add(routine);
        }
    }

    static void Fail(Routine routine, Exception e)
    {
        EngineLog.Error($"{routine.owner.GetType().Name}.{routine.name} failed: {e}", routine.owner);
        End(routine);
    }

    public static void End(Routine routine)
    {
        if (routine.IsDone)
            return;
        routine.IsDone = true;
        routine.owner.routines--;
        // The child goes first, so its finally blocks run before its parent's.
        routine.nested?.Stop();
        if (routine.isRunning)
            return;
        try
        {
            (routine.steps as IDisposable)?.Dispose();
        }
        catch (Exception e)
        {
            EngineLog.Error($"{routine.owner.GetType().Name}.{routine.name} failed at its end: {e}", routine.owner);
        }
    }

    /// <summary>Who waited for a routine goes on in the frame in which it ends.</summary>
    static void ResumeWaiters(Routine routine)
    {
        if (routine.waiters is null)
            return;
        // Advance adds no waiter to a routine that is done, so the list holds still during this
        // loop.
        foreach (var waiter in routine.waiters)
            if (!waiter.IsDone && ReferenceEquals(waiter.wait, routine) && !waiter.owner.IsGone)
                Advance(waiter);
    }

    public static void Stop(Component owner, string name)
    {
        for (int i = running.Count - 1; i >= 0; i--)
            if (ReferenceEquals(running[i].owner, owner) && running[i].name == name)
                End(running[i]);
    }

    public static void StopAll(Component owner)
    {
        // Each End lowers the owner's count, so the search stops as soon as none is left.
        for (int i = running.Count - 1; i >= 0 && owner.routines > 0; i--)
            if (ReferenceEquals(running[i].owner, owner))
                End(running[i]);
    }

    internal static void Reset() => running.Clear();
}
