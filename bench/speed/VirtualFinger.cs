using System.Runtime.InteropServices;

namespace Hurtle.Bench;

/// <summary>Presses the mouse button on an X screen as a device does, and sees what is shown there.</summary>
sealed partial class VirtualFinger
{
    const int ThisScreen = -1, LeftButton = 1, AsPixels = 2;

    readonly nint display = OpenDisplay(null);
    readonly nuint root;

    public VirtualFinger()
    {
        if (display == 0)
            throw new InvalidOperationException("There is no X screen: start this with xvfb-run");
        root = RootWindow(display);
        (Width, Height) = (DisplayWidth(display, 0), DisplayHeight(display, 0));
    }

    public int Width { get; }
    public int Height { get; }

    public void MoveTo(int x, int y)
    {
        _ = FakeMotion(display, ThisScreen, x, y, 0);
        _ = Sync(display, 0);
    }

    public void Press(bool isDown)
    {
        _ = FakeButton(display, LeftButton, isDown ? 1 : 0, 0);
        _ = Sync(display, 0);
    }

    /// <summary>The keys go to no window any more, as if the player had turned to another program.</summary>
    public void LeaveWindows()
    {
        _ = SetInputFocus(display, 0, 0, 0);
        _ = Sync(display, 0);
    }

    /// <summary>Red, green and blue, eight bits each.</summary>
    public uint ColourAt(int x, int y)
    {
        nint image = GetImage(display, root, x, y, 1, 1, nuint.MaxValue, AsPixels);
        uint colour = (uint)GetPixel(image, 0, 0) & 0xFFFFFF;
        _ = DestroyImage(image);
        return colour;
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenDisplay(string? name);

    [LibraryImport("libX11.so.6", EntryPoint = "XDefaultRootWindow")]
    private static partial nuint RootWindow(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XDisplayWidth")]
    private static partial int DisplayWidth(nint display, int screen);

    [LibraryImport("libX11.so.6", EntryPoint = "XDisplayHeight")]
    private static partial int DisplayHeight(nint display, int screen);

    [LibraryImport("libX11.so.6", EntryPoint = "XSync")]
    private static partial int Sync(nint display, int discard);

    [LibraryImport("libX11.so.6", EntryPoint = "XSetInputFocus")]
    private static partial int SetInputFocus(nint display, nuint window, int revertTo, nuint time);

    [LibraryImport("libX11.so.6", EntryPoint = "XGetImage")]
    private static partial nint GetImage(nint display, nuint window, int x, int y, uint width, uint height, nuint planes, int format);

    [LibraryImport("libX11.so.6", EntryPoint = "XGetPixel")]
    private static partial nuint GetPixel(nint image, int x, int y);

    [LibraryImport("libX11.so.6", EntryPoint = "XDestroyImage")]
    private static partial int DestroyImage(nint image);

    [LibraryImport("libXtst.so.6", EntryPoint = "XTestFakeMotionEvent")]
    private static partial int FakeMotion(nint display, int screen, int x, int y, nuint delay);

    [LibraryImport("libXtst.so.6", EntryPoint = "XTestFakeButtonEvent")]
    private static partial int FakeButton(nint display, uint button, int isDown, nuint delay);
}
