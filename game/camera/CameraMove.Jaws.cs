using Hurtle.Ragdolls;

namespace Hurtle.Cameras;

/// <summary>
/// A goal that swallows who comes: the camera doesn't follow him in. It stops before the mouth, and cuts to the other side as he comes out.
/// </summary>
public sealed partial class CameraMove
{
    /// <summary>Metres before the exit up to which the camera goes along with him, and from there to the camera: to a driver, and to a vehicle.</summary>
    const float MouthBeforeExit = 19, FromDriver = 10, FromVehicle = 22;

    /// <summary>Metres over the ground at which it looks, however high he is thrown in there.</summary>
    const float MouthHeight = 2.2f;

    /// <summary>Metres before the exit at which he counts as out, and real seconds after which the camera cuts in any case.</summary>
    const float OutBeforeExit = 5.5f, LongestInside = 3;

    Transform? inside;
    Vector3 exitWay;
    float insideSince;

    /// <summary>He is in there, and the camera before it.</summary>
    public bool WaitsOutside => inside is not null;

    /// <summary>The driver goes in, or that vehicle.</summary>
    /// <param name="comesOutAt">Where he comes out again.</param>
    public void WaitOutside(Transform comesOutAt, Transform? vehicle = null)
    {
        if (winShots.Length == 0 || insideSince > 0 || ShowsWin || (vehicle ?? target) is not { } who)
            return;
        (inside, exit, insideSince) = (who, comesOutAt, Clock.Real);
        (crashed, breaking) = (null, null);
        cam.fieldOfView = targetFieldOfView = NearView;
        RagdollSkeleton.WasSlowMotion = true;   // no broken bone is to come between
        if (!ShowsWin)
            Clock.Scale = 1;
        exitWay = Vectors.Unit((comesOutAt.Position - who.Position).WithY(0));
        Get<ClearSight>()?.Cut();
    }

    /// <summary>From ahead: from behind the goal would hide him.</summary>
    void ShowComingOut()
    {
        int fromAhead = Math.Min(1, winShots.Length - 1);
        winStart = Clock.Real - winShots[fromAhead].from;
        BeginShot(fromAhead);
    }

    /// <returns>False as soon as he is out, or if he stays in there and has lost.</returns>
    bool FrameMouth()
    {
        if (!Alive(inside) || exit is null)
            return false;
        if (cameraState == State.finish && !GameManager.win)
        {
            inside = null;
            return false;
        }
        bool isOut = Vector3.Dot(inside.Position - exit.Position, exitWay) > -OutBeforeExit;
        if (isOut || Clock.Real - insideSince > LongestInside)
        {
            inside = null;
            if (ShowsWin)
                ShowComingOut();
            return false;
        }
        float left = Vector3.Dot(exit.Position - inside.Position, exitWay);
        var place = inside.Position - exitWay * MathF.Max(MouthBeforeExit - left, 0);
        Transform.Place(place.WithY(exit.Position.Y + MouthHeight), Turned(new(-80, float.RadiansToDegrees(MathF.Atan2(exitWay.X, exitWay.Z)), 0)));
        camTrans.LocalPosition = (inside == target ? FromDriver : FromVehicle) * Vector3.UnitY;
        if (jolt > 0)
            Quake();
        return true;
    }
}
