using System.Globalization;

namespace Hurtle.Desktop.Unattended;

/// <summary>How long pictures take, each with its frame of the game.</summary>
sealed class PictureTimes : IDisposable
{
    readonly List<double> times = [];
    readonly TimeSpan workBefore = Environment.CpuUsage.TotalTime;

    public PictureTimes() => Frames.Timed = times.Add;

    /// <summary>Says it in a line. The processors' own time counts too: on a machine that has other work, it says more.</summary>
    public void Dispose()
    {
        Frames.Timed = null;
        if (times.Count == 0)
            return;
        double work = (Environment.CpuUsage.TotalTime - workBefore).TotalMilliseconds / times.Count;
        times.Sort();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{times.Count} pictures: {times[times.Count / 2]:0.0} ms in the middle, "
            + $"{times[times.Count * 9 / 10]:0.0} ms for 9 of 10; {work:0.0} ms of all processors together; the world in {Window.World.Rows.World} of {Window.World.Rows.Window} rows"));
    }
}
