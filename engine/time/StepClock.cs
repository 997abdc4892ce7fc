using Tumble.Objects;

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
        float frameDelta = Clock.Delta;
        bool hasBegun = false;
        while (now > solved + 1e-9)
        {
            if (!hasBegun)
                foreach (var solver in solvers)
                    solver.BeginSteps();
            hasBegun = true;
            Clock.Delta = Clock.FixedStep;
            Clock.IsInStep = true;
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
        Clock.IsInStep = false;
        Clock.GameTime = now;
        Clock.Delta = frameDelta;
        float blend = (float)Math.Clamp(1 - (solved - now) / lastLength, 0, 1);
        foreach (var solver in solvers)
            solver.EndSteps(blend);
    }

    internal static void Reset()
    {
        solved = 0;
        lastLength = Clock.FixedStep;
        piece = 0;
        pieces = 1;
    }
}
