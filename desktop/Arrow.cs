using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Hurtle.Desktop;

/// <summary>The mouse's arrow: it goes while the player holds on without moving it, and else lies over the flight.</summary>
sealed class Arrow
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
        if (isHidden)
            Raylib.HideCursor();
        else
            Raylib.ShowCursor();
    }
}
