/*
 * Keeps calls for components until game time reaches their moment. Add puts them on one list;
 * Cancel and IsPending find them there by owner and method name. RunDue searches the list anew
 * after each call, so a call may add or cancel others.
 */
using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Time;

/// <summary>Method calls that wait for their moment in game time. They die with their component, not with its activity.</summary>
static class DelayedCalls
{
    sealed record Call(Component Owner, Action Method, double Due, int Since);

    static readonly List<Call> pending = [];

    /// <summary>
    /// The 1e-5 s off keep a call in time when the summed frame lengths fall a hair short.
    /// </summary>
    public static void Add(Component owner, Action method, float seconds) =>
        pending.Add(new Call(owner, method, Clock.GameTime + Math.Max(0, seconds) - 1e-5, Clock.Frame));

    /// <summary>Null cancels all of the component.</summary>
    public static void Cancel(Component owner, string? method)
    {
        for (int i = pending.Count - 1; i >= 0; i--)
            if (ReferenceEquals(pending[i].Owner, owner) && (method is null || pending[i].Method.Method.Name == method))
                pending.RemoveAt(i);
    }

    public static bool IsPending(Component owner, string method)
    {
        foreach (var call in pending)
            if (ReferenceEquals(call.Owner, owner) && call.Method.Method.Name == method)
                return true;
        return false;
    }

    /// <summary>Makes the calls that are due, the earliest first.</summary>
    public static void RunDue()
    {
        while (NextDue() is { } call)
        {
            // Off the list before it runs, so IsPending is false within the method unless it is
            // added again.
            pending.Remove(call);
            if (call.Owner.IsGone)
                continue;
            try
            {
                call.Method();
            }
            catch (Exception e)
            {
                EngineLog.Error($"{call.Owner.GetType().Name}.{call.Method.Method.Name} failed: {e}", call.Owner);
            }
        }
    }

    static Call? NextDue()
    {
        Call? next = null;
        // A call added in this frame waits for a later one, even with 0 s, or a method that adds
        // itself again would keep RunDue going for ever. Of equal moments the first added wins.
        foreach (var call in pending)
            if (call.Due <= Clock.GameTime && call.Since != Clock.Frame && (next is null || call.Due < next.Due))
                next = call;
        return next;
    }

    internal static void Reset() => pending.Clear();
}
