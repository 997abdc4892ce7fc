namespace Hurtle;

/// <summary>
/// After the landing the camera comes close while the game nearly stands still for a break, and backs off first to show a goal that bursts.
/// </summary>
public sealed partial class CameraMove
{
    /// <summary>After the landing and at the end it looks for a clear view, in place of giving way to whatever the rig touches.</summary>
    public bool seeksClearView;

    /// <summary>The part of its distance that is left in slow motion after the landing.</summary>
    public float slowMotionCloseness = 1;

    /// <summary>Once a goal is hit, so many real seconds from so many metres: goals are large. 0 seconds: it stays with the player.</summary>
    public float goalShotTime, goalShotDistance = 20;

    /// <summary>At the end it goes along if the player drifts or slides on, at the height where he came to rest.</summary>
    public bool driftsAlong;

    /// <summary>The share of the way to another distance that it goes in a real second.</summary>
    const float DistanceRate = 5, GoalShotRate = 12;

    /// <summary>Real seconds, and the delay from which it comes down to the usual one.</summary>
    const float CatchUpTime = 1, SlowestDelay = 0.25f;

    /// <summary>Below this time scale a break is on show.</summary>
    const float SlowMotion = 0.5f;

    readonly ClearView clearView = new();
    float goalShotEnd;

    /// <summary>What the rig's turn gets on top, so that the player is seen.</summary>
    Vector3 TurnForClearView(Vector3 player, Vector3 offset) =>
        seeksClearView ? clearView.Seek(new(player, currentRotationEuler, offset, targetRigid)) : triggerRotateAdd;

    /// <summary>In real time, on top of the way back to the usual distance.</summary>
    void ChangeDistance(Vector3 offset)
    {
        if (GameManager.win && goalShotEnd == 0)
            BeginGoalShot();
        if (ShowsGoal)
            ShiftCamera(offset * (goalShotDistance / offset.Length()), GoalShotRate * Clock.UnscaledDelta);
        else if (Clock.Scale < SlowMotion || GameManager.win)
            ShiftCamera(offset * (Clock.Scale < SlowMotion ? slowMotionCloseness : 1), DistanceRate * Clock.UnscaledDelta);
    }

    /// <summary>The rig stays at the goal meanwhile, and the player flies on.</summary>
    bool ShowsGoal => Clock.Real < goalShotEnd;

    /// <summary>Seconds that the rig is behind: after the goal's shot it has some way to make up.</summary>
    float Delay => goalShotEnd > 0 && Clock.Real < goalShotEnd + CatchUpTime
        ? Ease.Mix(SlowestDelay, cameraMoveSmoothTime, (Clock.Real - goalShotEnd) / CatchUpTime) : cameraMoveSmoothTime;

    /// <summary>Who is still in the air takes it down with him, until he is in the water: there he bobs.</summary>
    Vector3 DriftAlong() => finishTargetCameraPos = target!.Position.WithY(
        TriggerReset.isReseted ? finishTargetCameraPos.Y : MathF.Min(finishTargetCameraPos.Y, target.Position.Y));

    void BeginGoalShot()
    {
        goalShotEnd = Clock.Real + goalShotTime;
        foreach (var framing in BuildRules.CameraFramings[State.landing])
            if (framing.Fits(isWide, GameManager.liveOps))
                Take(framing);
    }
}
