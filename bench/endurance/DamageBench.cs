/*
 * Damages files on disk and checks what is read back, in two rounds. For saved games, LosesCoins
 * writes two generations, spoils the file and reopens it, with the kinds of damage taken in turn.
 * For models, a child process fills a cache in the same temporary folder, the cached files are
 * spoilt, and a second child must print the same sums as the first. The child is this program
 * again, sent by its arguments into PrintModels.
 */
using System.Diagnostics;
using Tumble.Drawing;

namespace Hurtle.Bench;

/// <summary>
/// Damages saved games and kept models as disks and people do: 2,000, or as many as are asked for. Each saved game must come back as it was last
/// saved or as the time before, each model as it is in its file.
/// </summary>
static class DamageBench
{
    /// <summary>
    /// Key i holds its save's base plus i: 4100 to 4139, then 5240 to 5279. The ranges don't
    /// overlap, so a mixture of both saves shows.
    /// </summary>
    const int Newest = 5240, Before = 4100, Keys = 40, SomeModels = 40;

    static readonly Random chance = new(1);

    /// <summary>
    /// Some of these change the array they are given, so callers must pass one they can spare. The
    /// large number needs at least 4 bytes: 255, 255, 255, 127 is 2147483647 as a little-endian
    /// int. For a part twice, a cut at 100 goes on from byte 50, so bytes 50 to 99 come again.
    /// </summary>
    static readonly (string Name, Func<byte[], byte[]> Do)[] ways =
    [
        ("one bit", static file => { file[chance.Next(file.Length)] ^= (byte)(1 << chance.Next(8)); return file; }),
        ("one letter", static file => { file[chance.Next(file.Length)] = (byte)chance.Next('a', 'z' + 1); return file; }),
        ("a large number", static file => { int at = chance.Next(file.Length - 4); file.AsSpan(at, 3).Fill(255); file[at + 3] = 127; return file; }),
        ("cut off", static file => file[..chance.Next(file.Length)]),
        ("a hole of zeros", static file => { int at = chance.Next(file.Length); file.AsSpan(at, Math.Min(512, file.Length - at)).Clear(); return file; }),
        ("a part twice", static file => { int at = chance.Next(file.Length); return [.. file[..at], .. file[(at / 2)..]]; }),
    ];

    public static void Run(string[] args)
    {
        if (args is ["models", var cache])
        {
            BenchGame.Start();
            PrintModels(cache);
            return;
        }
        int files = args.Length > 0 ? int.Parse(args[0]) : 2000;
        BenchGame.Start();
        EngineLog.Shown = LogLevel.Error + 1;
        string folder = Directory.CreateTempSubdirectory("hurtle-damage-").FullName;
        int lost = Enumerable.Range(0, files).Count(i => LosesCoins(folder, ways[i % ways.Length]));
        Console.WriteLine($"{files} damaged saved games, {lost} lost something (wanted: 0) {(lost == 0 ? "ok" : "FAILED")}");
        Prefs.Open(null);

        // The cache is still empty of models here, so this call both fills it and gives the sums
        // to compare with.
        string fresh = CountModels(folder);
        string[] kept = Directory.GetFiles(Path.Combine(folder, "models"));
        foreach (var (i, file) in kept.Index())
            File.WriteAllBytes(file, ways[i % ways.Length].Do(File.ReadAllBytes(file)));
        Console.WriteLine($"{kept.Length} damaged models in the cache {(CountModels(folder) == fresh ? "make no difference: ok" : "are taken for whole: FAILED")}");
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>What another process finds in some of the models, with the cache as it is: a line of numbers.</summary>
    static string CountModels(string cache)
    {
        // A new process has no model in memory and must go to the cache. Its output is read before
        // the wait, since a full pipe would block it for good.
        using var process = Process.Start(new ProcessStartInfo("dotnet", [typeof(DamageBench).Assembly.Location, "damage", "models", cache]) { RedirectStandardOutput = true })!;
        string counts = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        // A crash yields a text unlike any line of sums, so it counts as a difference.
        return process.ExitCode == 0 ? counts : "the process broke off";
    }

    static void PrintModels(string cache)
    {
        Folders.Cache = cache;
        foreach (string name in Models.Names.Take(SomeModels))
            Console.Write($"{name} {Models.Load(name)?.Parts.Sum(part => part.Mesh?.Vertices.Sum(v => (long)v.Normal + v.Surface) ?? 0)} ");
    }

    static bool LosesCoins(string folder, (string Name, Func<byte[], byte[]> Do) damage)
    {
        // Files of the last round go first, or an older save could be found in place of this
        // round's.
        string file = Path.Combine(folder, "preferences");
        foreach (string old in Directory.GetFiles(folder))
            File.Delete(old);
        Prefs.Open(file);
        foreach (int coins in (int[])[Before, Newest])
        {
            for (int i = 0; i < Keys; i++)
                Prefs.SetString($"key{i}", $"{coins + i}");
            Prefs.Flush();
        }
        byte[] whole = File.ReadAllBytes(file), damaged = damage.Do([.. whole]);
        File.WriteAllBytes(file, damaged);
        Prefs.Open(file);
        // The first key decides which save the others must match. If it holds neither number,
        // Before is assumed and the check of key 0 itself then fails.
        int found = Prefs.GetString("key0") == $"{Newest}" ? Newest : Before;
        bool isWhole = Enumerable.Range(0, Keys).All(i => Prefs.GetString($"key{i}") == $"{found + i}");
        if (!isWhole)
            Console.WriteLine($"{damage.Name}: found {Prefs.GetString("key0")} coins, {Prefs.Trouble}");
        return !isWhole;
    }
}
