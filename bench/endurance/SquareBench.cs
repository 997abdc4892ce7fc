using System.Globalization;
using Hurtle.Services;

namespace Hurtle.Bench;

/// <summary>
/// Leaves the list of levels open for half an hour, or as many minutes as are asked for, and looks at the small screen below it in each frame, as
/// a window does. Films must follow each other all the time, and after the first minutes the memory in use must not grow.
/// </summary>
static class SquareBench
{
    const int FramesInMinute = 60 * 60, Rows = 10;

    public static void Run(string[] args)
    {
        int minutes = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : 30, films = 0, errors = 0;
        BenchGame.Build = "Kestrow";   // the main game's lists are full
        BenchGame.Start();
        EngineLog.Written += (level, _) => errors += level == LogLevel.Error ? 1 : 0;
        Report.Written += (name, _) => films += name == "Square" ? 1 : 0;
        foreach (string key in (string[])["attemptsCounter", "attemptsEndCounter", "AttemptsPerLevel"])
            Prefs.SetInt(key, 20);
        Scenes.Load("Main");

        Console.WriteLine("minutes  films   managed   process   errors");
        for (int frame = 1; frame <= minutes * FramesInMinute; frame++)
        {
            Loop.RunFrame();
            if (frame == FramesInMinute / 10)
                BoardManager.Instance!.ShowBoard(BoardManager.Board.levelSelect);
            _ = Find.First<CrosspromoController>()?.rawImage.picture.OrNull()?.Pixels;
            if (frame % (minutes * FramesInMinute / Rows) != 0)
                continue;
            double managed = GC.GetTotalMemory(forceFullCollection: true) / 1e6, process = Environment.WorkingSet / 1e6;
            Console.WriteLine($"{frame / FramesInMinute,7}{films,7}{managed,7:0.0} MB{process,7:0} MB{errors,9}");
        }
    }
}
