using System.Diagnostics;
using System.Numerics;
using Tumble.Physics;

namespace Hurtle.Bench;

/// <summary>
/// What still moves three seconds after each level of each game was loaded, and how much work the seconds from there on are while nobody
/// plays: what stands in something else, or slides, keeps physics busy. "awake Pallaway" looks at that game alone.
/// </summary>
static class AwakeBench
{
    const int Settling = 3, Watched = 4, Shown = 8;

    /// <summary>Milliseconds of work for a second of the game.</summary>
    const double Most = 100;

    public static void Run(string[] args)
    {
        if (args.Length == 0)
            foreach (string game in BenchGame.Builds)
                Process.Start("dotnet", [typeof(AwakeBench).Assembly.Location, "awake", game]).WaitForExit();   // each in a process of its own: sibling games share statics
        else
            LookAt(args[0]);
    }

    static void LookAt(string game)
    {
        BenchGame.Build = game;
        BenchGame.Start();
        Load();
        if (LevelSelectController.Instance is not { levelParameters: var levels })
            Watch(game, "Main");   // it draws its track itself
        else
            foreach (var level in levels)
            {
                Prefs.SetInt("currentSelectedLevelPrefsID", level.prefsID);
                Load();
                Watch(game, level.sceneName);
            }
    }

    static void Watch(string game, string level)
    {
        Pass(Settling);
        var awake = Find.All<Body>().Where(static b => !b.IsKinematic && !b.IsAsleep).Select(static b => (Body: b, From: b.Transform.Position)).ToList();
        double work = Enumerable.Range(0, Watched).Max(static _ => Pass(1));
        Console.WriteLine($"{game}, {level}: {work:0} ms of work for a second {(work < Most ? "ok" : "TOO SLOW")}, {awake.Count} awake"
            + string.Concat(awake.Take(Shown).Select(static a => $"\n    {a.Body.Object.Path} moves {Vector3.Distance(a.From, a.Body.Transform.Position):0.00} m")));
    }

    static void Load()
    {
        Scenes.Load("Main");
        Loop.RunFrame(withPicture: false);
        while (LevelSelectController.Instance is { IsLevelLoaded: false })
            Loop.RunFrame(withPicture: false);
    }

    /// <returns>Milliseconds that the processor worked for them.</returns>
    static double Pass(int seconds)
    {
        double before = CpuTime.OfThread;
        for (int i = 0; i < seconds * 60; i++)
            Loop.RunFrame();
        return (CpuTime.OfThread - before) * 1000;
    }
}
