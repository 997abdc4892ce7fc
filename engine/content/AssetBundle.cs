using System.IO.Compression;
using Tumble.Audio;
using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Content;

/// <summary>Assets that come in one file, such as from a server: a ZIP archive in which all lies below "assets/". Any thread may ask.</summary>
public sealed class AssetBundle : EngineAsset, IDisposable
{
    readonly ZipArchive archive;
    readonly Dictionary<string, ZipArchiveEntry> entries = new(StringComparer.OrdinalIgnoreCase);

    AssetBundle(string path)
    {
        Name = Path.GetFileNameWithoutExtension(path);
        archive = ZipFile.OpenRead(path);
        foreach (var entry in archive.Entries)
            entries.TryAdd(entry.FullName, entry);
        AssetNames = [.. entries.Keys.Select(name => name.ToLowerInvariant())];
    }

    /// <summary>The paths of all assets, in small letters.</summary>
    public IReadOnlyList<string> AssetNames { get; }

    /// <summary>Null, and one line in the log, if the file is missing or no bundle.</summary>
    public static AssetBundle? Open(string path)
    {
        try
        {
            return new AssetBundle(path);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            EngineLog.Error($"Asset bundle {path} can't be opened: {e.Message}");
            return null;
        }
    }

    /// <param name="name">With its ending, in any letters.</param>
    public AudioClip? LoadClip(string name)
    {
        try
        {
            return AudioClips.Read(name, Bytes(name));
        }
        catch (Exception e)
        {
            EngineLog.Error($"Asset bundle {Name} has no sound \"{name}\": {e.Message}");
            return null;
        }
    }

    /// <summary>What was loaded from it stays.</summary>
    public void Dispose() => archive.Dispose();

    byte[] Bytes(string name)
    {
        lock (archive)
        {
            using var file = entries[name].Open();
            using var bytes = new MemoryStream();
            file.CopyTo(bytes);
            return bytes.ToArray();
        }
    }
}
