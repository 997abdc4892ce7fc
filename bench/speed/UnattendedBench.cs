using System.Diagnostics;
using System.Text.Json;

namespace Hurtle.Bench;

/// <summary>How long twenty runs without a window take as one types them, start included, and how much faster than real time that is: the best of three.</summary>
static class UnattendedBench
{
    const int Wanted = 20;

    public static void Run(string[] args)
    {
        string folder = Directory.CreateTempSubdirectory("hurtle-unattended-").FullName, report = Path.Combine(folder, "report");
        var best = TimeSpan.MaxValue;
        for (int i = 0; i < 3; i++)
        {
            var watch = Stopwatch.StartNew();
            using var game = Process.Start(Path.Combine(BenchGame.Root, "play"), [BenchGame.Build, "--headless", "--runs", "20", "--report", report]);
            game.WaitForExit();
            best = watch.Elapsed < best ? watch.Elapsed : best;
        }
        using var last = JsonDocument.Parse(File.ReadLines(report).Last());
        double faster = last.RootElement.GetProperty("time").GetDouble() / best.TotalSeconds;
        Console.WriteLine($"20 runs without a window take {best.TotalSeconds:0.0} s, {faster:0} times faster than real time (wanted: {Wanted}) {(faster >= Wanted ? "ok" : "TOO SLOW")}");
        Directory.Delete(folder, recursive: true);
    }
}
