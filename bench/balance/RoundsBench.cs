using Hurtle.Levels;
using Hurtle.Results;
using Tumble.Input;

namespace Hurtle.Bench;

/// <summary>
/// How many runs each level takes, round by round: "h8 s17 c3 | h11 ..." is the harbour won in its eighth run. Who wins ten runs in a row is bored, who
/// needs more than twenty for a level gives up. "rounds 75 holds 2 1": 75 runs of who holds, with seed 2 and the second vehicle.
/// "rounds 20 holds 1 0 50,48,50,2" begins in the third round with these upgrades; "... each" shows each run: metres, how far behind the goal it ended, the level's handicap, the upgrades, and what it pays before that is multiplied.
/// </summary>
static class RoundsBench
{
    static readonly List<string> levels = [];
    static string level = "";
    static int inLevel, longest, row, longestRow, round;
    static bool showsEach;

    public static void Run(string[] args)
    {
        int Said(int which, int otherwise) => args.Length > which ? int.Parse(args[which]) : otherwise;

        int runs = Said(0, 75), seed = Said(2, 1), vehicle = Said(3, 0);
        string style = args.Length > 1 ? args[1] : "holds";
        showsEach = args[^1] == "each";
        BenchGame.Start();
        Report.Written += Note;
        Prefs.DeleteAll();
        Prefs.SetInt("selectedCar", vehicle);
        if (args.Length > 4 && args[4].Contains(','))
            BeginLater([.. args[4].Split(',').Select(int.Parse)]);
        Dice.Seed(seed);
        Controls.SetPointer(false);
        Scenes.Load("Main");
        var player = new AutoPlayer(PlayersBench.StyleOf(style, seed));
        for (int last = Clock.Frame + runs * 180 * 60; player.Runs < runs || GameManager.wasInGameplay;)
        {
            if (Clock.Frame > last)
                throw new TimeoutException($"Stuck after {player.Runs} runs on {BoardManager.Instance?.CurrentBoard}");
            player.BeforeFrame();
            Loop.RunFrame(withPicture: false);
        }
        Console.WriteLine($"{BenchGame.Build} {style}, seed {seed}, vehicle {vehicle}: {string.Join(" ", levels)} ({inLevel} open in {level}); longest {Math.Max(longest, inLevel)}, "
            + $"most wins in a row {longestRow}; upgrades {Bought}, coins for {CoinsManager.Instance?.CoinValue / Math.Max(Upgrades.MeanPrice, 1f):0.#} more");
    }

    /// <param name="said">Levels of engine, boost and earnings, and the rounds that are behind him.</param>
    internal static void BeginLater(int[] said)
    {
        Prefs.SetInt("engineUpgradeIndex", said[0]);
        Prefs.SetInt("tiresUpgradeIndex", said[1]);
        Prefs.SetInt("offlineEarningUpgradeIndex", said[2]);
        Prefs.SetInt("TotalLoopCount", round = said[3]);
        Prefs.SetInt("TotalLevelID", said[3] * 3 + 1);
        Prefs.SetInt("attemptsCounter", 30);   // nobody is taught any more
        Prefs.SetInt("attemptsEndCounter", 30);
    }

    static string Bought => string.Join("/", Enum.GetValues<Upgrade>().Select(which => Upgrades.Current?.LevelOf(which) ?? 0));

    static void Note(string what, ReadOnlySpan<(string Name, object? Value)> values)
    {
        if (what == "LevelLoaded")
            level = $"{values[0].Value}".Split('/')[^1];
        else if (what == "Payout")
        {
            inLevel++;
            bool hasWon = false;
            long coins = 0;
            foreach (var (name, value) in values)
            {
                hasWon |= name == "won" && value is true;
                coins += name is "reward" or "bonus" ? Convert.ToInt64(value) : 0;
            }
            hasWon |= ResultScreenManager.Instance is { finishedLevel: true };
            row = hasWon ? row + 1 : 0;
            longestRow = Math.Max(longestRow, row);
            int now = LevelSelectController.Instance?.TotalLoopCount ?? 0;
            if (showsEach)
                Console.WriteLine($"round {now + 1} {level,-9}{ResultScreenManager.Instance?.totalDistance,4}{(hasWon ? '*' : ' ')}{ResultScreenManager.Instance?.MetresTooFar,5:0} of {Handicap.Now,-4} {Bought,-11} {coins,12:N0}, an upgrade {Upgrades.MeanPrice:N0}");
            if (hasWon)
                EndLevel(now);
        }
    }

    /// <param name="now">The rounds behind him.</param>
    static void EndLevel(int now)
    {
        if (now != round)
            levels.Add("|");
        round = now;
        levels.Add($"{level[..1]}{inLevel}");
        longest = Math.Max(longest, inLevel);
        inLevel = 0;
    }
}
