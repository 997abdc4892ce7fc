using System.Diagnostics;
using System.Globalization;
using Talvori;
using Talvori.Data;

namespace Hurtle.Bench;

/// <summary>
/// Kills the program a thousand times while it saves, half of the times with a container that takes several entries. The next start must
/// find a state that was once saved, whole, and none older than the last that was on the disk. "kill window" kills the game in its window; that
/// needs a screen: xvfb-run -s "-screen 0 1080x1920x24" dotnet run -c Release --project bench kill window
/// </summary>
public static class KillBench
{
    const int Players = 4;   // each with a folder of its own

    public static void Run(string[] args)
    {
        switch (args)
        {
            case ["play", var folder]:
                Play(folder);
                return;
            case ["window", var moment, var folder]:
                WindowKills.Show(moment, folder);
                return;
            case ["window", ..]:
                WindowKills.Run(args.ElementAtOrDefault(1) ?? "");
                return;
        }
        int kills = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : 1000;
        int broken = 0, starts = 0;
        long saves = 0;
        Parallel.For(0, Players, player =>
        {
            string home = Directory.CreateTempSubdirectory("hurtle-kill-").FullName;
            var random = new Random(player);
            int onDisk = 0;
            for (int i = player; i < kills; i += Players)
            {
                using var program = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Hurtle.Bench"), ["kill", "play", home]) { RedirectStandardOutput = true })!;
                string found = program.StandardOutput.ReadLine() ?? "nothing";
                if (!int.TryParse(found, CultureInfo.InvariantCulture, out int state) || state < onDisk)
                {
                    Interlocked.Increment(ref broken);
                    Console.WriteLine($"Start {i} found {found}; on the disk was {onDisk}");
                }
                if (random.Next(4) > 0)
                    onDisk = ReadSaved(program) ?? onDisk;   // the first save takes longest: most kills should hit later ones
                Thread.Sleep(random.Next(60));
                program.Kill();
                while (ReadSaved(program) is { } saved)
                    onDisk = saved;
                Interlocked.Add(ref saves, onDisk - state);
                Interlocked.Increment(ref starts);
            }
            Directory.Delete(home, recursive: true);
        });
        Console.WriteLine($"{starts} kills during {saves} saves, {broken} broken states (wanted: 0) {(broken == 0 ? "ok" : "FAILED")}");
    }

    /// <summary>Null if the program has ended.</summary>
    static int? ReadSaved(Process program) =>
        program.StandardOutput.ReadLine() is { } line && line.EndsWith('.') ? int.Parse(line[..^1], CultureInfo.InvariantCulture) : null;

    /// <summary>Says which state it found, or what is wrong with it, then saves one after another and says which are on the disk.</summary>
    static void Play(string folder)
    {
        EngineLog.Shown = LogLevel.Error;
        MainThread.Adopt();
        Folders.Data = folder;
        Prefs.Open(Path.Combine(folder, "preferences.txt"));
        FrameworkTypes.Register();
        while (!Core.IsInitialized)
            Loop.RunFrame();

        var data = Core.Data!;
        var numbers = Enumerable.Range(0, 20).Select(i => data.GetProperty($"number{i}", 0)!).ToArray();
        var text = data.GetProperty("text", "")!;
        int state = numbers[0].Value;
        bool isWhole = data.IsDataFormatCorrect("Local") && Array.TrueForAll(numbers, number => number.Value == state) && text.Value == TextOf(state);
        Console.WriteLine(isWhole ? state.ToString(CultureInfo.InvariantCulture) : $"a broken state {string.Join(' ', numbers.Select(number => number.Value))}");

        while (true)
        {
            state++;
            foreach (var number in numbers)
                number.Value = state;
            text.Value = TextOf(state);
            if (state % 3 == 0)
            {
                data.SaveImmediately("Local");
            }
            else
            {
                var save = data.Save("Local");
                while (!save.IsCompleted)
                    Loop.RunFrame();
            }
            Prefs.Flush();
            Console.WriteLine($"{state}.");
        }
    }

    /// <summary>Every other state is longer than an entry of the store may be.</summary>
    static string TextOf(int state) => state == 0 ? "" : new string((char)('a' + state % 26), state % 2 == 0 ? 300_000 + state % 7 * 50_000 : state % 100);
}
