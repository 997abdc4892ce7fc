using System.Globalization;
using Hurtle.Desktop;
using Hurtle.Desktop.Unattended;

namespace Hurtle.Bench;

/// <summary>
/// What a player takes for a fault between two pictures: the eye jumps, he is lost from sight, or things vanish and come back. Lists each with its second.
/// dotnet run -c Release --project bench glitches   plays all games, tall and wide; with BUILD glitches SIZE [SEED] [OPTIONS] only that, with options as after ./play, such as --shot 11.05:a.png to see one.
/// </summary>
static class GlitchesBench
{
    const string Runs = "8", UsualSeed = "1";

    static readonly string[] sizes = ["540x960", "960x540"];

    public static void Run(string[] args)
    {
        if (args.Length > 0)
            Play(args[0], args.Length > 1 ? args[1] : UsualSeed, args.Length > 2 ? args[2..] : ["--headless"]);
        else
            PlayAll();
    }

    static void PlayAll()
    {
        var (plays, failed) = SideBySide.Play(from size in sizes from build in BenchGame.Builds select new[] { typeof(GlitchesBench).Assembly.Location, build, "glitches", size });
        Console.WriteLine($"{failed} of {plays} games show glitches (wanted: 0) {(failed == 0 ? "ok" : "FAILED")}");
    }

    static void Play(string size, string seed, string[] more)
    {
        var found = new GlitchList();
        IGlitchWatch[] watches = [new EyeJumps(), new LostHero(), new Flickers()];
        var hopper = new LevelHopper();
        Report.Written += (what, values) =>
        {
            hopper.Hear(what);
            found.Hear(what, values);
        };
        Loop.Settled += () =>
        {
            var sight = Sight.Now;
            foreach (var watch in watches)
                watch.Look(sight, found);
            hopper.Frame();
        };
        Folders.Cache = Path.Combine(Path.GetDirectoryName(BenchGame.Program)!, "cache");   // the build has filled it
        MainThread.Adopt();
        int errors = Session.Run(Options.Parse([BenchGame.Build, "--size", size, "--seed", seed, "--runs", Runs, .. more]));
        foreach (var glitch in found.All.OrderBy(static g => g.At))
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{BenchGame.Build} {size} seed {seed} {glitch.At,7:0.00} s  {glitch.What} ({glitch.Where})"));
        Console.WriteLine($"{BenchGame.Build} {size} seed {seed}: {found.All.Count} glitches in {Runs} runs (wanted: 0) {(found.All.Count == 0 ? "ok" : "FAILED")}");
        Environment.ExitCode = errors + found.All.Count > 0 ? 1 : 0;
    }
}
