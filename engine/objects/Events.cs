using Tumble.Storage;

namespace Tumble.Objects;

/// <summary>
/// Raises plain C# events as the game needs it: a failing handler doesn't keep the others from hearing, and handlers of destroyed
/// objects are skipped.
/// </summary>
public static class Events
{
    public static void Raise(Action? handlers)
    {
        if (handlers is null)
            return;
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            if (!MayHear(handler))
                continue;
            try
            {
                handler();
            }
            catch (Exception e)
            {
                Report(handler, e);
            }
        }
    }

    public static void Raise<T>(Action<T>? handlers, T value)
    {
        if (handlers is null)
            return;
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            if (!MayHear(handler))
                continue;
            try
            {
                handler(value);
            }
            catch (Exception e)
            {
                Report(handler, e);
            }
        }
    }

    /// <summary>For events that send more than one value: <c>Events.Each(Changed, h => h(old, now))</c>.</summary>
    public static void Each<T>(T? handlers, Action<T> call) where T : Delegate
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            if (!MayHear(handler))
                continue;
            try
            {
                call(handler);
            }
            catch (Exception e)
            {
                Report(handler, e);
            }
        }
    }

    static bool MayHear(Delegate handler) => handler.Target is not EngineObject o || EngineObject.Alive(o);

    static void Report(Delegate handler, Exception e) =>
        EngineLog.Error($"{handler.Method.DeclaringType?.Name}.{handler.Method.Name} failed on an event: {e}");
}
