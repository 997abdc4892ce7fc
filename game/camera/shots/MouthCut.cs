using static Tumble.Objects.EngineObject;

namespace Hurtle.Cameras;

/// <summary>
/// A goal that swallows a vehicle: the camera doesn't follow it in. It stops before the mouth, and cuts to the other side as it comes out.
/// </summary>
sealed class MouthCut : Cut
{
    /// <summary>Metres before the exit up to which the camera goes along with it, and from there to the camera.</summary>
    const float BeforeExit = 19, FromVehicle = 22;

    /// <summary>Metres over the ground at which it looks, however high the vehicle is thrown in there, and the rig's tilt in degrees.</summary>
    const float Height = 2.2f, Tilt = -80;

    /// <summary>Metres before the exit at which somebody counts as out, and real seconds after which the camera cuts in any case.</summary>
    public const float OutBeforeExit = 5.5f;
    const float LongestInside = 3;

    Transform? inside;
    double since;

    /// <summary>Where who went in comes out again, and the way there.</summary>
    public Transform? Exit { get; set; }
    public Vector3 ExitWay { get; private set; }

    public void Begin(Transform who, Transform comesOutAt)
    {
        (IsOn, inside, since) = (true, who, Clock.RealTime);
        Rig.LookFromNear();
        GameRun.SetPace(1);
        ExitWay = Vectors.Unit((comesOutAt.Position - who.Position).WithY(0));
        Rig.CutSight();
    }

    /// <returns>False as soon as it is out, or if it stays in there and has lost.</returns>
    public override bool Frame()
    {
        if (!Alive(inside) || Exit is null || Rig.cameraState == CameraMove.State.finish && !GameManager.win)
        {
            End();
            return false;
        }
        bool isOut = Vector3.Dot(inside.Position - Exit.Position, ExitWay) > -OutBeforeExit;
        if (isOut || Clock.RealTime - since > LongestInside)
        {
            End();
            Rig.win.ShowComingOut();
            return false;
        }
        float left = Vector3.Dot(Exit.Position - inside.Position, ExitWay);
        var place = inside.Position - ExitWay * MathF.Max(BeforeExit - left, 0);
        Rig.Show(place.WithY(Exit.Position.Y + Height), new(Tilt, float.RadiansToDegrees(MathF.Atan2(ExitWay.X, ExitWay.Z)), 0), FromVehicle * Vector3.UnitY);
        return true;
    }
}
