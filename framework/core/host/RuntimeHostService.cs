using System.Collections;
using System.Runtime.CompilerServices;
using Talvori.Logging;
using Talvori.Utility;
using Tumble.Objects;
using Tumble.Time;

namespace Talvori.Engine;

[RequiredServices]
[InitializeAfterServices(typeof(ILoggerConfiguratorService))]
[FormerlyKnownAs("Talvori.Engine.RuntimeHost")]
public sealed class RuntimeHostService : CoreService, IRuntimeHostService
{
    readonly ConditionalWeakTable<IEnumerator, Routine> running = [];
    readonly Dictionary<Action, IEnumerator> delayedCalls = [];   // the newest of each callback
    HostBehaviour? behaviour;

    public RuntimeHostService() => ThreadUtility.InvokeAwaitingCallbacks();

    HostBehaviour Behaviour =>
        behaviour.OrNull() ?? throw new InvalidOperationException("The runtime host has no events before its start and after its end: see Core.WhenReady");

    public event Action? FrameUpdate { add => Behaviour.FrameUpdate += value; remove => behaviour.OrNull()?.FrameUpdate -= value; }
    public event Action? LateFrameUpdate { add => Behaviour.LateFrameUpdate += value; remove => behaviour.OrNull()?.LateFrameUpdate -= value; }
    public event Action<bool>? ApplicationPause { add => Behaviour.ApplicationPause += value; remove => behaviour.OrNull()?.ApplicationPause -= value; }
    public event Action<bool>? ApplicationFocus { add => Behaviour.ApplicationFocus += value; remove => behaviour.OrNull()?.ApplicationFocus -= value; }
    public event Action? ApplicationQuit { add => Behaviour.ApplicationQuit += value; remove => behaviour.OrNull()?.ApplicationQuit -= value; }
    public event Action? Disable { add => Behaviour.Disable += value; remove => behaviour.OrNull()?.Disable -= value; }

    public void InvokeAfterRealtime(Action? callback, float seconds) => Delay(callback, seconds, static () => Clock.UnscaledDelta);

    public void InvokeAfter(Action? callback, float seconds) => Delay(callback, seconds, static () => Clock.Delta);

    public void CancelInvokeAfter(Action callback)
    {
        if (delayedCalls.Remove(callback, out var waiter))
            StopRoutine(waiter);
        else
            Log.Warning("Could not find delegate. Impossible to cancel invokation.");
    }

    public Routine? StartRoutine(IEnumerator routine) => Start(routine, routine);

    public Routine? StartRoutine(IEnumerator routine, Action<IEnumerator> completed) => Start(routine, RunToEnd(routine, completed));

    public void StopRoutine(IEnumerator routine)
    {
        if (running.TryGetValue(routine, out var handle))
            handle.Stop();
    }

    protected override void Initialize()
    {
        var host = new SceneObject("RuntimeHost");
        host.Persist();
        behaviour = host.Add<HostBehaviour>();
    }

    protected override void Deinitialize()
    {
        if (behaviour.OrNull() is not { } host)
            return;
        host.StopAll();
        EngineObject.Destroy(host.Object);
    }

    Routine? Start(IEnumerator key, IEnumerator steps)
    {
        if (behaviour.OrNull() is not { } host)
            return null;
        var handle = host.Run(steps, key.GetType().Name);
        running.AddOrUpdate(key, handle);
        return handle;
    }

    IEnumerator RunToEnd(IEnumerator routine, Action<IEnumerator> completed)
    {
        using var end = routine as IDisposable;
        while (routine.MoveNext())
            yield return routine.Current;
        bool wasStopped = running.TryGetValue(routine, out var handle) && handle.IsDone;   // by its own last step
        if (!wasStopped)
            completed(routine);
    }

    void Delay(Action? callback, float seconds, Func<float> frameTime)
    {
        if (callback is null)
            return;
        var waiter = Wait(seconds, frameTime);
        delayedCalls[callback] = waiter;
        StartRoutine(waiter, _ =>
        {
            delayedCalls.Remove(callback);
            Events.Raise(callback);   // skips it if its scene has gone meanwhile
        });
    }

    /// <summary>The frame of the call counts already; the call comes in the next one at the earliest.</summary>
    static IEnumerator Wait(float seconds, Func<float> frameTime)
    {
        double passed = 0;
        do
        {
            passed += frameTime();
            yield return null;
        }
        while (passed < seconds - 1e-5);
    }
}
