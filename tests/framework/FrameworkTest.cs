using Talvori.FilteredLogger.Config;
using Tumble.Storage;

namespace Talvori.Tests;

/// <summary>Starts each test with an empty engine and the framework's first-start state, with programming errors raised, and collects the log.</summary>
public abstract class FrameworkTest : Tumble.Tests.EngineTest
{
    protected readonly List<string> lines = [];

    protected FrameworkTest()
    {
        Log.Loaders = static () => [new BuiltInOutputConfigLoader()];
        Log.Reset();
        FrameworkTypes.Register();
        Exceptions.Initialize(null);
        EngineLog.Written += Collect;
    }

    public override void Dispose()
    {
        EngineLog.Written -= Collect;
        Exceptions.Reset();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    void Collect(LogLevel level, string line) => lines.Add($"{level}: {line}");
}
