using Hurtle.Modes.MatchRace;
using Tumble.Input;

namespace Hurtle.Bench;

/// <summary>
/// Simulated players race on some levels of the match race, 150 times each or as often as is asked for. How often each wins, how long it takes,
/// how near the other is at the end, and how often the lead changes. Or, with "careers" and a number, that many races in a row from a fresh start.
/// </summary>
static class RaceBench
{
    static readonly (string Name, SwitchStyle Style)[] players =
    [
        ("in time", new SwitchStyle { Delay = -0.1f }),
        ("0.35 s late", new SwitchStyle { Delay = 0.35f }),
        ("newcomer", new SwitchStyle { Delay = 0.9f, WrongEvery = 5 }),
        ("never taps", new SwitchStyle { Switches = false }),
    ];

    readonly record struct Race(bool IsWon, float Seconds, float Gap, int Leads, int Perfects, float Finish);

    /// <param name="args">How many races, on which level alone, and by which player alone.</param>
    public static void Run(string[] args)
    {
        if (args is ["careers", ..])
        {
            Careers(args.Length > 1 ? int.Parse(args[1]) : 40);
            return;
        }
        int races = args.Length > 0 ? int.Parse(args[0]) : 150;
        int[] levels = args.Length > 1 ? [int.Parse(args[1])] : [1, 2, 5, 8, 13];
        var chosen = players.Where(p => args.Length < 3 || p.Name == args[2]);
        BenchGame.Build = "Lunavar";
        BenchGame.Start();
        Console.WriteLine("level  player        won   seconds   gap: median, under 20 m   lead changes in   perfect   way behind the finish");
        foreach (int level in levels)
            foreach (var (name, style) in chosen)
            {
                Dice.Seed(level);
                var all = Enumerable.Range(0, races).Select(_ => Play(level - 1, style)).ToArray();
                float[] gaps = [.. all.Select(r => r.Gap).Order()];
                Console.WriteLine($"{level,5}  {name,-12}{Share(all, r => r.IsWon),5}{all.Average(r => r.Seconds),8:0.0} s{gaps[races / 2],12:0.0} m{Share(all, r => r.Gap < 20),12}"
                    + $"{Share(all, r => r.Leads > 0),18}{all.Average(r => r.Perfects),10:0.0}{all.Where(r => r.IsWon).Select(r => r.Finish).DefaultIfEmpty().Max(),12:0.0} s at most");
            }
    }

    /// <summary>How long players win, and lose, without a break, as their races get longer.</summary>
    static void Careers(int races)
    {
        const int Seeds = 8;
        BenchGame.Build = "Lunavar";
        BenchGame.Start();
        Console.WriteLine("player        seed   won   most wins, losses in a row   races");
        foreach (var (name, style) in players)
            for (int seed = 1; seed <= Seeds; seed++)
            {
                Dice.Seed(seed);
                Prefs.DeleteAll();
                string all = string.Concat(Enumerable.Range(0, races).Select(_ => PlayNext(style).IsWon ? 'w' : '-'));
                Console.WriteLine($"{name,-12}{seed,6}{100 * all.Count(c => c == 'w') / races,4} %{Longest(all, '-'),8}{Longest(all, 'w'),4}                      {all}");
            }
    }

    static int Longest(string all, char separator) => all.Split(separator).Max(row => row.Length);

    static string Share(Race[] all, Func<Race, bool> which) => $"{100 * all.Count(which) / all.Length} %";

    static Race Play(int level, SwitchStyle style)
    {
        Prefs.DeleteAll();
        Prefs.SetInt("cpl", level);
        return PlayNext(style);
    }

    static Race PlayNext(SwitchStyle style)
    {
        Controls.SetPointer(false);
        Scenes.Load("Main");
        Until(() => GameManager.Instance is { CanStartGameplay: true });
        GameManager.Instance!.StartGameplay();
        var player = new AutoPlayer(style);
        var race = CarTypeController.Instance!;
        float start = Clock.Now;
        int leader = CarTypeController.PlayerPosition, leads = 0;
        Until(() =>
        {
            player.BeforeFrame();
            if (leader != CarTypeController.PlayerPosition)
                (leader, leads) = (CarTypeController.PlayerPosition, leads + 1);
            return !race.IsGame;
        });
        float end = Clock.Now, gap = MathF.Abs(race.CurrentCar!.WorldPosition.X - race.OpponentCurrentCar!.WorldPosition.X);
        Until(() => !race.IsFinishAnim);
        return new Race(race.ItsVictory, end - start, gap, leads, race.CurrentPerfects, Clock.Now - end);
    }

    static void Until(Func<bool> isDone)
    {
        int last = Clock.Frame + 5 * 60 * 60;
        do
        {
            if (Clock.Frame > last)
                throw new TimeoutException("The race has no end");
            Loop.RunFrame();
        }
        while (!isDone());
    }
}
