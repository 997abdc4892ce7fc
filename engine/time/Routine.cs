using System.Collections;
using Tumble.Objects;

namespace Tumble.Time;

/// <summary>The handle of steps that run across frames. Yield it from another routine to wait for its end.</summary>
public sealed class Routine : WaitObject
{
    internal readonly Component owner;
    internal readonly IEnumerator steps;
    internal readonly string name;
    internal object? wait;
    internal int since;
    internal bool isRunning;
    internal List<Routine>? waiters;
    internal Routine? nested;

    internal Routine(Component owner, IEnumerator steps, string name)
    {
        this.owner = owner;
        this.steps = steps;
        this.name = name;
    }

    /// <summary>Ran to its end, was stopped, or failed.</summary>
    public bool IsDone { get; internal set; }

    public override bool KeepWaiting => !IsDone;

    /// <summary>Ends it where it waits; its <c>finally</c> blocks run. Twice does no harm.</summary>
    public void Stop() => Routines.End(this);
}
