using Hurtle.Results;

namespace Hurtle.Bench;

/// <summary>
/// From which upgrades on a level can be won: metres of runs with the same levels of engine and boost, in order, * won; and how many figures fell.
/// "166>197" came down at 166 m and got to 197.
/// "reach 1 0 8 2 6 0": the second level, from 0 to 8 upgrades by twos, six runs of each, with the first vehicle, in the first round; "... 1" in the second one.
/// </summary>
static class ReachBench
{
    static readonly List<string> runs = [];
    static int fallen, cameDown;

    public static void Run(string[] args)
    {
        int Said(int which, int otherwise) => args.Length > which ? int.Parse(args[which]) : otherwise;

        int level = Said(0, 0), last = Said(2, 10), step = Said(3, 2), times = Said(4, 5), vehicle = Said(5, 0), rounds = Said(6, 0);
        BenchGame.Start();
        Report.Written += Note;
        for (int upgrades = Said(1, 0); upgrades <= last; upgrades += step)
        {
            runs.Clear();
            for (int seed = 1; seed <= times; seed++)
            {
                fallen = cameDown = 0;
                OneRun.Play(vehicle, upgrades, level, seed, rounds);
            }
            Console.WriteLine($"{upgrades,3}: {string.Join("  ", runs.Order())}");
        }
    }

    static void Note(string what, ReadOnlySpan<(string Name, object? Value)> told)
    {
        if (what == "FigureFalls")
            fallen = Convert.ToInt32(told[0].Value);
        else if (what == "OnFirstCollisionEvent")
            cameDown = Convert.ToInt32(told[0].Value);
        else if (what == "Payout" && ResultScreenManager.Instance is { } page)
            runs.Add($"{cameDown,3}>{page.totalDistance,3}{(page.finishedLevel ? '*' : ' ')}{(fallen > 0 ? $"/{fallen,-2}" : "")}");
    }
}
