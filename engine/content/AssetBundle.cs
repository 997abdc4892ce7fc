using System.Collections.Concurrent;
using System.IO.Compression;
using Tumble.Audio;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Tumble.Content;

/// <summary>Assets that come in one file, such as from a server: a ZIP archive in which all lies below "assets/". Any thread may ask.</summary>
public sealed class AssetBundle : EngineAsset, IDisposable
{
    static readonly ConcurrentDictionary<string, AssetBundle> open = new();

    static AssetBundle() => Loop.WasReset += open.Clear;

    readonly ZipArchive archive;
    readonly Dictionary<string, ZipArchiveEntry> entries = new(StringComparer.OrdinalIgnoreCase);

    AssetBundle(string path)
    {
        Name = Path.GetFileNameWithoutExtension(path);
        archive = ZipFile.OpenRead(path);
        foreach (var entry in archive.Entries)
            entries.TryAdd(entry.FullName, entry);
        AssetNames = [.. entries.Keys.Select(name => name.ToLowerInvariant())];
        open[Name] = this;
    }

    /// <summary>The paths of all assets, in small letters.</summary>
    public IReadOnlyList<string> AssetNames { get; }

    /// <summary>The bundle of that name, its file's without an ending, if it is open already.</summary>
    public static AssetBundle? FindOpen(string name) => open.GetValueOrDefault(name);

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
    public void Dispose()
    {
        open.TryRemove(KeyValuePair.Create(Name, this));
        archive.Dispose();
    }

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
