using Hurtle.Cameras;
using Tumble.Drawing;
using Tumble.Physics;
using Tumble.UI;

namespace Hurtle.Modes.OffRoad;

/// <summary>
/// A place from which one sees the vehicle: behind it, wherever it turns, or in it. While it is live it moves the game's main camera, which
/// comes over from where it was.
/// </summary>
public sealed class OrbitCamera : Component
{
    /// <summary>Metres behind and above what it follows, and by how much further back at full speed.</summary>
    public float back = 8.4f, high = 4.5f, farther = 1.5f;

    /// <summary>How much the camera sees from the lower to the upper edge, in degrees.</summary>
    public float fieldOfView = 60;

    /// <summary>About how many seconds it is behind the vehicle's turns, and behind its ups and downs.</summary>
    public float turnDamping = 0.35f, heightDamping = 0.2f;

    /// <summary>Seconds in which the picture comes over.</summary>
    public float blendTime = 1.1f;

    /// <summary>Degrees by which it stands beside the vehicle's heading.</summary>
    public float headingBias;

    /// <summary>Degrees by which it looks further down while one drives: a wheel covers the lower part of the picture.</summary>
    public float down;

    /// <summary>The camera sits in the vehicle and goes with each of its moves, looking down by so many degrees. Its metres count from the driver's face, if there is one.</summary>
    public bool isAboard;
    public float tilt = 11;

    /// <summary>It looks at the driver's place, however the vehicle lies, and its metres count from there.</summary>
    public bool isOfDriver;

    /// <summary>Once the run is over it cuts to a place before the vehicle: so many degrees round it from behind, and so many metres from its middle and above that, which is so many degrees over the picture's own: one sees its driver's face above the result.</summary>
    public float resultSide = 150, resultBack = 14.6f, resultHigh = 3, resultTilt = 18.5f;

    /// <summary>The same degrees if the result stands beside the world, and the part of the metres: there is room for a larger vehicle, in the middle of the height.</summary>
    public float besideTilt = 8, besideShare = 0.76f;

    /// <summary>Metres over the vehicle to which it looks at most: with one that stands on its tail it would look at the sky.</summary>
    const float Highest = 3.5f;

    /// <summary>Metres from the ground to the vehicle's middle, and the seconds in which it comes to it beside the result.</summary>
    const float Middle = 1.65f, ComesBeside = 0.6f;

    /// <summary>Degrees that do for a winner above his result: that moves the whole picture up.</summary>
    const float WinnerTilt = 6;

    /// <summary>Where the main camera's own rig had it.</summary>
    static Pose inRig;

    Pose from;
    RoadsideScene? scene;
    float heading, headingSpeed, height, heightSpeed, blend, beside, result;
    bool isPlaced;

    readonly record struct Pose(Vector3 Place, Quaternion Turn, float View);

    public Transform? FollowTarget { get; set; }
    public Transform? LookAtTarget { get; set; }

    /// <summary>0 standing to 1 at full speed.</summary>
    public float SpeedShare { get; set; }

    /// <summary>Metres by which it stands higher, to look over something.</summary>
    public float Lift { get; set; }

    /// <summary>Where it looks, in degrees of the compass, if not where the vehicle does.</summary>
    public float? LooksTo { get; set; }

    /// <summary>Stays on its side, however the vehicle turns.</summary>
    public bool Waits { get; set; }

    public bool IsLive { get; private set; }

    /// <summary>The run is over.</summary>
    public bool IsOver { get; private set; }

    /// <summary>The run is over: from now on it shows the vehicle above the result, from where nothing hides it, however it slides or turns on.</summary>
    /// <param name="shown">What the run has come to, if there is more to see than the vehicle.</param>
    public void Rest(RoadsideScene? shown = null)
    {
        if (IsOver || !Alive(FollowTarget))
            return;
        (IsOver, scene, beside) = (true, shown, Beside);
        if (shown is not null)
            return;
        heading = Angles.Heading(FollowTarget.Forward) + resultSide;
        if (FollowTarget.Object.Get<Body>() is { } vehicle)
            heading += Vantage.SideOf(vehicle, FollowTarget.Position + Middle * Vector3.UnitY, WayToResult);
    }

    /// <summary>1 if the result stands beside the world.</summary>
    static float Beside => Canvas.HasRoomBeside ? 1 : 0;

    /// <summary>From the vehicle's middle to the eye.</summary>
    Vector3 WayToResult => Vector3.Transform(new Vector3(0, resultHigh, -resultBack), Angles.ToTurn(0, heading, 0));

    internal static void Reset() => inRig = default;

    /// <summary>Next time it is where it belongs, without easing there.</summary>
    public void Snap() => isPlaced = false;

    /// <summary>Takes the main camera over, from its own rig or from another place.</summary>
    public void Begin()
    {
        if (IsLive || CameraMove.Instance is not { } rig)
            return;
        var eye = rig.Cam.Transform;
        if (rig.Enabled)
            inRig = new Pose(eye.LocalPosition, eye.LocalRotation, 0);
        (IsLive, rig.Enabled, blend) = (true, false, IsOver ? 1 : 0);
        from = new Pose(eye.Position, eye.Rotation, rig.Cam.fieldOfView);
    }

    /// <summary>The picture is there at once, and doesn't come over.</summary>
    public void Cut() => blend = 1;

    /// <summary>Leaves it to another place.</summary>
    public void End() => IsLive = false;

    /// <summary>Gives the camera back to its rig, which has it where it wants at once.</summary>
    public static void GiveBack()
    {
        if (CameraMove.Instance is not { Enabled: false } rig)
            return;
        (rig.Cam.Transform.LocalPosition, rig.Cam.Transform.LocalRotation) = (inRig.Place, inRig.Turn);
        rig.Enabled = true;
    }

    protected override void OnLateFrame()
    {
        if (!Alive(FollowTarget))
            return;
        var pose = isAboard ? Ride(FollowTarget) : Follow(FollowTarget);
        Transform.Place(pose.Place, pose.Turn);
        if (!IsLive || CameraMove.Instance is not { } rig)
            return;
        blend = Ease.Towards(blend, 1, Clock.Delta / blendTime);
        float share = Ease.Smooth(0, 1, blend);
        var (pitch, roll) = rig.WearOffJolt();
        rig.Cam.Transform.Place(Vector3.Lerp(from.Place, pose.Place, share), Quaternion.Slerp(from.Turn, pose.Turn, share) * Angles.ToTurn(pitch, 0, roll));
        rig.Cam.fieldOfView = float.Lerp(from.View, pose.View, share);
    }

    Pose Ride(Transform vehicle) => new(vehicle.ToWorld(new Vector3(0, high, -back)), vehicle.Rotation * Angles.ToTurn(tilt, 0, 0), fieldOfView);

    Pose Follow(Transform vehicle)
    {
        Settle(vehicle.Position, vehicle.Forward);
        var at = vehicle.Position.WithY(height);
        if (IsOver)
            return Alive(scene) ? ShowResult(scene.Middle, scene.Eye - scene.Middle) : ShowResult(at + Middle * Vector3.UnitY, WayToResult);
        var turn = Angles.ToTurn(0, (LooksTo ?? heading) + headingBias, 0);
        if (isOfDriver && Alive(LookAtTarget))
        {
            var toEye = Vector3.Transform(new Vector3(0, high, -back), turn);
            return new Pose(LookAtTarget.Position + toEye, Angles.Look(-toEye) * Angles.ToTurn(down, 0, 0), fieldOfView);
        }
        var place = at + Vector3.Transform(new Vector3(0, high + Lift, -back - farther * SpeedShare), turn);
        // It looks past the vehicle, always straight over it: a point at its nose would pull the picture away as it spins.
        var ahead = (LookAtTarget.OrNull() ?? vehicle).Position - vehicle.Position;
        var goal = at + Vector3.Transform(new Vector3(0, MathF.Min(ahead.Y, Highest), ahead.WithY(0).Length()), turn);
        return new Pose(place, Angles.Look(goal - place) * Angles.ToTurn(down, 0, 0), fieldOfView);
    }

    /// <summary>A winner is in the middle, and near, until his result comes.</summary>
    Pose ShowResult(Vector3 middle, Vector3 toEye)
    {
        beside = Ease.Towards(beside, Beside, Clock.UnscaledDelta / ComesBeside);
        result = !GameManager.win ? 1 : GameManager.inGameplay ? 0 : Ease.Towards(result, 1, Clock.UnscaledDelta / ComesBeside);
        float share = Ease.Smooth(0, 1, beside), tilt = float.Lerp(GameManager.win ? WinnerTilt : resultTilt, besideTilt, share);
        return new Pose(middle + toEye * float.Lerp(1, besideShare, MathF.Max(share, 1 - result)), Angles.Look(-toEye) * Angles.ToTurn(Ease.Smooth(0, 1, result) * tilt, 0, 0), fieldOfView);
    }

    void Settle(Vector3 at, Vector3 nose)
    {
        if (!isPlaced)
            (isPlaced, heading, height, headingSpeed, heightSpeed) = (true, Angles.Heading(nose), at.Y, 0, 0);
        if (!IsOver && !Waits)
            heading = Spring.Damp(heading, heading + Angles.Between(heading, Angles.Heading(nose)), ref headingSpeed, turnDamping, Clock.Delta);
        height = Spring.Damp(height, at.Y, ref heightSpeed, heightDamping, Clock.Delta);
    }
}
