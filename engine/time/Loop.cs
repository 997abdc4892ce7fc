using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Time;

/// <summary>The moments of a frame at which the rooms above do their share, in this order. Each belongs to one room.</summary>
public enum Moment { Input, Animation, Layout, Sound, Picture }

/// <summary>A physics room: bodies that move in steps of their own and are drawn between two of them.</summary>
public interface ISolver
{
    /// <summary>Called before the first step of a frame: from here on transforms read as simulated.</summary>
    void BeginSteps();

    /// <summary>Moves the bodies on, then tells their contacts and triggers. A step comes whole, or in slow motion in <paramref name="pieces"/>.</summary>
    void Solve(float seconds, int piece, int pieces);

    /// <summary>Every frame after the steps: from here on transforms read as drawn, so far (0 to 1) from the last pose but one to the last.</summary>
    void EndSteps(float blend);
}

/// <summary>
/// One frame: input, physics steps that are due, frame steps, work for the main thread, routines and delayed calls, animation, late
/// steps, layout, sound, picture, routines that wait for the frame's end; then destroyed objects and scenes go, and new scenes come.
/// </summary>
public static class Loop
{
    static readonly Action?[] atMoment = new Action[Enum.GetValues<Moment>().Length];
    static readonly List<ISolver> solvers = [];

    /// <summary>Counts the passes over waiting routines, so that none resumes in the pass in which it began to wait.</summary>
    internal static int Pass { get; private set; }

    /// <summary>Gives a moment of every frame to the room whose it is.</summary>
    public static void At(Moment moment, Action work) =>
        atMoment[(int)moment] = atMoment[(int)moment] is null ? work : throw new InvalidOperationException($"{moment} belongs to another room");

    public static void Add(ISolver solver)
    {
        if (!solvers.Contains(solver))
            solvers.Add(solver);
    }

    /// <param name="withPicture">False for frames that a slow machine runs between two pictures.</param>
    public static void RunFrame(bool withPicture = true)
    {
        var frameTime = Clock.Provider as FrameTime;
        frameTime?.Advance();
        Clock.BeginFrame();
        Do(Moment.Input);
        StepClock.Advance(solvers);
        Lifecycle.RunFirstFrames();
        StepLists.Frame.Run();
        frameTime?.FireTimers();
        Background.DeliverResults();
        MainThread.RunQueued();
        Pass++;
        Routines.Resume(Wait.Frame);
        DelayedCalls.RunDue();
        Do(Moment.Animation);
        Lifecycle.RunFirstFrames();
        StepLists.Late.Run();
        Events.Raise(Settled);
        Do(Moment.Layout);
        Do(Moment.Sound);
        if (withPicture)
            Do(Moment.Picture);
        Pass++;
        Routines.Resume(Wait.EndOfFrame);
        Graveyard.Empty();
        Prefs.EndFrame(Clock.RealTime);
        Scenes.CarryOutWishes();
    }

    /// <summary>Raised in each physics step, after the components' own step callbacks and before the bodies move.</summary>
    public static event Action? StepBegun;

    /// <summary>Raised after the late steps: all that moves, cameras too, stands as the picture shows it.</summary>
    public static event Action? Settled;

    internal static void RaiseStepBegun() => Events.Raise(StepBegun);

    internal static void ResumeAfterStep()
    {
        Pass++;
        Routines.Resume(Wait.Step);
    }

    static void Do(Moment moment) => Events.Raise(atMoment[(int)moment]);

    /// <summary>
    /// Takes everything back to an empty process: no scenes, no routines, nobody who listens to reports or frames, time zero, preferences in memory. The
    /// rooms' shares stay.
    /// </summary>
    public static void Reset()
    {
        Birth.Reset();
        Scenes.Reset();
        Graveyard.Reset();
        Lifecycle.Reset();
        Guard.Reset();
        StepLists.Reset();
        Routines.Reset();
        DelayedCalls.Reset();
        MainThread.Reset();
        Background.Reset();
        Clock.Reset();
        StepClock.Reset();
        App.Reset();
        Report.Reset();
        Settled = null;
        Layers.Reset();
        Maths.Dice.Seed(0);
        Prefs.Open(null);
        WasReset?.Invoke();
    }

    /// <summary>Rooms with a state of their own forget it here.</summary>
    public static event Action? WasReset;
}
