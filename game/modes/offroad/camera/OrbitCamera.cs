using Hurtle.Cameras;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>
/// A place from which one sees the vehicle: behind it, wherever it turns, or in it. While it is live it moves the game's main camera, which
/// comes over from where it was.
/// </summary>
public sealed class OrbitCamera : Component
{
    const float ResultDamping = 0.35f;

    /// <summary>Metres behind and above what it follows, and by how much further back at full speed.</summary>
    public float back = 8.4f, high = 4.5f, farther = 1.5f;

    /// <summary>Degrees.</summary>
    public float fieldOfView = 60;

    /// <summary>About how many seconds it is behind the vehicle's turns, and behind its ups and downs.</summary>
    public float turnDamping = 0.35f, heightDamping = 0.2f;

    /// <summary>Seconds in which the picture comes over.</summary>
    public float blendTime = 1.1f;

    /// <summary>Degrees by which it stands beside the vehicle's heading.</summary>
    public float headingBias;

    /// <summary>Sits in the vehicle and goes with each of its moves, looking down by so many degrees.</summary>
    public bool isAboard;
    public float tilt = 11;

    /// <summary>Once the run is over it stands lower and further back, and looks down by so many degrees: all of the vehicle is above the result then, the way on behind it.</summary>
    public float resultHigh = 2.9f, resultBack = 14, resultTilt = 22;

    /// <summary>Metres round the line of sight and over the vehicle's wheels that are kept clear for that.</summary>
    const float Sight = 0.6f, OverWheels = 1.6f;

    /// <summary>Where the main camera's own rig had it.</summary>
    static Pose inRig;

    Pose from;
    float heading, headingSpeed, height, heightSpeed, over, overSpeed, blend, resultSide;
    bool isPlaced;

    readonly record struct Pose(Vector3 Place, Quaternion Turn, float View);

    public Transform? FollowTarget { get; set; }
    public Transform? LookAtTarget { get; set; }

    /// <summary>0 standing to 1 at full speed.</summary>
    public float SpeedShare { get; set; }

    public bool IsLive { get; private set; }

    /// <summary>The run is over.</summary>
    public bool IsOver { get; private set; }

    /// <summary>The run is over: from now on it shows the vehicle above the result, from where nothing hides it.</summary>
    public void Rest()
    {
        if (IsOver || !Alive(FollowTarget))
            return;
        IsOver = true;
        if (FollowTarget.Object.Get<Body>() is { } vehicle)
            resultSide = FreeSide.Of(vehicle, FollowTarget.Position + OverWheels * Vector3.UnitY, Vector3.Transform(new Vector3(0, resultHigh - OverWheels, -resultBack), Angles.ToTurn(0, heading + headingBias, 0)), Sight);
    }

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
        (IsLive, rig.Enabled, blend) = (true, false, 0);
        from = new Pose(eye.Position, eye.Rotation, rig.Cam.fieldOfView);
    }

    /// <summary>Leaves it to another place.</summary>
    public void End() => IsLive = false;

    /// <summary>Gives it back to its rig, which has it where it wants at once.</summary>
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
        float bias = headingBias + resultSide * over;
        var place = at + Vector3.Transform(new Vector3(0, float.Lerp(high, resultHigh, over), -float.Lerp(back + farther * SpeedShare, resultBack, over)), Angles.ToTurn(0, heading + bias, 0));
        // What it looks at lies ahead of the vehicle. Seen from the side that would draw the picture away from it, so it goes round too.
        var ahead = Vector3.Transform((LookAtTarget.OrNull() ?? vehicle).Position - vehicle.Position, Angles.ToTurn(0, bias, 0));
        return new Pose(place, Angles.Look(at + ahead - place) * Angles.ToTurn(resultTilt * over, 0, 0), fieldOfView);
    }

    void Settle(Vector3 at, Vector3 nose)
    {
        float wanted = MathF.Atan2(nose.X, nose.Z) * (180 / MathF.PI);
        if (!isPlaced)
            (isPlaced, heading, height, headingSpeed, heightSpeed) = (true, wanted, at.Y, 0, 0);
        heading = Spring.Damp(heading, heading + Angles.Between(heading, wanted), ref headingSpeed, turnDamping, Clock.Delta);
        height = Spring.Damp(height, at.Y, ref heightSpeed, heightDamping, Clock.Delta);
        over = Spring.Damp(over, IsOver ? 1 : 0, ref overSpeed, ResultDamping, Clock.UnscaledDelta);
    }
}
