using Talvori.Serialization.Json;
using Talvori.Utility;
using Tumble.Time;

namespace Talvori.Assets;

/// <summary>
/// Files from afar, among the player's own. A file is known by its path without the ending that fits its content; what stands beside it
/// tells that ending, and whether the file is whole.
/// </summary>
public static class Cache
{
    const string MetaExtension = ".meta";
    const TargetDirectory Target = TargetDirectory.PersistentDataPath;

    public static bool ContainsFile(string path) => GetFile(path) is not null;

    /// <summary>The path with its ending; null unless file and description are there.</summary>
    public static string? GetFile(string path) =>
        LoadFileMeta(path) is { } meta && FileUtility.FileExists(path + meta.fileExtension, Target) ? path + meta.fileExtension : null;

    public static bool IsCachedVersionUpToDate(string path, uint requiredVersion)
    {
        if (GetFile(path) is null || LoadFileMeta(path) is not { } meta)
            return false;
        if (meta.fileVersion > requiredVersion)
            Log.WarningFormat("Cached resource '{0}' version is higher than required. It can cause unexpected error in future updates.", path);
        return meta.fileVersion >= requiredVersion;
    }

    /// <summary>The full path of a file that is about to be used: it stays a while longer.</summary>
    public static string? Use(string path)
    {
        if (GetFile(path) is not { } file)
            return null;
        string full = FileUtility.GetGlobalPathToFile(file, Target);
        Touch(full);
        return full;
    }

    /// <exception cref="InvalidOperationException">There is no such file.</exception>
    public static void CreateFileMeta(string path, uint version, string contentType, string extension)
    {
        if (!FileUtility.FileExists(path, Target))
            throw new InvalidOperationException($"Meta file cannot be created for non existing file: \"{path}\".");
        FileUtility.WriteTextFile(path + MetaExtension,
            Json.SerializeToString(new AssetMetadata { fileVersion = version, mimeType = contentType, fileExtension = extension }), Target);
        Touch(FileUtility.GetGlobalPathToFile(path, Target));
    }

    /// <summary>Null if there is none. A damaged one goes, and its file with it: nobody would find that again.</summary>
    public static AssetMetadata? LoadFileMeta(string path)
    {
        try
        {
            if (FileUtility.ReadTextFile(path + MetaExtension, Target) is not { } text)
                return null;
            if (Json.DeserializeFromString<AssetMetadata>(text) is { } meta && meta.fileExtension == AssetMetadata.ExtensionFor(meta.mimeType))
                return meta;
        }
        catch (UnauthorizedAccessException e)
        {
            Log.WarningFormat("Could not read meta file due to unknown IO exception: {0} {1}. Please report if this issue persists.", e.HResult, e.Message);
            return null;
        }
        catch (Exception e) when (e is InvalidJsonFormatException or InvalidCastException)
        {
        }
        Log.WarningFormat("The description of the cached file \"{0}\" is damaged. Both are removed.", path);
        Delete(path + MetaExtension);
        Delete(path);
        return null;
    }

    public static void DeleteFile(string path, bool removeEmptyParents = true)
    {
        string file = GetFile(path) ?? path;
        Delete(path + MetaExtension);
        Delete(file);
        if (removeEmptyParents)
            lock (FileUtility.EmptyFolders)
                RemoveEmptyParents(path);
    }

    /// <summary>Moves a file with its description, if both are there.</summary>
    public static void MoveFile(string oldPath, string newPath)
    {
        if (GetFile(oldPath) is not { } file)
            return;
        DeleteFile(newPath, removeEmptyParents: false);
        FileUtility.MoveFile(file, newPath + file[oldPath.Length..], Target);
        FileUtility.MoveFile(oldPath + MetaExtension, newPath + MetaExtension, Target);
    }

    /// <summary>All files below a folder, at any depth. What has no description is the rest of a download that never ended, and goes.</summary>
    public static IReadOnlyList<string> GetFilesInDirectory(string directory)
    {
        string root = FileUtility.GetGlobalPathToFile("", Target);
        if (!FileUtility.DirectoryExists(directory, Target))
            return [];
        string[] all = [.. Directory.EnumerateFiles(Path.Combine(root, directory), "*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(root, file))];
        List<string> paths = [.. all.Where(file => file.EndsWith(MetaExtension, StringComparison.Ordinal)).Select(file => file[..^MetaExtension.Length])];
        paths.RemoveAll(path => GetFile(path) is null);
        foreach (string rest in all.Except(paths.SelectMany(path => new[] { GetFile(path)!, path + MetaExtension })))
            Delete(rest);
        return paths;
    }

    public static DateTime GetLastAccessTimeToFile(string path) => File.GetLastAccessTimeUtc(FileUtility.GetGlobalPathToFile(GetFile(path) ?? path, Target));

    public static long GetLength(string path) => GetFile(path) is { } file ? new FileInfo(FileUtility.GetGlobalPathToFile(file, Target)).Length : 0;

    /// <summary>Most systems don't note when a file is read.</summary>
    static void Touch(string file)
    {
        try
        {
            File.SetLastAccessTimeUtc(file, Clock.UtcNow.UtcDateTime);
        }
        catch (Exception e) when (IoFailure.IsExpected(e))
        {
        }
    }

    static void Delete(string path)
    {
        try
        {
            FileUtility.DeleteFile(path, Target);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.WarningFormat("Error while deleting file '{0}', because of IO Exception: {1} {2} Please report if this issue persists.", path, e.HResult, e.Message);
        }
    }

    static void RemoveEmptyParents(string path)
    {
        for (string? folder = Path.GetDirectoryName(path); !string.IsNullOrEmpty(folder); folder = Path.GetDirectoryName(folder))
        {
            string full = FileUtility.GetGlobalPathToFile(folder, Target);
            if (!Directory.Exists(full))
                continue;
            if (Directory.EnumerateFileSystemEntries(full).Any())
                return;
            FileUtility.DeleteDirectory(folder, Target);
        }
    }
}
