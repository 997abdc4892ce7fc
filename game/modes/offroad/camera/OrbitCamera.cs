using Tumble.Drawing;

namespace Hurtle.Modes.OffRoad;

/// <summary>
/// A place from which one sees the vehicle: behind it, wherever it turns. While it is live it moves the game's main camera, which comes
/// over from where it was.
/// </summary>
public sealed class OrbitCamera : Component
{
    /// <summary>Metres behind and above what it follows, by how much further back at full speed, and to the side.</summary>
    public float back = 8.4f, high = 4.5f, farther = 1.5f;

    /// <summary>Degrees.</summary>
    public float fieldOfView = 60;

    /// <summary>About how many seconds it is behind the vehicle's turns, and behind its ups and downs.</summary>
    public float turnDamping = 0.35f, heightDamping = 0.2f;

    /// <summary>Seconds in which the picture comes over.</summary>
    public float blendTime = 1.1f;

    /// <summary>Sits in the vehicle and goes with each of its moves, looking down by so many degrees.</summary>
    public bool isAboard;
    public float tilt = 11;

    /// <summary>Degrees by which it stands beside the vehicle's heading.</summary>
    public float headingBias;

    /// <summary>Once the run is over it stands lower, and looks down by so many degrees: the vehicle is above the result then, the way on behind it.</summary>
    public float resultHigh = 2.6f, resultTilt = 21;

    [NotStored] public bool IsOver;

    /// <summary>0 standing to 1 at full speed.</summary>
    public float SpeedShare { get; set; }

    public Transform? FollowTarget { get; set; }
    public Transform? LookAtTarget { get; set; }

    const float ResultDamping = 0.35f;

    float heading, headingSpeed, height, heightSpeed, over, overSpeed, blend;
    bool isPlaced, isLive;
    Pose from;

    internal static void Reset() => inRig = default;

    readonly record struct Pose(Vector3 Place, Quaternion Turn, float View);

    /// <summary>Next time it is where it belongs, without easing there.</summary>
    public void Snap() => isPlaced = false;

    /// <summary>Takes the main camera over, from its own rig or from another place.</summary>
    public void Begin()
    {
        if (isLive || CameraMove.Instance is not { } rig)
            return;
        var eye = rig.Cam.Transform;
        if (rig.Enabled)
            inRig = new Pose(eye.LocalPosition, eye.LocalRotation, 0);
        (isLive, rig.Enabled, blend) = (true, false, 0);
        from = new Pose(eye.Position, eye.Rotation, rig.Cam.fieldOfView);
    }

    /// <summary>Leaves it to another place.</summary>
    public void End() => isLive = false;

    /// <summary>Gives it back to its rig, which has it where it wants at once.</summary>
    public static void GiveBack()
    {
        if (CameraMove.Instance is not { Enabled: false } rig)
            return;
        (rig.Cam.Transform.LocalPosition, rig.Cam.Transform.LocalRotation) = (inRig.Place, inRig.Turn);
        rig.Enabled = true;
    }

    /// <summary>Where the rig had it.</summary>
    static Pose inRig;

    protected override void OnLateFrame()
    {
        if (!Alive(FollowTarget))
            return;
        var pose = Follow(FollowTarget);
        Transform.Place(pose.Place, pose.Turn);
        if (!isLive || CameraMove.Instance is not { } rig)
            return;
        blend = Ease.Towards(blend, 1, Clock.Delta / blendTime);
        float share = Ease.Smooth(0, 1, blend);
        rig.Cam.Transform.Place(Vector3.Lerp(from.Place, pose.Place, share), Quaternion.Slerp(from.Turn, pose.Turn, share));
        rig.Cam.fieldOfView = float.Lerp(from.View, pose.View, share);
    }

    Pose Follow(Transform vehicle)
    {
        if (isAboard)
            return new Pose(vehicle.ToWorld(new Vector3(0, high, -back)), vehicle.Rotation * Angles.ToTurn(tilt, 0, 0), fieldOfView);
        var (at, nose) = (vehicle.Position, vehicle.Forward);
        float wanted = MathF.Atan2(nose.X, nose.Z) * (180 / MathF.PI);
        over = Spring.Damp(over, IsOver ? 1 : 0, ref overSpeed, ResultDamping, Clock.UnscaledDelta);
        if (!isPlaced)
            (isPlaced, heading, height, headingSpeed, heightSpeed) = (true, wanted, at.Y, 0, 0);
        heading = Spring.Damp(heading, heading + Angles.Between(heading, wanted), ref headingSpeed, turnDamping, Clock.Delta);
        height = Spring.Damp(height, at.Y, ref heightSpeed, heightDamping, Clock.Delta);
        var turn = Angles.ToTurn(0, heading + headingBias, 0);
        var place = at.WithY(height) + Vector3.Transform(new Vector3(0, float.Lerp(high, resultHigh, over), -back - farther * SpeedShare), turn);
        // The goal lies ahead of the vehicle. Seen from the side it would draw the picture away from it, so it goes round too.
        var ahead = Vector3.Transform((LookAtTarget.OrNull()?.Position ?? at) - at, Quaternion.CreateFromAxisAngle(Vector3.UnitY, headingBias * (MathF.PI / 180)));
        var look = Angles.Look(at.WithY(height) + ahead - place);
        return new Pose(place, look * Angles.ToTurn(resultTilt * over, 0, 0), fieldOfView);
    }
}
