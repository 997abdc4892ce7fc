using Hurtle.Levels;
using Hurtle.Modes.LiveOps;
using Tumble.Drawing;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// How the camera looks at the car: on the menu along the way, in the run from the side, on the slope also from above, and after a lost one so
/// that the car lies above the result. It swings from one to the next.
/// </summary>
public sealed class RunViews : Component
{
    public sealed class View
    {
        /// <summary>Degrees that the rig is turned.</summary>
        public Vector3 turn;

        /// <summary>Metres from where the rig holds the eye, along the eye's own axes.</summary>
        public Vector3 eye;

        /// <summary>Degrees from the lower to the upper edge of the picture.</summary>
        public float fieldOfView = 68;

        /// <summary>How many seconds the camera takes to swing to this view.</summary>
        public float seconds = 1.5f;
    }

    public View onMenu = new(), inRun = new(), afterLoss = new();

    /// <summary>The view after a lost run if the result stands beside the world: there is room for a larger car.</summary>
    public View? besideResult;

    /// <summary>Down to the lip, where that is to be seen otherwise than the rest of the run: the track's near edge would hide the car.</summary>
    public View? onSlope;

    /// <summary>The winner from near: past the star mast, and in a place with a sling after the last wreck.</summary>
    public View? afterWin, afterLastWreck;

    /// <summary>In a place with a sling: as long as the car is in it, and once it flies.</summary>
    public View? atSling, afterShot;

    public Camera eye = null!;

    View from = null!, to = null!;
    float share = 1;
    CameraMove2D? rig;

    protected override void OnCreated()
    {
        rig = Get<CameraMove2D>();
        from = to = Wanted;
        Show();
    }

    View Wanted
    {
        get
        {
            if (atSling is not null && (GameRules.Now.ShootsCars || SlingshotController.Known is not null))
                return AtSling(atSling);
            if (!GameManager.wasInGameplay)
                return onMenu;
            if (FinishTrigger.IsDone)
                return afterWin ?? inRun;
            if (!GameManager.inGameplay)
                return AfterLoss;
            return Played.Current is CarController { AfterJump: false } ? onSlope ?? inRun : inRun;
        }
    }

    View AfterLoss => Camera.Shift.X == 0 ? afterLoss : besideResult ?? afterLoss;

    View AtSling(View inIt) =>
        rig is not { state: CameraMove2D.State.follow or CameraMove2D.State.cameraCloseUp } ? inIt
        : afterLastWreck is not null && LiveOpsManager.Instance is { win: true } ? afterLastWreck
        : GameRun.Now.IsOver ? AfterLoss : afterShot ?? inRun;

    protected override void OnLateFrame()
    {
        if (Wanted != to)
        {
            from = new View { turn = Transform.LocalEuler, eye = eye.Transform.LocalPosition, fieldOfView = eye.fieldOfView };
            (to, share) = (Wanted, 0);
        }
        if (share >= 1)
            return;
        share = MathF.Min(share + Clock.UnscaledDelta / to.seconds, 1);
        Show();
    }

    void Show()
    {
        float k = Ease.Smooth(0, 1, share);
        Transform.LocalEuler = Vector3.Lerp(from.turn, to.turn, k);
        eye.Transform.LocalPosition = Vector3.Lerp(from.eye, to.eye, k);
        eye.fieldOfView = Ease.Mix(from.fieldOfView, to.fieldOfView, k);
    }
}
