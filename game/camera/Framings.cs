using static Hurtle.Cameras.CameraMove;
using static MultiProject.CameraFraming.Case;

namespace Hurtle.Cameras;

/// <summary>What each state of the camera sets: first the usual lines, then those on the game's page.</summary>
static class Framings
{
    static readonly CameraFraming[] restful =
    [
        new() { Turn = 4, Zoom = 1, Shift = 1 },
        new() { For = WideOrLiveOps, Turn = 16, Zoom = 4, Shift = 4 },
    ];

    static readonly CameraFraming[] downhill =
    [
        new() { View = 120, Turn = 4, Zoom = 0.75f, Shift = 1 },
        new() { For = WideOrLiveOps, Turn = 8, Zoom = 2 },
    ];

    static readonly CameraFraming[] beforeJump = [new() { View = 90, Turn = 2, Zoom = 1, Shift = 1 }];
    static readonly CameraFraming[] jump = [new() { View = 100, Shift = 1 }, new() { For = LiveOps, View = 140 }];
    static readonly CameraFraming[] flying = [new() { View = 140, Zoom = 0.5f }];
    static readonly CameraFraming[] landing = [new() { View = 60, Turn = 8, Zoom = 1, Shift = 1 }];
    static readonly CameraFraming[] startLiveOps = [new() { View = 90, Turn = 16, Zoom = 2, Shift = 6 }];
    static readonly CameraFraming[] closeToTarget = [new() { View = 60, Turn = 4, Zoom = 1, Shift = 1 }];

    public static CameraFraming[] Usual(State state) => state switch
    {
        State.start or State.finish => restful,
        State.downhill => downhill,
        State.beforeJump => beforeJump,
        State.jump => jump,
        State.flying => flying,
        State.landing => landing,
        State.startLiveOps => startLiveOps,
        State.closeToTarget => closeToTarget,
        _ => [],
    };

    public static CameraFraming[] OfGame(State state)
    {
        var own = GameRules.Now.Framings;
        return state switch
        {
            State.start => own.Start,
            State.afterClick => own.AfterClick,
            State.downhill => own.Downhill,
            State.beforeJump => own.BeforeJump,
            State.jump => own.Jump,
            State.flying => own.Flying,
            State.closeToTarget => own.CloseToTarget,
            State.landing => own.Landing,
            State.finish => own.Finish,
            _ => [],
        };
    }
}
