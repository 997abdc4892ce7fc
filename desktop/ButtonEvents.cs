using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Hurtle.Desktop;

/// <summary>
/// Each press and release of the left mouse button, in order, each press of the right one, and each notch of the wheel. raylib only says how the button is now, so a
/// touchpad's tap, which can be over within a millisecond, would be lost; and of several notches it keeps the last. On Linux we look at the events as the X library unpacks them for raylib; elsewhere there are none here.
/// </summary>
static unsafe partial class ButtonEvents
{
    // From the X protocol.
    const int ButtonPress = 4, ButtonRelease = 5, LeftButton = 1, RightButton = 3, WheelUp = 4, WheelDown = 5;
    const int TypeAt = 0, ButtonAt = 1, XAt = 24, YAt = 26;
    const byte SentByProgram = 0x80;

    static readonly ConcurrentQueue<(bool IsPress, Vector2 Place)> arrived = new();
    static delegate* unmanaged[Cdecl]<nint, nint, byte*, int> unpackPress, unpackRelease;
    static int notches, rightPresses;

    /// <summary>The notches of the wheel are counted here. If not, raylib must say how far it was turned.</summary>
    public static bool CountsNotches => unpackPress is not null;

    /// <summary>The window must be open.</summary>
    public static void Open()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            nint display = GetDisplay();
            if (display == 0)
                return;
            unpackPress = SetUnpacker(display, ButtonPress, &Press);
            unpackRelease = SetUnpacker(display, ButtonRelease, &Release);
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            // raylib's word must do.
        }
    }

    /// <param name="place">In the window, from its upper left corner.</param>
    public static bool TryNext(out bool isPress, out Vector2 place)
    {
        bool hasOne = arrived.TryDequeue(out var next);
        (isPress, place) = next;
        return hasOne;
    }

    /// <summary>Notches since the call before, up is positive.</summary>
    public static int TakeNotches() => Interlocked.Exchange(ref notches, 0);

    /// <summary>Whether the right button was pressed since the call before, even if it is up again.</summary>
    public static bool TakeRightPress() => Interlocked.Exchange(ref rightPresses, 0) > 0;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Press(nint display, nint unpacked, byte* packed)
    {
        Note(packed);
        return unpackPress(display, unpacked, packed);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Release(nint display, nint unpacked, byte* packed)
    {
        Note(packed);
        return unpackRelease(display, unpacked, packed);
    }

    static void Note(byte* packed)
    {
        bool isPress = (packed[TypeAt] & ~SentByProgram) == ButtonPress;
        if (packed[ButtonAt] == LeftButton)
            arrived.Enqueue((isPress, new Vector2(*(short*)(packed + XAt), *(short*)(packed + YAt))));
        else if (isPress && packed[ButtonAt] == RightButton)
            Interlocked.Increment(ref rightPresses);
        else if (isPress && packed[ButtonAt] is (WheelUp or WheelDown))
            Interlocked.Add(ref notches, packed[ButtonAt] == WheelUp ? 1 : -1);
    }

    /// <summary>raylib's connection to the screen, by way of the OpenGL context that it has made current.</summary>
    [LibraryImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    internal static partial nint GetDisplay();

    [LibraryImport("libX11.so.6", EntryPoint = "XESetWireToEvent")]
    private static partial delegate* unmanaged[Cdecl]<nint, nint, byte*, int> SetUnpacker(
        nint display, int type, delegate* unmanaged[Cdecl]<nint, nint, byte*, int> unpacker);
}
