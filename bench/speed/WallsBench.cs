using Hurtle.Levels;
using Tumble.Content;

namespace Hurtle.Bench;

/// <summary>What the dam's wall costs of a frame: while it stands, and from the moment in which all its bricks fall at once. "walls 5": five times.</summary>
static class WallsBench
{
    const int Before = 240, After = 300;

    public static void Run(string[] args)
    {
        int times = args.Length > 0 ? int.Parse(args[0]) : 5;
        BenchGame.Build = "Corvanth";
        BenchGame.Start();
        Tumble.Physics.Rehearsal.Play();   // as for a player, while the menu shows
        var (empty, standing, first, falling) = (new List<double>(), new List<double>(), new List<double>(), new List<double>());
        for (int i = 0; i <= times; i++)
        {
            Dice.Seed(i + 1);
            Scenes.Load("levels/dam");
            Frames(90, null);
            var wall = Find.First<ShutterPartsConfig>()!;
            Frames(Before, i > 0 ? standing : null);
            foreach (var part in wall.sceneShutterParts)
                part.ActivateShutterPart(forceRigid: true, allowActivationConnectedParts: false);
            Frames(After, i > 0 ? falling : first);   // what happens for the first time may take longer
            EngineObject.Destroy(wall.Object);
            Tumble.Storage.Prefs.DeleteAll();
            Frames(2, null);
            Frames(Before, i > 0 ? empty : null);
        }
        Console.WriteLine($"standing {Mean(standing) - Mean(empty):F2} ms more than without it (middling frame {Part(standing, 0.5):F2} beside {Part(empty, 0.5):F2})");
        Console.WriteLine("first fall after a start, frames over 8 ms: " + string.Join(", ", first.Index().Where(f => f.Item > 8).Select(f => $"{f.Index}: {f.Item:F0}").Take(12)));
        Console.WriteLine("later falls: " + string.Join(", ", falling.Index().Where(f => f.Item > 8).Select(f => $"{f.Index % After}: {f.Item:F0}").Take(12)));
        Console.WriteLine($"all bricks falling: middling {Part(falling, 0.5):F1} ms, 99 of 100 below {Part(falling, 0.99):F1}, slowest {falling.Max():F1}");
    }

    static double Mean(List<double> times) => times.Order().Skip(times.Count / 10).Take(times.Count * 8 / 10).Average();
    static double Part(List<double> times, double part) => times.Order().ElementAt((int)((times.Count - 1) * part));

    static void Frames(int count, List<double>? times)
    {
        for (int i = 0; i < count; i++)
        {
            double before = CpuTime.OfThread;
            Loop.RunFrame();
            times?.Add((CpuTime.OfThread - before) * 1000);
        }
    }
}
