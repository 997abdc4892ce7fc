using System.Runtime.InteropServices;

namespace Hurtle.Desktop;

/// <summary>
/// Without a graphics card, Linux' C library gives memory back to the system after each draw and asks for it again with the next: half
/// of the drawing thread's time. And the system hands memory out in so small pages that the first picture waits for thousands of them.
/// </summary>
static unsafe partial class FreedMemory
{
    /// <summary>Keeps freed memory in the program. To be called before anything is drawn.</summary>
    public static void Keep()
    {
        if (!OperatingSystem.IsLinux())
            return;
        const int TrimThreshold = -1, TopPad = -2, MapThreshold = -3, LargePages = 14, LargePage = 2 << 20, Room = 256 << 20;
        _ = SetOption(TrimThreshold, 1 << 29);
        _ = SetOption(TopPad, 64 << 20);
        _ = SetOption(MapThreshold, 1 << 29);
        void* room = NativeMemory.Alloc(Room);   // nothing of it is used yet; the library keeps it for what comes
        _ = Advise(((nint)room + LargePage - 1) & -LargePage, Room - LargePage, LargePages);
        NativeMemory.Free(room);
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc", EntryPoint = "madvise")]
    private static partial int Advise(nint start, nint length, int advice);
}
