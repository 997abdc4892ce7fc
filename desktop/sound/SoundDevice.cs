using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Tumble.Audio;
using Tumble.Storage;

namespace Hurtle.Desktop.Sound;

/// <summary>The machine's loudspeakers: a thread of the sound system fetches the mix whenever it needs more.</summary>
sealed unsafe partial class SoundDevice : ISoundOutput
{
    // A centred stream comes out this much fainter than it went in.
    const float LossInTheMiddle = 0.6875f;

    // Game frames without a request after which the device counts as gone: somebody stopped the sound server, say.
    const int Patience = 120;

    static Mixer mixer = null!;
    static int isMixing, framesUnasked;

    readonly AudioStream stream;
    bool isGone;

    SoundDevice()
    {
        mixer = SoundDesk.Mixer;
        framesUnasked = 0;
        stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.SetAudioStreamVolume(stream, 1 / LossInTheMiddle);
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>Silent output where there is no device; that is no fault, and one line in the log.</summary>
    public static ISoundOutput Open()
    {
        HushSystem();
        Raylib.SetTraceLogLevel(TraceLogLevel.Fatal);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (Raylib.IsAudioDeviceReady())
            return new SoundDevice();
        EngineLog.Warning("There is no sound device: playing silently");
        return new SilentOutput();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* samples, uint count)
    {
        var stereo = new Span<float>(samples, (int)count * 2);
        Volatile.Write(ref framesUnasked, 0);
        if (Interlocked.Exchange(ref isMixing, 1) == 0)
        {
            mixer.Fill(stereo);
            Volatile.Write(ref isMixing, 0);
        }
        else
        {
            stereo.Clear();   // it comes back just as a frame went on without it
        }
    }

    /// <summary>Sounds must end even if their device has gone: the game waits for some.</summary>
    public void OnFrame(Mixer _)
    {
        bool wasGone = isGone;
        isGone = Interlocked.Increment(ref framesUnasked) > Patience;
        if (isGone && !wasGone)
            EngineLog.Warning("The sound device doesn't answer any more: playing silently");
        if (isGone && Interlocked.Exchange(ref isMixing, 1) == 0)
        {
            mixer.Skip(Mixer.Rate / 60);
            Volatile.Write(ref isMixing, 0);
        }
    }

    public void Dispose()
    {
        if (isGone)
            return;   // closing it would wait for its answer for ever
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    /// <summary>Linux' sound library tells the error stream at length about each card that it doesn't find.</summary>
    static void HushSystem()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = SetErrorHandler(&Ignore);
        }
        catch (DllNotFoundException)
        {
            // No library, no lines.
        }
    }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }
}
