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

    /// <summary>Milliseconds from one try to open another device to the next.</summary>
    const int TryEvery = 3000;

    readonly SoundLibrary library;
    readonly AudioStream stream;
    bool isGone;
    volatile SoundDevice? next;

    SoundDevice(SoundLibrary library)
    {
        this.library = library;
        mixer = SoundDesk.Mixer;
        Volatile.Write(ref framesUnasked, 0);
        stream = library.Play(Mixer.Rate, 1 / LossInTheMiddle, &Fill);
    }

    /// <summary>Silent output where there is no device; that is no fault, and one line in the log.</summary>
    public static ISoundOutput Open()
    {
        HushSystem();
        var library = SoundLibrary.Shared();
        if (library.Open())
            return new SoundDevice(library);
        EngineLog.Warning("There is no sound device: playing silently");
        return new SilentOutput();
    }

    /// <summary>On a thread of its own: a try may take long.</summary>
    void OpenNext()
    {
        try
        {
            Thread.Sleep(TryEvery);
            if (Volatile.Read(ref framesUnasked) <= Patience || SoundLibrary.Copy() is not { } copy)
                return;   // it has come back
            while (!copy.Open())
                Thread.Sleep(TryEvery);
            next = new SoundDevice(copy);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or DllNotFoundException or EntryPointNotFoundException)
        {
            EngineLog.Warning($"No other sound device can be opened: {e.Message}");
        }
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

    /// <summary>Lets sounds end even if their device has gone: the game waits for some.</summary>
    public void OnFrame(Mixer _)
    {
        if (next is { } device)
        {
            SoundDesk.Output = device;
            return;
        }
        bool wasGone = isGone;
        isGone = Interlocked.Increment(ref framesUnasked) > Patience;
        if (isGone && !wasGone)
        {
            EngineLog.Warning("The sound device doesn't answer any more: playing silently");
            if (OperatingSystem.IsLinux())   // other systems find another one by themselves
                new Thread(OpenNext) { IsBackground = true, Name = "Sound device" }.Start();
        }
        if (isGone && Interlocked.Exchange(ref isMixing, 1) == 0)
        {
            mixer.Skip(Mixer.Rate / 60);
            Volatile.Write(ref isMixing, 0);
        }
    }

    public void Dispose()
    {
        library.Stop(stream);
        if (!isGone && next is null)   // else closing would wait for its answer for ever
            library.Close();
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
