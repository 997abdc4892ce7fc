using Talvori;
using Talvori.Engine;
using Tumble.Content;

namespace Hurtle.Bench;

/// <summary>Starts the game without a window, as a new process would.</summary>
static class BenchGame
{
    /// <summary>Which sibling game plays.</summary>
    public static string Build = "Brasmoor";

    /// <summary>The game with its window, to be started as players start it.</summary>
    public static string Program => Path.Combine(AppContext.BaseDirectory, "../../Hurtle.Desktop/release/Hurtle.Desktop.dll");

    public static bool HasBuild(string name) => Directory.Exists(Path.Combine(Folders.Shipped!, "builds", name));

    /// <summary>All sibling games.</summary>
    public static IEnumerable<string> Builds => Directory.EnumerateDirectories(Path.Combine(Folders.Shipped!, "builds")).Select(static b => Path.GetFileName(b)).Order();

    public static void Start()
    {
        Folders.Content = Folders.Shipped!;
        Folders.Build = Build;
        string data = Folders.Data = Directory.CreateTempSubdirectory("hurtle-bench-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(data, recursive: true);
        Folders.Cache = Path.Combine(Path.GetDirectoryName(Program)!, "cache");   // the build has filled it: else each new level waits for its models
        Desktop.CodeAhead.Compile();
        Loop.Reset();
        GameTypes.Register();
        SdkTypes.Register();
        FrameworkTypes.Register();
        SceneFiles.Open();
        Application.CacheRuntimeValues();   // else there are no films of our other games, and no rewards for them
    }

    /// <summary>Where pictures go: the first argument.</summary>
    public static string PicturesFolder(string[] args)
    {
        if (args.Length == 0)
        {
            Console.Error.WriteLine("Add a folder for its pictures.");
            Environment.Exit(2);
        }
        return Directory.CreateDirectory(args[0]).FullName;
    }

    /// <summary>The project's folder.</summary>
    public static string Root => Path.GetDirectoryName(Folders.Shipped)!;
}
