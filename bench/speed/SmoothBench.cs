using System.Runtime;

namespace Hurtle.Bench;

/// <summary>
/// How long frames of simulation take in crashes, from the first hit to the run's end: three runs a level, or as many as are asked for, in a process
/// that has just started, as a player's. Counts the processor's time, which others on the machine change less, and says what the slowest frames did.
/// </summary>
static class SmoothBench
{
    const int Levels = 3, Shown = 3;
    const double Usual = 8, Longest = 16;   // ms

    readonly record struct Frame(double Time, double Compiling, double Collecting, string When);

    static bool isCrash;

    public static void Run(string[] args)
    {
        int runs = args.Length > 0 ? int.Parse(args[0]) : 3;
        BenchGame.Start();
        Report.Written += Note;
        var frames = new List<Frame>();
        for (int level = 1; level <= Levels; level++)
        {
            Prefs.SetInt("currentSelectedLevelPrefsID", level);
            Scenes.Load("Main");
            var player = new AutoPlayer();
            while (player.Runs < runs || GameManager.wasInGameplay)
            {
                player.BeforeFrame();
                var frame = Measure($"level {level}, run {player.Runs}, {Clock.Real:0.0} s");
                if (isCrash)
                    frames.Add(frame);
            }
        }
        frames.Sort((a, b) => b.Time.CompareTo(a.Time));
        var (usual, longest) = (frames[frames.Count / 100].Time, frames[0].Time);
        Console.WriteLine($"{frames.Count} frames of crashes: 99 of 100 below {usual:0.0} ms (wanted: {Usual}), the slowest {longest:0.0} ms (wanted: {Longest}) "
            + (usual < Usual && longest < Longest ? "ok" : "TOO SLOW"));
        foreach (var f in frames.Take(Shown))
            Console.WriteLine($"   {f.Time:0.0} ms in {f.When}, of which compiling {f.Compiling:0.0}, collecting garbage {f.Collecting:0.0}");
    }

    static Frame Measure(string when)
    {
        var (time, compiling, collecting) = (CpuTime.OfThread, JitInfo.GetCompilationTime(currentThread: true), GC.GetTotalPauseDuration());
        Loop.RunFrame();
        return new Frame((CpuTime.OfThread - time) * 1000, (JitInfo.GetCompilationTime(currentThread: true) - compiling).TotalMilliseconds,
            (GC.GetTotalPauseDuration() - collecting).TotalMilliseconds, when);
    }

    static void Note(string what, ReadOnlySpan<(string Name, object? Value)> values)
    {
        if (what is "OnFirstCollisionEvent" or "OnRagdollFirstHitEvent")
            isCrash = true;
        else if (what is "RunEnd" or "OnGameplayStart")
            isCrash = false;
    }
}
