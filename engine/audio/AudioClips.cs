using System.Buffers.Binary;
using System.Collections.Concurrent;
using Tumble.Storage;

namespace Tumble.Audio;

/// <summary>The sounds of the content folder, each read at its first use and kept for the process.</summary>
public static class AudioClips
{
    static readonly ConcurrentDictionary<string, AudioClip?> known = new();

    public static bool Exists(string name) => Find(name) is not null;

    /// <summary>"coin" gives sounds/coin.wav, or .ogg. A missing or broken file gives null, and one line in the log. Any thread may ask.</summary>
    public static AudioClip? Load(string name)
    {
        string? path = Find(name);
        return known.GetOrAdd(path ?? name, static (_, a) => a.path is null ? Missing(a.name) : ReadOrReport(a.name, a.path), (name, path));
    }

    /// <summary>Makes a sound of the bytes of a WAV or OGG file.</summary>
    /// <exception cref="InvalidDataException">They are neither, or broken.</exception>
    public static AudioClip Read(string name, byte[] file) =>
        file.AsSpan().StartsWith("OggS"u8) ? OggFile.Read(name, file) : WavFile.Read(name, file);

    /// <summary>Whether the end of a WAV or OGG file is there. One that was cut off still plays what is left.</summary>
    internal static bool IsWhole(ReadOnlySpan<byte> file)
    {
        const int LastPage = 4;
        return file.StartsWith("OggS"u8)
            ? file[(file.LastIndexOf("OggS"u8) + 5)..] is [var flags, ..] && (flags & LastPage) != 0
            : file.Length >= 12 && BinaryPrimitives.ReadUInt32LittleEndian(file[4..]) + 8L <= file.Length;
    }

    static string? Find(string name) => ContentFiles.Find($"sounds/{name}.wav") ?? ContentFiles.Find($"sounds/{name}.ogg");

    static AudioClip? Missing(string name)
    {
        EngineLog.Warning($"There is no sound \"{name}\": neither sounds/{name}.wav nor .ogg is in the content folder");
        return null;
    }

    static AudioClip? ReadOrReport(string name, string path)
    {
        try
        {
            return Read(name, File.ReadAllBytes(path));
        }
        catch (Exception e)
        {
            EngineLog.Error($"Sound \"{name}\" can't be read: {e.Message}");
            return null;
        }
    }
}
