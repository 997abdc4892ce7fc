using Hurtle.Cameras;
using Tumble.Drawing;

namespace Hurtle.Ragdolls;

/// <summary>A hero's own eyes: a little after the start the picture flies into his head.</summary>
public sealed partial class RagdollController
{
    /// <summary>In his head; without one the main camera shows him all the way.</summary>
    public Camera? cameraFPV;

    /// <summary>Real seconds until the picture begins to fly in, and seconds of game time that it takes.</summary>
    public float cameraDelayFPV = 0.25f, cameraTransitionTimeFPV = 0.75f;

    /// <summary>From the way through that time to the way through the picture's flight.</summary>
    public Curve cameraFactorCurve = Curve.EaseInOut();

    /// <summary>Where the eyes are while the player holds.</summary>
    public Vector3 cameraInputPositionFPV = new(0, 0.7f, 0);

    Transform cameraTransFPV = null!;
    Vector3 targetCameraRotationFPV;
    float defaultFieldOfViewFPV;
    bool canUseCameraFPV, isAnimatingCameraFPV;

    void SetUpCameraFPV()
    {
        canUseCameraFPV = Alive(cameraFPV);
        if (!canUseCameraFPV)
            return;
        cameraTransFPV = cameraFPV!.Transform;
        cameraFPV.Object.SetActive(false);
    }

    public void EnableCameraFPV()
    {
        if (canUseCameraFPV && CameraMove.Instance is { } rig)
            Run(FlyIn(rig.Cam));
    }

    IEnumerator FlyIn(Camera main)
    {
        isAnimatingCameraFPV = true;
        if (cameraDelayFPV > 0.001f)
            yield return Wait.RealSeconds(cameraDelayFPV);
        float view = main.fieldOfView;
        defaultFieldOfViewFPV = cameraFPV!.fieldOfView;
        cameraTransFPV.Place(main.Transform.Position, main.Transform.Rotation);
        cameraFPV.fieldOfView = view;
        cameraFPV.Object.SetActive(true);
        main.Enabled = false;
        var (from, turn) = (cameraTransFPV.LocalPosition, cameraTransFPV.LocalRotation);
        for (float t = 0; t <= cameraTransitionTimeFPV && cameraTransitionTimeFPV > 0.001f; t += Clock.Delta)
        {
            float f = cameraFactorCurve.At(t / cameraTransitionTimeFPV);
            LookFPV(Ease.Mix(from, Vector3.Zero, f), Ease.Mix(turn, Quaternion.Identity, f), Ease.Mix(view, defaultFieldOfViewFPV, f));
            yield return null;
        }
        LookFPV(Vector3.Zero, Quaternion.Identity, defaultFieldOfViewFPV);
        isAnimatingCameraFPV = false;
    }

    public void DisableCameraFPV()
    {
        if (!canUseCameraFPV || !cameraFPV!.Object.ActiveInTree)
            return;
        Stop(nameof(FlyIn));
        cameraFPV.Object.SetActive(false);
        if (CameraMove.Instance is { } rig)
            rig.Cam.Enabled = true;
    }

    /// <summary>Up and down with the hold, and a little of his roll.</summary>
    void MoveCameraFPV(bool isHeld)
    {
        if (!canUseCameraFPV)
            return;
        targetCameraRotationFPV.Z = bFlying ? -flyingRotationEuler.Z / 3 : 0;
        if (isAnimatingCameraFPV)
            return;
        targetCameraRotationFPV.X = isHeld ? 30 : 0;
        float share = Clock.Delta * currentRotationLerpSpeed;
        LookFPV(
            Ease.Mix(cameraTransFPV.LocalPosition, isHeld ? cameraInputPositionFPV : Vector3.Zero, share),
            Ease.Slerp(cameraTransFPV.LocalRotation, Angles.ToTurn(targetCameraRotationFPV), share),
            Ease.Mix(cameraFPV!.fieldOfView, defaultFieldOfViewFPV * (isHeld ? 1.175f : 1), 3 * Clock.Delta));
    }

    void LookFPV(Vector3 at, Quaternion turn, float view)
    {
        cameraTransFPV.LocalPosition = at;
        cameraTransFPV.LocalRotation = turn;
        cameraFPV!.fieldOfView = view;
    }
}
