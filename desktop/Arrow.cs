using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Hurtle.Desktop;

/// <summary>The mouse's arrow: it goes while the player holds on without moving it, and else lies over the flight.</summary>
sealed partial class Arrow
{
    const double Patience = 0.5;

    Vector2 place;
    long since = Stopwatch.GetTimestamp();
    bool isHidden;

    public void Update(bool isHolding)
    {
        var now = Raylib.GetMousePosition();
        if (now != place || !isHolding)
            (place, since) = (now, Stopwatch.GetTimestamp());
        bool isUnwanted = isHolding && Stopwatch.GetElapsedTime(since).TotalSeconds > Patience;
        if (isUnwanted == isHidden)
            return;
        isHidden = isUnwanted;
        if (OperatingSystem.IsLinux())
            HideOnX(isHidden);
        else if (isHidden)
            Raylib.HideCursor();
        else
            Raylib.ShowCursor();
    }

    /// <summary>
    /// By the screen itself. As raylib hides it, it lets go of the mouse: who then releases the button outside the window would hold on for ever.
    /// </summary>
    static void HideOnX(bool isHidden)
    {
        try
        {
            nint display = ButtonEvents.GetDisplay();
            if (display == 0)
                return;
            if (isHidden)
                HideCursor(display, RootWindow(display));
            else
                ShowCursor(display, RootWindow(display));
        }
        catch (DllNotFoundException)
        {
            // Then it is seen.
        }
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XDefaultRootWindow")]
    private static partial nuint RootWindow(nint display);

    [LibraryImport("libXfixes.so.3", EntryPoint = "XFixesHideCursor")]
    private static partial void HideCursor(nint display, nuint window);

    [LibraryImport("libXfixes.so.3", EntryPoint = "XFixesShowCursor")]
    private static partial void ShowCursor(nint display, nuint window);
}
