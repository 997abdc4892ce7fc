namespace Talvori.Utility;

/// <summary>The folder that a file's path is relative to.</summary>
public enum TargetDirectory
{
    /// <summary>None: the path is used as it is.</summary>
    Global = 0,
    DataPath = 1,

    /// <summary>The player's own files, kept across updates.</summary>
    PersistentDataPath = 2,
    Cache = 3,

    /// <summary>What is shipped with the program; read-only.</summary>
    StreamingAssets = 4,
}
