namespace Tumble.Storage;

/// <summary>Read-only files of the game. A build's own file lies over the common one of the same relative path.</summary>
public static class ContentFiles
{
    /// <summary>The full path of a content file, or null. The relative path uses '/' and names the extension.</summary>
    public static string? Find(string relativePath) => Versions(relativePath).FirstOrDefault();

    /// <summary>The full paths of the build's own file and of the common one below it, as far as they exist.</summary>
    public static IEnumerable<string> Versions(string relativePath)
    {
        if (relativePath.Length == 0 || Path.IsPathRooted(relativePath) || relativePath.Split('/', '\\').Contains(".."))
            yield break;
        foreach (string layer in Layers())
        {
            string path = Path.Combine(layer, relativePath);
            if (File.Exists(path))
                yield return path;
        }
    }

    /// <summary>The relative paths of all files below a folder, each once, in alphabetical order.</summary>
    public static IReadOnlyList<string> All(string folder, string pattern)
    {
        var found = new SortedSet<string>(StringComparer.Ordinal);
        foreach (string layer in Layers())
        {
            string root = Path.Combine(layer, folder);
            if (Directory.Exists(root))
                foreach (string path in Directory.EnumerateFiles(root, pattern, SearchOption.AllDirectories))
                    found.Add(Path.GetRelativePath(layer, path).Replace('\\', '/'));
        }
        return [.. found];
    }

    public static byte[]? Bytes(string relativePath) => Find(relativePath) is { } path ? File.ReadAllBytes(path) : null;
    public static string? Text(string relativePath) => Find(relativePath) is { } path ? File.ReadAllText(path) : null;

    static IEnumerable<string> Layers()
    {
        if (Folders.Build.Length > 0)
            yield return Path.Combine(Folders.Content, "builds", Folders.Build);
        yield return Path.Combine(Folders.Content, "common");
    }
}
