using System.Runtime.InteropServices;
using Hurtle.Desktop.Gl;
using Raylib_cs;

namespace Hurtle.Desktop;

/// <summary>The one window, in the game's upright shape, with OpenGL ready for use.</summary>
static partial class Window
{
    public static int Width => Raylib.GetRenderWidth();
    public static int Height => Raylib.GetRenderHeight();

    public static void Open(int width = 540, int height = 960, string title = "Hurtle")
    {
        KeepFreedMemory();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint);
        Raylib.InitWindow(width, height, title);
        Raylib.SetExitKey(KeyboardKey.Null);
        GL.Open();
    }

    public static void Close() => Raylib.CloseWindow();

    /// <summary>
    /// Without a graphics card, Linux' C library gives memory back to the system after each draw and asks for it again with the next: half
    /// of the drawing thread's time.
    /// </summary>
    static void KeepFreedMemory()
    {
        if (!OperatingSystem.IsLinux())
            return;
        const int TrimThreshold = -1, TopPad = -2, MapThreshold = -3;
        _ = SetMemoryOption(TrimThreshold, 1 << 29);
        _ = SetMemoryOption(TopPad, 64 << 20);
        _ = SetMemoryOption(MapThreshold, 1 << 29);
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetMemoryOption(int option, int value);
}
