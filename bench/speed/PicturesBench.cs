using System.Diagnostics;
using System.Globalization;

namespace Hurtle.Bench;

/// <summary>
/// Whether a run through each level gets 60 pictures a second, in low quality and without a graphics card, and how sharp the world is then: it
/// never has fewer than 0.625 of 960 rows. Needs a screen: xvfb-run -s "-screen 0 1080x1920x24" dotnet run -c Release --project bench pictures
/// </summary>
static class PicturesBench
{
    const int Levels = 3;
    const double Wanted = 1000 / 60.0;
    static readonly string[] windows = ["540x960", "1080x1920"];

    public static void Run(string[] args)
    {
        string folder = Directory.CreateTempSubdirectory("hurtle-pictures-").FullName;
        foreach (string size in windows)
            for (int level = 1; level <= Levels; level++)
            {
                File.WriteAllText(Path.Combine(folder, "preferences"), $"preferences 1\ni\tcurrentSelectedLevelPrefsID\t{level}\nend 1\n");
                using var game = Process.Start(new ProcessStartInfo("dotnet",
                    [BenchGame.Program, BenchGame.Build, "--data", folder, "--size", size, "--quality", "LQ", "--pictures", "--runs", "1"]) { RedirectStandardOutput = true })!;
                string times = game.StandardOutput.ReadToEnd().Trim();
                double usual = double.Parse(times.Split("pictures: ")[^1].Split(' ')[0], CultureInfo.InvariantCulture);
                Console.WriteLine($"{size}, level {level}: {times} (wanted: {Wanted:0.0} ms) {(usual <= Wanted ? "ok" : "TOO SLOW")}");
                game.WaitForExit();
            }
        Directory.Delete(folder, recursive: true);
    }
}
