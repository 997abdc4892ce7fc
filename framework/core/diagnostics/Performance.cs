using System.Diagnostics;

namespace Talvori.Diagnostics;

/// <summary>Stopwatches by name, for a quick look at how long something takes. Main thread only.</summary>
public static class Performance
{
    const string Prefix = "Performance:";

    static readonly Dictionary<string, Stopwatch> watches = [];

    public static void StartExecution(string key) => watches[key] = Stopwatch.StartNew();

    /// <summary>Stops the watch and logs its time.</summary>
    public static void EndExecution(string key)
    {
        if (!watches.TryGetValue(key, out var watch))
        {
            Log.InfoFormat("{0} The key \"{1}\" not being currently measured. ignoring", Prefix, key);
            return;
        }
        watch.Stop();
        Log.InfoFormat("{0} Execution of \"{1}\" took {2} ms ({3} ticks)", Prefix, key, watch.ElapsedMilliseconds, watch.ElapsedTicks);
    }

    public static bool TryGetExecutionTimeTicks(string key, out long ticks)
    {
        bool isKnown = watches.TryGetValue(key, out var watch);
        ticks = watch?.ElapsedTicks ?? 0;
        if (!isKnown)
            Log.InfoFormat("{0} The key \"{1}\" has not been measured", Prefix, key);
        return isKnown;
    }

    public static bool TryGetExecutionTimeSeconds(string key, out double seconds)
    {
        bool isKnown = TryGetExecutionTimeTicks(key, out long ticks);
        seconds = (double)ticks / Stopwatch.Frequency;
        return isKnown;
    }

    // Marks for a profiler; none is attached.
    public static void BeginProfilerSample(string name) { }
    public static void EndProfilerSample() { }
}
