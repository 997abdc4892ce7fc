using Tumble.Storage;
using Tumble.Time;

namespace Tumble.Tests;

/// <summary>Starts each test with an empty engine, and fails it if an error was logged that it didn't expect.</summary>
public abstract class EngineTest : IDisposable
{
    protected readonly List<string> errors = [];

    protected EngineTest()
    {
        Loop.Reset();
        EngineLog.Written += Note;
    }

    protected static void Frames(int count)
    {
        for (int i = 0; i < count; i++)
            Loop.RunFrame();
    }

    protected static void Seconds(float seconds) => Frames((int)MathF.Round(seconds * 60));

    /// <summary>
    /// The bytes that fifty calls allocate in their best round. The runtime itself allocates while it still makes the code faster; what a
    /// call allocates is there in every round.
    /// </summary>
    protected static long Allocated(Action call)
    {
        long least = long.MaxValue;
        for (int round = 0; round < 10 && least > 0; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 50; i++)
                call();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }

    protected void ExpectError(string part)
    {
        Assert.Contains(errors, e => e.Contains(part));
        errors.Clear();
    }

    public virtual void Dispose()
    {
        EngineLog.Written -= Note;
        Assert.Empty(errors);
        GC.SuppressFinalize(this);
    }

    void Note(LogLevel level, string line)
    {
        if (level == LogLevel.Error)
            errors.Add(line);
    }
}
