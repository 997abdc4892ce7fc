namespace Tumble.Storage;

/// <summary>Where the process reads its content and keeps the player's files. Set once, before anything reads.</summary>
public static class Folders
{
    /// <summary>The folder that holds "common" and "builds".</summary>
    public static string Content { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>The content that came with the program: beside it, or in the project that it was built from. Null if there is none.</summary>
    public static string? Shipped
    {
        get
        {
            for (var at = new DirectoryInfo(AppContext.BaseDirectory); at is not null; at = at.Parent)
                if (Directory.Exists(Path.Combine(at.FullName, "content", "common")))
                    return Path.Combine(at.FullName, "content");
            return null;
        }
    }

    /// <summary>Which sibling game runs: its folder below "builds" lies over "common".</summary>
    public static string Build { get; set; } = "";

    /// <summary>Preferences and everything else that must survive, apart for each build.</summary>
    public static string Data { get; set; } = Path.Combine(Path.GetTempPath(), "hurtle-" + Environment.ProcessId);

    /// <summary>What was slow to make and can be made again: may be emptied at any time.</summary>
    public static string Cache { get; set; } = Path.Combine(AppContext.BaseDirectory, "cache");

    /// <summary>The path of a file that is about to be written; its folder is there from now on.</summary>
    public static string Ready(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        return path;
    }
}
