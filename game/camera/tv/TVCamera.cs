using Tumble.Drawing;

namespace Hurtle.Cameras;

/// <summary>Shows the player as television does: fixed to him, or drawn along behind him and turned towards him.</summary>
public sealed class TVCamera : Component
{
    public Transform? trans;
    public Camera? cam;

    /// <summary>The share of the way to its place that it makes in a second.</summary>
    public float lerpSpeed = 12;

    Vector3 lerpTargetDelta;

    /// <summary>His way on the road, kept from the lip on: who tumbles would swing the camera through the ground, and whirl it round himself.</summary>
    Quaternion heading;
    bool follows;

    /// <param name="lerp">Trails the player, in place of hanging on him.</param>
    /// <param name="delta">From the player, as he is turned.</param>
    public void SetCamera(bool lerp, Vector3 delta, float speed)
    {
        if (!Alive(trans) || CameraMove.Instance?.target.OrNull() is not { } target)
            return;
        (lerpSpeed, lerpTargetDelta, heading, follows) = (speed, delta, Heading(target), lerp);
        if (Alive(cam))
            cam.Enabled = true;
        trans.Object.SetParent(lerp ? null : target.Object);
        if (lerp)
            trans.Rotation = Quaternion.Identity;
        else
            (trans.LocalPosition, trans.LocalRotation) = (delta, Quaternion.Identity);
    }

    public void StopFollowing() => follows = false;

    protected override void OnLateFrame()
    {
        if (!follows || !Alive(trans) || CameraMove.Instance is not { } rig || !Alive(rig.target))
            return;
        var target = rig.target;
        if (rig.IsOnRoad)
            heading = Heading(target);
        var place = target.Position + Vector3.Transform(lerpTargetDelta, rig.IsOnRoad ? target.Rotation : heading);
        trans.Position = Ease.Mix(trans.Position, place, Math.Clamp(lerpSpeed * Clock.Delta, 0, 1));
        trans.LookAt(target.Position);
    }

    static Quaternion Heading(Transform target)
    {
        var nose = target.Forward;
        return Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(nose.X, nose.Z));
    }
}
