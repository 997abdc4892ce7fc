using System.Text;
using System.Text.RegularExpressions;
using Tumble.Storage;
using Application = Talvori.Engine.Application;

namespace Talvori.Utility;

/// <summary>
/// Files by a path relative to a <see cref="TargetDirectory"/>. What may happen to any disk is swallowed: a read gives null, a write or
/// deletion stops. Missing folders are made; a file is replaced whole or not at all.
/// </summary>
public static partial class FileUtility
{
    /// <summary>Held by who removes empty folders, and by who needs one until his file stands in it.</summary>
    internal static readonly Lock EmptyFolders = new();

    public static string GetGlobalPathToFile(string path, TargetDirectory targetDirectory) => targetDirectory switch
    {
        TargetDirectory.Global => path,
        TargetDirectory.DataPath => Path.Combine(Application.DataPath, path),
        TargetDirectory.PersistentDataPath => Path.Combine(Application.PersistentDataPath, path),
        TargetDirectory.Cache => Path.Combine(Application.TemporaryCachePath, path),
        TargetDirectory.StreamingAssets => ContentFiles.Find(path) ?? Path.Combine(Application.StreamingAssetsPath, "common", path),
        _ => throw new ArgumentOutOfRangeException(nameof(targetDirectory), targetDirectory, null),
    };

    /// <summary>Among the streaming assets, an empty file counts as missing.</summary>
    public static bool FileExists(string path, TargetDirectory targetDirectory)
    {
        string file = GetGlobalPathToFile(path, targetDirectory);
        return File.Exists(file) && (targetDirectory != TargetDirectory.StreamingAssets || new FileInfo(file).Length > 0);
    }

    public static bool DirectoryExists(string path, TargetDirectory targetDirectory) =>
        Directory.Exists(GetGlobalPathToFile(path, targetDirectory));

    public static byte[]? ReadBinaryFile(string path, TargetDirectory targetDirectory)
    {
        try
        {
            return FileExists(path, targetDirectory) ? File.ReadAllBytes(GetGlobalPathToFile(path, targetDirectory)) : null;
        }
        catch (Exception e) when (IoFailure.IsExpected(e))
        {
            return null;
        }
    }

    /// <exception cref="UnauthorizedAccessException">The file may not be read.</exception>
    public static string? ReadTextFile(string path, TargetDirectory targetDirectory)
    {
        try
        {
            return FileExists(path, targetDirectory) ? File.ReadAllText(GetGlobalPathToFile(path, targetDirectory)) : null;
        }
        catch (IOException e) when (IoFailure.IsExpected(e))
        {
            return null;
        }
    }

    public static void WriteBinaryFile(string path, byte[] bytes, TargetDirectory targetDirectory)
    {
        if (PrepareToWrite(path, targetDirectory) is { } file)
            Try(() => AtomicFile.Write(file, bytes));
    }

    public static void WriteTextFile(string path, string text, TargetDirectory targetDirectory) =>
        WriteBinaryFile(path, Encoding.UTF8.GetBytes(text), targetDirectory);

    /// <param name="callback">Called once, mostly on another thread, also after a failure; that is logged.</param>
    public static void WriteBinaryFileAsync(string path, byte[] bytes, TargetDirectory targetDirectory, Action? callback)
    {
        if (PrepareToWrite(path, targetDirectory) is not { } file)
        {
            callback?.Invoke();
            return;
        }
        Task.Run(() =>
        {
            try
            {
                AtomicFile.Write(file, bytes);
            }
            catch (Exception e)
            {
                Log.Error($"Could not write \"{path}\": {e.Message}");
            }
            callback?.Invoke();
        });
    }

    public static void WriteTextFileAsync(string path, string text, TargetDirectory targetDirectory, Action? callback) =>
        WriteBinaryFileAsync(path, Encoding.UTF8.GetBytes(text), targetDirectory, callback);

    /// <exception cref="UnauthorizedAccessException">The file may not be deleted.</exception>
    public static void DeleteFile(string path, TargetDirectory targetDirectory)
    {
        if (!MayModify(targetDirectory))
            return;
        try
        {
            string file = GetGlobalPathToFile(path, targetDirectory);
            if (File.Exists(file))
                File.Delete(file);
        }
        catch (IOException e) when (IoFailure.IsExpected(e))
        {
        }
    }

    public static void MoveFile(string oldPath, string newPath, TargetDirectory targetDirectory)
    {
        if (!MayModify(targetDirectory) || !FileExists(oldPath, targetDirectory))
            return;
        if (FileExists(newPath, targetDirectory))
            Log.Error("Cannot move file to the occupied path.");
        else if (PrepareToWrite(newPath, targetDirectory) is { } target)
            Try(() => File.Move(GetGlobalPathToFile(oldPath, targetDirectory), target));
    }

    public static void CreateDirectory(string path, TargetDirectory targetDirectory)
    {
        if (MayModify(targetDirectory))
            Try(() => Directory.CreateDirectory(GetGlobalPathToFile(path, targetDirectory)));
    }

    public static void DeleteDirectory(string path, TargetDirectory targetDirectory)
    {
        if (MayModify(targetDirectory) && DirectoryExists(path, targetDirectory))
            Try(() => Directory.Delete(GetGlobalPathToFile(path, targetDirectory), recursive: true));
    }

    public static string CombinePath(params ReadOnlySpan<string> parts)
    {
        var path = new StringBuilder();
        for (int i = 0; i < parts.Length; i++)
        {
            path.Append(parts[i]);
            if (i < parts.Length - 1 && !parts[i].EndsWith('/'))
                path.Append('/');
        }
        return path.ToString();
    }

    /// <summary>The address of a file; what already is an address stays as it is.</summary>
    public static string FixPathFileProtocol(string path) => path.Contains("://") ? path : CombinePath("file://", path);

    /// <summary>Where an installed package is split into several, what it ships lies in the base one.</summary>
    public static string GetFilePathInBaseApk(string path) => PackageName().Replace(path, "base");

    public static int GetHResultFromErrorCode(int code) => code | unchecked((int)0x80070000);
    public static int GetErrorCodeFromHresult(int result) => result ^ unchecked((int)0x80070000);

    [GeneratedRegex(@"(?<=\/)([A-Za-z0-9_\.]*)(?=\.apk)")]
    private static partial Regex PackageName();

    /// <summary>The full path of a file that may be written, in a folder that exists; null if it may not.</summary>
    static string? PrepareToWrite(string path, TargetDirectory targetDirectory)
    {
        if (targetDirectory == TargetDirectory.StreamingAssets)
        {
            Log.Error("You can't write to Streaming assets in runtime!");
            return null;
        }
        string file = GetGlobalPathToFile(path, targetDirectory);
        if (file.Length == 0 || Path.GetDirectoryName(Path.GetFullPath(file)) is not { } parent)
        {
            Log.Error("Can't get parent directory of target path " + file);
            return null;
        }
        CreateDirectory(parent, TargetDirectory.Global);
        return file;
    }

    static bool MayModify(TargetDirectory targetDirectory)
    {
        if (targetDirectory != TargetDirectory.StreamingAssets)
            return true;
        Log.Error("You can't modify Streaming Assets in runtime!");
        return false;
    }

    static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e) when (IoFailure.IsExpected(e))
        {
        }
    }
}
