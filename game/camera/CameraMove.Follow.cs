using Hurtle.Levels;
using Hurtle.Ragdolls;
using Tumble.Input;

namespace Hurtle.Cameras;

/// <summary>The camera's frame: each state says where to look from, then the rig eases there.</summary>
public sealed partial class CameraMove
{
    /// <summary>The share of the way to a head that moves that it goes in a real second.</summary>
    const float HeadRate = 10;

    /// <summary>Within so many degrees of its goal the view counts as there.</summary>
    const float ViewTolerance = 0.05f;

    /// <summary>Once a finish was hit and the rig has turned as near as this to it, it rests.</summary>
    const float FinishAngle = 15;

    /// <summary>Moves a little at a time, by a share of the way in each thirtieth of a second, in place of the spring.</summary>
    [NotStored] public bool useLerpUpdatePosMethod;
    [NotStored] public float CameraLerpSpeed = 1;

    // What the states work out, and the rest of the frame eases to
    Vector3 currentTargetPosition, currentRotationEuler, targetCamTransLocalPosition;
    Quaternion targetRotation = Quaternion.Identity;

    Vector3 currentVelocityRef, toHead;
    bool isCut;

    protected override void OnLateFrame()
    {
        if (!Alive(target))
            return;
        cam.subjectDistance = Vector3.Distance(camTrans.Position, target.Position);
        foreach (var cut in cuts)
            if (cut.IsOn && cut.Frame())
                return;
        cam.near = usualNear;
        currentTargetPosition = target.Position + deltaPos;
        if (towardsHead > 0 && GameManager.inGameplay && RagdollController.Ins is { physicRagdollEnabled: true })
            currentTargetPosition += toHead = Ease.Mix(toHead, towardsHead * (Face.Position - target.Position), MathF.Min(HeadRate * Clock.UnscaledDelta, 1));
        if (GameRules.Now.ZoomsTowardsGoal)
            FollowProgress();
        if (!Frame())
            return;
        if (GameRules.Now.EasesCameraOffset)
            ShiftCamera(targetCamTransLocalPosition, camLocalPosSpeed * Clock.Delta);
        if (updateRot)
            Turn();
        if (updatePos)
            Move();
        if (!lookAtTarget)
            shake.Frame();
        if (cam.fieldOfView != targetFieldOfView)
            Zoom();
        if (isCut)
            CutSight();
        isCut = false;
    }

    /// <summary>The next view comes at once, in place of easing there from where the camera is.</summary>
    internal void CutToView() => isCut = true;

    float ShareOfWay(float share) => isCut ? 1 : share;

    /// <returns>False if the state can't tell yet where to look from.</returns>
    bool Frame()
    {
        if (cameraState is State.start or State.downhill or State.closeToTarget or State.afterClick && !Alive(targetRigid))
            return false;
        switch (cameraState)
        {
            case State.start: FrameStart(); break;
            case State.downhill: FrameDownhill(); break;
            case State.jump or State.landing: FrameJump(); break;
            case State.flying when GameRules.Now.FramesFlight: FrameFlight(); break;
            case State.finish: FrameFinish(); break;
            case State.startLiveOps: FrameLiveOps(); break;
            case State.closeToTarget: FrameTarget(); break;
            case State.afterClick: FrameRunStart(); break;
        }
        return true;
    }

    void Turn()
    {
        if (lookAtTarget)
        {
            targetRotation = Angles.Look(target!.Position - camTrans.Position);
            camTrans.Rotation = Ease.Mix(camTrans.Rotation, targetRotation, lookAtSpeed * Clock.Delta) * Angles.ToTurn(lookAtOffset);
        }
        else
        {
            Transform.Rotation = Ease.Mix(Transform.Rotation, targetRotation, ShareOfWay(speed * 0.25f * Clock.Delta));
        }
        if (FinishTarget.IsDone && cameraState == State.finish && !GameRules.Now.HasWings)
            updateRot = Angles.Between(Transform.Rotation, targetRotation) >= FinishAngle;
    }

    void Move() => Transform.Position = isCut ? currentTargetPosition
        : useLerpUpdatePosMethod ? Ease.Mix(Transform.Position, currentTargetPosition, 1 - MathF.Pow(1 - CameraLerpSpeed, 30 * Clock.Delta))
        : Spring.Damp(Transform.Position, currentTargetPosition, ref currentVelocityRef, cameraMoveSmoothTime, Clock.Delta);

    void Zoom()
    {
        cam.fieldOfView = Ease.Mix(cam.fieldOfView, targetFieldOfView, ShareOfWay(speedFieldOfViewChange * Clock.Delta));
        if (MathF.Abs(cam.fieldOfView - targetFieldOfView) < ViewTolerance)
            cam.fieldOfView = targetFieldOfView;
    }

    /// <summary>Brings the camera itself nearer to its place, in the builds whose states do so.</summary>
    void ShiftCamera(Vector3 offset, float share) => camTrans.LocalPosition = Ease.Mix(camTrans.LocalPosition, offset, ShareOfWay(share));

    /// <summary>The rig's turn as seen from the world.</summary>
    static Quaternion Turned(Vector3 degrees) => Angles.ToTurn(degrees);

    /// <summary>The rig's turn as seen from the player, whose yaw is in the degrees too.</summary>
    Quaternion TurnedWithTarget(Vector3 degrees) => target!.Rotation * Angles.ToTurn(degrees);

    /// <summary>How fast the player is, 0 to 1.</summary>
    float SpeedShare => Math.Clamp(targetRigid!.Velocity.Length() * velocityMagnitudeRotationFactor, 0, 1);

    static bool IsHeld => Controls.PointerHeld;
}
