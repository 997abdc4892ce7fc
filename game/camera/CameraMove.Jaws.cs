namespace Hurtle;

/// <summary>
/// A goal that swallows who comes: the camera doesn't follow him in. It stops before the mouth, and cuts to the other side as he comes out.
/// </summary>
public sealed partial class CameraMove
{
    /// <summary>Metres before the exit at which the camera looks, and from there to the camera; and metres over the ground there.</summary>
    const float MouthBeforeExit = 12, FromMouth = 26, MouthHeight = 4;

    /// <summary>Metres before the exit at which he counts as out, and real seconds after which the camera cuts in any case.</summary>
    const float OutBeforeExit = 5.5f, LongestInside = 3;

    Transform? inside;
    Vector3 exitWay;
    float insideSince;

    /// <summary>The driver goes in, or that vehicle.</summary>
    /// <param name="comesOutAt">Where he comes out again.</param>
    public void WaitOutside(Transform comesOutAt, Transform? vehicle = null)
    {
        if (winShots.Length == 0 || insideSince > 0 || ShowsWin || (vehicle ?? target) is not { } who)
            return;
        (inside, exit, insideSince) = (who, comesOutAt, Clock.Real);
        (crashed, breaking) = (null, null);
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

    /// <returns>False as soon as he is out.</returns>
    bool FrameMouth()
    {
        if (!Alive(inside) || exit is null)
            return false;
        bool isOut = Vector3.Dot(inside.Position - exit.Position, exitWay) > -OutBeforeExit;
        if (isOut || Clock.Real - insideSince > LongestInside)
        {
            inside = null;
            if (ShowsWin)
                ShowComingOut();
            return false;
        }
        var place = exit.Position - exitWay * MouthBeforeExit + MouthHeight * Vector3.UnitY;
        Transform.Place(place, Turned(new(-84, float.RadiansToDegrees(MathF.Atan2(exitWay.X, exitWay.Z)), 0)));
        camTrans.LocalPosition = FromMouth * Vector3.UnitY;
        if (jolt > 0)
            Quake();
        return true;
    }
}
