using Tumble.Input;

namespace Hurtle.Cameras;

/// <summary>From where the camera looks before the jump.</summary>
public sealed partial class CameraMove
{
    /// <summary>In place of <see cref="rotationEuler0"/> on the menu: a turn in the world, whatever way the vehicle stands.</summary>
    [NotStored] public bool useCustomStartCameraRotation;
    [NotStored] public Vector3 customStartCameraRotationEuler;

    /// <summary>On the slope the rig looks where the player does, but doesn't lean with him: he is steered from side to side there.</summary>
    [NotStored] public bool staysUpright;

    /// <summary>Where the finger was in the frame before, in parts of the screen.</summary>
    Vector2 lastMouseViewportPos;

    /// <summary>By how much the player has turned the camera on the menu.</summary>
    Vector3 inputRotateAdd;

    static Vector2 MouseViewportPos => WorldFinger.Position / new Vector2(Controls.CanvasWidth, Controls.CanvasHeight);

    void FrameStart()
    {
        if (rotateOnInput && CanDrag)
            Drag();
        if (GameRules.Now.CameraLeavesAtClick)
        {
            FrameLiveOps();
            targetRotation = TurnedWithTarget(currentRotationEuler + inputRotateAdd);
            return;
        }
        if (GameRules.Now.EasesCameraOffset)
            targetCamTransLocalPosition = deltaVector1;
        else
            ShiftCamera(deltaVector1 * ZoomOut, Clock.Delta);
        if (useCustomStartCameraRotation)
        {
            targetRotation = Turned(customStartCameraRotationEuler);
            return;
        }
        TurnBySpeed();
        targetRotation = TurnedWithTarget(currentRotationEuler + inputRotateAdd);
    }

    void FrameRunStart()
    {
        targetCamTransLocalPosition = deltaVector1;
        TurnBySpeed();
        targetRotation = TurnedWithTarget(currentRotationEuler + triggerRotateAdd);
    }

    void FrameDownhill()
    {
        var offset = Clear(Ease.Mix(deltaVector0, deltaVector1, SpeedShare));
        if (GameRules.Now.EasesCameraOffset)
            targetCamTransLocalPosition = offset;
        else
            camTrans.LocalPosition = offset;
        TurnBySpeed();
        var turn = currentRotationEuler + triggerRotateAdd;
        targetRotation = staysUpright ? Turned(turn) : TurnedWithTarget(turn);
    }

    void FrameLiveOps()
    {
        targetCamTransLocalPosition = additionalDeltaVectorLiveOps;
        currentRotationEuler = Ease.Mix(currentRotationEuler, rotationEulerLiveOps, Clock.Delta);
        targetRotation = TurnedWithTarget(currentRotationEuler + triggerRotateAdd);
    }

    // The yaw comes in twice, here and with the player's own turn: levels run along z, where it is 0.
    void TurnBySpeed() => currentRotationEuler = Ease.Mix(rotationEuler0, rotationEuler1, SpeedShare).WithY(target!.Euler.Y);

    static bool CanDrag =>
        !BlockRotateInput && BoardManager.Instance is { CurrentBoard: BoardManager.Board.playMenu or BoardManager.Board.liveOps_playMenu } && !PopupMark.IsAnyUp;

    void Drag()
    {
        if (Controls.PointerPressed)
            lastMouseViewportPos = MouseViewportPos;
        if (!Controls.PointerHeld)
            return;
        var moved = MouseViewportPos - lastMouseViewportPos;
        inputRotateAdd.Y = Math.Clamp(inputRotateAdd.Y + moved.X * rotateInputSpeed, rotateMinMaxX.X, rotateMinMaxX.Y);
        if (rotateOnInputUpDown)
            inputRotateAdd.X = Math.Clamp(inputRotateAdd.X - moved.Y * rotateInputSpeed, rotateMinMaxY.X, rotateMinMaxY.Y);
        lastMouseViewportPos = MouseViewportPos;
    }
}
