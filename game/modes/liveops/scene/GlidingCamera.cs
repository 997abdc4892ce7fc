using Hurtle.Cameras;
using Tumble.Drawing;

namespace Hurtle.Modes.LiveOps;

/// <summary>
/// Shows a live-ops level from places of its own, and glides from one to the next. In between the main camera follows as ever, and this one
/// gives way to it.
/// </summary>
public abstract class GlidingCamera : Component
{
    /// <summary>A place to look from.</summary>
    public sealed class View
    {
        public Vector3 at, turn;
        public float fieldOfView = 60;

        /// <summary>Metres by which the camera rises halfway as it glides away from here: over what stands in between.</summary>
        public float leap;
    }

    readonly record struct Pose(Vector3 At, Quaternion Turn, float FieldOfView);

    /// <summary>Real seconds of a glide.</summary>
    public float glide = 0.6f;

    Camera eye = null!;
    View? shown;
    Pose from;
    float leap;
    Vector3 setOut;   // the view's origin as the glide began: it goes with whom the view goes with
    double since = double.MinValue;

    /// <summary>The view to which the camera glides. Null: back to that of the main camera.</summary>
    protected abstract View? Wanted { get; }

    /// <summary>What the view's place is counted from.</summary>
    protected virtual Vector3 OriginOf(View view) => Vector3.Zero;

    Vector3 Origin => shown is null ? Vector3.Zero : OriginOf(shown);

    protected override void OnFirstFrame()
    {
        eye = Get<Camera>()!;
        shown = Wanted;
    }

    protected override void OnLateFrame()
    {
        if (CameraMove.Instance is not { } rig)
            return;
        if (Wanted is var wanted && wanted != shown)
        {
            (from, since, leap) = (Now(rig), Clock.RealTime, shown?.leap ?? 0);
            shown = wanted;
            setOut = Origin;
        }
        var pose = Now(rig);
        eye.Enabled = shown is not null || Clock.RealTime - since < glide;
        Transform.Place(pose.At, pose.Turn);
        eye.fieldOfView = pose.FieldOfView;
    }

    Pose Now(CameraMove rig)
    {
        var there = shown is null ? new Pose(rig.Cam.Transform.Position, rig.Cam.Transform.Rotation, rig.Cam.fieldOfView)
            : new Pose(Origin + shown.at, Angles.ToTurn(shown.turn), shown.fieldOfView);
        float share = Ease.Smooth(0, 1, Clock.RealSince(since) / glide);
        return share >= 1 ? there
            : new Pose(Vector3.Lerp(from.At + Origin - setOut, there.At, share) + 4 * leap * share * (1 - share) * Vector3.UnitY, Quaternion.Slerp(from.Turn, there.Turn, share), Ease.Mix(from.FieldOfView, there.FieldOfView, share));
    }
}
