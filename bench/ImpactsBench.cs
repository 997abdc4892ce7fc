using Tumble.Maths;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Bench;

/// <summary>
/// How long the frames of a crash take, from the first hit until the result, in the game's own levels: 99 of 100 shall need less than 8 ms, and
/// none more than 16. Counts the thread's own time, so that other programs on the machine don't show; nothing is drawn.
/// </summary>
static class ImpactsBench
{
    const double Usual = 8, Longest = 16;   // ms
    const int RunsToWarmUp = 6;

    /// <summary>The levels' numbers, and upgrades with which a run gets to what stands there.</summary>
    static readonly (int Level, int Upgrades)[] places = [(1, 4), (2, 15), (3, 35)];

    static bool hasHit;

    /// <param name="args">How many runs in each level: 10 if nothing is said; a seed in place of 1.</param>
    public static void Run(string[] args)
    {
        int runs = args.Length > 0 ? int.Parse(args[0]) : 10, seed = args.Length > 1 ? int.Parse(args[1]) : 1;
        BenchGame.Start();
        Report.Written += static (what, _) => hasHit = what == "OnFirstCollisionEvent" || hasHit && what != "OnGameplayStop";
        foreach (var (level, upgrades) in places)
            Play(level, upgrades, RunsToWarmUp / places.Length, seed);
        Console.WriteLine("level  frames  in the middle   99 of 100    slowest");
        bool isQuick = true;
        foreach (var (level, upgrades) in places)
        {
            var times = Play(level, upgrades, runs, seed);
            times.Sort();
            double most = times[times.Count * 99 / 100];
            isQuick &= most < Usual && times[^1] < Longest;
            Console.WriteLine($"{level,5}{times.Count,8}{times[times.Count / 2],12:0.00} ms{most,9:0.00} ms{times[^1],8:0.00} ms");
        }
        Console.WriteLine($"wanted: {Usual} and {Longest} ms {(isQuick ? "ok" : "TOO SLOW")}");
    }

    static List<double> Play(int level, int upgrades, int runs, int seed)
    {
        var times = new List<double>();
        for (int run = 0; run < runs; run++)
        {
            Prefs.DeleteAll();
            Prefs.SetInt("currentSelectedLevelPrefsID", level);
            foreach (string upgrade in (string[])["engineUpgradeIndex", "tiresUpgradeIndex"])
                Prefs.SetInt(upgrade, upgrades + run % 4);
            Dice.Seed(seed * 1000 + run);
            Scenes.Load("Main");
            var player = new AutoPlayer();
            while (player.Runs == 0)
            {
                player.BeforeFrame();
                bool isCrashing = hasHit;
                double before = CpuTime.OfThread;
                Loop.RunFrame();
                if (isCrashing)
                    times.Add((CpuTime.OfThread - before) * 1000);
            }
        }
        return times;
    }
}
