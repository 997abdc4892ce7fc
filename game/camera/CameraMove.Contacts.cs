using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>
/// Keeps walls and ground out of the picture: while the rig's own collider, which reaches from the player to the camera, touches something
/// still, the camera rises over the player.
/// </summary>
public sealed partial class CameraMove : ITriggerEntered, ITriggerStayed, ITriggerLeft
{
    /// <summary>Degrees of tilt that count as none.</summary>
    const float NoTilt = 0.01f;

    static readonly State[] statesWithAvoidingCameraPenetration = [State.afterClick, State.downhill, State.flying, State.jump, State.landing];

    int triggerCount;
    Vector3 triggerRotateAdd;

    void ITriggerEntered.OnTriggerEntered(Collider other)
    {
        if (cameraState == State.finish || !IsScenery(other))
            return;
        if (triggerCount == 0)
            Stop(nameof(ResetTriggerRotate));
        triggerCount++;
    }

    void ITriggerStayed.OnTriggerStayed(Collider other)
    {
        if (triggerCount > 0 && IsScenery(other) && Array.IndexOf(statesWithAvoidingCameraPenetration, cameraState) >= 0)
            triggerRotateAdd.X = Ease.Mix(triggerRotateAdd.X, -currentRotationEuler.X, (IsOnRoad ? 0.2f : 0.5f) * Clock.Delta);
    }

    void ITriggerLeft.OnTriggerLeft(Collider other)
    {
        if (cameraState == State.finish || !IsScenery(other) || triggerCount == 0)
            return;
        triggerCount--;
        if (triggerCount == 0)
            Run(ResetTriggerRotate());
    }

    IEnumerator ResetTriggerRotate()
    {
        yield return Wait.Seconds(cameraState is State.flying or State.landing ? 1 : 0.15f);
        for (float rate = 2; MathF.Abs(triggerRotateAdd.X) > NoTilt;)
        {
            rate = IsOnRoad ? 4 : cameraState is State.finish or State.closeToTarget ? 6 : rate;
            triggerRotateAdd.X = Ease.Mix(triggerRotateAdd.X, 0, rate * Clock.FixedStep);
            yield return Wait.Step;
        }
    }

    /// <summary>What the rig touches doesn't count from here on.</summary>
    void BeginFinish()
    {
        if (triggerCount > 0)
        {
            Stop(nameof(ResetTriggerRotate));
            Run(ResetTriggerRotate());
        }
        shake.Trembles = false;
        if (seeksClearView)
            NarrowView();
        FindSeas();
    }

    /// <summary>Who falls into water straight from the air has no landing, whose view shows him large enough.</summary>
    void NarrowView() => Frame(State.landing);

    internal bool IsOnRoad => cameraState is State.downhill or State.afterClick;

    static bool IsScenery(Collider other) => !other.IsTrigger && other.Body is null;
}
