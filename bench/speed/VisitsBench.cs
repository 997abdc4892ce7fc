using System.Diagnostics;
using Hurtle.Desktop;

namespace Hurtle.Bench;

/// <summary>
/// How long the game stands still when a player comes to a level for the first time since its start: it is built then, from what was
/// read meanwhile. The least of three processes, as others share the machine.
/// </summary>
static class VisitsBench
{
    const int Processes = 3;
    const double Most = 120;   // ms

    /// <summary>He has looked at another level for so long.</summary>
    const int SecondsBefore = 5;

    public static void Run(string[] args)
    {
        if (args is ["once"])
        {
            VisitAll();
            return;
        }
        var times = new Dictionary<string, double>();
        for (int i = 0; i < Processes; i++)
        {
            using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(VisitsBench).Assembly.Location, BenchGame.Build, "visits", "once"]) { RedirectStandardOutput = true })!;
            foreach (string line in game.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries))
                if (line.Split(' ') is ["visit", var level, var time] && double.Parse(time) is var ms)
                    times[level] = Math.Min(times.GetValueOrDefault(level, double.MaxValue), ms);
            game.WaitForExit();
        }
        foreach (var (level, time) in times)
            Console.WriteLine($"first visit to {level}: {time:0} ms (wanted: {Most}) {(time <= Most ? "ok" : "TOO SLOW")}");
    }

    static void VisitAll()
    {
        BenchGame.Start();
        Reload();
        Reload();   // what every reload does is compiled by now
        var reading = LevelsAhead.Begin();
        for (int i = 0; i < SecondsBefore * 60; i++)
            Loop.RunFrame(withPicture: false);
        reading.Wait();
        foreach (var level in LevelSelectController.Instance!.levelParameters.Skip(1))
        {
            Prefs.SetInt("currentSelectedLevelPrefsID", level.prefsID);
            Console.WriteLine($"visit {level.sceneName} {Reload():0.0}");
        }
    }

    /// <returns>Milliseconds of all frames until the level stands.</returns>
    static double Reload()
    {
        Scenes.Load("Main");
        var watch = Stopwatch.StartNew();
        Loop.RunFrame(withPicture: false);
        while (LevelSelectController.Instance is { IsLevelLoaded: false })
            Loop.RunFrame(withPicture: false);
        return watch.Elapsed.TotalMilliseconds;
    }
}
