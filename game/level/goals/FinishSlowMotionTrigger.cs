using Tumble.Physics;

namespace Hurtle;

/// <summary>
/// The last metres before the finish, in slow motion: while the vehicle is in here and the finish still stands. Once its driver tumbles, the
/// player watches him, and its own way there isn't slowed any more.
/// </summary>
public sealed class FinishSlowMotionTrigger : Component, ITriggerEntered, ITriggerLeft
{
    /// <summary>By how much the time scale changes in a second of real time: on the way down, and up again, before and after the finish.</summary>
    const float Fall = 80, Rise = 4, RiseAfterFinish = 1;

    const float Slowest = 0.2f;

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
        Run(ChangeTime(-Fall));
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
        Run(ChangeTime(finishedLevel ? RiseAfterFinish : Rise));
    }

    static IEnumerator ChangeTime(float speed)
    {
        float scale = Clock.Scale, goal = speed < 0 ? Slowest : 1;
        while (scale != goal)
        {
            scale = Math.Clamp(scale + speed * Clock.UnscaledDelta, Slowest, 1);
            Clock.Scale = scale;
            yield return null;
        }
    }
}
