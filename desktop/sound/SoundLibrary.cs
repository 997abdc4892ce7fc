using System.Runtime.InteropServices;
using Raylib_cs;

namespace Hurtle.Desktop.Sound;

/// <summary>
/// raylib's sound functions. Each loaded library knows one device. On Linux one whose sound server has gone can't be closed any more: that waits
/// for ever. So the next device needs a copy of the library, which knows nothing of the first.
/// </summary>
sealed unsafe class SoundLibrary
{
    readonly nint library;
    readonly delegate* unmanaged[Cdecl]<void> open, close;
    readonly delegate* unmanaged[Cdecl]<byte> isReady;
    readonly delegate* unmanaged[Cdecl]<uint, uint, uint, AudioStream> load;
    readonly delegate* unmanaged[Cdecl]<AudioStream, delegate* unmanaged[Cdecl]<void*, uint, void>, void> setCallback;
    readonly delegate* unmanaged[Cdecl]<AudioStream, float, void> setVolume;
    readonly delegate* unmanaged[Cdecl]<AudioStream, void> play, unload;
    readonly delegate* unmanaged[Cdecl]<int, void> setLogLevel;

    SoundLibrary(nint library)
    {
        this.library = library;
        open = (delegate* unmanaged[Cdecl]<void>)Find("InitAudioDevice");
        close = (delegate* unmanaged[Cdecl]<void>)Find("CloseAudioDevice");
        isReady = (delegate* unmanaged[Cdecl]<byte>)Find("IsAudioDeviceReady");
        load = (delegate* unmanaged[Cdecl]<uint, uint, uint, AudioStream>)Find("LoadAudioStream");
        setCallback = (delegate* unmanaged[Cdecl]<AudioStream, delegate* unmanaged[Cdecl]<void*, uint, void>, void>)Find("SetAudioStreamCallback");
        setVolume = (delegate* unmanaged[Cdecl]<AudioStream, float, void>)Find("SetAudioStreamVolume");
        play = (delegate* unmanaged[Cdecl]<AudioStream, void>)Find("PlayAudioStream");
        unload = (delegate* unmanaged[Cdecl]<AudioStream, void>)Find("UnloadAudioStream");
        setLogLevel = (delegate* unmanaged[Cdecl]<int, void>)Find("SetTraceLogLevel");
    }

    nint Find(string function) => NativeLibrary.GetExport(library, function);

    /// <summary>The one that the window uses, too.</summary>
    public static SoundLibrary Shared() => new(NativeLibrary.Load("raylib", typeof(Raylib).Assembly, null));

    /// <summary>One of its own; null where the first can't be found.</summary>
    public static SoundLibrary? Copy()
    {
        string? original = File.ReadLines("/proc/self/maps").FirstOrDefault(static line => line.EndsWith("/libraylib.so", StringComparison.Ordinal));
        if (original is null)
            return null;
        var folder = Directory.CreateTempSubdirectory("hurtle");
        try
        {
            string copy = Path.Combine(folder.FullName, "sound.so");
            File.Copy(original[original.IndexOf('/')..], copy);
            return new SoundLibrary(NativeLibrary.Load(copy));
        }
        finally
        {
            folder.Delete(recursive: true);   // what is loaded stays
        }
    }

    /// <summary>Opens the sound device. False where there is none.</summary>
    public bool Open()
    {
        setLogLevel((int)TraceLogLevel.Fatal);
        open();
        setLogLevel((int)TraceLogLevel.Warning);
        return isReady() != 0;
    }

    public AudioStream Play(int rate, float volume, delegate* unmanaged[Cdecl]<void*, uint, void> fill)
    {
        var stream = load((uint)rate, 32, 2);
        setCallback(stream, fill);
        setVolume(stream, volume);
        play(stream);
        return stream;
    }

    public void Stop(AudioStream stream) => unload(stream);
    public void Close() => close();
}
