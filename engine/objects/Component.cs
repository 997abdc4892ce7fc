using System.Collections;
using System.Runtime.CompilerServices;
using Tumble.Time;

namespace Tumble.Objects;

/// <summary>
/// A piece of behaviour on a scene object. Override what you need; what isn't overridden costs nothing.
/// Public fields and members marked <see cref="StoredAttribute"/> are authored in scene files and copied by clones.
/// </summary>
/// <remarks>
/// Switching a component off (<see cref="Enabled"/>) stops only its physics, frame and late steps: contacts, pointer events, routines and
/// delayed calls go on. Switching its object off silences all of it, ends its routines, and keeps only its delayed calls.
/// </remarks>
public abstract class Component : EngineObject
{
    internal bool isCreated, isBeingCreated, isOn, hasHadFirstFrame;
    internal Steps listedIn;
    internal int routines;
    bool enabled = true;

    public SceneObject Object { get; internal set; } = null!;
    public Transform Transform => Object.Transform;
    public override string Name { get => Object.Name; set => Object.Name = value; }

    /// <summary>The component's own switch, whatever its object's.</summary>
    [Stored]
    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            if (isCreated)
                Lifecycle.Sync(this);
        }
    }

    /// <summary>Enabled, on an object that is active with all its parents.</summary>
    public bool IsOn => enabled && !IsGone && Object.ActiveInTree;

    /// <summary>Once, when the object is first active. Everything of the same scene or template exists, but may not have been created yet.</summary>
    protected internal virtual void OnCreated() { }

    /// <summary>Each time it starts to be on.</summary>
    protected internal virtual void OnEnabled() { }

    /// <summary>Once, before its first frame or physics step.</summary>
    protected internal virtual void OnFirstFrame() { }

    /// <summary>Fifty times a second of game time, before the bodies move.</summary>
    protected internal virtual void OnStep() { }

    /// <summary>Sixty times a second, whatever the display does.</summary>
    protected internal virtual void OnFrame() { }

    /// <summary>After all frame steps, routines and animation: the place for cameras.</summary>
    protected internal virtual void OnLateFrame() { }

    /// <summary>Each time it stops being on, also before it is destroyed.</summary>
    protected internal virtual void OnDisabled() { }

    /// <summary>Once, at the end of the frame in which it was destroyed; never without <see cref="OnCreated"/> before.</summary>
    protected internal virtual void OnDestroyed() { }

    protected internal virtual void OnAppPaused(bool paused) { }
    protected internal virtual void OnAppFocused(bool focused) { }
    protected internal virtual void OnAppQuit() { }

    /// <summary>
    /// Runs the steps at once up to their first wait (see <see cref="Wait"/>), then goes on frame by frame. On an inactive object
    /// nothing runs, and the handle reads as done.
    /// </summary>
    public Routine Run(IEnumerator steps, [CallerArgumentExpression(nameof(steps))] string name = "") =>
        Routines.Start(this, steps, name);

    public void Stop(Routine? routine) => routine?.Stop();

    /// <summary>Stops the routines of this component that were started from the method of this name.</summary>
    public void Stop(string method) => Routines.Stop(this, method);

    public void StopAll() => Routines.StopAll(this);

    /// <summary>Calls the method after so many seconds of game time, in the next frame at the earliest, also if the object is inactive by then.</summary>
    public void Later(Action method, float seconds) => DelayedCalls.Add(this, method, seconds);

    /// <summary>Drops all pending calls of the method of this name.</summary>
    public void CancelLater(string method) => DelayedCalls.Cancel(this, method);

    public void CancelAllLater() => DelayedCalls.Cancel(this, null);

    public bool IsPending(string method) => DelayedCalls.IsPending(this, method);

    public T? Get<T>() where T : class => Object.Get<T>();

    internal override bool IsGone => base.IsGone || Object is not null && Object.IsGone;

    internal override void Doom()
    {
        MarkDoomed();
        Graveyard.Add(this);
    }
}
