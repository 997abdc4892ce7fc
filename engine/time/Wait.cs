namespace Tumble.Time;

/// <summary>What a routine can wait for. It is asked once a frame, from the next one on.</summary>
public abstract class WaitObject
{
    public abstract bool KeepWaiting { get; }
}

/// <summary>
/// Waits for routines: <c>yield return Wait.Seconds(2);</c>. A bare <c>yield return null</c> waits for the next frame; a
/// <see cref="Routine"/>, a scene operation or an enumerator is waited for to its end.
/// </summary>
public static class Wait
{
    public static readonly object? Frame = null;

    /// <summary>Until everything of this frame is done, its picture included.</summary>
    public static readonly object EndOfFrame = new();

    /// <summary>Until the next physics step has been solved and its contacts told.</summary>
    public static readonly object Step = new();

    /// <summary>Game time: slow motion makes it longer.</summary>
    public static WaitObject Seconds(float seconds) => new GameSeconds(Clock.GameTime + seconds);

    public static WaitObject RealSeconds(float seconds) => new RealTime(Clock.RealTime + seconds);

    public static WaitObject Until(Func<bool> condition) => new Condition(condition);

    sealed class GameSeconds(double end) : WaitObject
    {
        public override bool KeepWaiting => Clock.GameTime < end - 1e-5;
    }

    sealed class RealTime(double end) : WaitObject
    {
        public override bool KeepWaiting => Clock.RealTime < end - 1e-5;
    }

    sealed class Condition(Func<bool> condition) : WaitObject
    {
        public override bool KeepWaiting => !condition();
    }
}
