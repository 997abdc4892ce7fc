using System.Diagnostics;

namespace Hurtle.Bench;

/// <summary>
/// All that the game promises of speed and of saved games, each number with its limit; some ten minutes on a machine that does nothing else:
/// xvfb-run -a -s "-screen 0 1080x1920x24" dotnet run -c Release --project bench limits
/// </summary>
static class LimitsBench
{
    static readonly string[][] benches = [["unattended"], ["smooth"], ["pictures"], ["launch"], ["cycle", "20"], ["damage"], ["kill", "400"]];

    public static void Run(string[] args)
    {
        foreach (string[] bench in benches)
        {
            Console.WriteLine($"--- {string.Join(' ', bench)}");
            using var process = Process.Start("dotnet", [typeof(LimitsBench).Assembly.Location, BenchGame.Build, .. bench]);   // each starts as a player's game does
            process.WaitForExit();
            if (process.ExitCode != 0)
                Console.WriteLine($"FAILED with {process.ExitCode}");
        }
    }
}
