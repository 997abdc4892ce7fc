using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Time;

/// <summary>
/// Says when physics is due. What is drawn runs behind what is solved by less than a step, so that every picture lies between two
/// solved poses. In slow motion a step would be solved long before it is seen, and hits told too early: so it comes in eight pieces.
/// </summary>
static class StepClock
{
    const int Pieces = 8;
    const float SlowBelow = 0.5f;

    static double solved, lastLength = Clock.FixedStep;
    static int piece, pieces = 1;

    public static void Advance(List<ISolver> solvers)
    {
        double now = Clock.GameTime + Clock.Delta;
        try
        {
            Solve(solvers, until: now);
            float blend = (float)Math.Clamp(1 - (solved - now) / lastLength, 0, 1);
            foreach (var solver in solvers)
                solver.EndSteps(blend);
        }
        catch (Exception e)
        {
            EngineLog.Error($"A physics step failed: {e}");
            (solved, piece) = (now, 0);
        }
    }

    static void Solve(List<ISolver> solvers, double until)
    {
        float frameDelta = Clock.Delta;
        try
        {
            for (bool isFirst = true; until > solved + 1e-9; isFirst = false)
            {
                if (isFirst)
                    foreach (var solver in solvers)
                        solver.BeginSteps();
                Clock.Delta = Clock.FixedStep;
                Clock.IsInStep = true;
                SolvePiece(solvers);
            }
        }
        finally
        {
            Clock.IsInStep = false;
            Clock.GameTime = until;
            Clock.Delta = frameDelta;
        }
    }

    static void SolvePiece(List<ISolver> solvers)
    {
        if (piece == 0)
        {
            pieces = Clock.Scale < SlowBelow ? Pieces : 1;
            Lifecycle.RunFirstFrames();
            StepLists.Physics.Run();
            Loop.RaiseStepBegun();
        }
        lastLength = Clock.FixedStep / (double)pieces;
        foreach (var solver in solvers)
            solver.Solve((float)lastLength, piece, pieces);
        solved += lastLength;
        piece = (piece + 1) % pieces;
        if (piece == 0)
            Loop.ResumeAfterStep();
    }

    internal static void Reset()
    {
        solved = 0;
        lastLength = Clock.FixedStep;
        piece = 0;
        pieces = 1;
    }
}
