using Tumble.Physics;

namespace Hurtle;

/// <summary>
/// The last metres before the finish, in slow motion: while the vehicle is in here and the finish still stands. Once its driver tumbles, the
/// player watches him, and its own way there isn't slowed any more.
/// </summary>
public sealed class FinishSlowMotionTrigger : Component, ITriggerEntered, ITriggerLeft
{
    bool finishedLevel, slowMoEnabled;
    RearWheelDrive? vehicle;

    protected override void OnFirstFrame() => FinishTarget.OnFinishTriggerEvent += HandleFinish;
    protected override void OnDestroyed() => FinishTarget.OnFinishTriggerEvent -= HandleFinish;

    public void OnTriggerEntered(Collider other)
    {
        if (slowMoEnabled || finishedLevel || Player.VehicleOf(other) is not { } comer || IsForgotten(comer))
            return;
        vehicle = comer;
        slowMoEnabled = true;
        CameraMove.Instance?.SetState(CameraMove.State.closeToTarget);
        StopAll();
        Run(TimeChange.By(-TimeChange.Fall));
    }

    public void OnTriggerLeft(Collider other)
    {
        if (Player.VehicleOf(other) is not null)
            EndSlowMotion();
    }

    /// <summary>Who gets stuck on the last metres doesn't keep all others in slow motion.</summary>
    protected override void OnFrame()
    {
        if (slowMoEnabled && (RearWheelDrive.IsMinVelocityReached || vehicle.OrNull() is { } comer && IsForgotten(comer)))
            EndSlowMotion();
    }

    static bool IsForgotten(RearWheelDrive vehicle) => vehicle.ragdollController.OrNull() is { physicRagdollEnabled: true };

    void HandleFinish()
    {
        finishedLevel = true;
        EndSlowMotion();
    }

    void EndSlowMotion()
    {
        if (!slowMoEnabled)
            return;
        slowMoEnabled = false;
        CameraMove.Instance?.SetState(CameraMove.State.landing);
        StopAll();
        Run(TimeChange.By(finishedLevel ? TimeChange.RiseAfterWin : TimeChange.Rise));
    }
}
