using System.Diagnostics;
using System.Globalization;

namespace Hurtle.Bench;

/// <summary>
/// How long pictures take in a run through each level, in low quality: 60 a second in a window of 540 x 960, and 30 in one of 1080 x 1920,
/// without a graphics card. Needs a screen: xvfb-run -s "-screen 0 1080x1920x24" dotnet run -c Release --project bench pictures
/// </summary>
static class PicturesBench
{
    const int Levels = 3;
    static readonly (string Size, double Wanted)[] windows = [("540x960", 1000 / 60.0), ("1080x1920", 1000 / 30.0)];

    public static void Run(string[] args)
    {
        string folder = Directory.CreateTempSubdirectory("hurtle-pictures-").FullName;
        foreach (var (size, wanted) in windows)
            for (int level = 1; level <= Levels; level++)
            {
                File.WriteAllText(Path.Combine(folder, "preferences"), $"preferences 1\ni\tcurrentSelectedLevelPrefsID\t{level}\nend 1\n");
                using var game = Process.Start(new ProcessStartInfo("dotnet",
                    [BenchGame.Program, BenchGame.Build, "--data", folder, "--size", size, "--quality", "LQ", "--pictures", "--runs", "1"]) { RedirectStandardOutput = true })!;
                string times = game.StandardOutput.ReadToEnd().Trim();
                double usual = double.Parse(times.Split("pictures: ")[^1].Split(' ')[0], CultureInfo.InvariantCulture);
                Console.WriteLine($"{size}, level {level}: {times} (wanted: {wanted:0.0} ms) {(usual <= wanted ? "ok" : "TOO SLOW")}");
                game.WaitForExit();
            }
        Directory.Delete(folder, recursive: true);
    }
}
