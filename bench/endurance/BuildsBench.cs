using System.Diagnostics;

namespace Hurtle.Bench;

/// <summary>
/// Plays three runs by the rules of each sibling game, also of those that have no content yet: these borrow the main game's, or that of
/// a hero without a vehicle. Shows how each run ended, its metres and coins, and the errors that were written.
/// </summary>
static class BuildsBench
{
    /// <summary>Game frames for a run and its result: two minutes.</summary>
    const int Patience = 2 * 60 * 60;

    static readonly List<string> ends = [], errors = [];

    /// <param name="args">One build, for it alone.</param>
    public static void Run(string[] args)
    {
        if (args.Length > 0)
            Show(Enum.Parse<MultiProjectTypeEnum>(args[0]));
        else
            foreach (string name in Enum.GetNames<MultiProjectTypeEnum>())   // each in a process of its own, as it would start
                Process.Start(Environment.ProcessPath!, ["builds", name]).WaitForExit();
    }

    static void Show(MultiProjectTypeEnum build)
    {
        EngineLog.Written += static (level, text) =>
        {
            if (level == LogLevel.Error)
                errors.Add(text.Split('\n')[0]);
        };
        Play(build);
        Console.WriteLine($"{build,-9} {string.Join("  ", ends.Select(e => $"{e,-32}"))}");
        foreach (var same in errors.GroupBy(e => e))
            Console.WriteLine($"{same.Count(),6} × {same.Key}");
    }

    static void Play(MultiProjectTypeEnum build)
    {
        BenchGame.Build = BenchGame.HasBuild($"{build}") ? $"{build}" : Lender(build);
        BenchGame.Start();
        MultiProjectTypeConfig.Use(build);
        Dice.Seed(1);
        Report.Written += Note;
        var player = new AutoPlayer(new TapsAtRandom(seed: 1));
        Scenes.Load("Main");
        for (int run = 1; run <= 3; run++)
        {
            int last = Clock.Frame + Patience;
            while (player.Runs < run && Clock.Frame < last)
            {
                player.BeforeFrame();
                Loop.RunFrame();
            }
            if (player.Runs < run)
            {
                ends.Add($"stuck on {BoardManager.Instance?.CurrentBoard}");
                break;
            }
        }
    }

    /// <summary>A game without content borrows that of one of its kind.</summary>
    static string Lender(MultiProjectTypeEnum build)
    {
        Folders.Content = Folders.Shipped!;
        MultiProjectTypeConfig.Use(build);
        return GameRules.Now is { HeroTumbles: true } ? "Zephrane" : GameRules.Now.HeroFlies ? "Vardelle" : GameRules.Now.OffRoad ? "Nethrin" : "Brasmoor";
    }

    static void Note(string what, ReadOnlySpan<(string Name, object? Value)> values)
    {
        if (what == "RunEnd")
            ends.Add($"{values[0].Value}");
        else if (what == "Payout" && ends.Count > 0)
            ends[^1] += $" {values[3].Value} m, {values[0].Value} + {values[1].Value}";
    }
}
