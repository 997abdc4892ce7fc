using Tumble.Drawing;

namespace Hurtle.Modes.LiveOps;

/// <summary>
/// Shows a mission from places of its own: while the ramp is drawn, as the vehicle drives over it, and at the target. In between the main
/// camera follows as ever, and this one glides to where it is.
/// </summary>
public sealed class MissionCamera : Component
{
    /// <summary>A place to look from.</summary>
    public sealed class View
    {
        public Vector3 at, turn;
        public float fieldOfView = 60;
    }

    readonly record struct Pose(Vector3 At, Quaternion Turn, float FieldOfView);

    /// <summary>In the world; the last one is seen from the target.</summary>
    public View drawing = new(), onRamp = new(), atTarget = new();

    /// <summary>The vehicle is seen on the ramp from so many metres before the lip on.</summary>
    public float rampFrom = 12;

    /// <summary>Real seconds of a glide.</summary>
    public float glide = 0.6f;

    Camera eye = null!;
    LiveOpsSlowMotionTrigger? near;
    LiveOpsTarget? target;
    View? shown;
    Pose from;
    float since = float.MinValue;

    protected override void OnFirstFrame()
    {
        eye = Get<Camera>()!;
        near = Find.First<LiveOpsSlowMotionTrigger>();
        target = Find.First<LiveOpsTarget>();
        shown = Wanted;
    }

    /// <summary>Null: the main camera's.</summary>
    View? Wanted =>
        LiveOpsManager.Instance is { win: true } || near.OrNull() is { slowMoEnabled: true } ? atTarget
        : !GameManager.wasInGameplay ? drawing
        : GameManager.inGameplay && !JumpTrigger.isTriggered && Played.Current?.Position.Z > -rampFrom ? onRamp
        : null;

    protected override void OnLateFrame()
    {
        if (CameraMove.Instance is not { } rig)
            return;
        if (Wanted is var wanted && wanted != shown)
        {
            (from, since) = (Now(rig), Clock.Real);
            shown = wanted;
        }
        var pose = Now(rig);
        eye.Enabled = shown is not null || Clock.Real - since < glide;
        Transform.Place(pose.At, pose.Turn);
        eye.fieldOfView = pose.FieldOfView;
    }

    Pose Now(CameraMove rig)
    {
        var there = PoseOf(shown, rig);
        float share = Ease.Smooth(0, 1, (Clock.Real - since) / glide);
        return share >= 1 ? there : new Pose(Vector3.Lerp(from.At, there.At, share), Quaternion.Slerp(from.Turn, there.Turn, share), Ease.Mix(from.FieldOfView, there.FieldOfView, share));
    }

    Pose PoseOf(View? view, CameraMove rig)
    {
        if (view is null)
            return new Pose(rig.Cam.Transform.Position, rig.Cam.Transform.Rotation, rig.Cam.fieldOfView);
        var origin = view == atTarget && Alive(target) ? target.Transform.Position : Vector3.Zero;
        return new Pose(origin + view.at, Angles.ToTurn(view.turn), view.fieldOfView);
    }
}
