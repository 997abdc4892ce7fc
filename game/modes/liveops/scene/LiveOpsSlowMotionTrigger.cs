using Hurtle.Cameras;
using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Modes.LiveOps;

/// <summary>The last metres before a mission's target, in slow motion and seen closely, as long as the vehicle is in here and hasn't won.</summary>
public sealed class LiveOpsSlowMotionTrigger : Component, ITriggerEntered, ITriggerLeft
{
    /// <summary>The vehicle is in here, and may still win.</summary>
    public bool slowMoEnabled { get; private set; }

    static bool IsWon => LiveOpsManager.Instance is { win: true };

    /// <summary>m/s: who has crashed here isn't watched any longer.</summary>
    const float Slowest = 8;

    protected override void OnFirstFrame() => LiveOpsManager.Instance?.LevelWin.Add(DisableSlowMotion);
    protected override void OnDestroyed() => LiveOpsManager.Instance?.LevelWin.Remove(DisableSlowMotion);

    public void OnTriggerEntered(Collider other)
    {
        if (slowMoEnabled || IsWon || Player.VehicleOf(other) is null || IsSlow)
            return;
        slowMoEnabled = true;
        CameraMove.Instance?.SetState(CameraMove.State.closeToTarget);
        StopAll();
        Run(TimeChange.By(-TimeChange.Fall));
    }

    public void OnTriggerLeft(Collider other)
    {
        if (!IsWon && Player.VehicleOf(other) is not null)
            DisableSlowMotion();
    }

    static bool IsSlow => Played.Current is not { } vehicle || vehicle.Velocity.Length() < Slowest;

    protected override void OnFrame()
    {
        if (slowMoEnabled && !IsWon && IsSlow)
            DisableSlowMotion();
    }

    void DisableSlowMotion()
    {
        if (!slowMoEnabled)
            return;
        slowMoEnabled = false;
        CameraMove.Instance?.SetState(CameraMove.State.landing);
        StopAll();
        Run(TimeChange.By(IsWon ? TimeChange.RiseAfterWin : TimeChange.Rise));
    }
}
