using System.Diagnostics;
using System.Globalization;
using System.Runtime;
using System.Text;
using Talvori;
using Talvori.Config;

namespace Hurtle.Bench;

/// <summary>
/// How long the framework and the outside services take to start in a new process, with a configuration of 200 kB: prepared as in the game,
/// which finds its types and compiles what the build's own start needed while the window opens; and without that, as when its cache was emptied.
/// </summary>
public static class StartBench
{
    const int Processes = 15, WindowOpens = 300;   // ms

    public static void Run(string[] args)
    {
        if (args is [var home, var way])
        {
            Start(home, isPrepared: way == "prepared");
            return;
        }
        string folder = Directory.CreateTempSubdirectory("hurtle-start-").FullName;
        string core = Directory.CreateDirectory(Path.Combine(folder, "content/common/Core")).FullName;
        string text = MakeConfiguration(200_000);
        File.WriteAllText(Path.Combine(core, "config.json"), text);
        File.WriteAllText(Path.Combine(core, "config.md5"), ConfigTools.GetChecksum(text));
        File.WriteAllText(Folders.Ready(Path.Combine(core, "BuildDefines/applicationId.txt")), "hurtle");   // else there are no ads to ask for
        TimeOfNewProcess(folder, "prepared");   // notes what it compiles, as the build does
        double best = Measure(folder, "prepared");   // others share the machine
        Console.WriteLine($"wanted: under 50 ms {(best < 50 ? "ok" : "TOO SLOW")}");
        Measure(folder, "unprepared");
        Directory.Delete(folder, recursive: true);
    }

    static double Measure(string folder, string way)
    {
        double[] times = [.. Enumerable.Range(0, Processes).Select(_ => TimeOfNewProcess(folder, way)).Order()];
        Console.WriteLine($"{way,-12} {times[0]:0.0} to {times[^1]:0.0} ms, in the middle {times[times.Length / 2]:0.0} ms");
        return times[0];
    }

    /// <summary>In the new process: writes the milliseconds.</summary>
    static void Start(string folder, bool isPrepared)
    {
        if (isPrepared)
        {
            ProfileOptimization.SetProfileRoot(folder);
            ProfileOptimization.StartProfile("start");
            SdkTypes.Register();
            FrameworkTypes.Register();
            Thread.Sleep(WindowOpens);
        }
        MainThread.Adopt();
        Folders.Content = Path.Combine(folder, "content");
        Folders.Data = folder;
        long begin = Stopwatch.GetTimestamp();
        SdkTypes.Register();
        Boot.BeforeFirstScene();
        Boot.AfterFirstScene();
        double time = Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
        if (!Core.IsInitialized || !ConfigTools.IsHashValid)
            throw new InvalidOperationException("The framework didn't start");
        Console.WriteLine(time.ToString(CultureInfo.InvariantCulture));
    }

    static double TimeOfNewProcess(string folder, string way)
    {
        using var process = Process.Start(new ProcessStartInfo("dotnet", [typeof(StartBench).Assembly.Location, "start", folder, way]) { RedirectStandardOutput = true })!;
        string output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return double.Parse(output, CultureInfo.InvariantCulture);
    }

    /// <summary>Sections as the game has them: most of it is translations.</summary>
    static string MakeConfiguration(int length)
    {
        var text = new StringBuilder("""
            {"diagnostics":{"throwExceptions":true},"CrossPromo":{"waterfallsSource":"Talvori.CrossPromo.WaterfallSource.CrossPromoWaterfallSource"},"consent":{"consentTypeViewConfigurations":[
            {"consentType":"Legal","consentViewTypeName":"Talvori.Privacy.Usercentrics.UsercentricsConsentView","askForConsentAutomatically":true},
            {"consentType":"AdvertisingIdentifier","consentViewTypeName":"Talvori.Privacy.AdvertisingIdentifierConsentView","askForConsentAutomatically":true}
            ]},"localization":{"languageTranslationsCollection":{
            """);
        for (int language = 0; text.Length < length; language++)
        {
            text.Append(language == 0 ? "" : ",").Append($"\"language{language}\":{{");
            for (int i = 0; i < 300; i++)
                text.Append(i == 0 ? "" : ",").Append($"\"text_number_{i}\":\"The {i}th text of language {language}, \\\"{{0}}\\\"\"");
            text.Append('}');
        }
        return text.Append("}}}").ToString();
    }
}
