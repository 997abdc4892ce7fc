using System.Diagnostics;

namespace Hurtle.Bench;

/// <summary>
/// All that the game promises of speed, of saved games and of what one sees, each number with its limit; some ten minutes on a machine that does nothing else:
/// dotnet run -c Release --project bench limits
/// </summary>
static class LimitsBench
{
    static readonly string[][] benches = [["unattended"], ["smooth"], ["pictures"], ["visits"], ["awake"], ["launch"], ["cycle", "20"], ["damage"], ["kill", "400"], ["glitches"], ["onward"]];

    public static void Run(string[] args)
    {
        foreach (string[] bench in benches)
        {
            Console.WriteLine($"--- {string.Join(' ', bench)}");
            using var process = Start(["dotnet", typeof(LimitsBench).Assembly.Location, BenchGame.Build, .. bench]);   // each starts as a player's game does
            process.WaitForExit();
            if (process.ExitCode != 0)
                Console.WriteLine($"FAILED with {process.ExitCode}");
        }
    }

    /// <summary>On a virtual screen where there is no other, as ./play does.</summary>
    static Process Start(string[] command)
    {
        bool hasScreen = !OperatingSystem.IsLinux() || new[] { "DISPLAY", "WAYLAND_DISPLAY" }.Any(static name => Environment.GetEnvironmentVariable(name) is { Length: > 0 });
        if (hasScreen)
            return Process.Start(command[0], command[1..]);
        const string OnVirtualScreen = """source "$0"; bring window screen; exec xvfb-run -a -s "-screen 0 1080x1920x24" "$@" """;
        return Process.Start("bash", ["-c", OnVirtualScreen, Path.Combine(BenchGame.Root, "desktop/system-libraries"), .. command]);
    }
}
