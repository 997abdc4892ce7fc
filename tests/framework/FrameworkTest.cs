using Talvori.Config;
using Talvori.Data.Configuration;
using Talvori.Engine;
using Talvori.FilteredLogger.Config;
using Talvori.Metadata;
using Talvori.Utility;
using Tumble.Storage;

namespace Talvori.Tests;

/// <summary>Starts each test with an empty engine and the framework's first-start state, with programming errors raised, and collects the log.</summary>
public abstract class FrameworkTest : Tumble.Tests.EngineTest
{
    protected readonly List<string> lines = [];

    protected FrameworkTest()
    {
        FrameworkTypes.Register();
        Folders.Data = Directory.CreateTempSubdirectory("hurtle-test-").FullName;
        Folders.Content = Path.Combine(Folders.Data, "content");
        Application.CacheRuntimeValues();
        SystemLocaleProvider.Read("en-US");
        Log.Loaders = static () => [new BuiltInOutputConfigLoader()];   // everything is heard
        Log.Reset();
        ConfigTools.ResetConfigCache();
        DataConfigNodeExtensions.Reset();
        ThreadUtility.Reset();
        Core.Reset(FrameworkServices);
        Exceptions.Initialize(null);
        EngineLog.Shown = LogLevel.Warning;
        EngineLog.Written += Collect;
    }

    /// <summary>Tests may register services of their own; the framework is started without them.</summary>
    protected static IEnumerable<Type> FrameworkServices =>
        ReflectionUtility.GetInheritingTypes(typeof(ICoreService), includeAbstract: true, includeInterfaces: true).Where(type => type.Assembly == typeof(Core).Assembly);

    public override void Dispose()
    {
        Directory.Delete(Folders.Data, recursive: true);
        EngineLog.Written -= Collect;
        Exceptions.Reset();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Makes this the build's configuration, from the next start on.</summary>
    protected static void ShipConfiguration(string json)
    {
        string file = Path.Combine(Folders.Content, "common/Core/config.json");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, json);
        ConfigTools.ResetConfigCache();
    }

    void Collect(LogLevel level, string line) => lines.Add($"{level}: {line}");
}
