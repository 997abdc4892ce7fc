using Hurtle.Modes.Sideview;
using Hurtle.Results;
using Tumble.Input;

namespace Hurtle.Bench;

/// <summary>
/// Simulated players play the game from a fresh start, by the pointer alone: one who holds, one who taps at random, one who plays well, and one who
/// holds and takes whatever is offered. The
/// table shows each run's level, metres (* if it was won) and coins, and the upgrades that were bought from it: engine, boost, earnings.
/// </summary>
static class PlayersBench
{
    static readonly (string Name, Func<int, PlayStyle> Style)[] players =
        [("holds", _ => new PlayStyle()), ("taps", seed => new TapsAtRandom(seed)), ("plays well", _ => new PlaysWell()), ("takes all", _ => new TakesAll())];

    static readonly (string Name, Func<int, PlayStyle> Style)[] shooters =
        [("pulls anywhere", _ => new SlingStyle { Aims = false }), ("aims by eye", _ => new SlingStyle { Unsteadiness = 8 }), ("aims well", _ => new SlingStyle())];

    internal static PlayStyle StyleOf(string name, int seed) => players.Concat(shooters).First(p => p.Name == name).Style(seed);

    static readonly List<Row> rows = [];
    static float firstFlight;

    /// <summary>Videos that he watched, and when: his third win ends the list.</summary>
    static readonly List<float> videos = [], wins = [];
    static string level = "";

    /// <summary>One player's runs are shown as they come.</summary>
    static bool isAlone;

    sealed class Row
    {
        public string Level = "";
        public int Metres;
        public long Coins;
        public bool HasWon;

        /// <summary>Which of his parts hit the goal.</summary>
        public string Winner = "";
        public readonly int[] Bought = new int[3];

        public override string ToString() =>
            $"{Level,-9}{Metres,4}{(HasWon ? '*' : ' ')}{Coins,8:N0}  {Upgrades("E", 0)}{Upgrades("B", 1)}{Upgrades("€", 2)}{(isAlone ? Winner : "")}";

        string Upgrades(string name, int which) => Bought[which] == 0 ? "   " : $"{name}{Bought[which],-2}";
    }

    /// <param name="args">Runs of each player: 60 if nothing is said. Then a player's name, for him alone; a seed in place of 1; a vehicle's place in the roster.</param>
    public static void Run(string[] args)
    {
        int runs = args.Length > 0 ? int.Parse(args[0]) : 60, seed = args.Length > 2 ? int.Parse(args[2]) : 1, vehicle = args.Length > 3 ? int.Parse(args[3]) : 0;
        BenchGame.Start();
        var chosen = (GameRules.Now.ShootsCars ? shooters : players).Where(p => args.Length < 2 || p.Name == args[1]).ToArray();
        Report.Written += Note;
        CoinsManager.CoinsChangedEvent += Count;
        isAlone = chosen.Length == 1;
        var tables = chosen.Select(p => Play(new AutoPlayer(p.Style(seed)), runs, seed, vehicle)).ToArray();

        if (isAlone)
            ShowLast();
        else
        {
            Console.WriteLine("run  " + string.Join("  ", chosen.Select(p => $"{p.Name,-33}")));
            for (int i = 0; i < runs; i++)
                Console.WriteLine($"{i + 1,3}  {string.Join("  ", tables.Select(t => t.Rows[i]))}");
        }
        foreach (var (player, table) in chosen.Zip(tables))
            Console.WriteLine($"{player.Name}: in the air after {table.FirstFlight:0.0} s, won run {string.Join(", ", table.Rows.Index().Where(r => r.Item.HasWon).Select(r => r.Index + 1))}; "
                + $"in the end engine {table.Levels[0]}, boost {table.Levels[1]}, earnings {table.Levels[2]}, least paid {table.Rows.Min(r => r.Coins):N0}; "
                + $"longest row within ten metres: {LongestRow(table.Rows)} runs{table.ThreeLevels}");
    }

    /// <summary>How many lost runs on end, all in one level, end within the same ten metres: whoever sees nothing new for so long gives up.</summary>
    static int LongestRow(List<Row> runs)
    {
        int longest = 0;
        for (int first = 0; first < runs.Count; first++)
        {
            int least = int.MaxValue, most = 0, count = 0;
            foreach (var run in runs.Skip(first).TakeWhile(r => !r.HasWon && r.Level == runs[first].Level))
            {
                (least, most) = (Math.Min(least, run.Metres), Math.Max(most, run.Metres));
                if (most - least > 10)
                    break;
                longest = Math.Max(longest, ++count);
            }
        }
        return longest;
    }

    static (List<Row> Rows, float FirstFlight, int[] Levels, string ThreeLevels) Play(AutoPlayer player, int runs, int seed, int vehicle)
    {
        Prefs.DeleteAll();
        Prefs.SetInt("selectedCar", vehicle);
        Dice.Seed(seed);
        Controls.SetPointer(false);
        rows.Clear();
        firstFlight = 0;
        videos.Clear();
        wins.Clear();
        float start = Clock.Real;
        Scenes.Load("Main");
        for (int last = Clock.Frame + runs * 180 * 60; player.Runs < runs || GameManager.wasInGameplay;)
        {
            if (Clock.Frame > last)
                throw new TimeoutException($"Stuck after {player.Runs} runs on {BoardManager.Instance?.CurrentBoard}");
            player.BeforeFrame();
            Loop.RunFrame();
        }
        return ([.. rows], firstFlight - start, [.. Enum.GetValues<Upgrade>().Select(which => Upgrades.Current?.LevelOf(which) ?? 0)],
            wins.Count < 3 ? "" : $"; three levels after {(wins[2] - start) / 60:0.0} min and {videos.Count(v => v < wins[2])} videos");
    }

    static void ShowLast() => Console.WriteLine($"{rows.Count,3}  {rows[^1]}");

    /// <summary>A new scene's wallet announces its balance as a rise from nothing: only what the result pays counts.</summary>
    static void Count(uint before, uint after)
    {
        if (BoardManager.Instance is { CurrentBoard: BoardManager.Board.resultPage or BoardManager.Board.liveOps_resultPage })
            rows[^1].Coins += (long)after - before;
    }

    static void Note(string what, ReadOnlySpan<(string Name, object? Value)> values)
    {
        switch (what)
        {
            case "LevelLoaded":
                level = $"{values[0].Value}".Split('/')[^1];
                break;
            case "OnGameplayStart":
                if (isAlone && rows.Count > 0)
                    ShowLast();
                rows.Add(new Row { Level = level });
                break;
            case "Shot":   // with a sling, shots are what counts
                rows[^1].Metres++;
                firstFlight = firstFlight == 0 ? Clock.Real : firstFlight;
                break;
            case "OnCarJumpEvent" or "Jump" when firstFlight == 0:
                firstFlight = Clock.Real;
                break;
            case "VIDEO_AD_SUCCESS":
                videos.Add(Clock.Real);
                break;
            case "Payout":
                if (ResultScreenManager.Instance is { } page)
                    (rows[^1].Metres, rows[^1].HasWon) = (page.totalDistance, page.finishedLevel);
                else
                    foreach (var (name, value) in values)
                        rows[^1].HasWon |= name == "won" && value is true;
                if (rows[^1].HasWon)
                    wins.Add(Clock.Real);
                break;
            case "GoalHit":
                rows[^1].Winner = $"{values[1].Value}";
                break;
            case "Upgrade" when rows.Count > 0:   // a gift before the first run belongs to none
                rows[^1].Bought[Convert.ToInt32(values[0].Value)]++;
                break;
        }
    }
}
