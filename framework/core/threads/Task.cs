namespace Talvori.Worker;

/// <summary>A piece of work that a <see cref="Worker{T}"/> does when its turn comes. It says itself when it is done.</summary>
public abstract class Task
{
    public enum State { Idle, Running, Succeded, Failed, Aborted }

    public State CurrentState { get; private set; }
    public bool IsFinished => CurrentState is State.Succeded or State.Failed or State.Aborted;

    /// <summary>Begins the work.</summary>
    public virtual void Execute() => CurrentState = State.Running;

    public virtual void Abort() => CurrentState = State.Aborted;

    /// <summary>Asked when its turn comes; if not, it is aborted.</summary>
    public virtual bool IsValidTask() => true;

    /// <summary>Whether this task, right behind the other, makes both needless.</summary>
    public abstract bool WouldCancel(Task other);

    public abstract bool IsTheSameAs(Task other);

    protected void Success() => CurrentState = State.Succeded;
    protected void Fail() => CurrentState = State.Failed;
}
