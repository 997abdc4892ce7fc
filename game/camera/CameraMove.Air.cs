/*
 * Chooses the camera's turn, target point and offset for the jump, flight, landing, finish and
 * close approach. FrameJump hands over to FramePlane, FrameHero or FrameVehicle by the rules of
 * the game, while FrameFlight, FrameFinish and FrameTarget each handle a phase of their own. They
 * build currentRotationEuler from a preset or its last value, add yaw and corrections, and only
 * then turn it into targetRotation, so a change made after that step is lost for the frame. The
 * orbit and the eased flying angles outlast a frame, which lets one phase carry on from where
 * another left them.
 */
using Hurtle.Levels;
using Hurtle.Ragdolls;

namespace Hurtle.Cameras;

/// <summary>From where the camera looks from the jump to the end of the run.</summary>
public sealed partial class CameraMove
{
    /// <summary>Pitch, in degrees, with which it shows a hero who falls.</summary>
    const float FallingAngle = -20;

    /// <summary>Share of the way to the goal from which on the view is narrow.</summary>
    const float NearGoal = 0.65f;

    /// <summary>The share of the way back to its distance that the camera goes in a second after a break, where it else keeps to the flight's.</summary>
    const float BackFromBreak = 2;

    readonly Orbit orbit = new();
    readonly WayToGoal way = new();

    float finishRotateCameraSpeed = 40;
    /// <summary>
    /// Kept apart from currentRotationEuler, which starts again from the preset in each frame of
    /// jump and flight; easing that directly would never get beyond its first step.
    /// </summary>
    float flyingXAngle, flyingZAngle, flyingStateDelta;
    /// <summary>
    /// Latches the narrowing in FollowProgress, so that it sets the view once and doesn't overwrite
    /// later changes on the remaining way.
    /// </summary>
    bool isCloserFieldOfView;
    Vector3 finishTargetCameraPos;

    /// <summary>The nearer a hero comes to the goal, the lower in the picture he is, and the narrower is the view.</summary>
    void FollowProgress()
    {
        if (way.End is null || cameraState != State.flying)
        {
            deltaPos.Y = Ease.Mix(deltaPos.Y, 0, 2 * Clock.Delta);
            return;
        }
        float done = way.ShareDone(currentTargetPosition);
        // Grows with the share done: halfway there it is half of endDeltaPosY. The clamp holds it
        // within that range if the share leaves 0 to 1.
        deltaPos.Y = endDeltaPosY * Math.Clamp(done, 0, 1);
        if (way.Views is { } views)
            targetFieldOfView = views.At(done);
        else if (done > NearGoal && !isCloserFieldOfView)
            (isCloserFieldOfView, targetFieldOfView, speedFieldOfViewChange) = (true, 90, 0.33f);
    }

    /// <summary>The jump, and after the landing.</summary>
    void FrameJump()
    {
        bool hasLanded = cameraState == State.landing;
        // Closeness is restCloseness at 1.5 m/s and 1 at 7 m/s, so the separate landing offset
        // shrinks as the player comes to rest.
        var delta = hasLanded && useSeparateLandingTargetDelta ? separateLandingTargetDelta * Closeness : Clear(flyingAndLandingTargetDelta);
        currentRotationEuler = flyingAndLandingTargetRotationEuler;
        if (GameRules.Now.RisesWithPlane)
            FramePlane(delta);
        else if (GameRules.Now.HeroFlies)
            FrameHero(delta);
        else
            FrameVehicle(delta, hasLanded);
        // Has to come last: the search for a clear view tests the finished turn and offset. Before
        // the landing only the correction from the rig's contacts is added.
        targetRotation = Turned(currentRotationEuler + (hasLanded ? TurnForClearView(ShotOf(target!.Position, currentRotationEuler, delta)) : triggerRotateAdd));
    }

    void FrameVehicle(Vector3 delta, bool hasLanded)
    {
        if (GameRules.Now.HeroTumbles)
            ShiftCamera((boneBreak.HasBegun ? delta : deltaVector1) * ZoomIn * ZoomOut, 6 * Clock.UnscaledDelta);
        if (GameRules.Now.MovesCameraSlowly)
            ShiftCamera(delta, 0.01f * Clock.Delta);
        else
            targetCamTransLocalPosition = delta;
        // Runs after the offset is assigned above, because FollowThrown replaces that target with
        // the shortened one.
        if (!hasLanded && thrownCloseness < 1 && IsOut && !GameRules.Now.HeroAlone)
            FollowThrown(delta);
        if (hasLanded && landingOrbitSpeed != 0)
            CircleLanding();
        else if (disableAutoRotation)
            SwingBehind(GameRules.Now.CameraLeavesAtClick || GameManager.liveOps || isWide ? 60 : 30 * AutoRotationSpeed);
        else if (!GameRules.Now.KeepsOrbit)
            orbit.Wane();
        currentRotationEuler.Y += orbit.Degrees;
        if (!hasLanded)
            return;
        currentRotationEuler.X -= landingLift;
        // Acts only below half speed, when it draws the camera in by slowMotionCloseness in real
        // time.
        ChangeDistance(delta);
    }

    /// <summary>The rig itself turns along: by easing alone it would stand still while the game does, and that is when a break is to be seen.</summary>
    void CircleLanding()
    {
        // The same step goes to the orbit and to the rig, so the target turn moves along with it.
        // At 20 degrees a second, a real frame of 0.02 s gives 0.4 degrees.
        float step = landingOrbitSpeed * Clock.UnscaledDelta;
        orbit.Turn(step);
        Transform.Rotation = Angles.ToTurn(0, step, 0) * Transform.Rotation;
    }

    void FrameHero(Vector3 delta)
    {
        ShiftCamera(delta, (boneBreak.HasBegun ? BackFromBreak : 0.05f) * Clock.Delta);
        if (RagdollController.Ins is not { IsOnFeet: true, isRunning: false })   // who stands and waits is still to see where he will run
            orbit.Wane();
        // Without a RagdollController this counts as falling too, unless the player is holding.
        bool isFalling = !IsHeld && RagdollController.Ins is not { IsOnFeet: true };
        flyingXAngle = Ease.Mix(flyingXAngle, isFalling ? FallingAngle : flyingAndLandingTargetRotationEuler.X, Clock.Delta);
        currentRotationEuler.X = flyingXAngle;
        currentRotationEuler.Y += orbit.Degrees;
    }

    void FramePlane(Vector3 delta)
    {
        ShiftCamera(delta, 5 * Clock.Delta);
        // Tests the offset after Closeness has scaled it, so at a closeness of 0.5 the landing
        // field itself rises to about 24. The rise shows from the next frame on, as delta was read
        // before.
        if (delta.Y < 12)
            RisePlaneCamera(2 * Clock.Delta);
        if (!GameManager.liveOps || cameraState != State.jump)
            return;
        orbit.Swing(2);
        currentRotationEuler.Y += orbit.Degrees;
    }

    /// <summary>
    /// Must pick the same field from which FrameJump took delta; otherwise the height tested there
    /// would not change and the rise would not end.
    /// </summary>
    void RisePlaneCamera(float metres)
    {
        if (cameraState == State.landing && useSeparateLandingTargetDelta)
            separateLandingTargetDelta.Y += metres;
        else
            flyingAndLandingTargetDelta.Y += metres;
    }

    void FrameFlight()
    {
        var rider = RagdollController.Ins;
        if (rider is not null)
            Rise(rider);
        ShiftCamera(flyingAndLandingTargetDelta, 0.05f * Clock.Delta);
        // Heads for the opposite of the preset's yaw, so that the two add up to 0: a preset of 30
        // sends the orbit to -30.
        SwingBehind(isWide ? 60 : 30);
        currentRotationEuler = flyingAndLandingTargetRotationEuler;
        // A rider whose physics ragdoll is on gets neither lean, and keeps the preset pitch and
        // roll.
        if (rider is { physicRagdollEnabled: false })
            LeanWithHero(rider.currentMouseDelta);
        else if (rider is null && !GameRules.Now.KeepsOrbit && NewCarCounterManager.Instance?.CarScript is { afterFirstHit: false } vehicle)
            LeanWithVehicle(vehicle.currentMouseDelta);
        currentRotationEuler.Y += orbit.Degrees;
        targetRotation = Turned(currentRotationEuler + triggerRotateAdd);
    }

    void Rise(RagdollController rider)
    {
        // Adds the whole rise so far, not the last step, so the target position must come in
        // without it.
        currentTargetPosition.Y += flyingStateDelta;
        if (flyingStateDelta >= deltaPositionFlying)
            return;
        flyingStateDelta += Clock.Delta;
        // The scale falls as the rise grows: 0.4 m up leaves 0.6. It stays positive only if
        // deltaPositionFlying is below 1 by more than a frame's step.
        rider.SetAnimTransScale(1 - flyingStateDelta);
    }

    void LeanWithHero(float drag)
    {
        flyingXAngle = Ease.Mix(flyingXAngle, IsHeld ? flyingAndLandingTargetRotationEuler.X : FallingAngle, Clock.Delta);
        // Letting go keeps the last roll, while the pitch goes on to FallingAngle. A drag of 300
        // reaches the limit of 30 degrees.
        if (IsHeld)
            flyingZAngle = Ease.Mix(flyingZAngle, Math.Clamp(drag * 0.1f, -30, 30), 3 * Clock.Delta);
        (currentRotationEuler.X, currentRotationEuler.Z) = (flyingXAngle, flyingZAngle);
    }

    void LeanWithVehicle(float drag)
    {
        // Unlike the hero, a vehicle levels out once released. Its limit of 15 degrees is reached
        // at a drag of 150.
        flyingZAngle = IsHeld
            ? Ease.Mix(flyingZAngle, Math.Clamp(drag * 0.1f, -15, 15), 3.5f * Clock.Delta)
            : Ease.Mix(flyingZAngle, 0, 1.5f * Clock.Delta);
        currentRotationEuler.Z = flyingZAngle;
    }

    void FrameFinish()
    {
        currentRotationEuler = finishTargetRotationEuler;
        if (GameRules.Now.FollowsAtFinish && !portraysHero)
        {
            FollowAtFinish();
            return;
        }
        currentTargetPosition = driftsAlong ? AboveSurface(portrait.MiddleOf(target!)) : finishTargetCameraPos;   // who sinks stays in the picture's middle with the surface
        var delta = useSeparateFinishTargetDelta ? separateFinishTargetDelta : flyingAndLandingTargetDelta;
        // May change delta, so it precedes both the shift and the search for a clear view.
        if (resultTilt != 0 && GameRun.Now is { IsOn: false, AwaitsCard: false })
            LookBelowPlayer(ref delta);
        if (portraysHero)
            ShiftCamera(delta, DistanceRate * Clock.UnscaledDelta);
        else if (GameRules.Now.MovesCameraSlowlyAtFinish && !FinishTarget.IsDone)
            ShiftCamera(delta, Clock.Delta);
        else
            targetCamTransLocalPosition = delta;
        var sway = FinishTarget.IsDone ? default : SwayRoundPlayer();
        targetRotation = Turned(currentRotationEuler + sway + TurnForClearView(ShotOfEnd(delta)));
    }

    void FollowAtFinish()
    {
        if (GameRules.Now.LooksDownAtFinish)
        {
            camTrans.LookAt(target!.Position);
            eskavelFinishTargetDelta = new Vector3(0, GameManager.win ? 13 : 17, 0);
        }
        ShiftCamera(eskavelFinishTargetDelta, Clock.Delta);
        CircleFinish();
        targetRotation = Turned(currentRotationEuler + triggerRotateAdd);
        currentTargetPosition = target!.Position;
    }

    void CircleFinish()
    {
        orbit.Circle(finishRotateCameraSpeed);
        // In live ops the orbit still advances, but the picture doesn't turn with it.
        if (!GameManager.liveOps)
            currentRotationEuler.Y += orbit.Degrees;
    }

    /// <summary>Nearer to the target: the faster the player is, the sooner.</summary>
    void FrameTarget()
    {
        // Eases on from the last frame's turn, with no preset set first, so the approach begins at
        // whatever angle the phase before left.
        currentRotationEuler = Ease.Mix(currentRotationEuler, rotationEulerCloseToTarget, SpeedShare);
        if (GameRules.Now.HeroAlone)
            (currentTargetPosition, targetFieldOfView) = (target!.Position, 50);
        else
            targetCamTransLocalPosition = additionalDeltaVectorCloseToTarget;
        targetRotation = Turned(currentRotationEuler + triggerRotateAdd);
    }

    /// <summary>Back to behind the player.</summary>
    void SwingBehind(float degreesPerSecond) => orbit.Return(-flyingAndLandingTargetRotationEuler.Y, degreesPerSecond);
}
