using System.Text.Json;
using Tumble.Storage;

namespace Tumble.Content.Reading;

/// <summary>
/// The content files that were read, kept for as long as they don't change on the disk. Whoever saves one half while the game runs goes on
/// with its last whole version.
/// </summary>
static class SourceFiles
{
    readonly record struct Source(Entry? Root, string Fault, DateTime Written);

    static readonly Dictionary<string, Source> read = [];

    /// <summary>
    /// The values of a file, or null with the reason. A file that asks for its own path gets the one that it lies over: so a build's
    /// version can take the common one and change a little.
    /// </summary>
    public static Entry? Read(string relativePath, string? askedBy, out string fault)
    {
        var versions = ContentFiles.Versions(relativePath).ToList();
        int own = versions.FindIndex(v => DisplayName(v) == askedBy);
        if (own + 1 >= versions.Count)
        {
            fault = own < 0 ? $"there is no {relativePath}" : $"there is no other {relativePath} below this one";
            return null;
        }
        string path = versions[own + 1];
        var stamp = File.GetLastWriteTimeUtc(path);
        Source source;
        lock (read)
            read.TryGetValue(path, out source);
        if (source.Written != stamp)
        {
            var whole = source.Root;
            source = Parse(path, stamp);
            if (source.Root is null && whole is not null)
            {
                EngineLog.Error($"{source.Fault}. It stays as it was");
                source = source with { Root = whole, Fault = "" };
            }
            lock (read)
                read[path] = source;
        }
        fault = source.Fault;
        return source.Root;
    }

    /// <summary>A number that changes when the file, or one that lies over it, does.</summary>
    public static int Stamp(string relativePath)
    {
        var stamp = new HashCode();
        foreach (string path in ContentFiles.Versions(relativePath))
        {
            stamp.Add(path);
            stamp.Add(File.GetLastWriteTimeUtc(path));
        }
        return stamp.ToHashCode();
    }

    static Source Parse(string path, DateTime stamp)
    {
        try
        {
            return new Source(Entry.Read(File.ReadAllBytes(path), DisplayName(path)), "", stamp);
        }
        catch (JsonException e)
        {
            string reason = e.Message.Split(" LineNumber:")[0].TrimEnd('.');
            return new Source(null, $"{DisplayName(path)}:{e.LineNumber + 1}: {reason}", stamp);
        }
        catch (IOException e)
        {
            return new Source(null, $"{DisplayName(path)} can't be read: {e.Message}", stamp);
        }
    }

    /// <summary>The file's path as it is in the repository.</summary>
    static string DisplayName(string path) => "content/" + Path.GetRelativePath(Folders.Content, path).Replace('\\', '/');
}
