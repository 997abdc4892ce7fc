namespace Hurtle.Bench;

/// <summary>
/// Sixty unattended runs of each game: after every run the next one must begin. What keeps a result from coming may need hundreds of runs to happen,
/// so each seed given as an argument finds something else; with the usual one a shredder was once switched off while it drew in a bike.
/// </summary>
static class OnwardBench
{
    const string Runs = "60", UsualSeed = "3";

    public static void Run(string[] args)
    {
        string seed = args.Length > 0 ? args[0] : UsualSeed;
        var (games, stuck) = SideBySide.Play(BenchGame.Builds.Select(build => new[] { BenchGame.Program, build, "--headless", "--seed", seed, "--runs", Runs }));
        Console.WriteLine($"{stuck} of {games} games can't be played on for {Runs} runs (wanted: 0) {(stuck == 0 ? "ok" : "FAILED")}");
    }
}
