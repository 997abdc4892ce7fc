using Tumble.Input;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Bench;

/// <summary>
/// From which upgrades on a level can be won: metres of runs with the same levels of engine and boost, in order, * won; and how many figures fell.
/// "reach 1 0 8 2 6 0": the second level, from 0 to 8 upgrades by twos, six runs of each, with the first vehicle.
/// </summary>
static class ReachBench
{
    static readonly List<string> runs = [];
    static int fallen;

    sealed class BuysNothing : PlayStyle
    {
        public override UpgradeButton? Choose(List<UpgradeButton> offers) => null;
    }

    public static void Run(string[] args)
    {
        int Said(int which, int otherwise) => args.Length > which ? int.Parse(args[which]) : otherwise;

        int level = Said(0, 0), last = Said(2, 10), step = Said(3, 2), times = Said(4, 5), vehicle = Said(5, 0);
        BenchGame.Start();
        Report.Written += Note;
        for (int upgrades = Said(1, 0); upgrades <= last; upgrades += step)
        {
            runs.Clear();
            for (int seed = 1; seed <= times; seed++)
                Play(level, upgrades, vehicle, seed);
            Console.WriteLine($"{upgrades,3}: {string.Join("  ", runs.Order())}");
        }
    }

    static void Play(int level, int upgrades, int vehicle, int seed)
    {
        Prefs.DeleteAll();
        Prefs.SetInt("selectedCar", vehicle);
        Prefs.SetInt("engineUpgradeIndex", upgrades);
        Prefs.SetInt("tiresUpgradeIndex", upgrades);
        Dice.Seed(seed);
        fallen = 0;
        Controls.SetPointer(false);
        Scenes.Load("Main");
        Loop.RunFrame();
        if (level > 0)
        {
            LevelSelectController.Instance!.SetCurrentLevel(level);
            Scenes.Load("Main");
            Loop.RunFrame();
        }
        for (var player = new AutoPlayer(new BuysNothing()); player.Runs == 0;)
        {
            player.BeforeFrame();
            Loop.RunFrame();
        }
    }

    static void Note(string what, ReadOnlySpan<(string Name, object? Value)> told)
    {
        if (what == "FigureFalls")
            fallen = Convert.ToInt32(told[0].Value);
        else if (what == "Payout" && ResultScreenManager.Instance is { } page)
            runs.Add($"{page.totalDistance,3}{(page.finishedLevel ? '*' : ' ')}{(fallen > 0 ? $"/{fallen,-2}" : "")}");
    }
}
