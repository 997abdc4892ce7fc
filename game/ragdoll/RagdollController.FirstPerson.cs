using Hurtle.Cameras;
using Tumble.Drawing;

namespace Hurtle.Ragdolls;

/// <summary>A hero's own eyes: a little after the start the picture flies into his head.</summary>
public sealed partial class RagdollController
{
    /// <summary>The camera in his head; without one the main camera shows him all the way.</summary>
    public Camera? cameraFPV;

    /// <summary>Real seconds until the picture begins to fly in, and seconds of game time that it takes.</summary>
    public float cameraDelayFPV = 0.25f, cameraTransitionTimeFPV = 0.75f;

    /// <summary>From the way through that time to the way through the picture's flight.</summary>
    public Curve cameraFactorCurve = Curve.EaseInOut();

    /// <summary>Where the eyes are while the player holds.</summary>
    public Vector3 cameraInputPositionFPV = new(0, 0.7f, 0);

    public void EnableCameraFPV() => eyes.Open();
    public void DisableCameraFPV() => eyes.Close();
}

/// <summary>The camera in a hero's head.</summary>
sealed class HeroEyes(RagdollController hero)
{
    Transform at = null!;
    float usualView;
    bool fliesIn;

    /// <summary>The run is to be seen through his eyes, and he has some.</summary>
    public bool AreUsed { get; private set; }

    public void SetUp()
    {
        AreUsed = EngineObject.Alive(hero.cameraFPV);
        if (!AreUsed)
            return;
        at = hero.cameraFPV!.Transform;
        hero.cameraFPV.Object.SetActive(false);
    }

    public void Open()
    {
        if (AreUsed && CameraMove.Instance is { } rig)
            hero.Run(FlyIn(rig.Cam));
    }

    IEnumerator FlyIn(Camera main)
    {
        fliesIn = true;
        if (hero.cameraDelayFPV > 0.001f)
            yield return Wait.RealSeconds(hero.cameraDelayFPV);
        if (hero.physicRagdollEnabled)
            yield break;   // nothing would close them any more
        float view = main.fieldOfView, time = hero.cameraTransitionTimeFPV;
        usualView = hero.cameraFPV!.fieldOfView;
        at.Place(main.Transform.Position, main.Transform.Rotation);
        hero.cameraFPV.fieldOfView = view;
        hero.cameraFPV.Object.SetActive(true);
        main.Enabled = false;
        var (from, turn) = (at.LocalPosition, at.LocalRotation);
        for (float t = 0; t <= time && time > 0.001f; t += Clock.Delta)
        {
            float f = hero.cameraFactorCurve.At(t / time);
            Look(Ease.Mix(from, Vector3.Zero, f), Ease.Mix(turn, Quaternion.Identity, f), Ease.Mix(view, usualView, f));
            yield return null;
        }
        Look(Vector3.Zero, Quaternion.Identity, usualView);
        fliesIn = false;
    }

    /// <summary>The main camera shows him again.</summary>
    public void Close()
    {
        if (!AreUsed || !hero.cameraFPV!.Object.ActiveInTree)
            return;
        hero.Stop(nameof(FlyIn));
        hero.cameraFPV.Object.SetActive(false);
        if (CameraMove.Instance is { } rig)
            rig.Cam.Enabled = true;
    }

    /// <summary>Up and down with the hold, and a little of his roll.</summary>
    /// <param name="roll">Degrees.</param>
    /// <param name="share">Of the way there, in this frame.</param>
    public void Follow(bool isHeld, float roll, float share)
    {
        if (!AreUsed || fliesIn)
            return;
        Look(
            Ease.Mix(at.LocalPosition, isHeld ? hero.cameraInputPositionFPV : Vector3.Zero, share),
            Ease.Slerp(at.LocalRotation, Angles.ToTurn(isHeld ? 30 : 0, 0, roll), share),
            Ease.Mix(hero.cameraFPV!.fieldOfView, usualView * (isHeld ? 1.175f : 1), 3 * Clock.Delta));
    }

    void Look(Vector3 position, Quaternion turn, float view)
    {
        at.LocalPosition = position;
        at.LocalRotation = turn;
        hero.cameraFPV!.fieldOfView = view;
    }
}
