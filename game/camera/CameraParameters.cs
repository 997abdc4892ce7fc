using Hurtle.Ragdolls;
using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>What a level wants of the main camera in place of what "Main" says: values count where their switch is on.</summary>
public sealed class CameraParameters : Component
{
    /// <summary>Seconds of game time from the launch to the new distance.</summary>
    const float DistanceDelay = 0.7f;

    /// <summary>The camera sees so many metres far.</summary>
    public bool changeFarClipPlane;
    public float newFarClipPlane = 1500;

    /// <summary>Off: the camera doesn't give way to walls and ground.</summary>
    public bool changePhysicsCamera, enablePhysicsCamera;

    /// <summary>Whether the camera swings back behind the player in flight.</summary>
    public bool allowChangeDisableAutoRotation, disableAutoRotation;

    /// <summary>The rig's turn at rest, in degrees.</summary>
    public bool useRotationEuler0;
    public Vector3 rotationEuler0 = new(-55, 5, 0);

    /// <summary>From the rig to the camera at rest, and at full speed.</summary>
    public bool changeCameraDeltaVector0;
    public Vector3 deltaVector0 = new(0, 10, 0);
    public bool changeCameraDeltaVector1;
    public Vector3 deltaVector1 = new(0, 10, 0);

    /// <summary>From the rig to the camera a little after the launch.</summary>
    public bool changeCameraDeltaVector1OnJump;
    public Vector3 deltaVector1OnJump = new(0, 10, 0);

    /// <summary>How fast the camera swings back behind the player; 1000 is at once. Holds for every level that has these values.</summary>
    public float autorotationSpeedCamera = 1000;

    /// <summary>The camera follows by a share of the way, in each thirtieth of a second.</summary>
    public bool USECameraLerp;
    public float cameraLerpSpeed = 1;

    /// <summary>From the launch on that share goes from one to the other within so many seconds, as the curve says.</summary>
    public bool changeCameraLerpOnJump;
    public float startCameraLerpSpeedOnJump = 0.1f, targetCameraLerpSpeedOnJump = 1, changeCameraLerpDurationOnJump = 2;
    public Curve cameraLerpCurve = Curve.Linear();

    /// <summary>The rig's turn on the menu, whatever way the vehicle stands.</summary>
    public bool changeCustomStartCameraRotation;
    public Vector3 customStartCameraRotationEuler = new(-55, 0, 0);

    /// <summary>From the rig to the camera at the finish, and after a run that wasn't won.</summary>
    public bool changeEskavelFinishTargetDelta;
    public Vector3 eskavelFinishTargetDelta = new(0, 22, 0);
    public bool changeEskavelFinishTargetDeltaOnLose;
    public Vector3 eskavelFinishTargetDeltaOnLose = new(0, 17, 0);

    public bool changeFinishTargetRotationEuler;
    public Vector3 finishTargetRotationEuler = new(-30, 75, 0);
    public bool changeFlyingAndLandingTargetRotationEuler;
    public Vector3 flyingAndLandingTargetRotationEuler = new(-60, 75, 0);

    protected override void OnCreated()
    {
        AnimationBeginningGame.OnAnimationEnded += OnLaunched;
        RearWheelDrive.AdditionalEvents.OnCarJumpEvent += OnJumped;
        if (CameraMove.Instance is not { } rig)
            return;
        if (useRotationEuler0)
            rig.rotationEuler0 = rotationEuler0;
        if (changePhysicsCamera && !enablePhysicsCamera)
            Destroy(rig.Get<Body>());
    }

    protected override void OnFirstFrame()
    {
        GameManager.Instance?.OnGameplayStop.Add(OnRunEnded);
        CameraMove.AutoRotationSpeed = autorotationSpeedCamera;
        if (CameraMove.Instance is { } rig)
            Apply(rig);
    }

    protected override void OnDestroyed()
    {
        AnimationBeginningGame.OnAnimationEnded -= OnLaunched;
        RearWheelDrive.AdditionalEvents.OnCarJumpEvent -= OnJumped;
        GameManager.Instance?.OnGameplayStop.Remove(OnRunEnded);
    }

    void Apply(CameraMove rig)
    {
        if (allowChangeDisableAutoRotation)
            rig.disableAutoRotation = disableAutoRotation;
        if (useRotationEuler0)
            rig.rotationEuler0 = rotationEuler0;
        if (changeCameraDeltaVector0)
            rig.Cam.Transform.LocalPosition = rig.deltaVector0 = deltaVector0;
        if (changeCameraDeltaVector1)
            rig.deltaVector1 = deltaVector1;
        if (USECameraLerp)
            (rig.CameraLerpSpeed, rig.useLerpUpdatePosMethod) = (cameraLerpSpeed, true);
        if (changeCustomStartCameraRotation)
            (rig.customStartCameraRotationEuler, rig.useCustomStartCameraRotation) = (customStartCameraRotationEuler, true);
        if (changeEskavelFinishTargetDelta)
            rig.eskavelFinishTargetDelta = eskavelFinishTargetDelta;
        if (changeFinishTargetRotationEuler)
            rig.finishTargetRotationEuler = finishTargetRotationEuler;
        if (changeFlyingAndLandingTargetRotationEuler)
            rig.flyingAndLandingTargetRotationEuler = flyingAndLandingTargetRotationEuler;
        if (changeFarClipPlane)
            rig.Cam.far = newFarClipPlane;
    }

    /// <summary>A hero whom nobody strikes is launched as he jumps.</summary>
    void OnJumped()
    {
        if (GameRules.Now.HeroTumbles && Find.First<AnimationBeginningGame>() is null)
            OnLaunched();
    }

    void OnLaunched()
    {
        if (changeCameraLerpOnJump && CameraMove.Instance is { } rig)
        {
            rig.useLerpUpdatePosMethod = true;
            Run(ChangeLerp(rig));
        }
        Later(ChangeCameraDelta, DistanceDelay);
    }

    void ChangeCameraDelta()
    {
        if (changeCameraDeltaVector1OnJump && CameraMove.Instance is { } rig)
            rig.deltaVector1 = deltaVector1OnJump;
    }

    IEnumerator ChangeLerp(CameraMove rig)
    {
        rig.CameraLerpSpeed = startCameraLerpSpeedOnJump;
        for (float t = 0; t < changeCameraLerpDurationOnJump;)
        {
            yield return null;
            t += Clock.Delta;
            rig.CameraLerpSpeed = Ease.Mix(startCameraLerpSpeedOnJump, targetCameraLerpSpeedOnJump, cameraLerpCurve.At(t / changeCameraLerpDurationOnJump));
        }
        rig.CameraLerpSpeed = targetCameraLerpSpeedOnJump;
    }

    void OnRunEnded()
    {
        if (!GameManager.win && changeEskavelFinishTargetDeltaOnLose && CameraMove.Instance is { } rig)
            rig.eskavelFinishTargetDelta = eskavelFinishTargetDeltaOnLose;
    }
}
