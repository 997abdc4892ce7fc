using System.Runtime.InteropServices;

namespace Hurtle.Bench;

/// <summary>What the processor really worked: stays the same when others use the machine too.</summary>
static partial class CpuTime
{
    const int ThreadClock = 3;

    /// <summary>Seconds of the calling thread.</summary>
    public static double OfThread
    {
        get
        {
            _ = ReadClock(ThreadClock, out var time);
            return time.Seconds + time.Nanoseconds / 1e9;
        }
    }

    readonly record struct Time(long Seconds, long Nanoseconds);

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int ReadClock(int clock, out Time time);
}
