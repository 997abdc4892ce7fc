using Hurtle.Levels;
using Tumble.UI;

namespace Hurtle.Cameras;

/// <summary>How it flies in, turns after the jump, and draws back at the finish.</summary>
public sealed partial class CameraPOV
{
    /// <summary>For each level: flies from the goal to the hero on the first attempt.</summary>
    public bool[] playAnimFromSceneTargetToPlayerOnFirstAttemptAtLevelIndex = [];
    public bool playAnimFromSceneTargetToPlayer;

    /// <summary>Canvases that are hidden during such a flight.</summary>
    public Canvas[] playAnimFromSceneTargetToPlayerCanvasToDisabled = [];

    /// <summary>
    /// The camera's places at the beginning and the end of the flight, seen from the hero; a flight from the goal begins as far from that.
    /// </summary>
    public Vector3 startCameraDelta0 = new(12, 1, 0), startCameraDelta1 = new(0, 1, -4);
    public float startCameraAnimSpeed = 6;

    /// <summary>The camera turns so many seconds after the jump, and takes another place.</summary>
    public bool rotateToUpAfterHit;
    public float rotateToUpAfterHitSpeed = 1, rotateToUpAfterHitDelay = 1.7f;
    public Vector3 afterHitRotationEuler = new(75, 0, 0), afterHitDelta;

    /// <summary>The camera stays at the finish, and sees more and more from there.</summary>
    public bool dontSwitchToNormalCamAtGameplayEnd;
    public Vector3 afterFinishDelta;
    public float afterFinishFOV = 100;

    Quaternion afterHitRotation;
    float hitTime = -1, afterHitRotationFactor, startRotattionFactor, finishFOVChangeSpeed = 8, finishDeltaChangeSpeed = 0.66f;
    bool lerpToNormalRotation;

    void BeginAtGoal(Transform target)
    {
        if (SceneTarget.Ins.OrNull() is { } goal)
            startCameraDelta0 += goal.Transform.Position - target.Position;
        delta = startCameraDelta0;
        Transform.Position = target.Position + delta;
        ShowCanvases(false);
    }

    void ShowCanvases(bool shown)
    {
        foreach (var canvas in playAnimFromSceneTargetToPlayerCanvasToDisabled)
            if (Alive(canvas))
                canvas.Enabled = shown;
    }

    IEnumerator FlyIn()
    {
        startRotattionFactor = 0;
        while (startRotattionFactor < 1 && hitTime <= 0)
        {
            startRotattionFactor += (1.01f - startRotattionFactor) * Math.Clamp(Clock.Delta * startCameraAnimSpeed, 0, 1);
            delta = Ease.Mix(startCameraDelta0, startCameraDelta1, Math.Clamp(startRotattionFactor, 0, 1));
            yield return null;
        }
        if (hitTime > 0)
            delta = startCameraDelta1;
        lerpToNormalRotation = true;
        playAnimFromSceneTargetToPlayer = false;
        ShowCanvases(true);
    }

    void TurnAfterJump()
    {
        if (hitTime < 0)
            hitTime = Clock.Now;
        if (Clock.Now <= hitTime + rotateToUpAfterHitDelay)
            return;
        Transform.Rotation = Quaternion.Lerp(defaultRotation, afterHitRotation, afterHitRotationFactor);
        ShiftAfterJump();
    }

    void ShiftAfterJump()
    {
        delta = Ease.Mix(delta, afterHitDelta, Math.Clamp(afterHitRotationFactor, 0, 1));
        afterHitRotationFactor += Clock.Delta * rotateToUpAfterHitSpeed;
    }

    void Finish()
    {
        if (!dontSwitchToNormalCamAtGameplayEnd)
        {
            Object.SetActive(false);
            return;
        }
        float time = Clock.UnscaledDelta;
        delta = Vectors.Towards(delta, afterFinishDelta, finishDeltaChangeSpeed * time);
        if (Alive(myCam))
            myCam.fieldOfView = Ease.Towards(myCam.fieldOfView, afterFinishFOV, finishFOVChangeSpeed * time);
        finishDeltaChangeSpeed = Decay(finishDeltaChangeSpeed, time);
        finishFOVChangeSpeed = Decay(finishFOVChangeSpeed, time);
    }

    static float Decay(float speed, float time) => MathF.Max(0, Ease.Mix(speed, -0.1f, 0.1f * time));
}
