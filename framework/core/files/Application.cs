using Tumble.Storage;
using Tumble.Time;

namespace Talvori.Engine;

/// <summary>Where the program and the player's files live, readable from any thread once <see cref="CacheRuntimeValues"/> has run.</summary>
public static class Application
{
    public const bool ApplicationIsPlaying = true;
    public const bool IsDevelopmentBuild = false;

    /// <summary>The name under which stores and servers know this game: the family's, and behind a dot the build's.</summary>
    public static string Identifier { get; private set; } = "";

    /// <summary>The program runs unattended: nobody plays.</summary>
    public static bool IsBatchMode { get; private set; }

    /// <summary>The program's own folder.</summary>
    public static string DataPath { get; private set; } = "";

    /// <summary>What must survive restarts and updates, apart for each build.</summary>
    public static string PersistentDataPath { get; private set; } = "";

    public static string TemporaryCachePath { get; private set; } = "";

    /// <summary>The read-only files that are shipped with the program.</summary>
    public static string StreamingAssetsPath { get; private set; } = "";

    public static void CacheRuntimeValues()
    {
        string family = ContentFiles.Text("Core/BuildDefines/applicationId.txt")?.Trim() ?? "";
        Identifier = family.Length == 0 || Folders.Build.Length == 0 ? family : $"{family}.{Folders.Build.ToLowerInvariant()}";
        IsBatchMode = Clock.Provider is FrameTime;
        DataPath = AppContext.BaseDirectory;
        PersistentDataPath = Folders.Data;
        TemporaryCachePath = Path.Combine(Folders.Data, "cache");
        StreamingAssetsPath = Folders.Content;
    }
}
