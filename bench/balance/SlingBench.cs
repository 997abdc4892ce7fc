using Hurtle.Modes.Sideview;
using Tumble.Input;

namespace Hurtle.Bench;

/// <summary>How many of a hundred tries win each mission with the sling: a column for each place and mission, a row for each hand. Fenlow has one place, and two series of missions in it.</summary>
static class SlingBench
{
    static bool hasWon;
    static int rounds;

    /// <param name="args">Tries of each: 20 if nothing is said. Then the engine's level, a place in place of all three (0), how often he has been through them before, and a hand in place of all three.</param>
    public static void Run(string[] args)
    {
        int Said(int which, int otherwise) => args.Length > which ? int.Parse(args[which]) : otherwise;

        int tries = Said(0, 20), engine = Said(1, 10);
        rounds = Said(3, 0);
        if (BenchGame.Build != "Fenlow")
            BenchGame.Build = "Ilvanne";
        BenchGame.Start();
        int[] places = args.Length > 2 && Said(2, 0) > 0 ? [Said(2, 1)] : GameRules.Now.ShootsCars ? [1, 2, 3] : [1, 2];
        Report.Written += static (what, _) => hasWon |= what == "MissionWon";
        Console.WriteLine($"{"",16}{string.Concat(places.Select(static place => $"{$"place {place}",18}"))}");
        foreach (string hand in args.Length > 4 ? [args[4]] : (string[])["pulls anywhere", "aims by eye", "aims well"])
        {
            Console.Write($"{hand,-16}");
            foreach (int place in places)
                for (int mission = 0; mission < 3; mission++)
                    Console.Write($"{Enumerable.Range(1, tries).Count(seed => Wins(place, mission, engine, hand, seed)) * 100 / tries,6}");
            Console.WriteLine();
        }
    }

    static bool Wins(int place, int mission, int engine, string hand, int seed)
    {
        Prefs.DeleteAll();
        Prefs.SetInt("currentSelectedLevelPrefsID", place);
        Prefs.SetInt("lomi", mission);
        Prefs.SetInt("lovi", rounds * 3 + place - 1);
        Prefs.SetInt("engineUpgradeIndex", engine);
        Dice.Seed(seed);
        Controls.SetPointer(false);
        GameManager.liveOps = !GameRules.Now.ShootsCars;
        Scenes.Load("Main");
        hasWon = false;
        var player = new AutoPlayer(PlayersBench.StyleOf(hand, seed));
        for (int i = 0; i < 180 * 60 && player.Runs == 0; i++)
        {
            player.BeforeFrame();
            Loop.RunFrame(withPicture: false);
        }
        return hasWon;
    }
}
