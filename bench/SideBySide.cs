using System.Diagnostics;

namespace Hurtle.Bench;

/// <summary>Plays several games at once, each in a process of its own.</summary>
static class SideBySide
{
    /// <summary>One that is still on after that hangs.</summary>
    static readonly TimeSpan longest = TimeSpan.FromMinutes(20);

    /// <param name="plays">What follows "dotnet" on the command line of each.</param>
    /// <returns>How many there were, and how many failed: what those wrote is shown.</returns>
    public static (int Plays, int Failed) Play(IEnumerable<string[]> plays)
    {
        int count = 0, failed = 0;
        Parallel.ForEach(plays, play =>
        {
            using var game = Process.Start(new ProcessStartInfo("dotnet", play) { RedirectStandardOutput = true, RedirectStandardError = true })!;
            using var limit = new Timer(_ => game.Kill(), null, longest, Timeout.InfiniteTimeSpan);
            var errors = game.StandardError.ReadToEndAsync();
            string said = game.StandardOutput.ReadToEnd() + errors.Result;
            game.WaitForExit();
            Interlocked.Increment(ref count);
            if (game.ExitCode == 0)
                return;
            Interlocked.Increment(ref failed);
            Console.WriteLine($"{string.Join(' ', play[1..])} ends with {game.ExitCode}:\n{said.TrimEnd()}");
        });
        return (count, failed);
    }
}
