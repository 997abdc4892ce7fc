using System.Diagnostics;

namespace Hurtle.Bench;

/// <summary>
/// How long it takes from the program's start to its first picture, and to the first that shows the world. Needs a screen, real or virtual:
/// xvfb-run dotnet run -c Release --project bench launch
/// </summary>
static class LaunchBench
{
    const int Launches = 9;

    public static void Run(string[] args)
    {
        string folder = Directory.CreateTempSubdirectory("hurtle-launch-").FullName;
        Launch(folder);   // the first one after a build compiles what the others find prepared
        var launches = Enumerable.Range(0, Launches).Select(_ => Launch(folder)).ToList();
        Directory.Delete(folder, recursive: true);
        var first = launches.MinBy(l => l.First);   // others share the machine
        var world = launches.MinBy(l => l.World);
        Console.WriteLine($"first picture after {first.First:0.00} s, the world after {world.World:0.00} s (wanted: under 1.5) {(world.World < 1.5 ? "ok" : "TOO SLOW")}");
    }

    static (double First, double World) Launch(string folder)
    {
        string first = Path.Combine(folder, "first.png"), world = Path.Combine(folder, "world.png");
        File.Delete(first);
        File.Delete(world);
        var watch = Stopwatch.StartNew();
        using var process = Process.Start("dotnet", [BenchGame.Program, "--shot", $"0:{first}", "--shot", $"0.05:{world}", "--until", "0.1"]);
        var times = (WaitFor(first), WaitFor(world));
        process.WaitForExit();
        return times;

        double WaitFor(string picture)
        {
            while (!File.Exists(picture) && !process.HasExited)
                Thread.Sleep(1);
            return File.Exists(picture) ? watch.Elapsed.TotalSeconds : throw new InvalidOperationException("The game ended without a picture");
        }
    }
}
