using Talvori.Engine;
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
        Write("common/RemoteConfig.json", """{ "CORE_CONFIG_DIFF":"" }""");
        Write("common/Core/BuildDefines/applicationId.txt", "hurtle");
        Application.CacheRuntimeValues();
        Restart();
    }

    protected const string AdsSource = "Talvori.CrossPromo.WaterfallSource.CrossPromoWaterfallSource";
    protected const string AdsFromHouse = $$""" "CrossPromo": { "waterfallsSource": "{{AdsSource}}" }, """;

    /// <summary>Puts a file into the game's content.</summary>
    protected static void Write(string file, string text) => File.WriteAllText(Folders.Ready(Path.Combine(Folders.Content, file)), text);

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

    /// <summary>The services, with these sections and one that says where ads come from.</summary>
    protected static void StartWith(string sections)
    {
        ShipConfiguration("{" + AdsFromHouse + sections.TrimStart()[1..]);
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
