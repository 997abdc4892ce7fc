/*
 * Keeps a table of camera framings per state, and a lookup that picks one state's array from any
 * such table. The lookup hands out the stored array itself, so whoever writes to its elements
 * changes the table.
 */
using static Hurtle.Cameras.CameraMove;
using static MultiProject.CameraFraming.Case;

namespace Hurtle.Cameras;

/// <summary>What each state of the camera sets: first these lines, then those on the game's page.</summary>
static class Framings
{
    /// <summary>
    /// Start and Finish share this one array, so an edit here changes both.
    /// </summary>
    static readonly CameraFraming[] restful =
    [
        new() { Turn = 4, Zoom = 1, Shift = 1 },
        new() { For = WideOrLiveOps, Turn = 16, Zoom = 4, Shift = 4 },
    ];

    /// <summary>
    /// AfterClick isn't set here, so it keeps whatever StateFramings itself begins with.
    /// </summary>
    public static readonly StateFramings Usual = new()
    {
        Start = restful,
        Finish = restful,
        Downhill = [new() { View = 120, Turn = 4, Zoom = 0.75f, Shift = 1 }, new() { For = WideOrLiveOps, Turn = 8, Zoom = 2 }],
        BeforeJump = [new() { View = 90, Turn = 2, Zoom = 1, Shift = 1 }],
        Jump = [new() { View = 100, Shift = 1 }, new() { For = LiveOps, View = 140 }],
        Flying = [new() { View = 140, Zoom = 0.5f }],
        Landing = [new() { View = 60, Turn = 8, Zoom = 1, Shift = 1 }],
        StartLiveOps = [new() { View = 90, Turn = 16, Zoom = 2, Shift = 6 }],
        CloseToTarget = [new() { View = 60, Turn = 4, Zoom = 1, Shift = 1 }],
    };

    /// <summary>
    /// A state without an arm of its own gets Finish instead of an exception, so a newly added one
    /// is silently framed like the end.
    /// </summary>
    public static CameraFraming[] For(this StateFramings all, State state) => state switch
    {
        State.start => all.Start,
        State.afterClick => all.AfterClick,
        State.downhill => all.Downhill,
        State.beforeJump => all.BeforeJump,
        State.jump => all.Jump,
        State.flying => all.Flying,
        State.closeToTarget => all.CloseToTarget,
        State.landing => all.Landing,
        State.startLiveOps => all.StartLiveOps,
        _ => all.Finish,
    };
}
