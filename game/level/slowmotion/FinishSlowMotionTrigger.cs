using Hurtle.Cameras;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>
/// The last metres before the finish, in slow motion: while the vehicle is in here and the finish still stands. Once its driver tumbles, the
/// player watches him, and its own way there isn't slowed any more.
/// </summary>
public sealed class FinishSlowMotionTrigger : Component, ITriggerEntered, ITriggerLeft
{
    /// <summary>Real seconds after which it has been shown for long enough: who creeps to the finish does so in his own time.</summary>
    const float Longest = 2.5f;

    bool finishedLevel, slowMoEnabled, wasShown;
    float endsAt;
    IVehicle? vehicle;

    protected override void OnFirstFrame() => FinishTarget.OnFinishTriggerEvent += HandleFinish;
    protected override void OnDestroyed() => FinishTarget.OnFinishTriggerEvent -= HandleFinish;

    public void OnTriggerEntered(Collider other)
    {
        if (slowMoEnabled || wasShown || finishedLevel || Player.VehicleOf(other) is not { } comer || IsForgotten(comer))
            return;
        vehicle = comer;
        slowMoEnabled = true;
        endsAt = Clock.Real + Longest;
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
        wasShown |= slowMoEnabled && Clock.Real > endsAt;
        if (slowMoEnabled && (wasShown || vehicle is null or { IsStanding: true } || IsForgotten(vehicle)))
            EndSlowMotion();
    }

    static bool IsForgotten(IVehicle vehicle) => vehicle.Driver is { physicRagdollEnabled: true };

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
