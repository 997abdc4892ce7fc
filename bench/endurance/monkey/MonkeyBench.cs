using System.Diagnostics;
using System.Globalization;

namespace Hurtle.Bench;

/// <summary>
/// Presses anything at any time, in whatever order, leaves and comes back: until 2,000 runs were played, or as many as are asked for. What went
/// wrong is listed with the second in which it first did; a number behind the runs gives other presses, the same one always the same.
/// </summary>
static class MonkeyBench
{
    public static void Run(string[] args)
    {
        int runs = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : 2000, next = runs / 10;
        int seed = args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 1;
        BenchGame.Start();
        EngineLog.Shown = LogLevel.Error;
        Dice.Seed(seed);
        var faults = new Faults();
        var monkey = new Monkey(seed);
        var wallet = new WalletWatch(faults);
        var screen = new ScreenWatch(faults, wallet);
        var run = new RunWatch(faults);
        var menu = new MenuWatch(faults, seed);
        Scenes.Load("Main");

        var watch = Stopwatch.StartNew();
        Console.WriteLine("   runs   memory   faults");
        while (run.Ended < runs)
        {
            if (menu.WantsQuiet)
                Monkey.LetGo();
            else
                monkey.Press();
            Loop.RunFrame();
            screen.Look();
            run.Look();
            menu.Look();
            if (run.Ended < next)
                continue;
            next += Math.Max(runs / 10, 1);
            Console.WriteLine($"{run.Ended,7}{GC.GetTotalMemory(forceFullCollection: true) / 1e6,7:0.0} MB{faults.Count,9}");
        }
        Console.WriteLine($"{runs / watch.Elapsed.TotalSeconds:0} runs a second, {menu.Compared} menus compared");
        faults.Show();
    }
}
