using System.Diagnostics;
using Raylib_cs;

namespace Hurtle.Desktop;

/// <summary>Whether the player is at this window or has turned to another one. A screen without a window manager never says so: there he stays.</summary>
static class Attention
{
    /// <summary>Seconds after the window came forward in which the click that brought it may still arrive.</summary>
    const double Arrival = 0.2;

    static bool hasFocus, everHadFocus;
    static long changed;

    /// <summary>The player is at another window: that one has the keys.</summary>
    public static bool IsElsewhere => everHadFocus && !hasFocus;

    /// <summary>A press that comes now was meant for the window, not for what lies under the arrow.</summary>
    public static bool IsArriving => IsElsewhere || everHadFocus && Stopwatch.GetElapsedTime(changed).TotalSeconds < Arrival;

    /// <summary>Asks who has the keys, after each look at the window's events.</summary>
    public static void Update()
    {
        bool now = Raylib.IsWindowFocused();
        if (now == hasFocus)
            return;
        (hasFocus, changed) = (now, Stopwatch.GetTimestamp());
        everHadFocus |= now;
    }
}
