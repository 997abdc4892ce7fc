using System.Diagnostics;

namespace Hurtle.Bench;

/// <summary>
/// Plays run after run with the game's own scenes: 1,000, or as many as are asked for. Every run loads "Main" anew: that must take less
/// than 50 ms, and after the first hundred the memory in use must not grow.
/// </summary>
static class CycleBench
{
    public static void Run(string[] args)
    {
        int runs = args.Length > 0 ? int.Parse(args[0]) : 1000, errors = 0;
        BenchGame.Start();
        EngineLog.Written += (level, _) => errors += level == LogLevel.Error ? 1 : 0;
        Scenes.Load("Main");

        var player = new AutoPlayer();
        var reloads = new List<double>();
        var watch = Stopwatch.StartNew();
        Console.WriteLine("   runs   memory   reload (median, slowest)   errors");
        for (int done = 0; player.Runs < runs || GameManager.wasInGameplay;)
        {
            player.BeforeFrame();
            var menu = GameManager.Instance;
            double before = watch.Elapsed.TotalMilliseconds;
            Loop.RunFrame();
            if (menu != GameManager.Instance)
                reloads.Add(watch.Elapsed.TotalMilliseconds - before);
            if (player.Runs < done + Math.Max(runs / 10, 1) || GameManager.wasInGameplay)
                continue;
            done = player.Runs;
            reloads.Sort();
            Console.WriteLine($"{done,7}{GC.GetTotalMemory(forceFullCollection: true) / 1e6,7:0.0} MB{reloads[reloads.Count / 2],12:0.0} ms{reloads[^1],8:0.0} ms{errors,14}");
            reloads.Clear();
        }
        Console.WriteLine($"{runs / watch.Elapsed.TotalSeconds:0} runs a second");
    }
}
