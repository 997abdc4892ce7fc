using Hurtle.Modes.LiveOps;
using Tumble.Input;

namespace Hurtle.Modes.Sideview;

/// <summary>What the camera does at the sling.</summary>
public sealed partial class CameraMove2D
{
    /// <summary>Metres a second of the flight back to the sling, and metres from it where that ends.</summary>
    const float FlightSpeed = 24, FlightEnd = 10;

    /// <summary>Seconds of real time that a far wreck is shown.</summary>
    const float CloseUpTime = 1.66f;
    const float CloseUpHeight = 5;

    /// <summary>Seconds of real time that one sees what the eye has cut to, before it cuts to the next wreck.</summary>
    const float LeastSeen = 0.5f;

    /// <summary>How fast the eye comes to its distance here, per second.</summary>
    const float EyeRate = 100;

    Transform? slingshotTrans;
    State returnToState;
    Vector3 closeUpPosition;
    float slingshotPosFactor;
    double cutAt = double.NegativeInfinity;

    void ShowSling(State newState)
    {
        if (newState == State.cameraCloseUp)
            return;
        slingshotTrans = SlingshotController.Instance?.Transform;
        if (newState != State.slingshotSceneStart || !Alive(slingshotTrans))
            return;
        targetPosition = new Vector3(LiveOpsSceneManager.Instance?.currentCameraMaxX ?? 0, slingshotTrans.Position.Y, zPos);
        Transform.Position = targetPosition;
    }

    /// <summary>Shows what was wrecked far from the car. Nobody shoots meanwhile, so who pulls already isn't called away.</summary>
    public void SetCloseUp(Transform wreck)
    {
        if (state is not (State.follow or State.slingshot) || SlingshotController.Instance is not { IsPulled: false } sling)
            return;
        if (Clock.RealSince(cutAt) is var seenFor && seenFor < LeastSeen)
        {
            Run(SetCloseUpAfter(LeastSeen - seenFor, wreck, state));
            return;
        }
        returnToState = state;
        closeUpPosition = new Vector3(wreck.Position.X, MathF.Max(wreck.Position.Y, CloseUpHeight), zPos);
        sling.blockInput = true;
        SetState(State.cameraCloseUp);
        CutTo(closeUpPosition);
        Run(EndCloseUp(sling));
    }

    /// <param name="before">Another state by then is another shot, which counts for more.</param>
    IEnumerator SetCloseUpAfter(float seconds, Transform wreck, State before)
    {
        yield return Wait.RealSeconds(seconds);
        if (Alive(wreck) && state == before)
            SetCloseUp(wreck);
    }

    /// <summary>To the sling, or to whom it follows.</summary>
    internal void CutTo(State newState)
    {
        SetState(newState);
        if (state == State.follow && Alive(targetRigid))
            targetPosition = new Vector3(targetPosition2D, zPos + targetRigid.Transform.Position.Z);
        else
            LookAtSling();
        CutTo(targetPosition);
    }

    /// <summary>On its way there it would fly through ramps and houses.</summary>
    void CutTo(Vector3 place)
    {
        (Transform.Position, currentVelocityRef, cutAt) = (place, default, Clock.RealTime);
        RunViews.Known?.Cut();
    }

    IEnumerator EndCloseUp(SlingshotController sling)
    {
        yield return Wait.RealSeconds(CloseUpTime);
        if (state == State.cameraCloseUp)
            CutTo(returnToState);
        if (Alive(sling) && LiveOpsManager.Instance is not { win: true })
            sling.blockInput = false;
    }

    /// <returns>False where the rig stays as it is in this frame.</returns>
    bool LookAtSling()
    {
        if (state == State.cameraCloseUp)
        {
            targetPosition = closeUpPosition;
            PlaceEye(0, EyeRate);
            return true;
        }
        if (!Alive(slingshotTrans))
            return true;
        var sling = slingshotTrans.Position;
        if (state == State.slingshotSceneStart)
            return FlyBack(sling);
        slingshotPosFactor = MathF.Min(slingshotPosFactor + Clock.Delta, 2);
        float aside = LiveOpsManager.Instance?.cameraScrollbar.OrNull() is { } scrollbar
            ? scrollbar.Value * (LiveOpsSceneManager.Instance?.currentCameraMaxX ?? 0) : 0;
        targetPosition = new Vector3(sling.X + slingshotPosFactor * 6 + aside, sling.Y, zPos);
        PlaceEye(slingshotPosFactor, EyeRate);
        return true;
    }

    bool FlyBack(Vector3 sling)
    {
        if (Controls.PointerPressed)
        {
            SetState(State.slingshot);
            return false;
        }
        if (MathF.Abs(targetPosition.X - sling.X) > FlightEnd)
            targetPosition.X = Ease.Towards(targetPosition.X, sling.X, FlightSpeed * Clock.Delta);
        else
            SetState(State.slingshot);
        return true;
    }
}
