using System.Globalization;
using Hurtle.Desktop;
using Hurtle.Desktop.Unattended;
using Tumble.Input;

namespace Hurtle.Bench;

/// <summary>
/// What a run is for, as pictures half a second apart: a sheet for each level's first run, every other second, for each first crash, each first throw by traffic, each win and all lost results of one who holds. Begins in a
/// later round like "rounds". "seen.tsv" says how well pictures show the hero. Needs a screen: xvfb-run -s "-screen 0 1080x1920x24" dotnet run -c Release --project bench [BUILD] strips FOLDER [RUNS] [SEED] [UPGRADES,ROUNDS] [LEVEL] [VEHICLE]
/// A WIDTHxHEIGHT anywhere behind the folder is the window's size, 540x960 without one.
/// </summary>
static class StripsBench
{
    /// <summary>Real seconds after each moment at which a picture is kept.</summary>
    static readonly float[] crash = [0.05f, 0.3f, 0.6f, 0.9f, 1.2f, 1.6f, 2, 2.5f],
        win = [0.05f, 0.3f, 0.5f, 0.8f, 1, 1.5f, 2, 2.5f, 3, 3.5f, 4.5f, 6, 8], result = [1, 3.5f], end = [0.1f, 0.4f, 0.7f, 1, 1.3f, 1.6f, 2, 2.5f, 3, 3.5f, 4, 5],
        way = [.. Enumerable.Range(1, 20).Select(static second => 2f * second)];

    /// <summary>For these it is measured how well they show the hero.</summary>
    static readonly string[] looked = ["crash@00.60.png", "crash@01.20.png", "crash@02.00.png", "lost@01.00.png", "lost@03.50.png", "win@01.00.png", "win@02.00.png", "win@03.00.png", "win@06.00.png"];

    static readonly string[] wins = ["GoalHit", "Mast", "MissionWon", "RaceEnd"];

    static readonly List<(float At, string File)> due = [];
    static readonly HashSet<string> begun = [], seen = [];
    static string folder = "", level = "";
    static int run;

    public static void Run(string[] args)
    {
        folder = BenchGame.PicturesFolder(args);
        string seenFile = Path.Combine(folder, "seen.tsv");
        File.WriteAllText(seenFile, $"picture\t{HeroSeen.Columns}\n");
        string size = Array.Find(args[1..], static a => a.Contains('x')) ?? "540x960";
        args = Array.FindAll(args, a => a != size);
        int runs = args.Length > 1 ? int.Parse(args[1]) : 12, seed = args.Length > 2 ? int.Parse(args[2]) : 1;
        BenchGame.Start();
        Window.Open(Options.ParseSize(size));
        QualityManager.Choose(true);
        Report.Written += Note;
        Prefs.DeleteAll();
        if (args.Length > 3)
            RoundsBench.BeginLater([.. args[3].Split(',').Select(int.Parse)]);
        if (args.Length > 4)
            Prefs.SetInt("currentSelectedLevelPrefsID", int.Parse(args[4]));
        if (args.Length > 5)
            Prefs.SetInt("selectedCar", int.Parse(args[5]));
        Dice.Seed(seed);
        Controls.SetPointer(false);
        Scenes.Load("Main");
        var player = new AutoPlayer();
        for (int last = Clock.Frame + runs * 180 * 60; player.Runs < runs || GameManager.wasInGameplay;)
        {
            if (Clock.Frame > last)
                throw new TimeoutException($"Stuck after {player.Runs} runs on {BoardManager.Instance?.CurrentBoard}");
            player.BeforeFrame();
            string? picture = null;
            if (due.Count > 0 && due[0].At <= Clock.Real + Clock.FrameLength)
            {
                picture = due[0].File;
                due.RemoveAt(0);
                Window.SavePicture(picture);
            }
            Loop.RunFrame(withPicture: picture is not null);
            if (looked.Any(moment => picture?.EndsWith(moment) == true))
                File.AppendAllText(seenFile, $"{Path.GetFileNameWithoutExtension(picture)}\t{HeroSeen.Measure()}\n");
        }
        Window.Close();
        foreach (var strip in Directory.GetFiles(folder, "*@*.png").Order().GroupBy(static file => Path.GetFileName(file).Split('@')[0]).ToArray())
            ContactSheet.Save(Path.Combine(folder, $"{strip.Key}.png"), [.. strip]);
    }

    static void Note(string what, ReadOnlySpan<(string Name, object? Value)> values)
    {
        if (what == "LevelLoaded")
            level = $"{values[0].Value}".Split('/')[^1];
        else if (what == "OnGameplayStart")
        {
            run++;
            begun.Clear();
            if (seen.Add(level))
                Keep("way", way);
        }
        else if (what is "OnFirstCollisionEvent" or "FirstHit" or "BoneInjured" or "Bounce" || what == "RaceEnd" && values[0].Value is false)
            Keep("crash", crash);
        else if (what == "Thrown")
            Keep("thrown", crash);
        else if (wins.Contains(what))
        {
            if (begun.Contains("win") || GameRun.Now.IsOver && what != "MissionWon")   // a mission ends its run before it counts as won
                return;
            Keep("win", win);
            Console.WriteLine($"run {run}, {level}: {what} {string.Join(", ", values.ToArray().Select(static v => v.Value))}");
        }
        else if (what == "RunEnd" && !GameRun.Now.IsFinished)
            Keep("end", end);
        else if (what == "Payout" && !begun.Contains("win"))
        {
            due.RemoveAll(static d => d.File.Contains("-way@"));
            Keep("lost", result);
        }
    }

    static void Keep(string moment, float[] seconds)
    {
        if (!begun.Add(moment))
            return;
        if (moment == "win")
            due.Clear();
        foreach (float after in seconds)
            due.Add((Clock.Real + after, Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"{run:00}-{level}-{moment}@{after:00.00}.png"))));
        due.Sort();
    }
}
