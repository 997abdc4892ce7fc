using System.Collections;
using Talvori.Data;

/// <summary>Waits in a routine of the runtime host. The configuration names it, without a namespace.</summary>
public sealed class RoutineSaveRequestBatcher : SaveRequestBatcher
{
    protected override Action CallAfter(float seconds, Action callback)
    {
        var wait = Wait(seconds, callback);
        Core.RuntimeHost?.StartRoutine(wait);
        return () => Core.RuntimeHost?.StopRoutine(wait);
    }

    static IEnumerator Wait(float seconds, Action callback)
    {
        yield return Tumble.Time.Wait.RealSeconds(seconds);
        callback();
    }
}
