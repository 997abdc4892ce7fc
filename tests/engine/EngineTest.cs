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
