using Talvori.Utility;
using Tumble.Storage;

namespace Talvori.Tests.Sdk;

/// <summary>Starts each test with the configuration that players get, and with nobody in any slot.</summary>
public abstract class SdkTest : FrameworkTest
{
    static SdkTest() => SdkTypes.Register();   // before the framework's, as in the game

    protected SdkTest()
    {
        SdkReset.Run();
        ShipConfiguration(Shipped);
        File.WriteAllText(Path.Combine(Folders.Content, "common/RemoteConfig.json"), """{ "CORE_CONFIG_DIFF":"" }""");
        Restart();
    }

    static string Shipped
    {
        get
        {
            string at = AppContext.BaseDirectory;
            while (!File.Exists(Path.Combine(at, "content/common/Core/config.json")))
                at = Path.GetDirectoryName(at)!;
            return File.ReadAllText(Path.Combine(at, "content/common/Core/config.json"));
        }
    }

    public override void Dispose()
    {
        SdkReset.Run();
        base.Dispose();
    }

    /// <summary>All services anew at their next use; what belongs to the process stays.</summary>
    protected static void Restart() => Core.Reset(ReflectionUtility.GetInheritingTypes(typeof(ICoreService), includeAbstract: true, includeInterfaces: true)
        .Where(type => type.Assembly == typeof(Core).Assembly || type.Assembly == typeof(SdkTypes).Assembly));

    /// <summary>The services, with other words in some sections.</summary>
    protected static void StartWith(string sections)
    {
        ShipConfiguration(sections);
        Restart();
        Assert.True(Core.IsInitialized);
    }

    protected static T Service<T>() where T : class => Core.GetService<T>()!;

    /// <summary>What comes of a question, after some frames if need be.</summary>
    protected static T Now<T>(Task<T> question)
    {
        for (int i = 0; i < 10 && !question.IsCompleted; i++)
            Frames(1);
        Assert.True(question.IsCompleted);
        return question.GetAwaiter().GetResult();
    }
}
